import { MESSAGE_STATUS_SUCCESS } from "@/foundation/constants";
import type { ChatItem } from "@/foundation/records/message";
import type { RootState } from "@/store/store";
import type { OpenConversation } from "../openConversation";

type Queues = ReturnType<typeof queuesOf>;

function queuesOf({ conversations }: RootState, conversationId: string) {
  return {
    pending: conversations.messageQueue[conversationId],
    sent: conversations.sentMessagesQueue[conversationId],
    failed: conversations.failedMessagesQueue[conversationId],
  };
}

/** Whether this device has written the message. */
export function isOwnMessage({ getState, id }: OpenConversation, messageId: string): boolean {
  return Object.values(queuesOf(getState(), id)).some((queue) => queue?.[messageId]);
}

/** Lets the agent's own items say what the send queues say of them. */
export function updateItemStatus(conversation: OpenConversation): void {
  const queues = queuesOf(conversation.getState(), conversation.id);
  conversation.changeItems((item) => withStatus(item, queues));
}

/** Gives what is to be called whenever the store has changed. */
export function followQueues(conversation: OpenConversation): () => void {
  let last = queuesOf(conversation.getState(), conversation.id);
  return () => {
    const now = queuesOf(conversation.getState(), conversation.id);
    if (now.pending === last.pending && now.sent === last.sent && now.failed === last.failed)
      return;
    last = now;
    updateItemStatus(conversation);
  };
}

function withStatus(item: ChatItem, { pending, sent, failed }: Queues): ChatItem {
  const { _id: id, otherDetails } = item;
  const delivered = sent?.[id];
  if (delivered && otherDetails) {
    const { attachments, idFromServer } = delivered;
    if (otherDetails.idFromServer === idFromServer) return item;
    const outcome = { isPending: false, status: MESSAGE_STATUS_SUCCESS, attachments };
    return { ...item, ...outcome, otherDetails: { ...otherDetails, ...outcome, idFromServer } };
  }
  // A failed message stays in its queue while it is tried again.
  const status = (pending?.[id] && "pending") || (failed?.[id] && "error");
  if (!status || status === item.status) return item;
  return { ...item, status, isPending: status === "pending" };
}
