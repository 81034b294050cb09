import { MESSAGE_FROM_CUSTOMER } from "@/foundation/constants";
import type { ChatItem } from "@/foundation/records/message";
import { Message } from "@/services/models/message";
import { hasId } from "@/timeline/items";
import type { OpenConversation } from "../openConversation";
import { hasComeLive, recognize } from "./history";

/** Those who wait together go on in the order in which they came. */
const lookUps = new WeakMap<OpenConversation, Promise<void>>();

/** A customer's message comes from the service itself, and so under its id. */
const lacksServiceId = (item: ChatItem) =>
  hasComeLive(item) && !item.system && item.otherDetails?.senderType !== MESSAGE_FROM_CUSTOMER;

/**
 * The item that goes by an id, the app's or the service's, once it knows the service's. That takes a
 * request where a colleague's message has come live. Nothing where it cannot be found out.
 */
export async function identifyItem(
  conversation: OpenConversation,
  id: ChatItem["_id"],
): Promise<ChatItem | undefined> {
  const find = () => conversation.get().messages.find((item) => hasId(item, id));
  const known = find();
  const candidates = known ? [known] : conversation.get().messages;
  if (!candidates.some(lacksServiceId)) return known;

  await lookUp(conversation);
  const item = find();
  return item && !lacksServiceId(item) ? item : undefined;
}

function lookUp(conversation: OpenConversation): Promise<void> {
  const underWay =
    lookUps.get(conversation) ??
    Message.getMessages({ conversationId: conversation.id })
      .then((stored) => recognize(conversation, stored))
      .catch(console.error)
      .finally(() => lookUps.delete(conversation));
  lookUps.set(conversation, underWay);
  return underWay;
}
