/*
 * Checks the colour lookup, which ignores case and has a fallback, and the order in which an
 * order's names are tried.
 */
import { expect, test } from "vitest";
import { getBgColor, getOrderId } from "./orderLabels";

// "constructor" must get the fallback grey: a lookup on a plain object would find the inherited
// member instead.
test.each([
  ["Fulfilled", "#B5F6B7"],
  ["unfulfilled", "#d3e4fd"],
  ["ON-HOLD", "#ffefd5"],
  ["failed", "#ffd5df"],
  ["partially_fulfilled", "#EAEAEC"],
  ["constructor", "#EAEAEC"],
  ["", "#fff"],
  [undefined, "#fff"],
  [{ status: "active" }, "#fff"],
])("the status %o stands on %s", (status, background) => {
  expect(getBgColor(status)).toEqual({ background });
});

test.each([
  [{ orderName: "#SHOP-7", orderNumber: 1001, id: "a" }, "#SHOP-7"],
  [{ orderName: "", orderNumber: 1001, id: "a" }, "#1001"],
  [{ id: "a", orderDbKey: 42 }, "a"],
  [{ orderDbKey: 42 }, "42"],
  [{}, undefined],
])("the order %o is called %s", (order, label) => {
  expect(getOrderId(order)).toBe(label);
});
