import { randomUUID } from "node:crypto";
import type { ConversationRecord } from "../src/foundation/records/conversation";
import type { ConversationMessage } from "../src/foundation/records/message";
import { Refusal } from "./answers.ts";
import type { StoredConversation } from "./data/conversations.ts";
import type { Workspace } from "./data/workspace.ts";
import type { Call } from "./rows.ts";

export function conversationOf(workspace: Workspace, id: string): StoredConversation {
  const conversation = workspace.conversations.get(id);
  if (!conversation) throw new Refusal(`There is no conversation ${id}`);
  return conversation;
}

/** Conversations are found by when they were first closed, also those that are open again. */
export function noteClosing(conversation: StoredConversation, now: number): void {
  if (conversation.status === "CLOSED") conversation.firstClosedAt ??= now;
}

/** Changes a conversation, and notes in its timeline who did what. */
export function change(
  { workspace, agent, state }: Call,
  id: string,
  changes: Partial<ConversationRecord>,
  activity?: { activityType: string; activityValue: string },
): ConversationRecord {
  const conversation = conversationOf(workspace, id);
  const now = state.clock.now();
  Object.assign(conversation, changes, { updatedAt: now });
  noteClosing(conversation, now);
  if (activity) {
    workspace.messagesOf(id).push({
      id: randomUUID(),
      conversationId: id,
      createdAt: now,
      type: "activity",
      actor: agent.id,
      ...activity,
    });
  }
  return conversation;
}

/** Whoever is mentioned in a note finds its conversation by that. */
export function noteMentions(conversation: ConversationRecord, mentioned: string[] = []): void {
  conversation.mentions = [...new Set([...(conversation.mentions ?? []), ...mentioned])];
}

/** Where a message is; only its id is known. */
export function placeOf(workspace: Workspace, messageId: string) {
  for (const conversation of workspace.conversations.values()) {
    const messages = workspace.messagesOf(conversation.id);
    const message = messages.find(({ id }) => id === messageId);
    if (message) return { conversation, messages, message };
  }
  throw new Refusal(`There is no message ${messageId}`);
}

/** What lists show of a conversation after its last message came or went. */
export function showLastMessage(
  conversation: ConversationRecord,
  messages: ConversationMessage[],
): void {
  const last = messages.findLast(({ senderType }) => senderType);
  conversation.lastMessageText = last?.mediaValue ?? "";
  conversation.lastMessageSenderType = last?.senderType;
  conversation.lastMessageSenderId = last?.senderId;
  conversation.lastMessageTime = last?.createdAt ?? conversation.createdAt;
}

/** Makes one conversation of several: the others are there no more. */
export function merge(workspace: Workspace, masterId: string, otherIds: string[]): void {
  const master = conversationOf(workspace, masterId);
  const others = otherIds.map((id) => conversationOf(workspace, id));
  const messages = workspace.messagesOf(masterId);
  for (const { id } of others) {
    for (const message of workspace.messagesOf(id)) {
      messages.push({ ...message, conversationId: masterId });
    }
    workspace.conversations.delete(id);
  }
  messages.sort((a, b) => Number(a.createdAt) - Number(b.createdAt));
  showLastMessage(master, messages);
  const times = [master, ...others].map((one) => Number(one.lastUserMessageTime) || 0);
  master.lastUserMessageTime = Math.max(...times);
}
