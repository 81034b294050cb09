/*
 * Checks which of the order actions the table forbids for an order's states and the refund
 * restriction, by their labels in button order.
 */
import { expect, test, vi } from "vitest";

// What is drawn cannot be loaded here.
for (const dialog of ["RefundOrder", "CancelOrder", "EditOrder", "ChangeShipping"]) {
  vi.doMock(`./${dialog}`, () => ({ [dialog]: undefined }));
}
/**
 * vi.doMock is not hoisted, so this import has to come after the loop or the real dialogs would
 * load.
 */
const { ORDER_ACTIONS } = await import("./orderActions");

test.each([
  [{ status: "Cancelled" }, false, ["Cancel", "Edit"]],
  [{ status: "open", fulfillmentStatus: "FULFILLED" }, false, ["Cancel", "Change address"]],
  [{ fulfillmentStatus: "partially fulfilled", paymentStatus: "paid" }, false, []],
  [{ paymentStatus: "Refunded" }, false, ["Refund"]],
  [{}, true, ["Refund"]],
])("an order that is %o, refunds restricted: %s, forbids %o", (order, restricts, actions) => {
  const forbidden = ORDER_ACTIONS.filter(({ isForbidden }) => isForbidden(order, restricts));
  expect(forbidden.map(({ label }) => label)).toEqual(actions);
});
