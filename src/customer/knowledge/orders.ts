import { maxPage } from "@/foundation/lists";
import type { OrderRecord } from "@/foundation/records/order";
import type { LinkableProduct } from "./knowledgeState";
import { contains } from "./topics";

type NamedOrder = Partial<Pick<OrderRecord, "orderName" | "orderNumber" | "orderId">>;

export function getOrderNameToRender(order?: NamedOrder | ""): string {
  const { orderName, orderNumber, orderId } = order || {};
  return String(orderName || orderNumber || orderId || "");
}

/** Leads to the topics of the conversation's own order, or else of the customer's newest. */
export const firstOrderText = ({ id, orderName, orderId, orderNumber }: OrderRecord): string =>
  orderName || `#${orderId || orderNumber || id}`;

export function filterOrders(orders: OrderRecord[] = [], query = ""): OrderRecord[] {
  return orders.filter(({ orderNumber }) => contains(orderNumber, query));
}

/** How many pages the service cuts so many orders into. */
export const maxOrderPage = (count: number) => maxPage(count);

export function getImageUrl({ imageURL }: LinkableProduct): string {
  return (Array.isArray(imageURL) && imageURL[0]) || "";
}
