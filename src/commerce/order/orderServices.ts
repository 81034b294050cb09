import { parseJson } from "@/foundation/json";
import type { FormattedOrderData } from "@/foundation/orders/formattedOrder";
import type { OrderRecord, ShopProduct } from "@/foundation/records/order";
import { Conversation } from "@/services/models/conversation";
import { HubspotConnector } from "@/services/models/hubspotConnector";
import { Order } from "@/services/models/order";

/** What the call gives; `neutral` when that is nothing or the call fails. */
async function orElse<Result, Neutral extends "" | 0 | never[]>(
  neutral: Neutral,
  call: () => Promise<Result>,
) {
  try {
    return (await call()) || neutral;
  } catch {
    return neutral;
  }
}

/** The order that is linked to a conversation. */
export const getConversationOrderData = (conversationId: string) =>
  orElse("", async () => {
    const linked = await Conversation.fetchOrderDetailsByConversationId({ conversationId });
    if (!linked?.isAvaialble) return undefined;
    return parseJson(linked.orderData) as FormattedOrderData | undefined;
  });

/** The products that are linked to a conversation. */
export const getConversationProductsData = (conversationId: string) =>
  orElse([], async () => {
    const linked = await Conversation.fetchProductsDetailsByConversationId({ conversationId });
    return linked?.isAvailable && (parseJson(linked.productsData) as unknown[] | undefined);
  });

export const getAllOrdersPaginated = (uid: string, page: number) =>
  orElse([], () => Order.getAll({ page, uid }));

export const getAllOrdersByUid = (uid: string) => orElse([], () => Order.getAllOrdersByUid(uid));

export const fetchAllOrdersCount = (uid: string) =>
  orElse(0, async () => (uid ? Order.getCount({ uid }) : 0));

export const getFullOrderDetails = (id: string, appClientId: string) =>
  orElse("", () => Order.getOne(id, appClientId));

export const getStoreOrderData = (id: string, appClientId: string) =>
  orElse("", () => Order.getFormattedOrderTokensData(id, appClientId));

export const fetchOrderProducts = (order: OrderRecord) =>
  orElse("", () => Order.getProductsInOrder(order));

interface ProductSearch {
  /** The store's. */
  name: string;
  queryString: string;
  limit: number;
}

export async function searchProducts(search: ProductSearch): Promise<ShopProduct[]> {
  const { name, queryString, limit } = search;
  const found = await HubspotConnector.fetchProducts(name, queryString, limit);
  return Array.isArray(found) ? found : [];
}
