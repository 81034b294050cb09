/*
 * Checks which actions an order's states rule out, in different letter cases.
 */
import { expect, test } from "vitest";
import { forbiddenActions } from "./actionRules";

// "partially fulfilled" forbids nothing, because a state must match as a whole.
test.each([
  [{ status: "Cancelled" }, false, ["cancel", "edit"]],
  [{ status: "open", fulfillmentStatus: "FULFILLED" }, false, ["cancel", "changeAddress"]],
  [{ fulfillmentStatus: "partially fulfilled", paymentStatus: "paid" }, false, []],
  [{ paymentStatus: "Refunded" }, false, ["refund"]],
  [{}, true, ["refund"]],
])("an order that is %o, refunds restricted: %s, forbids %o", (order, restricts, actions) => {
  // Entries keep the order of the returned object, so the expected lists must follow it.
  const forbidden = Object.entries(forbiddenActions(order, restricts)).filter(([, is]) => is);
  expect(forbidden.map(([action]) => action)).toEqual(actions);
});
