/*
 * Checks how orderCardOf turns loosely shaped records into the strings and colours of a card,
 * including what it falls back to when fields are absent or of the wrong type.
 */
import { expect, test } from "vitest";
import { orderCardOf } from "./orderCard";

test.each([
  [undefined, "$"],
  ["$", "$"],
  ["EUR", "€"],
  ["£", "£"],
  ["XYZ", "XYZ "],
])("amounts in the currency %s", (currency, sign) => {
  // In floating point 3 * 19.99 gives 59.96999999999999, so the expected 59.97 shows that the
  // noise is removed.
  const items = [{ itemLabel: "Mug", selectedCount: 3, calculatedPrice: 3 * 19.99 }];
  const card = orderCardOf({ currency, amount: { value: "12.5" }, selectedItems: { items } });
  expect(card.amount.value).toBe(`${sign}12.50`);
  expect(card.items).toEqual([{ label: "Mug x3", value: `${sign}59.97` }]);
});

// "SHIPPED" finds its colour regardless of case but keeps its capitals, and "refunded", which is
// in no group, gets the fallback grey.
test.each([
  ["SHIPPED", "SHIPPED", "#d3e4fd"],
  ["on-hold", "On-hold", "#ffefd5"],
  ["failed", "Failed", "#ffd5df"],
  ["completed", "Completed", "#c8f5ba"],
  ["refunded", "Refunded", "#EAEAEC"],
  [null, "", "white"],
])("the badge of %s", (status, text, badgeColor) => {
  expect(orderCardOf({ status })).toMatchObject({ status: text, badgeColor });
});

/**
 * Months count from 0, so 2 is March.
 */
const noon = new Date(2024, 2, 5, 12);

test.each([
  [noon.getTime(), "Mar 5, 2024"],
  [noon.toISOString(), "Mar 5, 2024"],
  [undefined, ""],
  ["soon", ""],
])("the date of %s", (createdAt, date) => {
  expect(orderCardOf({ createdAt }).date).toBe(date);
});

// The bare 3 has no value field, hence the "-", and the null item is dropped.
test("a record of the wrong shapes gives the defaults", () => {
  const selectedItems = { items: [null, { itemLabel: "Mug" }] };
  expect(
    orderCardOf({ orderId: 7, amount: { value: "much" }, qty: 3, selectedItems }),
  ).toMatchObject({
    title: "#7",
    amount: { label: "Amount", value: "$0.00" },
    quantity: { label: "Items", value: "-" },
    items: [{ label: "Mug", value: "" }],
  });
  expect(orderCardOf({ selectedItems: { items: "none" } }).items).toEqual([]);
});
