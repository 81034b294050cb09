import { useEffect, useState } from "react";
import { createTurns } from "@/foundation/newestRequest";
import type { ShopProduct, ShopVariant } from "@/foundation/records/order";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Order } from "@/services/models/order";
import type { ChosenLineItem, CompleteOrderDetails } from "../order/completeOrder";
import { searchProducts } from "../order/orderServices";
import { setInitialQuantity, updateProductQuantity } from "../order/quantities";
import {
  type AddedProduct,
  couponsOf,
  editedTotals,
  editNotice,
  editRequest,
  isEdited,
  summaryRows,
  toggleProduct,
} from "./editedOrder";
import { useOrderAction } from "./useOrderAction";

interface Dialog {
  completeOrderData: CompleteOrderDetails;
}

/** The lines are taken as the dialog opens, and keep what the agent chose when the order is loaded anew. */
export function useEditOrder({ completeOrderData }: Dialog) {
  const { connectorStoreNameFormatted, fulfilledProducts, addCurrencySymbol } = completeOrderData;
  const searchProductsModalData = useModalStates();
  const search = useProductSearch(connectorStoreNameFormatted);
  const [unfulfilledLineItems, setUnfulfilledLineItems] = useState<ChosenLineItem[]>(() =>
    setInitialQuantity(completeOrderData.unfulfilledProducts, false),
  );
  const [addedProducts, setAddedProducts] = useState<AddedProduct[]>([]);
  const [notify, setNotify] = useState(true);
  const [note, setNote] = useState("");
  const [error, setError] = useState("");

  const lines = {
    fulfilled: fulfilledProducts,
    unfulfilled: unfulfilledLineItems,
    added: addedProducts,
  };
  const totals = editedTotals(completeOrderData, lines);

  const toggleProductSelection = (variant: ShopVariant & { title: string }, sign: "+" | "-") =>
    setAddedProducts((added) => toggleProduct(added, variant, sign));

  const { isRunning, run } = useOrderAction(completeOrderData, {
    event: "edit_order",
    texts: { passed: "Order has been updated.", failed: "Unable to update order." },
    hidesReason: true,
    request: () => Order.editOrder(editRequest(completeOrderData, lines, { notify, note })),
    showError: setError,
  });

  return {
    coupons: couponsOf(completeOrderData.fullOrderDetails),
    couponWarningText:
      "The quantity of some products cannot be increased due to a fixed amount discount applied to those products.",
    searchProductsModalData,
    ...search,
    unfulfilledLineItems,
    updateUnfulfilledQty: (lineItem: ChosenLineItem, sign: "+" | "-") =>
      updateProductQuantity(unfulfilledLineItems, lineItem, sign, setUnfulfilledLineItems, true),
    isOrderUpdated: isEdited(lines),
    addedProducts,
    toggleProductSelection,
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
    updatedSummary: summaryRows(totals, addCurrencySymbol),
    onPressEditButton: run,
    editingInProgress: isRunning,
  };
}

/** Searches at each change of the text; an answer that another search has overtaken is dropped. */
function useProductSearch(name: string) {
  const [searchQuery, setSearchQuery] = useState("");
  const [found, setFound] = useState<{ query: string; products: ShopProduct[] }>();
  const [takeTurn] = useState(createTurns);
  useEffect(() => {
    const isNewest = takeTurn();
    searchProducts({ name, queryString: searchQuery, limit: 20 }).then((products) => {
      if (isNewest()) setFound({ query: searchQuery, products });
    });
  }, [name, searchQuery, takeTurn]);
  return {
    searchQuery,
    setSearchQuery,
    isSearching: found?.query !== searchQuery,
    searchResults: found?.products ?? [],
  };
}
