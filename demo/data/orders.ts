import { type Currency, DOLLARS, exchange } from "./currency.ts";
import type { Product, Variant } from "./products.ts";
import { createRandom, type Random } from "./random.ts";
import type { ShopSettings } from "./settings.ts";

export interface Goods {
  product: Product;
  variant: Variant;
  quantity: number;
}

export interface OrderLine extends Goods {
  /** Without what was taken off the order before it was shipped. */
  quantity: number;
  shipped: number;
  /** Refunded after it was shipped. */
  returned: number;
}

export interface Refund {
  at: number;
  /** In the customer's currency. */
  amount: number;
  reason: string;
  /** Shipping is paid back once. */
  withShipping?: boolean;
  lines: Goods[];
}

export interface Address {
  firstName: string;
  lastName: string;
  street: string;
  extra?: string;
  city: string;
  state: string;
  postcode: string;
  country: string;
}

/** An order of the shop. Amounts are in cents, but for what was paid and refunded. */
export interface Order {
  number: number;
  isDraft?: true;
  placedAt: number;
  updatedAt: number;
  appClientId: string;
  lines: OrderLine[];
  discount: number;
  shipping: number;
  tip?: number;
  /** The prices and the shipping contain the tax. */
  taxesIncluded?: true;
  isShippingTaxed?: true;
  /** What the customer pays in, when not in dollars. */
  currency?: Currency;
  /** In the customer's currency. */
  paid: number;
  /** The part of it that a gift card has paid. */
  giftCard?: { name: string; amount: number };
  /** The card was refused at first. */
  hasFailedPayment?: true;
  refunds: Refund[];
  /** Where it goes, when not to the customer's own address. */
  shipTo?: Address;
  cancelled?: { at: number; reason: string };
}

export const DAY = 86_400_000;
export const TAX_RATE = 0.08;
const FREE_SHIPPING = 8000;
const SHIPPING = 695;

export const sum = (numbers: number[]) => numbers.reduce((total, each) => total + each, 0);

export const priceOf = (
  { variant, quantity }: Pick<Goods, "variant" | "quantity">,
  currency = DOLLARS,
) => exchange(variant.price, DOLLARS, currency) * quantity;

const taxIn = ({ taxesIncluded }: Order, amount: number) =>
  Math.round(amount * (taxesIncluded ? TAX_RATE / (1 + TAX_RATE) : TAX_RATE));

/** The tax on a line, after its part of the discount. */
export function taxOn(order: Order, line: OrderLine, currency = DOLLARS): number {
  const items = sum(order.lines.map((each) => priceOf(each)));
  return items ? taxIn(order, priceOf(line, currency) * (1 - order.discount / items)) : 0;
}

/** What an order comes to, in the customer's currency unless told otherwise. */
export function amountsOf(order: Order, currency = order.currency ?? DOLLARS) {
  const inIt = (cents = 0) => exchange(cents, DOLLARS, currency);
  const paidIn = (amount: number) => exchange(amount, order.currency ?? DOLLARS, currency);
  const items = sum(order.lines.map((line) => priceOf(line, currency)));
  const discount = inIt(order.discount);
  const shipping = inIt(order.shipping);
  const tip = inIt(order.tip);
  const shippingTax = order.isShippingTaxed ? taxIn(order, shipping) : 0;
  const tax = shippingTax + sum(order.lines.map((line) => taxOn(order, line, currency)));
  const total = items - discount + shipping + tip + (order.taxesIncluded ? 0 : tax);
  const paid = paidIn(order.paid);
  const refunded = paidIn(sum(order.refunds.map(({ amount }) => amount)));
  const refundable = paid - refunded;
  return {
    ...{ items, discount, shipping, tip, shippingTax, tax, total },
    ...{ paid, refunded, refundable },
  };
}

/** The newest first. */
export function createOrders(
  random: Random,
  customer: number,
  { products, connectors }: ShopSettings,
  now: number,
): Order[] {
  let placedAt = now;
  return Array.from({ length: 1 + random.below(4) }, (_, index) => {
    placedAt -= Math.ceil((1 + random.next() * 50) * DAY);
    const age = (now - placedAt) / DAY;
    const number = 10_000 + customer * 4 + (3 - index);
    const appClientId = random.pick(connectors).appClientId;
    const isReturned = age >= 4 && random.chance(0.1);
    const order = createOrder({ number, placedAt, appClientId }, pickLines(random, products));
    order.paid = amountsOf(order).total;

    // Of what is a few days old, some waits for the rest of it.
    const isPartly = age >= 4 && age < 12 && order.lines.length > 1 && !isReturned;
    const shipped = age < 4 ? [] : isPartly ? order.lines.slice(1) : order.lines;
    for (const line of shipped) line.shipped = line.quantity;
    if (isReturned) {
      for (const line of order.lines) line.returned = line.quantity;
      const lines = order.lines.map(goodsIn);
      const at = placedAt + 3 * DAY;
      order.refunds.push({ at, amount: order.paid, reason: "Did not like it", lines });
    }
    return order;
  });
}

/** What somebody prepared for one customer in five and has not sent yet. */
export function createDrafts(
  customer: number,
  { products, connectors }: ShopSettings,
  now: number,
): Order[] {
  const random = createRandom(customer * 104_729);
  if (!random.chance(0.2)) return [];
  return Array.from({ length: 1 + random.below(3) }, (_, index) => {
    const placedAt = now - (index + 1) * 5 * DAY;
    const appClientId = random.pick(connectors).appClientId;
    const start = {
      number: customer * 4 + 3 - index,
      placedAt,
      appClientId,
      isDraft: true as const,
    };
    return createOrder(start, pickLines(random, products));
  });
}

type Start = Pick<Order, "number" | "placedAt" | "appClientId" | "isDraft">;

function createOrder(start: Start, lines: OrderLine[]): Order {
  const items = sum(lines.map((line) => priceOf(line)));
  return {
    ...start,
    updatedAt: start.placedAt,
    lines,
    discount: start.number % 5 ? 0 : items / 10,
    shipping: items < FREE_SHIPPING ? SHIPPING : 0,
    paid: 0,
    refunds: [],
  };
}

export const lineOf = (
  product: Product,
  quantity: number,
  variant = product.variants[0],
): OrderLine => ({ product, variant, quantity, shipped: 0, returned: 0 });

export const goodsIn = ({ product, variant, quantity }: Goods): Goods => ({
  product,
  variant,
  quantity,
});

function pickLines(random: Random, products: Product[]): OrderLine[] {
  const lines: OrderLine[] = [];
  for (let left = 1 + random.below(3); left > 0; left--) {
    const product = random.pick(products);
    const quantity = random.chance(0.8) ? 1 : 2;
    const same = lines.find((line) => line.product === product);
    if (same) same.quantity += quantity;
    else lines.push(lineOf(product, quantity));
  }
  return lines;
}
