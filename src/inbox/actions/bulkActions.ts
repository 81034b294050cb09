import { getNewStatus } from "@/conversation/changes/newStatus";
import { FILL_REQUIRED_FIELDS } from "@/customer/forms/conversationForms";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast, renderSuccessToast, showToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import {
  assign,
  type Inbox,
  raisePriority,
  toggleArchived,
  toggleStatus,
} from "./conversationChanges";
import {
  archived,
  assignedTo,
  counted,
  markedAs,
  markedAsHighPriority,
  tellFailure,
} from "./outcomeToasts";

type Records = readonly ConversationRecord[];
type Change<Outcome> = (
  inbox: Inbox,
  conversation: ConversationRecord,
) => Promise<Outcome | undefined>;

/** In the order of their selection, without those that have left the list since it was last drawn. */
export function selectedRecords({ map, getState }: Inbox, status: string): ConversationRecord[] {
  const conversations = map.get();
  const { selectedConversations } = getState().conversationList;
  return selectedConversations
    .flatMap((id) => conversations[id] ?? [])
    .filter((record) => record.status === status);
}

const notify = (description: string) => showToast({ description, placement: "bottom" });

/** Changes them all at once; one that fails holds up no other. */
async function changeEach<Outcome>(inbox: Inbox, records: Records, change: Change<Outcome>) {
  const settled = await Promise.allSettled(records.map((record) => change(inbox, record)));
  return {
    outcomes: settled.flatMap((one) =>
      one.status === "fulfilled" && one.value !== undefined ? [one.value] : [],
    ),
    failed: records.filter((_, place) => settled[place]?.status === "rejected"),
  };
}

/** Tells at once that it is done, and later what failed after all. */
function changeAhead<Outcome>(
  inbox: Inbox,
  records: Records,
  done: string,
  change: Change<Outcome>,
): void {
  notify(`${counted(records.length)} ${done}`);
  changeEach(inbox, records, change).then(({ failed }) => {
    if (failed.length) tellFailure(failed.length, done);
  });
}

export function assignAll(inbox: Inbox, records: Records, assignee: string): void {
  changeAhead(inbox, records, assignedTo(assignee), (_, record) => assign(inbox, record, assignee));
}

export function raisePriorityOfAll(inbox: Inbox, records: Records): void {
  changeAhead(inbox, records, markedAsHighPriority, raisePriority);
}

// The others yield whether anything came of them. If not, the agent may want to try again.

export async function toggleStatusOfAll(inbox: Inbox, records: Records): Promise<boolean> {
  const { outcomes, failed } = await changeEach(inbox, records, toggleStatus);
  const done = outcomes.filter((outcome) => outcome !== "refused");
  const refused = outcomes.length - done.length;
  // More than one where a customer has just written to a conversation that was to be closed.
  for (const status of new Set(done)) {
    const count = done.filter((one) => one === status).length;
    renderSuccessToast({ description: `${counted(count)} ${markedAs(status)}` });
  }
  if (refused) {
    const description = `${counted(refused)} could not be closed. ${FILL_REQUIRED_FIELDS}.`;
    renderErrorToast({ description });
  }
  if (failed[0]) tellFailure(failed.length, markedAs(getNewStatus(failed[0].status)));
  return outcomes.length > 0;
}

export async function toggleArchivedOfAll(inbox: Inbox, records: Records): Promise<boolean> {
  const { outcomes, failed } = await changeEach(inbox, records, toggleArchived);
  const last = outcomes.at(-1);
  if (last !== undefined) notify(`${counted(outcomes.length)} ${archived(last)}`);
  if (failed[0]) tellFailure(failed.length, archived(!failed[0].isArchived));
  return outcomes.length > 0;
}

/** The rows get the tags with the live event about them. */
export async function tagAll(records: Records, tagIds: string[]): Promise<boolean> {
  const ids = records.map(({ id }) => id);
  try {
    await Conversation.updateBulkTags(ids, tagIds);
  } catch {
    tellFailure(ids.length, "tagged");
    return false;
  }
  notify(`Added ${counted(tagIds.length, "tag")} to ${counted(ids.length)}`);
  return true;
}
