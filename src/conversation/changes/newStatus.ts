import {
  type ConversationStatus,
  STATUS_TYPE_CLOSED_VALUE,
  STATUS_TYPE_OPEN_VALUE,
  STATUS_TYPE_SNOOZED_VALUE,
} from "@/foundation/constants";

/** What closing or reopening makes of a status. */
export function getNewStatus(status: string | undefined): ConversationStatus {
  return status === STATUS_TYPE_OPEN_VALUE || status === STATUS_TYPE_SNOOZED_VALUE
    ? STATUS_TYPE_CLOSED_VALUE
    : STATUS_TYPE_OPEN_VALUE;
}

/** What the button that does it is called. */
export const statusButtonLabel = (status: string | undefined) =>
  getNewStatus(status) === STATUS_TYPE_CLOSED_VALUE ? "Close" : "Reopen";
