import { parseJson } from "@/foundation/json";
import type { FormattedOrderData } from "@/foundation/orders/formattedOrder";
import type { OrderRecord, ShopProduct } from "@/foundation/records/order";
import { Conversation } from "@/services/models/conversation";
import { HubspotConnector } from "@/services/models/hubspotConnector";
import { Order } from "@/services/models/order";

// Each fails where the service does not tell: an empty answer says that there is nothing.

/** The order that is linked to a conversation. */
export async function getConversationOrderData(conversationId: string) {
  const linked = await Conversation.fetchOrderDetailsByConversationId({ conversationId });
  const order = linked?.isAvaialble && parseJson(linked.orderData);
  return (order || "") as FormattedOrderData | "";
}

/** The products that are linked to a conversation. */
export async function getConversationProductsData(conversationId: string): Promise<unknown> {
  const linked = await Conversation.fetchProductsDetailsByConversationId({ conversationId });
  return (linked?.isAvailable && parseJson(linked.productsData)) || [];
}

export const getAllOrdersPaginated = async (uid: string, page: number) =>
  (await Order.getAll({ page, uid })) ?? [];

export const fetchAllOrdersCount = async (uid: string) =>
  (uid && (await Order.getCount({ uid }))) || 0;

export const getFullOrderDetails = async (id: string, appClientId: string) =>
  (await Order.getOne(id, appClientId)) || "";

export const getStoreOrderData = async (id: string, appClientId: string) =>
  (await Order.getFormattedOrderTokensData(id, appClientId)) || "";

export const fetchOrderProducts = async (order: OrderRecord) =>
  (await Order.getProductsInOrder(order)) || "";

interface ProductSearch {
  /** The store's. */
  name: string;
  queryString: string;
  limit: number;
}

export async function searchProducts(search: ProductSearch): Promise<ShopProduct[]> {
  const { name, queryString, limit } = search;
  const found = await HubspotConnector.fetchProducts(name, queryString, limit);
  // The connector's own error comes in the place of a result.
  if (found === false || (found && !Array.isArray(found))) {
    throw new Error("The store could not be searched");
  }
  return found || [];
}
