import { TYPE_USER } from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import type { RootState } from "../store";

export function creatorIdOf({
  creatorId,
  creator,
}: Partial<ConversationRecord>): string | undefined {
  return creatorId || creator?.id;
}

/** Under which id the customer's values are kept: those of a visitor without a record, under the cookie. */
export const customerIdOf = (conversation: Partial<ConversationRecord>): string | undefined =>
  creatorIdOf(conversation) || conversation.cookieId;

/** What changes in a conversation when its visitor turns out to be somebody. */
export function startedBy(
  creator: CreatorRecord | undefined,
): Pick<ConversationRecord, "creator" | "creatorId"> {
  if (!creator) return {};
  return creator.type === TYPE_USER ? { creator, creatorId: creator.id } : { creator };
}

/** The customer with the latest that is known of a block: the record's own copy may be older. */
export function currentCreator(conversation: ConversationRecord, state: RootState): CreatorRecord {
  const { id, creator } = conversation;
  const stored = state.conversationAttributes[id]?.attributes?.creator;
  const { blocked = creator?.blocked } = state.creatorProperties[creator?.id ?? ""]?.data ?? {};
  return Object(stored ?? { ...creator, blocked });
}

export type CustomerFigures = ReturnType<typeof customerFigures>;

/** What the service tells an agent about the customer when it notifies them of a conversation. */
export function customerFigures(conversation: ConversationRecord, state: RootState) {
  const properties = state.creatorProperties[creatorIdOf(conversation) ?? ""]?.data;
  return {
    ordersCount: String(properties?.ordersCount ?? 0),
    ltv: String(properties?.ltv ?? 0),
    firstSeen: readTime(String(properties?.createdAt)) || undefined,
  };
}

/** Always both from one source: under the same number another shop has another customer's order. */
export interface OrderReference {
  orderId: string;
  appClientId: string;
}

export function namedLastOrder(
  conversation: ConversationRecord,
  state: RootState,
): OrderReference | undefined {
  const { lastOrderNumber, lastOrderAppClientId } =
    state.creatorProperties[creatorIdOf(conversation) ?? ""]?.data ?? {};
  if (!lastOrderNumber || !lastOrderAppClientId) return undefined;
  return { orderId: String(lastOrderNumber), appClientId: String(lastOrderAppClientId) };
}
