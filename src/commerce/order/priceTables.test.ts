/*
 * Checks the price tables of an order's card and of its screen as lines of text, such as "Total:
 * $100". The helpers build an order's transactions, leave out rows marked `doNotDisplay` and join
 * key, subtitle and value, so that the tests compare what a reader would see. All cases share one
 * product line, and their orders have only the fields that matter to them.
 */
import { expect, test } from "vitest";
import type { OrderRecord } from "@/foundation/records/order";
import type { OrderPriceRow } from "./completeOrder";
import { cardPriceRows, reportedPayments, screenPriceRows, shopifyPayments } from "./priceTables";

type Order = Partial<OrderRecord>;

/**
 * The transactions are JSON text, as the order holds them. One without a status counts as
 * successful.
 */
const paidIn = (...transactions: [kind: string, amount: string, status?: string][]): Order => ({
  transactions: JSON.stringify(
    transactions.map(([kind, amount, status = "success"]) => ({ kind, amount, status })),
  ),
});

/**
 * In floating point 3 times 0.10 is 0.30000000000000004, so the expected "$0.3" also shows that
 * the items' total is rounded.
 */
const products = [{ id: "v1", price: "0.10", quantity: 3 }];

/** "Total: $100" */
const written = (rows: OrderPriceRow[]) =>
  rows
    .filter(({ doNotDisplay }) => !doNotDisplay)
    .map(({ key, subtitle, value }) => `${subtitle ? `${key} ${subtitle}` : key}: ${value}`);

/**
 * One flag sets both the platform and the source of the payments, since `cardPriceRows` is handed
 * the payments and does not choose them itself.
 */
const card = (order: Order, isShopifyOrder = true) =>
  written(
    cardPriceRows(
      { order, products, isShopifyOrder },
      isShopifyOrder ? shopifyPayments(order) : reportedPayments(order),
      "$",
    ),
  );

test("a card shows every cost that counts, gift cards and the total last", () => {
  const order: Order = {
    ...paidIn(["sale", "60"], ["capture", "40"], ["sale", "10", "failure"], ["refund", "20"]),
    amount: "100.00",
    taxesIncluded: true,
    taxAmount: "8.50",
    tipAmount: 1,
    discountAmount: "12.5",
    giftCards: '[{"name":"Birthday","price":"25"},{"name":null,"price":5}]',
  };
  // The sale of 60 and the capture of 40 make 100; the failed sale of 10 does not count. After the
  // refund of 20 the net is 80. Neither balance has a row, as both come to -20: 80 - 100 and 100 -
  // 20 - 100.
  expect(card(order)).toEqual([
    "Items total: $0.3",
    "Taxes (Included in Items total): $8.5",
    "Delivery charges: $0",
    "Tip: $1",
    "Discount: -$12.50",
    "Paid by customer: $100",
    "Refunded: -$20.00",
    "Net payment: $80",
    "Gift card (Birthday): -$25.00",
    "Gift card (): -$5.00",
    "Total: $100",
  ]);
});

// Tip and discount have no row below 1. In the last case 0.1 and 0.2 add up to
// 0.30000000000000004, which would leave a tiny balance against 0.3 if the sums were not rounded.
test.each<[string, Order, string[]]>([
  ["too much paid", { totalPaid: 120 }, ["Balance (you owe customer): $20"]],
  ["too little paid", { totalPaid: "50" }, ["Balance (customer owes you): $50.00"]],
  ["small change", { totalPaid: 100, tipAmount: 0.5, discountAmount: "0.99" }, []],
  ["sums with a long tail", { amount: 0.3, ...paidIn(["sale", "0.1"], ["sale", "0.2"]) }, []],
])("a card with %s", (_, order, expected) => {
  // The amount of 100 is a default, which a case can replace, as the last one does with 0.3.
  const rows = card({ amount: 100, ...order });
  expect(rows.filter((row) => /^(?:Balance|Tip|Discount)/.test(row))).toEqual(expected);
});

// The dinar has three decimals and the yen none; a fixed two would write 84.08 and 41449.00.
test.each<[string, string, string[]]>([
  ["KWD", "84.078", ["Paid by customer: $84.078", "Refunded: -$84.078", "Total: $84.078"]],
  ["JPY", "41449", ["Paid by customer: $41449", "Refunded: -$41449", "Total: $41449"]],
])("sums in %s keep its decimals", (presentmentCurrency, amount, expected) => {
  const paid = { ...paidIn(["sale", amount], ["refund", amount]), presentmentAmount: amount };
  const rows = card({ ...paid, presentmentCurrency });
  expect(rows.filter((row) => /^(?:Paid|Refunded|Total)/.test(row))).toEqual(expected);
});

test("other platforms say themselves what was paid and refunded", () => {
  const order = { amount: 100, paidByCustomer: "80", totalRefundedAmount: "30" };
  const rows = ["Paid by customer: $80", "Refunded: -$30.00", "Total: $100"];
  // The first three rows are items, taxes and delivery. The net of 50 and the open rest have no
  // rows, because those are kept for Shopify.
  expect(card(order, false).slice(3)).toEqual(rows);
});

/**
 * Two different symbols, so that each line tells which currency its amount was taken for.
 */
const screen = (order: Order, isShopifyOrder = true) =>
  written(screenPriceRows({ order, products, isShopifyOrder }, { shop: "$", customer: "€" }));

test("the order's screen shows each amount in its own currency", () => {
  const order = {
    amount: "110",
    totalPaid: "120.00",
    presentmentTaxAmount: "7.2",
    shippingAmount: 5,
  };
  // Tax and discount have amounts in the customer's currency, delivery has not. The payments stay
  // in the shop's currency for want of a `presentmentAmount`. The total repeats the 120 paid, and
  // the 10 above the order's 110 are owed to the customer.
  expect(screen({ ...order, presentmentDiscountAmount: "2" })).toEqual([
    "Items total: $0.3",
    "Taxes: €7.2",
    "Delivery charges: $5",
    "Discount: -€2",
    "Total: $120",
    "Paid by customer: $120",
    "Net payment: $120",
    "Balance (you owe customer): $10",
  ]);
});

test("what has been paid in the customer's currency is shown in it, with all that follows from it", () => {
  const order = {
    ...paidIn(["sale", "90"]),
    amount: "110",
    totalPaid: "99",
    presentmentAmount: 100,
  };
  // The 90 of the transactions take the place of `totalPaid`, and 100 - 90 leaves 10. The four
  // rows skipped are items, taxes, delivery and the discount, which this table shows even at 0.
  expect(screen(order).slice(4)).toEqual([
    "Total: €90",
    "Paid by customer: €90",
    "Net payment: €90",
    "Balance* (customer owe you): €10",
  ]);
});

// The refund of 20 neither shows nor changes the Shopify balance, which stays 100 - 50. The other
// store's total is its amount, as it has no `totalPaid`.
test.each<[string, Order, boolean, string[]]>([
  [
    "a Shopify order that is not paid in full, without its refunds",
    { amount: 100, totalPaid: 50, totalRefundedAmount: 20 },
    true,
    ["Total: $50", "Paid by customer: $50", "Net payment: $50", "Balance* (customer owe you): $50"],
  ],
  [
    "an order of another store",
    { amount: 100, paidByCustomer: 80, totalRefundedAmount: 30 },
    false,
    ["Total: $100", "Paid by customer: $80", "Refunded: -$30"],
  ],
])("the screen of %s", (_, order, isShopifyOrder, rows) => {
  expect(screen(order, isShopifyOrder).slice(4)).toEqual(rows);
});
