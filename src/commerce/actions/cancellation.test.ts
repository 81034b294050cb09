/*
 * Checks the two pure functions behind the cancel dialog: the sentence shown before sending and
 * the request that is sent.
 */
import { expect, test } from "vitest";
import { cancelRequest, cancelSummary } from "./cancellation";

// The last row pins that an empty amount gets no special treatment: the sentence keeps its space
// before the full stop.
test.each([
  [false, "€25.5", "You are about to cancel order #1001 in Shopify."],
  [
    true,
    "€25.5",
    "You are about to cancel order #1001 in Shopify and refund the total amount €25.5.",
  ],
  [true, "", "You are about to cancel order #1001 in Shopify and refund the total amount ."],
])("with a refund: %s, of '%s'", (refund, amount, text) => {
  expect(cancelSummary("#1001", refund, amount)).toBe(text);
});

// Restock is ticked in both rows, so only the refund makes the difference. The order has no
// orderDbKey, which is why its id is expected.
test.each([
  [true, true],
  [false, false],
])("with a refund: %s, a ticked restock is sent as %s", (refund, restock) => {
  const store = { name: "store", customerId: "p1" };
  const products = [{ id: "v1", quantity: 2 }];
  const choices = { reason: "other", refund, restock: true } as const;
  expect(cancelRequest({ id: "o1" }, store, products, choices)).toEqual({
    connectorName: "shopify",
    id: "o1",
    name: "store",
    cancelOrder: { options: { reason: "other", refund, restock, products } },
    customerId: "p1",
  });
});
