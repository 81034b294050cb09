/*
 * Turns the shop's orders into the records, line items and reply tokens in which they are shown.
 * An order is found together with its customer, orderRecord works out its amounts, states and
 * addresses from the two, and orderTokens picks its values from that finished record. Everything
 * is derived again on each call, and nothing here changes an order. Ids are computed from an
 * order's number and a line's position, so requests that name them later depend on both staying
 * the same.
 */
import type { OrderLineItem, OrderRecord } from "../../src/foundation/records/order";
import type { OrderTokenValues } from "../../src/foundation/records/orderTokens";
import { type Currency, DOLLARS, exchange, money } from "./currency.ts";
import type { Customer } from "./customers.ts";
import {
  type Address,
  amountsOf,
  DAY,
  type Goods,
  type Order,
  type OrderLine,
  priceOf,
  type Refund,
  sum,
  TAX_RATE,
  taxOn,
} from "./orders.ts";
import type { Product } from "./products.ts";
import type { Workspace } from "./workspace.ts";

/**
 * An order does not point to its customer, so the two are handed on together. Names, billing
 * address and phone are the customer's.
 */
export interface Placed {
  customer: Customer;
  order: Order;
}

/** The shop's own ids are numbers. */
export const shopIdOf = ({ isDraft, number }: Order) =>
  (isDraft ? 7_000_000_000_000 : 5_000_000_000_000) + number;
/**
 * The second line of order 10003 gets 5000000010003 * 100 + 1 = 500000001000301. The last two
 * digits leave room for 100 lines. The line must be the order's own object, as indexOf gives -1
 * for a copy.
 */
export const lineIdOf = (order: Order, line: OrderLine) =>
  String(shopIdOf(order) * 100 + order.lines.indexOf(line));
/** As the shop writes it on an order. */
const nameOf = ({ product, variant }: Goods) =>
  product.variants.length > 1 ? `${product.name} - ${variant.name}` : product.name;

/**
 * The prefix keeps a draft and an order with the same number apart.
 */
export const recordIdOf = ({ isDraft, number }: Order) =>
  `${isDraft ? "draft" : "order"}-${number}`;

/** Asked for by the profile service's id, or by the order's number. */
export function findOrder(workspace: Workspace, matches: (order: Order) => boolean) {
  for (const customer of workspace.customers.values()) {
    // Orders are searched before drafts, and the first match ends the search, so the test should
    // fit a single order.
    const order = [...customer.orders, ...customer.drafts].find(matches);
    if (order) return { customer, order };
  }
  return undefined;
}

/**
 * One address or the other is used whole; an empty part of shipTo is not filled in from the
 * customer.
 */
export const addressOf = ({ customer, order }: Placed): Address => order.shipTo ?? customer;

const unitsOf = (lines: OrderLine[]) => sum(lines.map(({ quantity }) => quantity));

function fulfillmentOf({ lines }: Order): string {
  const shipped = sum(lines.map((line) => line.shipped));
  // This comes before the comparison, because an order whose items were all taken off unshipped
  // has 0 of 0 and would otherwise count as fulfilled.
  if (!shipped) return "unfulfilled";
  // With 2 of 3 shipped the order is partly fulfilled. Refunding the third lowers the quantity to
  // 2, and the order becomes fulfilled without another parcel.
  return shipped < unitsOf(lines) ? "partially fulfilled" : "fulfilled";
}

function paymentOf(order: Order): string {
  const { refunded, refundable } = amountsOf(order);
  // A draft has no refunds to begin with and would pass for paid, so it is told apart first.
  if (order.isDraft) return "pending";
  if (!refunded) return "paid";
  // With 5000 paid, a refund of 2000 leaves 3000 and is partial; a further 3000 makes it refunded.
  return refundable > 0 ? "partially_refunded" : "refunded";
}

export function orderRecord(workspace: Workspace, { customer, order }: Placed): OrderRecord {
  const { currency = DOLLARS } = order;
  // The amounts are worked out twice, in dollars for the plain fields and in the customer's
  // currency for the presentment ones. The order's discount and shipping are kept in dollar cents
  // and need no exchange for the plain fields.
  const inDollars = amountsOf(order, DOLLARS);
  const presented = amountsOf(order);
  // Decides whether the presentment fields and the transactions are filled. For other platforms
  // the fields are absent, not empty, as spreading false adds nothing.
  const isShopify = isOfShopify(workspace, order);
  const asPresented = (amount: number) => money(amount, currency);
  const { tax, total, refunded } = inDollars;
  // Feeds the shipping fields alone. Billing keeps to the customer's address, so the two differ
  // once an order is sent elsewhere.
  const address = addressOf({ customer, order });
  const fulfillmentStatus = fulfillmentOf(order);
  const shippingMethod = order.shipping ? "Standard" : "Free standard";
  const taxLine = { title: "Sales tax", price: money(tax), rate: TAX_RATE };
  const tracking = trackingOf(order);
  const presentment = {
    presentmentAmount: asPresented(presented.total),
    presentmentSubtotal: asPresented(presented.items - presented.discount),
    presentmentDiscountAmount: asPresented(presented.discount),
    presentmentShippingAmount: asPresented(presented.shipping),
    presentmentTaxAmount: asPresented(presented.tax),
    presentmentTaxOnShippingAmount: asPresented(presented.shippingTax),
    presentmentTipAmount: asPresented(presented.tip),
    presentmentCurrency: currency.code,
    presentmentCurrencySymbol: currency.symbol,
  };

  // For the status, a cancellation outweighs a draft, and a draft outweighs what was shipped;
  // fulfillmentStatus is given separately all the same. Gift cards, refunds, transactions and
  // completeOrder are JSON text, and the taxLines inside completeOrder are encoded once more, so a
  // reader has to parse them twice.
  return {
    id: recordIdOf(order),
    tenantId: workspace.id,
    appClientId: order.appClientId,
    orderDbKey: String(shopIdOf(order)),
    orderNumber: order.isDraft ? `D${order.number}` : String(order.number),
    orderName: order.isDraft ? `#D${order.number}` : `#${order.number}`,
    createdAt: order.placedAt,
    updatedAt: order.updatedAt,
    itemsCount: unitsOf(order.lines),
    isDraft: order.isDraft ?? false,
    status: order.cancelled ? "cancelled" : order.isDraft ? "open" : fulfillmentStatus,
    paymentStatus: paymentOf(order),
    fulfillmentStatus,
    orderType: "order",
    firstName: customer.firstName,
    lastName: customer.lastName,
    email: customer.email,

    amount: money(total),
    discountAmount: money(order.discount),
    shippingAmount: money(order.shipping),
    taxAmount: money(tax),
    taxOnShippingAmount: money(inDollars.shippingTax),
    tipAmount: money(inDollars.tip),
    totalPaid: money(inDollars.paid),
    paidByCustomer: money(inDollars.paid),
    totalRefundedAmount: money(refunded),
    totalGiftCardsPrice: money(exchange(order.giftCard?.amount ?? 0, currency, DOLLARS)),
    currencySymbol: DOLLARS.symbol,
    taxesIncluded: order.taxesIncluded ?? false,
    ...(isShopify && presentment),

    billingPostcode: customer.postcode,
    billingAddressLine1: customer.street,
    billingCity: customer.city,
    billingState: customer.state,
    billingCountry: customer.country,
    billingPhone: customer.phone,
    shippingPostcode: address.postcode,
    shippingFirstName: address.firstName,
    shippingLastName: address.lastName,
    shippingAddressLine1: address.street,
    shippingAddressLine2: address.extra,
    shippingCity: address.city,
    shippingState: address.state,
    shippingCountry: address.country,
    shippingPhone: customer.phone,

    paymentMethod: "Credit card",
    shippingMethod,
    shippingLineCode1: "standard",
    shippingLineTitle1: shippingMethod,
    shippingLinePrice1: money(order.shipping),
    shippingLineDiscountedPrice1: money(order.shipping),
    shippingLineSource1: isShopify ? "shopify" : "store",
    taxLineTitle1: taxLine.title,
    taxLinePrice1: taxLine.price,
    taxLineRate1: taxLine.rate,

    deviceType: "mobile",
    trackingUrl: tracking?.trackingUrl,
    statusUrl: `https://tidewick.test/orders/${order.number}`,
    fields: order.number % 3 ? [] : [{ label: "Gift wrap", value: "Yes, with a card" }],
    note: "",
    tags: "",
    sourceName: "web",
    version: 1,
    giftCards: JSON.stringify(
      order.giftCard
        ? [{ name: order.giftCard.name, price: asPresented(order.giftCard.amount) }]
        : [],
    ),
    refunds: JSON.stringify(order.refunds.map((one) => refundRecord(one, currency))),
    transactions: JSON.stringify(isShopify ? transactionsOf(order) : []),
    completeOrder: JSON.stringify({
      coupons: order.discount ? [{ code: "WELCOME10", amount: money(order.discount) }] : [],
      taxLines: JSON.stringify([taxLine]),
    }),
  };
}

/** The other platforms tell less about an order, and let nobody change it from here. */
export const isOfShopify = ({ connectors }: Workspace, { appClientId }: Order) =>
  connectors.some((one) => one.appClientId === appClientId && one.connectorName === "Shopify");

/** In the customer's currency. What is only authorised, or failed, has paid nothing. */
function transactionsOf({ paid, giftCard, hasFailedPayment, refunds, currency }: Order) {
  // Gives a list of one or none, so that an amount of zero vanishes when it is spread.
  const transaction = (kind: string, amount: number, status = "success") =>
    amount ? [{ kind, amount: money(amount, currency), status }] : [];
  // Of 5000 paid with 2000 from a gift card, 3000 fall to the card. After a refused attempt these
  // 3000 appear three times, as a failed sale, an authorization and a capture, and only the
  // capture adds to the 2000.
  const byCard = paid - (giftCard?.amount ?? 0);
  return [
    ...transaction("sale", giftCard?.amount ?? 0),
    ...(hasFailedPayment
      ? [
          ...transaction("sale", byCard, "failure"),
          ...transaction("authorization", byCard),
          ...transaction("capture", byCard),
        ]
      : transaction("sale", byCard)),
    ...refunds.flatMap(({ amount }) => transaction("refund", amount)),
  ];
}

/**
 * One unit is exchanged and then written out, in dollars when no currency is given to priceOf.
 */
const unitPrice = ({ variant }: Goods, currency?: Currency) =>
  money(priceOf({ variant, quantity: 1 }, currency), currency);

/**
 * Tells which goods were refunded, not the sum, which is among the transactions. The refund made
 * by a cancellation names no goods and gives an empty list.
 */
const refundRecord = ({ at, reason, lines }: Refund, currency?: Currency) => ({
  createdAt: new Date(at).toISOString(),
  note: reason,
  refundLineItems: lines.map((goods) => ({
    variantId: Number(goods.variant.id),
    name: nameOf(goods),
    price: money(goods.variant.price),
    presentmentPrice: unitPrice(goods, currency),
    quantity: goods.quantity,
  })),
});

/**
 * The Harbour mug comes in one form, so its product id is enough; the Pebble vase comes in two and
 * needs the variant's id behind it.
 */
const skuOf = ({ product, variant }: Goods) =>
  product.variants.length > 1 ? `${product.id}-${variant.id}` : product.id;

export function lineItem(order: Order, line: OrderLine): OrderLineItem {
  const { product, variant, quantity, shipped } = line;
  const { currency = DOLLARS } = order;
  // The price of one unit before any discount. The order's discount shows in the line only through
  // its tax, which taxOn works out for the whole quantity.
  const price = money(variant.price);
  const { id } = variant;
  const productId = productIdOf(product);
  const url = `https://tidewick.test/products/${product.id}`;
  // A line knows two states: with 1 of 3 shipped it is still unfulfilled, and fulfillableQuantity
  // tells that 2 are left.
  return {
    id,
    productId,
    name: nameOf(line),
    price,
    presentmentPrice: unitPrice(line, currency),
    imageURL: product.hasNoPicture ? [] : [pictureOf(product)],
    quantity,
    url,
    stockId: id,
    fulfillmentStatus: shipped === quantity ? "fulfilled" : "unfulfilled",
    fulfillableQuantity: quantity - shipped,
    lineItemId: lineIdOf(order, line),
    totalDiscount: "0.00",
    presentmentTotalDiscount: "0.00",
    taxPrice: money(taxOn(order, line)),
    presentmentTaxPrice: money(taxOn(order, line, currency), currency),
    completeProduct: JSON.stringify({ productId, id, sku: skuOf(line), price, quantity, url }),
  };
}

/**
 * The product's own id is made of words, so a number is built from its first variant: 12345
 * becomes 912345. Putting another variant first changes it.
 */
export const productIdOf = ({ variants: [first] }: Product) => `9${first.id}`;
export const pictureOf = ({ id }: Product) => `/bucket/products/${id}.svg`;

export function trackingOf(order: Order) {
  // Until one item has been shipped there is no parcel, and callers have to deal with undefined.
  if (!order.lines.some(({ shipped }) => shipped)) return undefined;
  const trackingNumber = `TW${order.number}US`;
  // The date is not stored but set two days after the order was placed, so later shipments do not
  // move it.
  return {
    trackingCompany: "Harbour Express",
    trackingNumber,
    trackingUrl: `https://parcels.example/${trackingNumber}`,
    shippingDate: order.placedAt + 2 * DAY,
  };
}

/** What replies and macros put in the place of the order's properties. */
export function orderTokens(workspace: Workspace, placed: Placed): OrderTokenValues {
  // The amounts are therefore in dollars, and the presentment tokens stay undefined where
  // orderRecord leaves those fields out.
  const record = orderRecord(workspace, placed);
  const { order } = placed;
  const tracking = trackingOf(order);
  // Takes the day in the time zone of the running program, so the same moment can give different
  // days on two machines.
  const day = (time: number) => new Date(time).toDateString();
  const { billingAddressLine1, billingCity, billingCountry } = record;
  const { shippingAddressLine1, shippingCity, shippingCountry } = record;
  // Tokens on tracking and cancellation are undefined while there is no parcel or cancellation;
  // the shipping summary has a sentence for both cases.
  return {
    orderNumber: String(record.orderNumber),
    orderAmount: String(record.amount),
    orderTaxAmount: String(record.taxAmount),
    orderShippingAmount: String(record.shippingAmount),
    orderDiscountAmount: String(record.discountAmount),
    orderStatusUrl: record.statusUrl,
    orderShippingMethod: record.shippingMethod,
    orderPaymentMethod: record.paymentMethod,
    orderStatus: record.status,
    orderPaymentStatus: record.paymentStatus,
    orderCreatedDate: day(order.placedAt),
    orderShippingStatus: record.fulfillmentStatus,
    orderShippingSummary: tracking
      ? `${tracking.trackingCompany} has it since ${day(tracking.shippingDate)}.`
      : "It is being packed.",
    orderTrackingNumber: tracking?.trackingNumber,
    orderTrackingCompany: tracking?.trackingCompany,
    orderTrackingUrl: tracking?.trackingUrl,
    orderShippingDate: tracking && day(tracking.shippingDate),
    orderCancelReason: order.cancelled?.reason,
    orderCancelledAt: order.cancelled && day(order.cancelled.at),
    orderBillingAddress1: billingAddressLine1,
    orderBillingCity: billingCity,
    orderBillingCountry: billingCountry,
    orderBillingState: record.billingState,
    orderBillingPhone: record.billingPhone,
    orderBillingPostcode: record.billingPostcode,
    orderBillingAddress: [billingAddressLine1, billingCity, billingCountry].join(", "),
    orderShippingAddress1: shippingAddressLine1,
    orderShippingAddress2: record.shippingAddressLine2,
    orderShippingCity: shippingCity,
    orderShippingCountry: shippingCountry,
    orderShippingState: record.shippingState,
    orderShippingPhone: record.shippingPhone,
    orderShippingPostcode: record.shippingPostcode,
    orderShippingAddress: [shippingAddressLine1, shippingCity, shippingCountry].join(", "),
    orderCurrencySymbol: record.currencySymbol,
    orderPresentmentCurrencySymbol: record.presentmentCurrencySymbol,
    orderCurrency: DOLLARS.code,
    orderPresentmentCurrency: record.presentmentCurrency,
    orderId: record.id,
    orderDbKey: String(record.orderDbKey),
    remainingData: record,
  };
}
