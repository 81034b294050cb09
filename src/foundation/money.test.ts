/*
 * Checks how amounts and counts become text, above all at the edges: unusable input, halves,
 * negative zero and the step to thousands.
 */
import { expect, test } from "vitest";
import { convertToKMFormat, getCurrencySymbol, money, moneyWithCurrency } from "./money";

test.each([
  [0, "0.00"],
  ["", "0.00"],
  [null, "0.00"],
  [undefined, "0.00"],
  ["abc", "0.00"],
  [Number.POSITIVE_INFINITY, "0.00"],
  ["12", "12.00"],
  ["1e3", "1000.00"],
  [" 7 ", "7.00"],
  [-3.456, "-3.46"],
  // A half goes away from zero; 1.005 lies just below one.
  [0.125, "0.13"],
  [-0.125, "-0.13"],
  [1.005, "1.00"],
  // What is left of 0.3 - 0.1 - 0.2.
  [-2.7e-17, "0.00"],
  [1e21, "1000000000000000000000.00"],
])("money of %o is %s", (amount, text) => {
  expect(money(amount)).toBe(text);
});

// Whether to shorten is decided after rounding: 999.996 becomes 1000.00 and so 1.00K, while
// 999.004 stays 999.00. Negative amounts are never shortened.
test.each([
  ["EUR 1.23K", [1234.5, "EUR", true]],
  ["€1.23K", [1234.5, "€", true]],
  ["1.23K", [1234.5, "€", true, false]],
  ["$1234.50", [1234.5, "$"]],
  ["999.00", [999, undefined, true]],
  ["999.00", [999.004, "", true]],
  ["1.00K", [999.996, "", true]],
  ["$-5000.00", [-5000, "$", true]],
  ["USD 0.00", [undefined, "USD", true]],
] as const)("an amount with its currency reads %s", (text, [amount, currency, shorten, show]) => {
  expect(moneyWithCurrency(amount, currency, shorten, show)).toBe(text);
});

// The unit is chosen before rounding, so 999999 gives 1000K, not 1M. 2675 gives 2.67K because
// 2.675 is stored slightly below the half. Counts under 1000 keep their type.
test.each([
  [0, 0],
  [999, 999],
  [-5000, -5000],
  ["12.7", "12.7"],
  ["many", "many"],
  [undefined, undefined],
  [1000, "1K"],
  ["1234 open", "1.23K"],
  [1999, "2K"],
  [2675, "2.67K"],
  [999999, "1000K"],
  [1_000_000, "1M"],
  [1_500_000, "1.5M"],
])("a count of %o shows as %o", (count, label) => {
  expect(convertToKMFormat(count)).toBe(label);
});

// An empty symbol differs from undefined, and "constructor" must not yield something inherited.
test("a currency code has its symbol, anything else has none", () => {
  const codes = ["USD", "CAD", "INR", "ZWB", "usd", "constructor", undefined];
  expect(codes.map(getCurrencySymbol)).toEqual([
    "$",
    "CA$",
    "Rs.",
    "",
    undefined,
    undefined,
    undefined,
  ]);
});
