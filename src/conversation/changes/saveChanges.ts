import type { ConversationStatus } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import { Conversation } from "@/services/models/conversation";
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

/** Tells the other agents' apps of a new status. The record is the one from before the change. */
export function announceStatus(
  { id, cookieId, assignee, status: previousStatus }: ConversationRecord,
  status: ConversationStatus,
): void {
  const change = { id, cookieId, status, previousStatus, assignee };
  Socket.emit(SocketEvents.CONVERSATION_STATUS_UPDATED, change);
}
