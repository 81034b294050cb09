/*
 * Keeps the state of the refund dialog and sends the refund. The chosen quantities are laid over
 * the order's lines, and breakDownRefund works out from them what the goods, with or without
 * shipping, come to. That total is only shown: the sum that is sent is the one the agent types,
 * checked against the limit of the order. The dialog draws from the shown order, which stays as it
 * was once the store has accepted a refund.
 */
import { useState } from "react";
import { typedNumber, withPoint } from "@/foundation/typedNumber";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Order } from "@/services/models/order";
import { useAppSelector } from "@/store/hooks";
import type { ChosenLineItem, CompleteOrderDetails } from "../order/completeOrder";
import { amountText, decimalsOf } from "../order/decimals";
import { updateProductQuantity, withChosen } from "../order/quantities";
import {
  breakDownRefund,
  breakdownRows,
  goodsText,
  LIMIT_IS_COMING,
  limitOf,
  locationLabel,
  reasonsText,
  refundRequest,
} from "./refund";
import { useOrderAction, useShownOrder } from "./useOrderAction";

const ABOVE_LIMIT = "Can’t refund more than available";

export function useRefundOrder({ completeOrderData }: { completeOrderData: CompleteOrderDetails }) {
  const { shown, onAccepted } = useShownOrder(completeOrderData);
  const {
    fullOrderDetails: order,
    productDetails,
    unfulfilledProducts,
    fulfilledProducts,
    refundAmount,
    orderCurrencySYmbol: symbol,
    connectorStoreNameFormatted: storeName,
  } = shown;
  // Decides how many decimals may be typed and how the sums are written.
  const currency = order.presentmentCurrency;

  const [restock, setRestock] = useState(false);
  const [refundShipping, setRefundShipping] = useState(false);
  const [notify, setNotify] = useState(true);
  // Only the agent's choices are kept here. The lines themselves come from the order at each
  // render, through withChosen.
  const [chosenUnfulfilled, setUnfulfilled] = useState<ChosenLineItem[]>([]);
  const [chosenFulfilled, setFulfilled] = useState<ChosenLineItem[]>([]);
  // The store refuses a refund that does not name the order's lines as they are.
  const unfulfilledLineItems = withChosen(unfulfilledProducts, chosenUnfulfilled);
  const fulfilledLineItems = withChosen(fulfilledProducts, chosenFulfilled);
  const lineItems = [...unfulfilledLineItems, ...fulfilledLineItems];
  const [location, onChangeLocattion] = useState("");
  const [selectedReasons, setSelectedReasons] = useState<string[]>([]);
  const [amountInput, setAmountInput] = useState("");
  const [error, setError] = useState("");
  const reasonsModal = useModalStates();
  // Without them the agent can refund, but not restock.
  const { result: locations = [], hasFailed: areLocationsMissing } = useFirstLoad(async () => {
    // An answer without locations becomes an empty list and does not make the load fail.
    const { data } = await Order.fetchShopifyStoreLocation({ name: storeName });
    return data?.locations ?? [];
  });
  const reasons = useAppSelector((state) => state.auth.currentTenant.refundReasons) ?? [];

  const breakdown = breakDownRefund(order, productDetails, lineItems, refundShipping);
  // May be undefined while the limit is not known. No amount then counts as too high, and the
  // dialog names no maximum.
  const maximumRefundAmount = limitOf(refundAmount);
  const amount = withPoint(amountInput);
  // The limit itself may still be refunded: with 20 available, 20.00 passes and 20.01 does not.
  const isAboveLimit = maximumRefundAmount !== undefined && Number(amount) > maximumRefundAmount;
  const refundAmountWithCurrency = symbol + amountText(amount, currency);
  const refundSummarry = `You are about to refund ${refundAmountWithCurrency}`;
  // The picker deals in text, so ids are compared as strings, but the request gets the id as the
  // store gave it. If nothing matches, as before a location has been picked, this is undefined.
  const locationId = locations.find(({ id }) => String(id) === location)?.id;

  const { isRunning, run } = useOrderAction(completeOrderData, {
    texts: { passed: "Order refunded successfully.", failed: "Unable to refund order." },
    summary: refundSummarry + goodsText(lineItems),
    onAccepted,
    // An empty text means that nothing stands in the way. The missing location is named first, so
    // an amount above the limit is only reported here once that is settled; the amount field shows
    // its own error meanwhile.
    findProblem() {
      if (restock && locationId === undefined) return "Select a location to restock the items.";
      return isAboveLimit ? ABOVE_LIMIT : "";
    },
    // Built when the action calls it, with the lines of both lists. The amount is the typed one in
    // the form that withPoint gives it, not the total of the breakdown.
    request: () =>
      Order.refundOrder(
        refundRequest(order, storeName, {
          fulfilledLineItems,
          unfulfilledLineItems,
          restock,
          locationId,
          refundShipping,
          notify,
          amount,
          reasons: selectedReasons,
        }),
      ),
    showError: setError,
  });

  return {
    restock,
    toggleRestock: () => setRestock((now) => !now),
    refundShipping,
    toggleRefund: () => setRefundShipping((now) => !now),
    notify,
    toggleNotify: () => setNotify((now) => !now),
    unfulfilledLineItems,
    fulfilledLineItems,
    // Steps from the merged list on screen, so that a line nobody has touched yet can be changed
    // too. The result becomes the new choice.
    updateUnfulfilledQty: (product: ChosenLineItem, step: "+" | "-") =>
      updateProductQuantity(unfulfilledLineItems, product, step, setUnfulfilled),
    updateFulfilledQty: (product: ChosenLineItem, step: "+" | "-") =>
      updateProductQuantity(fulfilledLineItems, product, step, setFulfilled),
    orderRecipt: breakdownRows(breakdown, symbol, currency),
    totalAmount: breakdown.total,
    areLocationsMissing,
    mappedLocationsList: locations.map((one) => ({
      label: locationLabel(one),
      value: String(one.id),
    })),
    location,
    onChangeLocattion,
    refundReasons: reasons.map((reason) => ({ label: reason, value: reason })),
    selectedReasons,
    setSelectedReasons,
    selectedReasonsTextToDisplay: reasonsText(selectedReasons),
    isReasonsModalOpen: reasonsModal.isModalOpen,
    openReasonSelectionModal: reasonsModal.openModal,
    closeReasonSelectionModal: reasonsModal.closeModal,
    amountInput,
    // Text that typedNumber does not accept, or that starts with a minus, is dropped: the field
    // keeps its last value instead of showing an error.
    handleAmountChange(text: string) {
      const typed = typedNumber(text, decimalsOf(currency));
      if (typed !== undefined && !typed.startsWith("-")) setAmountInput(typed);
    },
    inputAmountError: isAboveLimit ? ABOVE_LIMIT : "",
    maximumRefundAmount,
    amountHeading: maximumRefundAmount
      ? `Refund Amount  (${symbol}${amountText(maximumRefundAmount, currency)} available for refund)`
      : `Refund Amount ${refundAmount.isComing ? ` ${LIMIT_IS_COMING}` : ""}`,
    refundAmountWithCurrency,
    refundSummarry,
    onPressRefundButton: run,
    refundInProgress: isRunning,
    error,
  };
}
