/*
 * Runs the form for an order's shipping address, from its fields to the request. The address on
 * screen is the order's own with the touched fields laid over it, and the summary, the check, the
 * request and the two pick lists are worked out from it at each render. A field with a pick list
 * opens a modal, and picking a row there ends in the same setField as typing does.
 */
import { useState } from "react";
import { useTouched } from "@/foundation/ui/hooks/useTouched";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Order } from "@/services/models/order";
import type { CompleteOrderDetails } from "../order/completeOrder";
import {
  ADDRESS_ROWS,
  addressOf,
  addressRequest,
  addressText,
  countryRows,
  problemIn,
  provinceRows,
  type ShippingAddress,
} from "./shippingAddress";
import { useOrderAction } from "./useOrderAction";

interface Dialog {
  completeOrderData: CompleteOrderDetails;
}

/** The form follows the order's address, but for what the agent has touched in it. */
export function useChangeShippingAddress({ completeOrderData }: Dialog) {
  const { fullOrderDetails, connectorStoreNameFormatted } = completeOrderData;
  const { values: address, touch } = useTouched(addressOf(fullOrderDetails));
  const [error, setError] = useState(false);
  const [apiError, setApiError] = useState("");
  const allCountriesModalData = useModalStates();
  const allProvincesModal = useModalStates();
  const problem = problemIn(address);

  // Hands touch a patch with just this one field, so that the others go on following the order.
  const setField = (name: keyof ShippingAddress) => (value: string) =>
    touch(() => ({ [name]: value }));
  // The keys have to match the pickFrom values of ADDRESS_ROWS, by which the fields look up their
  // opener.
  const openers = {
    countries: allCountriesModalData.openModal,
    provinces: allProvincesModal.openModal,
  };

  const { isRunning, run } = useOrderAction(completeOrderData, {
    texts: {
      passed: "Shipping address changed successfully.",
      failed: "Failed to change address.",
    },
    hidesReason: true,
    summary: `You are about to send it to ${addressText(address)}.`,
    findProblem: () => problem,
    request: () =>
      Order.updateShopifyOrder(
        addressRequest(fullOrderDetails, connectorStoreNameFormatted, address),
      ),
    // A text equal to the found problem only sets the flag, and apiError keeps what it had. Any
    // other text, "" included, clears the flag and replaces apiError, so an empty text wipes both.
    showError(text) {
      // What is missing is said under its field.
      const isMissing = text !== "" && text === problem;
      setError(isMissing);
      if (!isMissing) setApiError(text);
    },
  });

  return {
    fields: ADDRESS_ROWS.map(({ name, label, errorMessage = "", pickFrom }) => ({
      label,
      value: address[name] ?? "",
      setter: setField(name),
      errorMessage,
      isModalType: pickFrom !== undefined,
      modalOpener: pickFrom && openers[pickFrom],
    })),
    error,
    apiError,
    addressChangeInProgress: isRunning,
    onSubmitNewAddress: run,
    allCountriesModalData,
    allProvincesModal,
    countriesListData: {
      list: countryRows(address.country),
      heading: "Select Country",
      onPressItem: ({ id }: { id: string }) => setField("country")(id),
    },
    provincesListData: {
      list: provinceRows(address.country, address.province),
      heading: "Select State/Province",
      onPressItem: ({ id }: { id: string }) => setField("province")(id),
    },
  };
}
