import { COMMAN_IMAGE_URL } from "@/foundation/constants";
import { maxPage } from "@/foundation/lists";
import {
  type FormattedOrderData,
  getTheFormattedOrderData,
} from "@/foundation/orders/formattedOrder";
import type { OrderRecord } from "@/foundation/records/order";
import type { BrandRecord } from "@/foundation/records/workspace";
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

/** The order that a conversation names; one without an id is none. */
export function linkedOrderOf(stored?: Partial<FormattedOrderData>): OrderRecord | undefined {
  if (!stored?.orderDbId) return undefined;
  const { orderDbId: id, appClientId, orderId: orderNumber, status, amount, qty } = stored;
  return { id, appClientId, orderNumber, status, amount: amount?.value, itemsCount: qty?.value };
}

/** Linked products come back under the names that they were saved by. */
export function linkedProductsOf(stored: unknown): LinkableProduct[] {
  if (!Array.isArray(stored)) return [];
  return stored.map((one) => {
    const product: LinkableProduct = Object(one);
    const { id, itemId, name, itemLabel } = product;
    return { ...product, id: id || itemId, name: name || itemLabel };
  });
}

// What a conversation keeps of its order and products, as JSON text.

export function linkedOrderBody(orderInfo: OrderRecord, brand?: BrandRecord): string {
  const storeLogoUrl = brand?.brandLogo && COMMAN_IMAGE_URL + brand.brandLogo;
  const nothing = { selectedProducts: [], quantities: {}, products: [] };
  return JSON.stringify(getTheFormattedOrderData({ orderInfo, ...nothing, storeLogoUrl }));
}

export const UNLINKED_ORDER_BODY = JSON.stringify({
  orderId: "",
  orderDbId: "",
  appClientId: "",
  selectedItems: "",
  updateFields: "deleteOrder",
});

export function linkedProductsBody(
  products: LinkableProduct[],
  appClientId?: string,
  order?: OrderRecord,
): string {
  const items = products.map(({ id, itemId, imageURL, name, itemLabel, price, productId }) => ({
    itemId: String(id || itemId || ""),
    imageURL,
    itemLabel: name || itemLabel,
    price,
    calculatedPrice: Number(price ?? 0),
    selectedCount: 1,
    productId: productId || id,
  }));
  return JSON.stringify({
    appClientId,
    selectedItems: { header: "Selected items", items },
    updateFields: "products",
    orderId: order?.orderNumber || "",
    orderDbId: order?.id || "",
  });
}
