/*
 * Keeps the choices of the cancel dialog and sends the cancellation. Reason, refund and restock go
 * into the request, while the summary names the sum and whether it is refunded. Both are made from
 * the shown order, which stays as it was once the store has accepted, whereas useOrderAction
 * itself is given the order as it is now.
 */
import { useState } from "react";
import { Order } from "@/services/models/order";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { type CancelReason, cancelRequest, cancelSummary } from "./cancellation";
import { LIMIT_IS_COMING } from "./refund";
import { useOrderAction, useShownOrder } from "./useOrderAction";

export function useCancelOrder({ completeOrderData }: { completeOrderData: CompleteOrderDetails }) {
  const { shown, onAccepted } = useShownOrder(completeOrderData);
  const {
    fullOrderDetails: order,
    productDetails,
    refundAmount: { amount, isComing },
    orderCurrencySYmbol: symbol,
    connectorStoreNameFormatted: name,
    customerId,
  } = shown;
  const [reason, onChangeReason] = useState<CancelReason>("other");
  const [refund, setRefund] = useState(false);
  const [restock, setRestock] = useState(false);
  const [error, setError] = useState("");

  const orderName = order.orderName || order.id || "";
  // Only undefined leaves the text empty: an amount of 0 still reads as "$0" and so does not count
  // as an unknown sum in paysUnknownSum.
  const totalRefundableAmount = amount === undefined ? "" : `${symbol}${amount}`;
  const sum = isComing ? LIMIT_IS_COMING : totalRefundableAmount;
  const summary = cancelSummary(orderName, refund, sum);
  const { isRunning, run } = useOrderAction(completeOrderData, {
    texts: { passed: "Order has been canceled", failed: "Unable to cancel order." },
    summary,
    paysUnknownSum: refund && !totalRefundableAmount,
    onAccepted,
    request: () =>
      Order.cancelOrder(
        cancelRequest(order, { name, customerId }, productDetails, { reason, refund, restock }),
      ),
    showError: setError,
  });

  return {
    reason,
    onChangeReason,
    refund,
    toggleRefund: () => setRefund((now) => !now),
    restock,
    toggleRestock: () => setRestock((now) => !now),
    orderName,
    totalRefundableAmount,
    cancelSummary: summary,
    onPressCancelButton: run,
    cancelInProgress: isRunning,
    error,
  };
}
