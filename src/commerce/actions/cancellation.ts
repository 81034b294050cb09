/*
 * Holds the reasons for a cancellation and builds, without any state, the sentence that announces
 * it and the request that carries it out.
 */
import type { OrderLineItem, OrderRecord } from "@/foundation/records/order";

/** The values are the store's own. */
export const ORDER_CANCEL_OPTIONS = [
  { label: "Customer canceled order", value: "customer" },
  { label: "Items unavailable", value: "inventory" },
  { label: "Fraudulent order", value: "fraud" },
  { label: "Payment declined", value: "declined" },
  { label: "Other", value: "other" },
] as const;
/**
 * Derived from the list through "as const", so a reason added there is accepted here without a
 * second edit.
 */
export type CancelReason = (typeof ORDER_CANCEL_OPTIONS)[number]["value"];

/**
 * The amount is put in as it stands and must bring its currency symbol: "€25.5" ends the sentence
 * with "the total amount €25.5."
 */
export function cancelSummary(orderName: string, refund: boolean, amount: string): string {
  const refunds = refund ? ` and refund the total amount ${amount}` : "";
  return `You are about to cancel order ${orderName} in Shopify${refunds}.`;
}

interface CancelChoices {
  reason: CancelReason;
  refund: boolean;
  restock: boolean;
}

export function cancelRequest(
  order: OrderRecord,
  { name, customerId }: { name: string; customerId?: string },
  products: OrderLineItem[],
  { reason, refund, restock }: CancelChoices,
) {
  // An empty orderDbKey falls back to the id too. With refund false and restock true, restock goes
  // out as false.
  return {
    connectorName: "shopify",
    id: order.orderDbKey || order.id,
    name,
    // Without a refund the dialog does not show whether it restocks.
    cancelOrder: { options: { reason, refund, restock: refund && restock, products } },
    customerId,
  };
}
