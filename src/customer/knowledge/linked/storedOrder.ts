import {
  getConversationOrderData,
  getConversationProductsData,
} from "@/commerce/order/orderServices";
import { COMMAN_IMAGE_URL } from "@/foundation/constants";
import { getTheFormattedOrderData } from "@/foundation/orders/formattedOrder";
import type { OrderRecord } from "@/foundation/records/order";
import type { BrandRecord } from "@/foundation/records/workspace";
import type { LinkableProduct } from "../knowledgeState";

// What a conversation keeps of its order and products, as JSON text.

/** As far as the conversation knows it; one without an id is none. Fails where the service does not tell. */
export async function fetchLinkedOrder(conversationId: string): Promise<OrderRecord | undefined> {
  const stored = (await getConversationOrderData(conversationId)) || undefined;
  if (!stored?.orderDbId) return undefined;
  const { orderDbId: id, appClientId, orderId: orderNumber, status, amount, qty } = stored;
  return { id, appClientId, orderNumber, status, amount: amount?.value, itemsCount: qty?.value };
}

/** Fails where the service does not tell. */
export async function fetchLinkedProducts(conversationId: string): Promise<LinkableProduct[]> {
  return linkedProductsOf(await getConversationProductsData(conversationId));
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
