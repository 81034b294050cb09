/*
 * Pins the arithmetic and the wording behind a refund: how chosen units take their share of
 * discount and tax, how the currency sets the decimals, when a limit counts as known, and what is
 * sent to the store. The cases share one order of three mugs and a cup, and override only the
 * fields they are about.
 */
import { expect, test } from "vitest";
import type { OrderRecord } from "@/foundation/records/order";
import type { ChosenLineItem } from "../order/completeOrder";
import {
  breakDownRefund,
  breakdownRows,
  limitOf,
  locationLabel,
  reasonsText,
  refundRequest,
} from "./refund";

/**
 * Both lines have the id v1 and differ only in lineItemId. A tax looked up by id alone would find
 * the mug first and give the cup 1 a unit in place of 0.5.
 */
const mug = { id: "v1", lineItemId: "l1", price: 10, quantity: 3, taxPrice: "3" };
const cup = { id: "v1", lineItemId: "l2", price: 10, quantity: 1, taxPrice: "0.5" };
const order: OrderRecord = {
  id: "o1",
  discountAmount: 8,
  shippingAmount: "5.00",
  taxAmount: "3.90",
  taxOnShippingAmount: "0.40",
};
// The order had three mugs, and one of them is still to be sent.
const chosen = (updatedQuantity: number, line = mug): ChosenLineItem => ({
  ...line,
  quantity: 1,
  updatedQuantity,
});

// The ordered lines come to 40, so two mugs at 10 carry half of the discount of 8. Their tax is 3
// / 3 units * 2 = 2, and the total 20 + 2 - 4 = 18.
test.each<[string, Partial<OrderRecord>, ChosenLineItem[], boolean, object]>([
  [
    "two units, with their part of the discount and of the tax",
    {},
    [chosen(2)],
    false,
    { items: 20, discount: 4, taxes: 2, shipping: 0, total: 18 },
  ],
  ["tax that the prices include", { taxesIncluded: true }, [chosen(2)], false, { total: 16 }],
  ["another line of the same variant", {}, [chosen(1, cup)], false, { taxes: 0.5, total: 8.5 }],
  [
    "shipping alone, with its own tax",
    {},
    [chosen(0)],
    true,
    { items: 0, discount: 0, taxes: 0.4, shipping: 5, total: 5.4 },
  ],
  [
    "half a cent, which goes up",
    { discountAmount: "16.33" },
    [chosen(2)],
    false,
    { discount: 8.17, total: 13.83 },
  ],
  ["shipping on which there was no tax", { taxAmount: "0.00" }, [], true, { taxes: 0, total: 5 }],
])("%s", (_, fields, items, withShipping, expected) => {
  // toMatchObject compares just the fields that a case names, so each case can leave out the
  // figures it is not about.
  const breakdown = breakDownRefund({ ...order, ...fields }, [mug, cup], items, withShipping);
  expect(breakdown).toMatchObject(expected);
});

// The order keeps its shop amounts beside the presentment ones, so a figure that fell back to the
// shop's currency would show up here.
test("an order paid in the customer's currency is broken down in it, to the cent", () => {
  const rupees = { presentmentPrice: "1549.99", presentmentTaxPrice: "371.99" };
  const breakdown = breakDownRefund(
    {
      ...order,
      presentmentCurrency: "INR",
      presentmentDiscountAmount: "1240.01",
      presentmentShippingAmount: "775.00",
      presentmentTaxAmount: "600.00",
      presentmentTaxOnShippingAmount: "62.00",
    },
    [{ ...mug, ...rupees }],
    [{ ...chosen(1), ...rupees }],
    true,
  );
  // One mug of three takes a third of 1240.01, which is 413.34. Its tax of 371.99 / 3 and the
  // 62.00 on shipping are added before rounding, which gives 186.00.
  expect(breakdownRows(breakdown, "₹", "INR").map(({ key, value }) => `${key} ${value}`)).toEqual([
    "Items total ₹1549.99",
    "Discount ₹413.34",
    "Taxes ₹186.00",
    "Delivery charges ₹775.00",
    "Total ₹2097.65",
  ]);
});

test.each([
  ["JPY", "¥", ["¥10", "¥2", "¥1", "¥5", "¥14"]],
  ["KWD", "KD", ["KD10.000", "KD2.000", "KD1.400", "KD5.000", "KD14.400"]],
])("a breakdown in %s has the decimals of its currency", (presentmentCurrency, symbol, values) => {
  const paid = { ...order, presentmentCurrency };
  // One mug's tax of 1 and the shipping's 0.40 make 1.4. The yen rounds that to 1 and so totals
  // 14, while the dinar keeps 1.400 and totals 14.400.
  const breakdown = breakDownRefund(paid, [mug, cup], [chosen(1)], true);
  const rows = breakdownRows(breakdown, symbol, presentmentCurrency);
  expect(rows.map(({ value }) => value)).toEqual(values);
});

test("an order without products breaks nothing down", () => {
  // The discount's share is 0 / 0 here, and the NaN must not reach the total.
  expect(breakDownRefund(order, [], [], false).total).toBe(0);
});

test("a limit is known only where the store names one", () => {
  // Number() turns both null and the empty text into 0, so these cases keep an unknown limit apart
  // from a real limit of 0.
  const limits = [{}, { amount: null }, { amount: "" }, { amount: "25.00" }, { amount: 0 }];
  expect(limits.map(limitOf)).toEqual([undefined, undefined, undefined, 25, 0]);
});

test("the reason field names the first of the chosen reasons", () => {
  // The space after "more" is part of the expected text.
  expect([[], ["Lost"], ["Lost", "Broken", "Late"]].map(reasonsText)).toEqual([
    "",
    "Lost",
    "Lost + 2 more ",
  ]);
});

test("a location is told by its address", () => {
  const location = {
    id: 1,
    address1: "12 Dock Road",
    address2: "",
    city: "Portland",
    zip: "97209",
  };
  // The empty second line and the missing province and country leave no stray commas.
  expect(locationLabel(location)).toBe("12 Dock Road, Portland, 97209");
});

const choices = {
  unfulfilledLineItems: [chosen(0)],
  fulfilledLineItems: [chosen(1, cup)],
  restock: true,
  locationId: 71,
  refundShipping: false,
  notify: true,
  amount: "",
  reasons: ["Lost", "Broken"],
};

test("the store is sent every line with its new location, and the amount as typed", () => {
  const paid = { ...order, orderDbKey: "00123", presentmentCurrency: "EUR" };
  // The key stays text, so its leading zeros survive. The line with no chosen units is sent too,
  // and the empty amount is not replaced by a computed one.
  expect(refundRequest(paid, "store", choices)).toEqual({
    connectorName: "shopify",
    id: "00123",
    orderId: "o1",
    name: "store",
    REFUND_TYPE: "REFUND_WITH_LINEITEMS",
    refund: {
      unfulfilledLineItems: [{ ...chosen(0), locationId: 71 }],
      fulfilledLineItems: [{ ...chosen(1, cup), locationId: 71 }],
      restock: true,
      refundShipping: false,
      notify: true,
      id: "00123",
      amount: "",
      reason: "Lost & Broken",
      currency: "EUR",
    },
  });
});

test("what is not restocked keeps its location", () => {
  const { refund } = refundRequest(order, "store", { ...choices, restock: false });
  expect(refund.unfulfilledLineItems).toEqual([chosen(0)]);
});
