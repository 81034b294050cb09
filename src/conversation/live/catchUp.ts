import { MESSAGE_FROM_CUSTOMER } from "@/foundation/constants";
import { Message } from "@/services/models/message";
import { missedMessages } from "@/services/models/messageHistory";
import { idsOf, type OpenConversation } from "../openConversation";
import { receive, updateRecord } from "./events";
import { addMissingPost, fetchMessages, recognize } from "./history";

/**
 * Adds what was written and done while the live connection was down, and says whether the customer has
 * written. It fails as its request does.
 */
export async function catchUpAfterReconnect(conversation: OpenConversation): Promise<boolean> {
  const stored = await Message.getMessages({ conversationId: conversation.id });
  if (conversation.get().hasFailed) await fetchMessages(conversation);
  void addMissingPost(conversation);
  recognize(conversation, stored);

  const { messages, history } = conversation.get();
  const onScreen = messages
    .flatMap((item) => [item, ...(item.children ?? [])])
    .flatMap(({ otherDetails }) => otherDetails ?? []);
  const missed = missedMessages(stored, onScreen, idsOf(messages), history);
  if (!missed[0]) return false;
  for (const message of stored.slice(stored.indexOf(missed[0]))) {
    if (missed.includes(message)) receive(conversation, message);
    // It is on screen already, and still has the last word over what was missed before it.
    else updateRecord(conversation, message);
  }
  return missed.some(({ senderType }) => senderType === MESSAGE_FROM_CUSTOMER);
}
