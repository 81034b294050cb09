/*
 * Checks which symbol stands before an amount that the customer has paid.
 */
import { expect, test } from "vitest";
import type { OrderRecord } from "@/foundation/records/order";
import { customerSymbol } from "./decimals";

// XTS has no symbol, so its code is shown rather than the shop's $. Blanks around JPY are ignored.
test.each<[string, Partial<OrderRecord>]>([
  ["₹", { presentmentCurrency: "INR", presentmentCurrencySymbol: "₹", currencySymbol: "$" }],
  ["¥", { presentmentCurrency: " JPY ", currencySymbol: "$" }],
  ["XTS", { presentmentCurrency: "XTS", currencySymbol: "$" }],
  ["€", { currencySymbol: "€" }],
  ["$", {}],
])("%s stands before what the customer of %o has paid", (symbol, order) => {
  expect(customerSymbol(order, "$")).toBe(symbol);
});
