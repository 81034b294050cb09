import { CLOSED, type ConversationStatus, OPEN, SNOOZED } from "@/foundation/constants";
import type { ViewRecord } from "@/foundation/records/view";
import { CLOSED_VIEW, SNOOZED_VIEW } from "./builtInViews";

const STATUSES: readonly ConversationStatus[] = [OPEN, SNOOZED, CLOSED];

/** The service's own records of these views come without their conditions. */
const STATUS_OF_VIEW: Partial<Record<string, ConversationStatus>> = {
  [SNOOZED_VIEW.id]: SNOOZED,
  [CLOSED_VIEW.id]: CLOSED,
};

/** The statuses that a view has conversations of: those that it names, or else all. */
export function statusesOf({ id, filters }: ViewRecord): readonly ConversationStatus[] {
  const condition = filters?.find(({ property }) => property === "status");
  const named = [condition?.values ?? STATUS_OF_VIEW[id] ?? []].flat();
  const own = STATUSES.filter((status) => named.includes(status));
  return own.length ? own : STATUSES;
}

/** The one of them that is shown: the agent's choice, unless the view has no such conversations. */
export function determineStatusType(
  view: ViewRecord,
  statusTypeState: ConversationStatus = OPEN,
): ConversationStatus {
  const statuses = statusesOf(view);
  return statuses.find((status) => status === statusTypeState) ?? statuses[0] ?? OPEN;
}
