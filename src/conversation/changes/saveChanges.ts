import {
  type ConversationStatus,
  MESSAGE_FROM_CUSTOMER,
  STATUS_TYPE_OPEN_VALUE,
  STATUS_TYPE_SNOOZED_VALUE,
} from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import { Conversation } from "@/services/models/conversation";
import { hearEvents } from "@/store/live/liveEvents";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import type { CustomerFigures } from "@/store/properties/creator";

/** Those who know the conversation: the agent may have gone on to another workspace meanwhile. */
function tellColleagues({ tenantId }: AuthToken, event: string, data: object): void {
  if (Socket.tenantId === tenantId) Socket.emit(event, data);
}

/**
 * No event says that a message has gone. This one has every app ask for the conversation anew, and adds
 * nothing to its timeline, since it names no tag.
 */
export const tellOfRecall = (agent: AuthToken, id: string): void =>
  tellColleagues(agent, SocketEvents.CONVERSATION_TAG_ACTION, { id });

/** Assigns a conversation and tells the other agents' apps. Yields the service's answer. */
export async function saveAssignee(
  conversation: ConversationRecord,
  assignee: string,
  agent: AuthToken,
  figures?: CustomerFigures,
) {
  const { operatorId, operatorName } = agent;
  const { id, cookieId, creatorId, status, assignee: previousAssignee } = conversation;
  const change = { id, cookieId, operatorName, assignee, previousAssignee, status };
  const answer = await Conversation.updateConversationAssignee({
    ...change,
    ...figures,
    createdAt: conversation.createdAt,
    subject: conversation.subject,
    lastMessageText: conversation.lastMessageText,
    type: conversation.type ?? "",
    operatorId,
    creatorId,
    creatorType: conversation.creator?.type || "lead",
  });
  tellColleagues(agent, SocketEvents.CONVERSATION_ASSIGNEE_UPDATED, {
    ...change,
    conversationId: id,
    personId: creatorId,
  });
  return answer;
}

/** Sets the priority of a conversation and tells the other agents' apps. */
export async function savePriority(
  { id, cookieId }: ConversationRecord,
  priority: string,
  agent: AuthToken,
) {
  const { operatorId } = agent;
  await Conversation.updateConversationPriority({ id, operatorId, priority });
  tellColleagues(agent, SocketEvents.CONVERSATION_PRIORITY_UPDATED, { id, cookieId, priority });
}

/** The service answers it with the snooze event, to every agent's app and to this one. */
const SNOOZE_EVENT = "updateStatus";

/** Snoozes a conversation and tells the other agents' apps. Yields the status that it has then. */
export async function saveSnooze(
  id: string,
  snoozedTill: string,
  agent: AuthToken,
): Promise<ConversationStatus> {
  const snoozedBy = agent.operatorId;
  const save = () => Conversation.updateSnooze({ conversationId: id, snoozedTill, snoozedBy });
  if (await isReopenedDuring(id, save)) return STATUS_TYPE_OPEN_VALUE;
  tellColleagues(agent, SNOOZE_EVENT, { status: STATUS_TYPE_SNOOZED_VALUE, id, snoozedTill });
  return STATUS_TYPE_SNOOZED_VALUE;
}

/** Ends a snooze and tells the other agents' apps. */
export async function saveUnsnooze(id: string, agent: AuthToken) {
  await Conversation.removeSnooze({ conversationId: id, unsnoozedBy: agent.operatorId });
  tellColleagues(agent, SNOOZE_EVENT, { status: STATUS_TYPE_OPEN_VALUE, id });
}

/** The service wants the agent whom the record names, if any, and not the one who archives it. */
export async function saveArchived({ id, operatorId }: ConversationRecord, isArchived: boolean) {
  await Conversation.updateConversationArchiveStatus({
    conversationIds: [id],
    status: isArchived ? "archive" : "unarchive",
    operatorId,
  });
}

/** Closes or reopens a conversation and tells the other agents' apps. Yields the status that it has then. */
export async function saveStatus(
  { id, cookieId, assignee, status: previousStatus }: ConversationRecord,
  status: ConversationStatus,
  agent: AuthToken,
): Promise<ConversationStatus> {
  const { operatorId } = agent;
  const save = () => Conversation.updateConversationStatus({ id, operatorId, status });
  const isReopened = await isReopenedDuring(id, save);
  // A reopening that the customer has followed is news to the others all the same.
  if (isReopened && status !== STATUS_TYPE_OPEN_VALUE) return STATUS_TYPE_OPEN_VALUE;
  const change = { id, cookieId, status, previousStatus, assignee };
  tellColleagues(agent, SocketEvents.CONVERSATION_STATUS_UPDATED, change);
  return status;
}

/**
 * A customer who writes before the answer to a change is here opens the conversation again, as a colleague
 * may, and the late news of the change would take it out of everybody's inbox.
 */
async function isReopenedDuring(id: string, save: () => Promise<unknown>): Promise<boolean> {
  let mayBeOpen = false;
  const stopHearing = hearEvents(({ eventType, eventData }) => {
    if (eventType === "conversation_new_message_added" && eventData.conversationId === id)
      mayBeOpen ||= eventData.senderType === MESSAGE_FROM_CUSTOMER;
    if (eventType === "conversation_status_updated" && eventData.id === id)
      mayBeOpen ||= eventData.status === STATUS_TYPE_OPEN_VALUE;
  });
  await save().finally(stopHearing);
  if (!mayBeOpen) return false;
  const latest = await Conversation.getConversationById(id).catch(() => null);
  return latest?.status === STATUS_TYPE_OPEN_VALUE;
}
