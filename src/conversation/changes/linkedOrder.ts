import { Conversation } from "@/services/models/conversation";

/** Saves which order and products a conversation is about. Yields whether they are saved. */
export function updateOrderInConversation(
  conversationId: string,
  orderData: string,
): Promise<boolean> {
  return Conversation.updateOrderInConversation({ conversationId, orderData }).then(
    () => true,
    () => false,
  );
}
