import type { OrderLineItem } from "@/foundation/records/order";
import { numberOf } from "../order/amounts";
import type { CompleteOrderDetails, LoadedOrder } from "../order/completeOrder";
import { amountText } from "../order/decimals";
import { shopifyPayments, totalOf } from "../order/priceTables";
import { addressOf, addressText } from "./shippingAddress";

/** What actions rest on besides the total and the lines of their order. */
const FOUNDATIONS = ["limit", "address"] as const;
export type Foundation = (typeof FOUNDATIONS)[number];

/** An order in words, as far as an action rests on it. */
export interface OrderState {
  total: string;
  refundable?: string;
  /** Its lines by their ids, its address, and what has been paid back. */
  parts: Record<string, { name: string; text: string }>;
}

const UNKNOWN = "unknown";

export function stateOf(
  { orderCurrencySYmbol: symbol }: Pick<CompleteOrderDetails, "orderCurrencySYmbol">,
  { fullOrderDetails: order, productDetails, refundAmount }: Omit<LoadedOrder, "isComplete">,
  restsOn: readonly Foundation[] = FOUNDATIONS,
): OrderState {
  const written = (amount: Parameters<typeof amountText>[0]) =>
    symbol + amountText(amount, order.presentmentCurrency);
  const { amount } = refundAmount;
  const parts: OrderState["parts"] = Object.fromEntries(
    productDetails.map((line) => [
      String(line.lineItemId || line.id),
      { name: lineName(line), text: lineText(line) },
    ]),
  );
  if (restsOn.includes("address")) {
    parts.address = { name: "Address", text: addressText(addressOf(order)) };
  }
  // The store can keep its limit to itself, but another's refund stands in the order.
  if (restsOn.includes("limit")) {
    parts.refunded = { name: "Refunded", text: written(shopifyPayments(order).refunded) };
  }
  const refundable = amount === undefined ? UNKNOWN : written(amount);
  return {
    total: written(totalOf(order)),
    ...(restsOn.includes("limit") && { refundable }),
    parts,
  };
}

export const lineName = ({ title, name }: { title?: string; name?: string }) => title || name || "";

function lineText({ quantity, fulfillableQuantity }: OrderLineItem): string {
  const shipped = numberOf(quantity) - numberOf(fulfillableQuantity);
  return `${quantity ?? 0}${shipped > 0 ? ` (${shipped} shipped)` : ""}`;
}

export const figuresOf = ({ total, refundable }: OrderState) =>
  `total ${total}${refundable ? `, refundable ${refundable}` : ""}`;

/** A row for each part that is not as it was. */
export function changedParts({ parts: before }: OrderState, { parts: now }: OrderState): string[] {
  return Object.entries({ ...before, ...now }).flatMap(([id, { name }]) => {
    const [was = "none", is = "none"] = [before[id]?.text, now[id]?.text];
    return was === is ? [] : `${name}: ${was}, now ${is}`;
  });
}

/** A limit that the agent has not seen is no change. */
export const isAsSeen = (seen: OrderState, now: OrderState): boolean =>
  seen.total === now.total &&
  [now.refundable, UNKNOWN].includes(seen.refundable) &&
  changedParts(seen, now).length === 0;

/** The same, but for a limit that the store has kept to itself this time. */
export const isButForLimit = (seen: OrderState, now: OrderState): boolean =>
  now.refundable === UNKNOWN && isAsSeen({ ...seen, refundable: UNKNOWN }, now);
