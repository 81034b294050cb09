/*
 * Keeps the state of the dialog that edits an order's lines, together with the product search in
 * it. The agent's changes are held apart from the order: wanted for lines it already has,
 * addedProducts for new ones. At each render they are joined with the shown order into one set of
 * lines, from which the totals, the summary and the request are made. The sum on screen and the
 * edit that is sent therefore rest on the same lines.
 */
import { useEffect, useState } from "react";
import { createTurns } from "@/foundation/newestRequest";
import type { ShopProduct, ShopVariant } from "@/foundation/records/order";
import { useAttempts } from "@/foundation/ui/lists/useAttempts";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Order } from "@/services/models/order";
import type { ChosenLineItem, CompleteOrderDetails } from "../order/completeOrder";
import { searchProducts } from "../order/orderServices";
import { updateProductQuantity } from "../order/quantities";
import {
  type AddedProduct,
  couponsOf,
  editedTotals,
  editNotice,
  editRequest,
  editSummary,
  isEdited,
  summaryRows,
  toggleProduct,
  type WantedLine,
  wantedOf,
  withWanted,
} from "./editedOrder";
import { useOrderAction, useShownOrder } from "./useOrderAction";

interface Dialog {
  completeOrderData: CompleteOrderDetails;
}

/**
 * The lines follow the order when it is loaded anew, but for what the agent has changed: the shop takes
 * them as its new list, and would put back what a colleague has taken off.
 */
export function useEditOrder({ completeOrderData }: Dialog) {
  const { shown, onAccepted } = useShownOrder(completeOrderData);
  const { connectorStoreNameFormatted, fulfilledProducts, addCurrencySymbol } = shown;
  const searchProductsModalData = useModalStates();
  const search = useProductSearch(connectorStoreNameFormatted);
  const [wanted, setWanted] = useState<WantedLine[]>([]);
  // Worked out at each render and not kept in state, so that a newly loaded order comes through
  // beneath the agent's changes.
  const unfulfilledLineItems = withWanted(shown, wanted);
  const [addedProducts, setAddedProducts] = useState<AddedProduct[]>([]);
  const [notify, setNotify] = useState(true);
  const [note, setNote] = useState("");
  const [error, setError] = useState("");

  const lines = {
    fulfilled: fulfilledProducts,
    unfulfilled: unfulfilledLineItems,
    added: addedProducts,
  };
  const totals = editedTotals(shown, lines);
  const updatedSummary = summaryRows(totals, addCurrencySymbol);
  // The third summary row is the one that the confirmation quotes. Whoever reorders the rows of
  // summaryRows has to change this too; without a third row, undefined is passed on.
  const [, , due] = updatedSummary;

  const toggleProductSelection = (variant: ShopVariant & { title: string }, sign: "+" | "-") =>
    setAddedProducts((added) => toggleProduct(added, variant, sign));

  const { isRunning, run } = useOrderAction(completeOrderData, {
    texts: { passed: "Order has been updated.", failed: "Unable to update order." },
    summary: editSummary(wanted, lines, due && `${due.key}: ${due.value}.`),
    onAccepted,
    hidesReason: true,
    request: () => Order.editOrder(editRequest(shown, lines, { notify, note })),
    showError: setError,
  });

  return {
    coupons: couponsOf(shown.fullOrderDetails),
    couponWarningText:
      "The quantity of some products cannot be increased due to a fixed amount discount applied to those products.",
    searchProductsModalData,
    ...search,
    unfulfilledLineItems,
    // Steps from the list as shown, but does not store the result as it is: wantedOf first draws
    // from it what is to be remembered, and withWanted lays that over the order at the next
    // render.
    updateUnfulfilledQty: (lineItem: ChosenLineItem, sign: "+" | "-") =>
      updateProductQuantity(
        unfulfilledLineItems,
        lineItem,
        sign,
        (lines) => setWanted(wantedOf(lines, fulfilledProducts)),
        true,
      ),
    isOrderUpdated: isEdited(lines),
    addedProducts,
    toggleProductSelection,
    // A minus at 1 goes through toggleProductSelection, as taking back the selection does, and not
    // on to a quantity of 0. From 2, a first minus lowers the quantity and a second one ends here.
    updateAddedQty(product: AddedProduct, sign: "+" | "-") {
      if (sign === "-" && product.updatedQuantity === 1) toggleProductSelection(product, "-");
      else updateProductQuantity(addedProducts, product, sign, setAddedProducts, true);
    },
    notify,
    toggleNotify: () => setNotify((isOn) => !isOn),
    note,
    setNote,
    error,
    ...editNotice(totals.due, notify),
    originalSummary: shown.itemsSectionData.tableData.filter((row) => !row.doNotDisplay),
    updatedSummary,
    onPressEditButton: run,
    editingInProgress: isRunning,
  };
}

/** Searches at each change of the text; an answer that another search has overtaken is dropped. */
function useProductSearch(name: string) {
  const [searchQuery, setSearchQuery] = useState("");
  // An answer is kept with the query it belongs to. Undefined means that none has come yet, and an
  // entry without products that the search has failed.
  const [found, setFound] = useState<{ query: string; products?: ShopProduct[] }>();
  const { attempt, tellFailure } = useAttempts();
  // Passed as an initializer, so React calls createTurns once and the turns are counted over the
  // whole life of the hook.
  const [takeTurn] = useState(createTurns);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt searches again
  useEffect(() => {
    // Taken before the request goes out, so that the order of the searches counts and not the
    // order of their answers.
    const isNewest = takeTurn();
    searchProducts({ name, queryString: searchQuery, limit: 20 }).then(
      (products) => isNewest() && setFound({ query: searchQuery, products }),
      () => {
        if (!isNewest()) return;
        // Storing the query without products ends the searching state and makes searchResults
        // undefined, which tells a failure from an empty result.
        setFound({ query: searchQuery });
        tellFailure();
      },
    );
  }, [name, searchQuery, attempt, takeTurn, tellFailure]);
  // After an answer for "mu", typing "mug" makes the two queries differ: isSearching is true, and
  // the results for "mu" stay until "mug" is answered.
  return {
    searchQuery,
    setSearchQuery,
    isSearching: found?.query !== searchQuery,
    searchResults: found ? found.products : [],
  };
}
