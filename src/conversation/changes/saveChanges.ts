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

/** Assigns a conversation and tells the other agents' apps. Yields the service's answer. */
export async function saveAssignee(
  conversation: ConversationRecord,
  assignee: string,
  { operatorId, operatorName }: AuthToken,
  figures?: CustomerFigures,
) {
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
  Socket.emit(SocketEvents.CONVERSATION_ASSIGNEE_UPDATED, {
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
  { operatorId }: AuthToken,
) {
  await Conversation.updateConversationPriority({ id, operatorId, priority });
  Socket.emit(SocketEvents.CONVERSATION_PRIORITY_UPDATED, { id, cookieId, priority });
}

/** The service answers it with the snooze event, to every agent's app and to this one. */
const SNOOZE_EVENT = "updateStatus";

/** Snoozes a conversation and tells the other agents' apps. */
export async function saveSnooze(id: string, snoozedTill: string, { operatorId }: AuthToken) {
  await Conversation.updateSnooze({ conversationId: id, snoozedTill, snoozedBy: operatorId });
  Socket.emit(SNOOZE_EVENT, { status: STATUS_TYPE_SNOOZED_VALUE, id, snoozedTill });
}

/** Ends a snooze and tells the other agents' apps. */
export async function saveUnsnooze(id: string, { operatorId }: AuthToken) {
  await Conversation.removeSnooze({ conversationId: id, unsnoozedBy: operatorId });
  Socket.emit(SNOOZE_EVENT, { status: STATUS_TYPE_OPEN_VALUE, id });
}

/** The service wants the agent whom the record names, if any, and not the one who archives it. */
export async function saveArchived({ id, operatorId }: ConversationRecord, isArchived: boolean) {
  await Conversation.updateConversationArchiveStatus({
    conversationIds: [id],
    status: isArchived ? "archive" : "unarchive",
    operatorId,
  });
}

/**
 * Closes or reopens a conversation and tells the other agents' apps. Yields the status that it has then:
 * what a customer writes before the answer is here opens a closed one again, and the late news of its
 * close would take it out of everybody's inbox.
 */
export async function saveStatus(
  { id, cookieId, assignee, status: previousStatus }: ConversationRecord,
  status: ConversationStatus,
  { operatorId }: AuthToken,
): Promise<ConversationStatus> {
  let hasCustomerWritten = false;
  const stopHearing = hearEvents(({ eventType, eventData }) => {
    if (eventType !== "conversation_new_message_added" || eventData.conversationId !== id) return;
    hasCustomerWritten ||= eventData.senderType === MESSAGE_FROM_CUSTOMER;
  });
  await Conversation.updateConversationStatus({ id, operatorId, status }).finally(stopHearing);
  // A reopening that the customer has followed is news to the others all the same.
  if (hasCustomerWritten && status !== STATUS_TYPE_OPEN_VALUE) {
    const latest = await Conversation.getConversationById(id).catch(() => null);
    if (latest?.status === STATUS_TYPE_OPEN_VALUE) return STATUS_TYPE_OPEN_VALUE;
  }
  const change = { id, cookieId, status, previousStatus, assignee };
  Socket.emit(SocketEvents.CONVERSATION_STATUS_UPDATED, change);
  return status;
}
