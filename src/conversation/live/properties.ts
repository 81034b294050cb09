import { addressAfter, saveAddress } from "@/composer/mailAddress";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { takeNewer } from "@/foundation/takeNewer";
import { Conversation } from "@/services/models/conversation";
import { Order } from "@/services/models/order";
import { askAfter, customerOf } from "@/store/conversations/merging";
import { customerChanged } from "@/store/editor/drafts";
import { creatorIdOf, customerIdOf, namedLastOrder, startedBy } from "@/store/properties/creator";
import {
  fetchCurrentConversationProperties,
  fetchOrderTokens,
  getCreatorProperties,
  setOrderData,
} from "@/store/properties/propertyCaches";
import { showChange } from "../changes/outcome";
import type { OpenConversation } from "../openConversation";

function loadCustomer({ dispatch, get }: OpenConversation): void {
  const { conversationDetails } = get();
  const id = customerIdOf(conversationDetails);
  if (id) dispatch(getCreatorProperties({ id, type: conversationDetails.creator?.type }));
}

/** A visitor has turned out to be somebody: nothing of whom the conversation had may stay. */
export function changeCustomer(conversation: OpenConversation, creator?: CreatorRecord): void {
  if (!creator) return;
  const ids = [customerIdOf(conversation.get().conversationDetails) ?? ""];
  conversation.patch(startedBy(creator));
  conversation.dispatch(customerChanged({ ids, customer: customerOf({ creator }) }));
  conversation.set({ lastShopifyOrder: undefined });
  loadCustomer(conversation);
  loadLastOrder(conversation).catch(() => {});
  conversation.knowledgeBase.changeCustomer();
}

/**
 * The service writes to the address in its own record of the conversation, and so does whoever opens that
 * the next time. One that an agent has typed stays.
 */
export async function followAddress(conversation: OpenConversation, last?: string): Promise<void> {
  const { id, get } = conversation;
  const record = get().conversationDetails;
  const { from = "" } = record;
  const value = addressAfter({ emailTo: from }, { from, creator: { email: last } }, record);
  if (!from || value === from) return;
  // Where it fails, the next reply tries again.
  const hasArrived = await saveAddress(id, value).catch(() => undefined);
  if (hasArrived && get().conversationDetails.from === from)
    showChange(conversation, { from: value });
}

/** Loads the properties of the conversation and of its customer. Where that fails, what is there stays. */
export async function refreshProperties(conversation: OpenConversation): Promise<void> {
  const { id, dispatch } = conversation;
  const before = conversation.get().conversationDetails;
  loadCustomer(conversation);

  const outcome = await dispatch(fetchCurrentConversationProperties({ id }));
  if (!fetchCurrentConversationProperties.fulfilled.match(outcome)) return;
  const { id: _, creator, ...properties } = outcome.payload.attributes ?? {};
  conversation.setconversationDetails((latest) =>
    takeNewer(before, latest, {
      ...before,
      ...properties,
      // The properties know a few fields of the customer only, and not the name.
      creator: creator ? { ...before.creator, ...creator } : before.creator,
    }),
  );
}

/**
 * What others change of a conversation, and a reply, a close or a snooze goes by. Not whether it is in
 * the trash: "Delete" would then take out what a colleague has just put there.
 */
const SHARED: (keyof ConversationRecord)[] = [
  ...(["status", "snoozedTill", "assignee", "priority", "tags"] as const),
  ...(["firstResponseTime", "lastUserMessageTime", "lastUserMessageChannel"] as const),
];

/**
 * Takes in what others have done since the record was loaded: that of a search result or a notification
 * may be hours old. Where it cannot be loaded, what is there stays.
 */
export async function refreshRecord(conversation: OpenConversation): Promise<void> {
  const isNewest = conversation.recordTurns();
  const before = conversation.get().conversationDetails;
  const stored = await Conversation.getConversationById(conversation.id).catch(() => undefined);
  if (stored === null) await conversation.dispatch(askAfter(conversation.id)).catch(() => {});
  // Each of a colleague's tags asks for it: an older answer lacks the last ones.
  if (!stored || !isNewest()) return;
  takeCustomer(conversation, before, stored);
  const latest = conversation.get().conversationDetails;
  const newest = takeNewer(before, latest, stored);
  const changed = SHARED.filter(
    // What a live event has filled and the service has not, stays: the colleague's app times the first response.
    (name) => String(newest[name] ?? latest[name]) !== String(latest[name]),
  );
  if (changed.length)
    showChange(conversation, Object.fromEntries(changed.map((name) => [name, newest[name]])));
}

/** Of several conversations whose customer has changed, lists know it of one only. A mail must not go to the old address. */
function takeCustomer(
  conversation: OpenConversation,
  before: ConversationRecord,
  { creator, from }: ConversationRecord,
): void {
  const latest = conversation.get().conversationDetails;
  if (!creator || latest.creator?.id !== before.creator?.id) return;
  if (creator.id !== before.creator?.id) changeCustomer(conversation, creator);
  else {
    const { email } = takeNewer(before.creator, latest.creator ?? {}, creator);
    conversation.patch({ creator: { ...latest.creator, email } });
  }
  if (latest.from === before.from) conversation.patch({ from });
}

/** Keeps the customer's last order at hand for the tokens of replies. */
export async function loadLastOrder(conversation: OpenConversation): Promise<void> {
  const { get, set, getState, dispatch } = conversation;
  const { conversationDetails } = get();
  const creatorId = creatorIdOf(conversationDetails);
  if (!creatorId) return;
  const orders = await Order.getLastShopifyOrder(creatorId, conversationDetails.appClientId);
  if (creatorIdOf(conversation.get().conversationDetails) !== creatorId) return;
  const [orderDetails] = orders ?? [];
  const { orderNumber: orderId, appClientId } = orderDetails ?? {};
  if (!orderDetails || !orderId || !appClientId) return;
  set({ lastShopifyOrder: { orderId: String(orderId), appClientId } });
  // The named order gets its token values, of which the order itself holds only a few.
  const named = namedLastOrder(conversationDetails, getState());
  if (named?.orderId === String(orderId) && named.appClientId === appClientId) return;
  dispatch(setOrderData({ orderId, appClientId, orderDetails }));
}

/** The agent has changed an order in the profile: its old address or sum must not get into a reply. */
export function refreshOrder(conversation: OpenConversation): void {
  const { get, getState, dispatch, knowledgeBase } = conversation;
  const { orderId: id, appClientId } = namedLastOrder(get().conversationDetails, getState()) ?? {};
  if (id && appClientId) dispatch(fetchOrderTokens({ id, appClientId }));
  else loadLastOrder(conversation).catch(() => {});
  knowledgeBase.refreshOrder();
  // They count what has been spent.
  loadCustomer(conversation);
}
