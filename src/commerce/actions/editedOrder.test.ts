/*
 * Checks the arithmetic and wording of an order edit, from the chosen line quantities through
 * totals and notice to the request that is sent. The helpers build small orders on one lamp at
 * 10.00 with 2 ordered, so a case states just what differs from that. Totals are traced through
 * tax, discount, exchange rate and earlier refunds. The later tests follow the agent's choice
 * while the order underneath it changes. Nothing is mocked, since the functions under test take
 * plain values and return new ones.
 */
import { expect, test } from "vitest";
import type { OrderRecord } from "@/foundation/records/order";
import {
  couponsOf,
  type EditedLines,
  editedTotals,
  editNotice,
  editRequest,
  editSummary,
  isEdited,
  summaryRows,
  titledVariant,
  toggleProduct,
  type WantedLine,
  wantedOf,
  withWanted,
} from "./editedOrder";

const lamp = { id: "1", lineItemId: "11", price: "10.00", quantity: 2 };
const vase = { id: 7, name: "Small", price: "2.50", sku: "V-S" };
/**
 * The lamp's quantity stays 2 and `now` becomes its updatedQuantity, so lines(2) is an untouched
 * order and another number is an edit. The arrays are built anew on a call, which lets a test push
 * into them.
 */
const lines = (now: number, change: Partial<EditedLines> = {}): EditedLines => ({
  fulfilled: [],
  unfulfilled: [{ ...lamp, updatedQuantity: now }],
  added: [],
  ...change,
});
/**
 * With no amount on the order, the exchange rate is 1 and the total before the edit is the
 * computed one, 20 plus 10% tax = 22. The product's quantity of 0 does not matter, because
 * productDetails is read here for its two prices alone.
 */
const paying = (paidByCustomer: number, order: Partial<OrderRecord> = {}, refunded = 0) => ({
  fullOrderDetails: { id: "o1", ...order },
  productDetails: [{ ...lamp, quantity: 0, presentmentPrice: "1500" }],
  taxLines: [{ rate: 0.1 }],
  paidByCustomer,
  refunded,
});

/**
 * 3000 / 20 gives a rate of 150, the same as the lamp's own 1500 / 10.00. That is why the order
 * worth 0.00 still finds it: 0 / 0 is NaN and is passed over, the lamp's prices give 150, and two
 * vases at 2.50 come to 750.
 */
const yen = { amount: "20", presentmentAmount: "3000", taxesIncluded: true };

// An edit moves the order's own total by the computed difference. At 27.57 the lines compute to 20
// + 2 tax + 5 shipping = 27, so one more lamp gives 38 + 27.57 - 27 = 38.57 and the 0.57 survives.
// For goodwill, 22 was paid and 2 given back: paid counts as 22, but no more than the remaining 20
// can be returned, hence -20 and not -22.
test.each<[string, ReturnType<typeof paying>, EditedLines, object]>([
  ["one more is to be paid", paying(22), lines(3), { total: 33, paid: 22, due: 11 }],
  ["one less is paid back", paying(22), lines(1), { total: 11, paid: 22, due: -11 }],
  [
    "shipped and added goods count, with discount, tip and shipping",
    paying(0, { discountAmount: "5", tipAmount: 1, shippingAmount: "4" }),
    lines(0, {
      fulfilled: [{ id: "2", price: "20", quantity: 1 }],
      added: [{ ...vase, title: "", updatedQuantity: 2 }],
    }),
    { total: 27, paid: 0, due: 27 },
  ],
  ["prices may hold the tax", paying(20, { taxesIncluded: true }), lines(2), { total: 20, due: 0 }],
  ["the customer pays in yen", paying(3000, yen), lines(3), { total: 4500, due: 1500 }],
  [
    "a currency of which one amount is unknown is the shop's",
    paying(20, { amount: "20", taxesIncluded: true }),
    lines(3),
    { total: 30 },
  ],
  [
    "an order that stays as it is comes to its own total, with the tax on its shipping",
    paying(27.57, { amount: "27.57", shippingAmount: "5" }),
    lines(2),
    { total: 27.57, due: 0 },
  ],
  [
    "and an edited one keeps that tax",
    paying(27.57, { amount: "27.57", shippingAmount: "5" }),
    lines(3),
    { total: 38.57, due: 11 },
  ],
  [
    "the customer pays in dinars",
    paying(6.142, { amount: "20", presentmentAmount: "6.142", presentmentCurrency: "KWD" }),
    lines(1),
    { total: 2.764, due: -3.378 },
  ],
  [
    "what was paid back is not due again",
    paying(42, {}, 20),
    lines(1),
    { total: 11, paid: 22, due: -11 },
  ],
  [
    "refunded goods that stay in the order are not owed",
    paying(22, {}, 11),
    lines(2),
    { total: 22, paid: 22, due: 0 },
  ],
  [
    "what was given out of goodwill is not paid back once more",
    paying(22, {}, 2),
    lines(0),
    { total: 0, due: -20 },
  ],
  [
    "an order without lines keeps the rate of its currency",
    paying(0, { ...yen, amount: "0.00", presentmentAmount: "0" }),
    lines(0, { unfulfilled: [], added: [{ ...vase, title: "", updatedQuantity: 2 }] }),
    { total: 750, due: 750 },
  ],
  [
    "a discount takes no more than there is",
    paying(12, { amount: "12", discountAmount: "10" }),
    lines(0),
    { total: 0, due: -12 },
  ],
  ["an open payment stays open", paying(5, {}, 5), lines(2), { total: 22, paid: 5, due: 17 }],
  [
    "a tail of digits tips nothing",
    paying(0.3, { taxesIncluded: true }),
    lines(3, { unfulfilled: [{ ...lamp, price: 0.1, updatedQuantity: 3 }] }),
    { total: 0.3, due: 0 },
  ],
])("%s", (_, figures, edited, totals) => {
  // toMatchObject compares just the fields that a row names, so rows may leave out `paid` or
  // `due`.
  expect(editedTotals(figures, edited)).toMatchObject(totals);
});

test("the summary names what is due, and the button says what will happen", () => {
  // The formatter puts a dollar sign before the raw value, so a minus sign left in the refund row
  // would show up in the text.
  const rowsFor = (due: number) =>
    summaryRows({ total: 7.5, paid: 5, due }, (value) => `$${value}`).map(
      ({ key, value }) => `${key} ${value}`,
    );
  expect(rowsFor(0)).toEqual(["Updated total $7.5", "Paid by customer $5"]);
  expect(rowsFor(2.5)[2]).toBe("Amount to collect $2.5");
  expect(rowsFor(-2.5)[2]).toBe("Amount to refund $2.5");
  // Money to give back decides before the notify flag does: with -1 the button stays "Update
  // Order" even though the customer is to be notified.
  expect(editNotice(-1, true)).toMatchObject({ buttonText: "Update Order" });
  expect(editNotice(0, true)).toMatchObject({ buttonText: "Send Invoice" });
  expect(editNotice(1, false)).toMatchObject({ buttonText: "Update Order" });
  expect(editNotice(-1, false).message).toContain("refund your customer");
});

// The variant has id 7 as a number and is removed with "7" as a string, so ids have to be compared
// as text. A second "+" leaves the quantity at 1, and "-" drops the whole entry even at 4.
test("a variant is added once, under its product's name, and taken away whatever its number", () => {
  const variant = titledVariant({ id: 1, name: "Vase" }, vase);
  const once = toggleProduct([], variant, "+");
  expect(once).toEqual([{ ...vase, title: "Vase Small", updatedQuantity: 1 }]);
  expect(toggleProduct(once, variant, "+")).toEqual(once);
  expect(toggleProduct([{ ...variant, updatedQuantity: 4 }], { ...variant, id: "7" }, "-")).toEqual(
    [],
  );
});

test("an edit is one while something differs", () => {
  expect([lines(2), lines(1), lines(3)].map(isEdited)).toEqual([false, true, true]);
});

// Both lines share the id "1" and differ in lineItemId, so they must be told apart by the latter.
test("what the agent wants of a line is what the order has in all, also once some has been shipped", () => {
  const [first, second] = [lamp, { ...lamp, lineItemId: "12", quantity: 5 }];
  const split = (shipped: number, unfulfilledProducts = [first, second]) => ({
    unfulfilledProducts,
    fulfilledProducts: [{ ...first, quantity: shipped }],
  });
  const chosen = [
    { ...first, updatedQuantity: 4 },
    { ...second, updatedQuantity: 5 },
  ];
  // The first line is wanted as 1 shipped + 4 chosen = 5 in all. The second still has its 5,
  // counts as unchanged and is left out of the result.
  const wanted = wantedOf(chosen, split(1).fulfilledProducts);
  const quantities = (...now: Parameters<typeof split>) =>
    withWanted(split(...now), wanted).map(({ updatedQuantity }) => updatedQuantity);
  expect(quantities(1)).toEqual([4, 5]);
  // A line that the agent has not touched follows the order.
  expect(
    quantities(2, [
      { ...first, quantity: 1 },
      { ...second, quantity: 3 },
    ]),
  ).toEqual([3, 3]);
  // With 7 shipped of the 5 wanted, the difference of -2 is held at 0.
  expect(quantities(7)).toEqual([0, 5]);
  expect(quantities(7, [second])).toEqual([5]);
});

test("an edit says what the order will have", () => {
  const wanted: WantedLine[] = [
    { ...lamp, name: "Lamp", inAll: 4 },
    { id: "9", name: "Rug", inAll: 1 },
  ];
  const added = [{ ...vase, title: "Vase Small", updatedQuantity: 2 }];
  // The number in the text is counted from these lines, 1 shipped + 3 to send = 4. The rug is not
  // among the unfulfilled ones, so its wish can no longer be met and the text says that it stays.
  const edited = lines(3, { fulfilled: [{ ...lamp, quantity: 1 }], added });
  expect(editSummary(wanted, edited, "Due: $1.")).toBe(
    "Your edit: 4 Lamp in all, Rug stays as it is, 2 Vase Small added. Due: $1.",
  );
  expect(editSummary([], lines(2), "Due: $1.")).toBe("");
});

test("the request has each added product whole, and every line that waits", () => {
  const order = { id: "o1", orderDbKey: "5001", appClientId: "shop" };
  const added = [{ ...vase, title: "Vase Small", updatedQuantity: 2 }];
  const edited = lines(0, { added, fulfilled: [lamp] });
  // This line keeps its quantity of 2 and must still be in the request, because the shop takes the
  // list as its new one. The shipped lamp is not sent.
  edited.unfulfilled.push({ ...lamp, lineItemId: "12", updatedQuantity: 2 });
  expect(
    editRequest(
      { fullOrderDetails: order, connectorStoreNameFormatted: "tidewick", customerId: "c1" },
      edited,
      { notify: true, note: "" },
    ),
  ).toEqual({
    orderDbKey: "5001",
    appClientId: "shop",
    name: "tidewick",
    customerId: "c1",
    data: {
      notifyCustomer: true,
      staffNote: "",
      addedProducts: [{ ...vase, title: "Vase Small", updatedQuantity: 2, quantity: 2 }],
      updatedProducts: [
        { lineItemId: "11", quantity: 0 },
        { lineItemId: "12", quantity: 2 },
      ],
    },
  });
});

// JSON that is broken, absent or null has to give an empty list and not throw, as callers count on
// an array.
test.each([
  ['{"coupons":[{"code":"A"}]}', 1],
  ['{"coupons":null}', 0],
  ["null", 0],
  ["{", 0],
  [undefined, 0],
])("the order %s has %i coupons", (completeOrder, count) => {
  expect(couponsOf({ completeOrder })).toHaveLength(count);
});
