import { Problem } from "../answers.ts";
import { lineIdOf, money, variantIdOf } from "./orderRecords.ts";
import { amountsOf, type Order, type OrderLine, priceOf, sum } from "./orders.ts";
import type { Product } from "./products.ts";

/** How a store answers: what it refuses has a false status. */
export interface Outcome {
  status: boolean;
  message: string;
}

export interface RefundRequest {
  fulfilledLineItems: ChosenItem[];
  unfulfilledLineItems: ChosenItem[];
  amount: string;
  reason: string;
}
interface ChosenItem {
  lineItemId: string;
  /** How many of them are refunded. */
  updatedQuantity: number;
}

export interface EditRequest {
  addedProducts: { id: string; quantity: number }[];
  /** How many of each are still to be shipped. */
  updatedProducts: { lineItemId: string; quantity: number }[];
}

/** As a store writes an address. */
export interface ShopAddress {
  first_name: string;
  last_name: string;
  address1?: string | null;
  address2?: string | null;
  city?: string | null;
  province: string;
  country: string;
  zip: string;
}

const refused = (message: string): Outcome => ({ status: false, message });
const accepted = (message: string): Outcome => ({ status: true, message });

export function refund(order: Order, asked: RefundRequest, at: number): Outcome {
  const shipped = chosenLines(order, asked.fulfilledLineItems);
  const waiting = chosenLines(order, asked.unfulfilledLineItems);
  const amount = Math.round(Number(asked.amount) * 100);
  const { refundable } = amountsOf(order);

  if (!(amount > 0)) return refused("Enter the amount to refund.");
  if (amount > refundable) return refused(`Only $${money(refundable)} can still be refunded.`);
  if (
    shipped.some(({ line, quantity }) => quantity > line.shipped - line.returned) ||
    waiting.some(({ line, quantity }) => quantity > line.quantity - line.shipped)
  ) {
    return refused("Some of these items have been refunded already.");
  }

  for (const { line, quantity } of shipped) line.returned += quantity;
  for (const { line, quantity } of waiting) takeOff(order, line, quantity);
  const lines = [...waiting, ...shipped].map(({ line: { product }, quantity }) => ({
    product,
    quantity,
  }));
  order.refunds.push({ at, amount, reason: asked.reason, lines });
  order.updatedAt = at;
  return accepted(`$${money(amount)} refunded.`);
}

export function cancel(
  order: Order,
  { reason, refund: withRefund }: { reason: string; refund: boolean },
  at: number,
): Outcome {
  if (order.cancelled) return refused("This order has been cancelled already.");
  if (order.lines.some(({ shipped }) => shipped)) {
    return refused("Part of this order has been shipped already.");
  }
  const { refundable } = amountsOf(order);
  if (withRefund && refundable > 0) {
    order.refunds.push({ at, amount: refundable, reason: "Cancelled", lines: [] });
  }
  order.cancelled = { at, reason };
  order.updatedAt = at;
  return accepted(`Order #${order.number} has been cancelled.`);
}

export function sendElsewhere(order: Order, to: ShopAddress, at: number): Outcome {
  if (order.lines.every(({ quantity, shipped }) => shipped === quantity)) {
    return refused("This order has been shipped already.");
  }
  order.shipTo = {
    firstName: to.first_name,
    lastName: to.last_name,
    street: to.address1 ?? "",
    extra: to.address2 ?? "",
    city: to.city ?? "",
    state: to.province,
    country: to.country,
    postcode: to.zip,
  };
  order.updatedAt = at;
  return accepted("The order goes to the new address.");
}

export function edit(order: Order, asked: EditRequest, products: Product[], at: number): Outcome {
  if (order.cancelled) return refused("This order has been cancelled.");
  for (const { lineItemId, quantity } of asked.updatedProducts) {
    const line = lineOf(order, lineItemId);
    line.quantity = line.shipped + quantity;
  }
  for (const { id, quantity } of asked.addedProducts) {
    const product = products.find((one) => variantIdOf(one) === id);
    if (!product) throw new Problem(`The shop has no variant ${id}`);
    const same = order.lines.find((line) => variantIdOf(line.product) === id);
    if (same) same.quantity += quantity;
    else order.lines.push({ product, quantity, shipped: 0, returned: 0 });
  }
  order.updatedAt = at;
  return accepted(`Order #${order.number} has been updated.`);
}

function lineOf(order: Order, id: string): OrderLine {
  const line = order.lines.find((one) => lineIdOf(order, one) === id);
  if (!line) throw new Problem(`Order ${order.number} has no line ${id}`);
  return line;
}

const chosenLines = (order: Order, items: ChosenItem[]) =>
  items
    .filter(({ updatedQuantity }) => updatedQuantity > 0)
    .map((item) => ({ line: lineOf(order, item.lineItemId), quantity: item.updatedQuantity }));

/** What has not been shipped leaves the order, with its part of the discount. */
function takeOff(order: Order, line: OrderLine, quantity: number): void {
  const items = sum(order.lines.map(priceOf));
  const part = priceOf({ product: line.product, quantity }) / items;
  order.discount -= Math.round(order.discount * part);
  line.quantity -= quantity;
}
