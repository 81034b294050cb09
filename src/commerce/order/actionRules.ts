import type { OrderRecord } from "@/foundation/records/order";

const CANCELLED = ["cancel", "canceled", "cancelled"];
const REFUNDED = ["refunded", "refund"];

/** Which of its actions an order does not allow any more. Shops write its states in any letter case. */
export function forbiddenActions(
  { status, fulfillmentStatus, paymentStatus }: Partial<OrderRecord>,
  restrictRefund: boolean,
) {
  const isIn = (states: string[], state: string | undefined) =>
    states.includes(state?.toLowerCase() ?? "");
  const isFulfilled = isIn(["fulfilled"], fulfillmentStatus);
  const isCancelled = isIn(CANCELLED, status);
  return {
    refund: restrictRefund || isIn(REFUNDED, paymentStatus),
    cancel: isFulfilled || isCancelled,
    edit: isCancelled,
    changeAddress: isFulfilled,
  };
}
