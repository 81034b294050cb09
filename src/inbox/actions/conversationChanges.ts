import { getNewStatus } from "@/conversation/changes/newStatus";
import { isMissingRequiredFields } from "@/conversation/changes/requiredFields";
import {
  saveArchived,
  saveAssignee,
  savePriority,
  saveSnooze,
  saveStatus,
  saveUnsnooze,
} from "@/conversation/changes/saveChanges";
import {
  CONVERSATION_HIGH_PRIORITY,
  type ConversationStatus,
  STATUS_TYPE_CLOSED_VALUE,
  STATUS_TYPE_OPEN_VALUE,
  STATUS_TYPE_SNOOZED_VALUE,
} from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { unlessRunning } from "@/foundation/unlessRunning";
import { agentOf } from "@/store/session/agent";
import type { StoreApi } from "@/store/store";
import type { ConversationMap, InboxConversation } from "../conversationMap";

/** What every change works with. */
export interface Inbox extends StoreApi {
  map: ConversationMap;
}

/** Each change fails as its request does, and yields nothing where the same one still runs. */
type Outcome<Result> = Promise<Result | undefined>;

/** Sets fields of a conversation that the inbox still holds. */
export function patch(map: ConversationMap, id: string, fields: Partial<InboxConversation>): void {
  map.update((conversations) => {
    const conversation = conversations[id];
    if (conversation) Object.assign(conversation, fields);
  });
}

/** Closes a conversation, or reopens a closed one; yields the status that it has then. */
export function toggleStatus(
  { map, getState, dispatch }: Inbox,
  conversation: ConversationRecord,
): Outcome<ConversationStatus | "refused"> {
  const { id } = conversation;
  const status = getNewStatus(conversation.status);
  return unlessRunning(`change the status of ${id}`, async () => {
    // A row that is pressed again before it is drawn anew.
    if (map.get()[id]?.status === status) return undefined;
    patch(map, id, { isClosingConversation: true });
    try {
      const isClosing = status === STATUS_TYPE_CLOSED_VALUE;
      if (isClosing && (await isMissingRequiredFields(conversation, { dispatch, getState }, true)))
        return "refused";
      const saved = await saveStatus(conversation, status, agentOf(getState()));
      patch(map, id, { status: saved });
      return saved;
    } finally {
      patch(map, id, { isClosingConversation: undefined });
    }
  });
}

/** Archives a conversation, or takes it back; yields whether it is archived now. */
export function toggleArchived({ map }: Inbox, conversation: ConversationRecord): Outcome<boolean> {
  const { id } = conversation;
  const isArchived = !conversation.isArchived;
  return unlessRunning(`archive ${id}`, async () => {
    // A colleague has been quicker.
    if (map.get()[id]?.isArchived === isArchived) return isArchived;
    patch(map, id, { isArchivingConversation: true });
    try {
      await saveArchived(conversation, isArchived);
      patch(map, id, { isArchived });
      return isArchived;
    } finally {
      patch(map, id, { isArchivingConversation: undefined });
    }
  });
}

export function assign(
  { map, getState }: Inbox,
  conversation: ConversationRecord,
  assignee: string,
): Outcome<boolean> {
  const { id } = conversation;
  return unlessRunning(`assign ${id} to ${assignee}`, async () => {
    await saveAssignee(conversation, assignee, agentOf(getState()));
    patch(map, id, { assignee });
    return true;
  });
}

export function raisePriority(
  { map, getState }: Inbox,
  conversation: ConversationRecord,
): Outcome<boolean> {
  const { id } = conversation;
  const priority = CONVERSATION_HIGH_PRIORITY;
  return unlessRunning(`raise the priority of ${id}`, async () => {
    await savePriority(conversation, priority, agentOf(getState()));
    patch(map, id, { priority });
    return true;
  });
}

/** Yields the status that the conversation has then. */
export function snooze(
  { map, getState }: Inbox,
  { id }: ConversationRecord,
  snoozedTill: string,
): Outcome<ConversationStatus> {
  return unlessRunning(`snooze ${id}`, async () => {
    const status = await saveSnooze(id, snoozedTill, agentOf(getState()));
    if (status === STATUS_TYPE_SNOOZED_VALUE) patch(map, id, { status, snoozedTill });
    return status;
  });
}

export function unsnooze({ map, getState }: Inbox, { id }: ConversationRecord): Outcome<boolean> {
  return unlessRunning(`snooze ${id}`, async () => {
    await saveUnsnooze(id, agentOf(getState()));
    patch(map, id, { status: STATUS_TYPE_OPEN_VALUE, snoozedTill: "" });
    return true;
  });
}
