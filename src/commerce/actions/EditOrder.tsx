/*
 * Lays out the dialog for editing an order: products to add, quantities to change, a note and a
 * notification. useEditOrder holds the whole edit, and the rows report each step back to it. From
 * that state come the banners, the two summaries and the text of the send button. The search sheet
 * is mounted at the end and works on the same list of added products that is shown at the top.
 */
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { ErrorText } from "@/foundation/ui/inputs/ErrorText";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { Heading, InfoText, OrderDetailsList, OrderProductSelection } from "../order/kit";
import { ProductList } from "../order/ProductList";
import { DummySearchBar } from "./DummySearchBar";
import { CheckRow, DialogButtons } from "./dialogParts";
import { isChanged } from "./editedOrder";
import { SearchProductsModal } from "./SearchProductsModal";
import { useEditOrder } from "./useEditOrder";

interface EditOrderProps {
  completeOrderData: CompleteOrderDetails;
}

export function EditOrder({ completeOrderData }: EditOrderProps) {
  // Fulfilled products come straight from completeOrderData and have no quantity handler, as they
  // are only shown; the unfulfilled lines come from the hook, which takes their changes.
  const dialog = useEditOrder({ completeOrderData });
  const { orderCurrencySYmbol, fulfilledProducts, fullOrderDetails } = completeOrderData;
  // Called on every render, although it matters only when the order has no currencySymbol: a hook
  // must not sit behind the "||" below.
  const workspaceSymbol = useCurrencySymbol();
  // What is not in the order yet has no price but the shop's own.
  const shopSymbol = fullOrderDetails.currencySymbol || workspaceSymbol || "";
  // One addedProducts list feeds both the rows under "Added Products" and the ticks in the search
  // sheet, so the two can't disagree.
  const { searchProductsModalData, addedProducts, unfulfilledLineItems } = dialog;

  // Two currencies can meet in this dialog. Added products and search results are priced with
  // shopSymbol, the order's own lines with orderCurrencySYmbol and presentmentCurrency. The banner
  // of a changed line reads line.quantity as the quantity before the edit, so that field has to
  // keep its old value while the user steps up or down; a missing one reads as 0.
  return (
    <View style={styles.dialog}>
      <DummySearchBar placeholder="Search Products" onPress={searchProductsModalData.openModal} />
      {dialog.coupons.length > 0 && <InfoText text={dialog.couponWarningText} />}
      {addedProducts.length > 0 && (
        <View>
          <Heading value="Added Products" />
          {addedProducts.map((product) => (
            <OrderProductSelection
              key={product.id}
              product={product}
              orderCurrencySYmbol={shopSymbol}
              updateQuantity={dialog.updateAddedQty}
              showBanner
              bannerText="Added"
            />
          ))}
        </View>
      )}
      {unfulfilledLineItems.length > 0 && (
        <View>
          <Heading value="Unfulfilled" />
          {unfulfilledLineItems.map((line) => (
            <OrderProductSelection
              key={line.lineItemId || line.id}
              product={line}
              orderCurrencySYmbol={orderCurrencySYmbol}
              currency={fullOrderDetails.presentmentCurrency}
              updateQuantity={dialog.updateUnfulfilledQty}
              showBanner={isChanged(line)}
              bannerText={`Original Quantity: ${line.quantity || 0}`}
            />
          ))}
        </View>
      )}
      {fulfilledProducts.length > 0 && (
        <View style={styles.section}>
          <ProductList
            heading="Fulfilled"
            list={fulfilledProducts}
            orderCurrencySYmbol={orderCurrencySYmbol}
          />
        </View>
      )}
      {dialog.isOrderUpdated && (
        <View style={styles.section}>
          <OrderDetailsList heading="Original Summary" data={dialog.originalSummary} />
          <OrderDetailsList heading="Updated Summary" data={dialog.updatedSummary} />
        </View>
      )}
      <View style={styles.field}>
        <Heading value="Reason of edit" />
        <TextInputCommon
          accessibilityLabel="Reason of edit"
          value={dialog.note}
          onChangeText={dialog.setNote}
        />
      </View>
      <CheckRow
        label="Send Notification to customer"
        isChecked={dialog.notify}
        onToggle={dialog.toggleNotify}
      />
      <InfoText text={dialog.message} />
      <ErrorText text={dialog.error} />
      <DialogButtons
        title={dialog.buttonText}
        isRunning={dialog.editingInProgress}
        onSend={dialog.onPressEditButton}
        onClose={completeOrderData.closeActionSheet}
      />
      <SearchProductsModal
        searchProductsModalData={searchProductsModalData}
        searchQuery={dialog.searchQuery}
        setSearchQuery={dialog.setSearchQuery}
        searchResults={dialog.searchResults}
        isSearching={dialog.isSearching}
        orderCurrencySymbol={shopSymbol}
        selectedProducts={addedProducts}
        toggleProductSelection={dialog.toggleProductSelection}
      />
    </View>
  );
}

/**
 * The -20 applies on both sides, so a section becomes 40 wider than the dialog's column. It has to
 * change along with the inner spacing it offsets.
 */
const styles = StyleSheet.create({
  dialog: { gap: spacing.md },
  /** Sections of a card bring their own inner spacing, which the dialog has already. */
  section: { marginHorizontal: -20 },
  field: { gap: spacing.xs },
});
