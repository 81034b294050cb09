/*
 * Carries out what a store may do to an order: refund it, cancel it, send it elsewhere or edit its
 * lines. A request is first checked for its form, and what is malformed throws a Problem; then it
 * is held against the state of the order, and what does not fit is answered with a refusal. Only
 * after the last refusal are the order and the stock written to, so a refused request leaves both
 * as they were. Each accepted change also sets updatedAt to the time passed in.
 */
import { PROVINCES } from "../../src/foundation/reference/provinces.ts";
import { Problem } from "../answers.ts";
import { type Body, checkFields } from "../rows.ts";
import { DOLLARS, money } from "./currency.ts";
import { addressOf, lineIdOf, type Placed } from "./orderRecords.ts";
import { amountsOf, goodsIn, lineOf, type Order, type OrderLine, priceOf, sum } from "./orders.ts";
import type { Product } from "./products.ts";
import { LOCATIONS, type Stock } from "./stock.ts";

/** How a store answers: what it refuses has a false status. */
export interface Outcome {
  status: boolean;
  message: string;
}

export interface RefundRequest {
  /**
   * A line of which a part has been shipped is named in both lists, once for each part.
   */
  fulfilledLineItems: ChosenItem[];
  unfulfilledLineItems: ChosenItem[];
  restock: boolean;
  refundShipping: boolean;
  notify: boolean;
  id: number | string;
  /** As typed. */
  amount: string;
  reason: string;
  currency: string;
}
interface ChosenItem {
  lineItemId: string;
  /** How many of them are refunded. */
  updatedQuantity: number;
  /** Where they go back into stock. */
  locationId?: number | string | null;
}

export interface CancelOptions {
  reason: string;
  refund: boolean;
  restock: boolean;
  products: { lineItemId: string }[];
}

export interface EditRequest {
  notifyCustomer: boolean;
  staffNote: string;
  /**
   * The id is that of a variant, not of a product. Both quantities must be the same whole number,
   * at least one.
   */
  addedProducts: { id: string; title: string; updatedQuantity: number; quantity: number }[];
  /** How many of each are still to be shipped. */
  updatedProducts: { lineItemId: string; quantity: number }[];
}

/** As a store writes an address. */
export interface ShopAddress {
  first_name: string;
  last_name: string;
  address1: string | null;
  address2: string | null;
  city: string | null;
  province: string;
  country: string;
  zip: string;
}

const REASONS = ["customer", "inventory", "fraud", "declined", "other"];

const refused = (message: string): Outcome => ({ status: false, message });
const accepted = (message: string): Outcome => ({ status: true, message });

/**
 * The amount is taken from the request and is not worked out from the chosen lines; its upper
 * limit is what is still refundable. Goods that were shipped are counted as returned, while goods
 * still waiting leave their line.
 */
export function refund(order: Order, asked: RefundRequest, stock: Stock, at: number): Outcome {
  checkRefund(order, asked);
  const shipped = chosenLines(order, asked.fulfilledLineItems);
  const waiting = chosenLines(order, asked.unfulfilledLineItems);
  const chosen = [...shipped, ...waiting];
  const { currency = DOLLARS } = order;
  // Multiplying decimals leaves tiny errors: 1.15 * 100 gives 114.99999999999999. Rounding makes
  // 115 of it, and the distance between the two numbers shows whether the typed amount was a whole
  // number of the smallest units.
  const units = Number(asked.amount) * 10 ** currency.decimals;
  const amount = Math.round(units);
  const { refundable } = amountsOf(order);
  const written = (value: number) => currency.symbol + money(value, currency);

  // An empty amount passes checkRefund and becomes 0 here, so it is refused with a message instead
  // of throwing.
  if (!(amount > 0)) return refused("Enter the amount to refund.");
  // Without decimals in the currency, "10.5" gives 10.5 units against a rounded 11 and is refused,
  // while "10.00" passes.
  if (Math.abs(units - amount) > 0.001) return refused(`${currency.code} has no such amount.`);
  if (amount > refundable) return refused(`Only ${written(refundable)} can still be refunded.`);
  if (asked.refundShipping && order.refunds.some(({ withShipping }) => withShipping)) {
    return refused("Shipping has been refunded already.");
  }
  // Of a line of 5 with 3 shipped and 1 returned, 2 can still come back from the shipped part and
  // 2 can be taken off the waiting part.
  if (
    shipped.some(({ line, quantity }) => quantity > line.shipped - line.returned) ||
    waiting.some(({ line, quantity }) => quantity > line.quantity - line.shipped)
  ) {
    return refused("Some of these items have been refunded already.");
  }

  if (asked.restock) {
    // The first line's location stands for all of them, as checkRefund lets a restock through only
    // when they agree on one.
    const place = Number(
      [...asked.fulfilledLineItems, ...asked.unfulfilledLineItems][0]?.locationId,
    );
    for (const { line, quantity } of chosen) stock.add(line.variant.id, quantity, place);
  }
  for (const { line, quantity } of shipped) line.returned += quantity;
  for (const { line, quantity } of waiting) takeOff(order, line, quantity);
  // The goods are copied with the refunded quantity, so later changes to the line's own quantity
  // do not reach this entry.
  order.refunds.push({
    at,
    amount,
    reason: asked.reason,
    withShipping: asked.refundShipping,
    lines: chosen.map(({ line, quantity }) => ({ ...goodsIn(line), quantity })),
  });
  order.updatedAt = at;
  return accepted(`${written(amount)} refunded.`);
}

/** Refunds are asked for in the currency in which the customer has paid. */
export function checkCurrency({ number, currency = DOLLARS }: Order, asked: unknown): void {
  if (asked !== currency.code) throw new Problem(`Order ${number} is not paid in ${asked}`);
}

function checkRefund(order: Order, asked: RefundRequest): void {
  const { fulfilledLineItems, unfulfilledLineItems, amount, reason, currency } = asked;
  const switches = ["restock", "refundShipping", "notify"] as const;
  const lists = ["fulfilledLineItems", "unfulfilledLineItems"];
  checkFields("refund", fieldsOf(asked), [
    ...lists,
    ...switches,
    "id",
    "amount",
    "reason",
    "currency",
  ]);
  for (const name of switches) checkKind(asked[name], "boolean", name);
  for (const text of [amount, reason, currency]) checkKind(text, "string", "refund's text");
  checkCurrency(order, currency);
  // At least two decimals may be typed in any currency. Whether the amount exists in it is decided
  // in refund, which can answer with a refusal.
  const decimals = Math.max(2, (order.currency ?? DOLLARS).decimals);
  const [, fraction = ""] = /^(?:\d+(?:\.(\d*))?)?$/.exec(amount) ?? ["", "none at all"];
  if (fraction.length > decimals) throw new Problem(`"${amount}" is no amount`);

  // Every line is named, also those of which none is refunded.
  checkLines(order, fulfilledLineItems, ({ shipped }) => shipped);
  // Of a line of 3 with 1 shipped, the line has to be in both lists; once all 3 are shipped it may
  // be left out here.
  checkLines(order, unfulfilledLineItems, ({ quantity, shipped }) => quantity - shipped);
  const items = [...fulfilledLineItems, ...unfulfilledLineItems];
  for (const { updatedQuantity } of items) checkCount(updatedQuantity);
  // As numbers, 7 and "7" are one location. A missing one becomes NaN, which a Set also keeps
  // once, so the size alone does not prove that a real location was given.
  const places = new Set(items.map(({ locationId }) => Number(locationId)));
  if (asked.restock && !(places.size === 1 && LOCATIONS.some(({ id }) => places.has(id)))) {
    throw new Problem("What goes back into stock needs one location for all lines");
  }
}

/**
 * Works on the whole order: once a single item has been shipped, nothing is cancelled.
 */
export function cancel(order: Order, asked: CancelOptions, stock: Stock, at: number): Outcome {
  const { reason, refund: withRefund, restock, products } = asked;
  checkFields("cancellation", fieldsOf(asked), ["reason", "refund", "restock", "products"]);
  checkKind(withRefund, "boolean", "refund");
  checkKind(restock, "boolean", "restock");
  checkLines(order, products, ({ quantity }) => quantity);
  if (!REASONS.includes(reason)) throw new Problem(`"${reason}" is no reason to cancel`);
  if (restock && !withRefund) throw new Problem("Only what is refunded goes back into stock");

  if (order.cancelled) return refused("This order has been cancelled already.");
  if (order.lines.some(({ shipped }) => shipped)) {
    return refused("Part of this order has been shipped already.");
  }
  const { refundable } = amountsOf(order);
  // When earlier refunds have used up the payment, the order is still cancelled, but no refund of
  // zero is recorded.
  if (withRefund && refundable > 0) {
    order.refunds.push({ at, amount: refundable, reason: "Cancelled", lines: [] });
  }
  // What a refund has taken off is no longer in the quantity, so it is not put back a second time.
  if (restock) for (const { variant, quantity } of order.lines) stock.add(variant.id, quantity);
  order.cancelled = { at, reason };
  order.updatedAt = at;
  return accepted(`Order #${order.number} has been cancelled.`);
}

export function sendElsewhere(placed: Placed, to: ShopAddress, at: number): Outcome {
  const { order } = placed;
  const names = ["first_name", "last_name", "address1", "address2", "city"];
  checkFields("address", fieldsOf(to), [...names, "province", "country", "zip"]);
  for (const part of Object.values(to)) if (part !== null) checkKind(part, "string", "address");

  // An order shipped in part can still be redirected. A line from which everything was taken off
  // has 0 of 0 shipped and does not hold the order open.
  if (order.lines.every(({ quantity, shipped }) => shipped === quantity)) {
    return refused("This order has been shipped already.");
  }
  const { state, country } = addressOf(placed);
  // An unchanged state and country are accepted without a look into PROVINCES, so a street can be
  // corrected even where the list lacks the country.
  const isAsBefore = to.province === state && to.country === country;
  // The names in a country's entry are joined by "|". A country without an entry gives undefined,
  // which is refused like a wrong province.
  if (!isAsBefore && !PROVINCES[to.country]?.split("|").includes(to.province)) {
    return refused(`${to.province} does not lie in ${to.country}.`);
  }
  // The address is replaced as a whole. The customer's own stays as it is, and addressOf prefers
  // this one from now on.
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

interface Shop {
  products: Product[];
  stock: Stock;
}

export function edit(order: Order, asked: EditRequest, shop: Shop, at: number): Outcome {
  const { addedProducts, updatedProducts } = asked;
  const lists = ["addedProducts", "updatedProducts"];
  checkFields("edit", fieldsOf(asked), ["notifyCustomer", "staffNote", ...lists]);
  checkKind(asked.notifyCustomer, "boolean", "notifyCustomer");
  checkKind(asked.staffNote, "string", "staffNote");
  // Every line is named, changed or not.
  checkLines(order, updatedProducts, ({ quantity, shipped }) => quantity - shipped);

  const changed = updatedProducts.map((item) => {
    checkFields("changed line", fieldsOf(item), ["lineItemId", "quantity"]);
    checkCount(item.quantity);
    const line = lineWith(order, item.lineItemId);
    // The request says how many are still to be shipped, while the line counts all. With 5
    // ordered, 2 shipped and 1 still wanted, this is 2 + 1 - 5 = -2: two go back into stock and
    // the line ends at 3.
    return { line, more: line.shipped + item.quantity - line.quantity };
  });
  const added = addedProducts.map(({ id, title, quantity, updatedQuantity }) => {
    checkKind(title, "string", "title of an added product");
    checkCount(quantity, 1);
    if (quantity !== updatedQuantity) throw new Problem("Two quantities for an added product");
    const product = shop.products.find(({ variants }) => variants.some((one) => one.id === id));
    const variant = product?.variants.find((one) => one.id === id);
    if (!product || !variant) throw new Problem(`The shop has no variant ${id}`);
    return lineOf(product, quantity, variant);
  });

  if (order.cancelled) return refused("This order has been cancelled.");
  const needs = [
    ...changed.map(({ line, more }) => ({ ...goodsIn(line), quantity: more })),
    ...added,
  ];
  for (const { product, variant } of needs) {
    // Needs are added up per variant, since two lines could each fit the stock but not together. A
    // line that gives back 2 and a new one of 3 need 1.
    const needed = sum(needs.filter((one) => one.variant.id === variant.id).map(quantityOf));
    const left = shop.stock.of(variant.id);
    if (needed > left) return refused(`Only ${left} of ${product.name} are left.`);
  }

  for (const { variant, quantity } of needs) {
    if (quantity > 0) shop.stock.take(variant.id, quantity);
    else shop.stock.add(variant.id, -quantity);
  }
  for (const { line, more } of changed) line.quantity += more;
  // New lines go to the end because line ids are made from positions; anywhere else they would
  // shift the ids of the lines behind them.
  order.lines.push(...added);
  order.updatedAt = at;
  return accepted(`Order #${order.number} has been updated.`);
}

const quantityOf = ({ quantity }: { quantity: number }) => quantity;

const fieldsOf = (record: object): Body => ({ ...record });

function checkKind(value: unknown, kind: "boolean" | "string", what: string): void {
  if (typeof value !== kind) throw new Problem(`The ${what} is no ${kind}: ${value}`);
}

function checkCount(value: unknown, least = 0): void {
  // Text such as "2" is refused too, as isInteger does not convert.
  if (!Number.isInteger(value) || Number(value) < least) throw new Problem(`${value} is no count`);
}

/** A request names every line of which the order has some, once. */
function checkLines(
  order: Order,
  items: { lineItemId: string }[],
  count: (line: OrderLine) => number,
): void {
  const named = items.map(({ lineItemId }) => lineWith(order, lineItemId));
  // A line with nothing to count may be named or left out.
  const missing = order.lines.filter((line) => count(line) > 0 && !named.includes(line));
  // The same id finds the same line object, so a line named twice makes the set smaller than the
  // list.
  if (missing.length || new Set(named).size < named.length) {
    throw new Problem(`Order ${order.number} is changed without all of its lines, each once`);
  }
}

function lineWith(order: Order, id: string): OrderLine {
  const line = order.lines.find((one) => lineIdOf(order, one) === id);
  if (!line) throw new Problem(`Order ${order.number} has no line ${id}`);
  return line;
}

const chosenLines = (order: Order, items: ChosenItem[]) =>
  items
    .filter(({ updatedQuantity }) => updatedQuantity > 0)
    .map((item) => ({ line: lineWith(order, item.lineItemId), quantity: item.updatedQuantity }));

/** What has not been shipped leaves the order, with its part of the discount. */
function takeOff(order: Order, line: OrderLine, quantity: number): void {
  // The share is measured before the quantity falls. With items of 40000, a discount of 4000 and
  // 10000 taken off, the share is 0.25 and the discount drops to 3000.
  const items = sum(order.lines.map((each) => priceOf(each)));
  const part = priceOf({ variant: line.variant, quantity }) / items;
  order.discount -= Math.round(order.discount * part);
  // A line that reaches 0 stays in the order, which keeps the ids of the lines after it.
  line.quantity -= quantity;
}
