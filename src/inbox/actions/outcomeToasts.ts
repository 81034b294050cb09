import {
  type ConversationStatus,
  GENERIC_ERROR_MESSAGE,
  STATUS_TYPE_CLOSED_VALUE,
} from "@/foundation/constants";
import { assigneeName } from "@/foundation/people";
import { showToast } from "@/foundation/toasts";

export const counted = (count: number, noun = "conversation") =>
  `${count} ${noun}${count > 1 ? "s" : ""}`;

// What was done, or could not be done: each ends a text that begins with a count of conversations.
export const markedAs = (status: ConversationStatus) =>
  `marked as ${status === STATUS_TYPE_CLOSED_VALUE ? "closed" : "open"}`;
export const archived = (isArchived: boolean) => (isArchived ? "archived" : "unarchived");
export const assignedTo = (assignee: string) => `assigned to ${assigneeName(assignee)}`;
export const markedAsHighPriority = "marked as High Priority";

export function tellFailure(count: number, done: string): void {
  showToast({
    status: "error",
    title: `${counted(count)} could not be ${done}`,
    description: GENERIC_ERROR_MESSAGE,
    closable: true,
  });
}
