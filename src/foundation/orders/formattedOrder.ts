/*
 * Turns an order and the product lines picked from it into one plain object with fixed labels. The
 * selected keys drive the work: each is matched to a product, then used again to look up its
 * count, so keys and quantities must be built alike. The input is only read.
 */
import type { Amount, OrderLineItem, OrderRecord } from "../records/order";

/** An order as a conversation keeps it. */
export interface FormattedOrderData {
  storeLogoURL?: string;
  orderLabel: "Order";
  orderId?: OrderRecord["orderNumber"];
  status?: string;
  currency: string;
  orderDbId: string;
  appClientId?: string;
  amount: { label: "AMT"; value?: Amount };
  qty: { label: "ITEMS"; value?: number; measureLabel: "items" };
  selectedItems: { header: "Selected items"; items: SelectedItem[] };
}

export interface SelectedItem {
  itemId: string;
  imageURL?: string[];
  itemLabel?: string;
  /**
   * The unit price times the count, a number even where the price came as text. A missing price
   * counts as 0.
   */
  calculatedPrice: number;
  selectedCount: number;
  productId?: string;
}

interface OrderSelection {
  orderInfo: OrderRecord;
  /** Keys of product lines, each the line's `id`, ":" and its `productId`. */
  selectedProducts: readonly string[];
  /** How many of each, by the same keys. */
  quantities: Readonly<Record<string, number>>;
  products: readonly Pick<OrderLineItem, "id" | "productId" | "imageURL" | "name" | "price">[];
  storeLogoUrl?: string;
}

export function getTheFormattedOrderData({
  orderInfo,
  selectedProducts,
  quantities,
  products,
  storeLogoUrl,
}: OrderSelection): FormattedOrderData {
  // Going through the keys, not the products, keeps the order of the selection; the empty array
  // drops a key without a product.
  const items = selectedProducts.flatMap((key): SelectedItem[] => {
    // Both ids must match, so "2:20" does not find a line with id "2" and another `productId`.
    const product = products.find(({ id, productId }) => `${id}:${productId}` === key);
    if (!product) return [];
    // A selected key without a quantity stays in the list, with count 0 and price 0.
    const selectedCount = quantities[key] ?? 0;
    return [
      {
        itemId: product.id,
        imageURL: product.imageURL,
        itemLabel: product.name,
        calculatedPrice: Number(product.price ?? 0) * selectedCount,
        selectedCount,
        productId: product.productId,
      },
    ];
  });
  return {
    storeLogoURL: storeLogoUrl,
    orderLabel: "Order",
    orderId: orderInfo.orderNumber,
    status: orderInfo.status,
    currency: orderInfo.currency || "$",
    orderDbId: orderInfo.id,
    appClientId: orderInfo.appClientId,
    amount: { label: "AMT", value: orderInfo.amount },
    qty: { label: "ITEMS", value: orderInfo.itemsCount, measureLabel: "items" },
    selectedItems: { header: "Selected items", items },
  };
}
