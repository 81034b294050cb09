import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { Checkbox } from "@/foundation/ui/inputs/Checkbox";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import type { CompleteOrderDetails } from "../order/completeOrder";
import {
  CheckboxItem,
  ErrorText,
  Heading,
  InfoText,
  OrderDetailsList,
  OrderProductSelection,
} from "../order/kit";
import { ProductList } from "../order/ProductList";
import { DummySearchBar } from "./DummySearchBar";
import { isChanged } from "./editedOrder";
import { SearchProductsModal } from "./SearchProductsModal";
import { useEditOrder } from "./useEditOrder";

interface EditOrderProps {
  completeOrderData: CompleteOrderDetails;
}

export function EditOrder({ completeOrderData }: EditOrderProps) {
  const dialog = useEditOrder({ completeOrderData });
  const { orderCurrencySYmbol, fulfilledProducts, fullOrderDetails } = completeOrderData;
  const workspaceSymbol = useCurrencySymbol();
  // What is not in the order yet has no price but the shop's own.
  const shopSymbol = fullOrderDetails.currencySymbol || workspaceSymbol || "";
  const { searchProductsModalData, addedProducts, unfulfilledLineItems } = dialog;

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
              updateQuantity={dialog.updateUnfulfilledQty}
              showBanner={isChanged(line)}
              bannerText={`Original Quantity: ${line.quantity || 0}`}
            />
          ))}
        </View>
      )}
      {fulfilledProducts.length > 0 && (
        <ProductList
          heading="Fulfilled"
          list={fulfilledProducts}
          orderCurrencySYmbol={orderCurrencySYmbol}
        />
      )}
      {dialog.isOrderUpdated && (
        <View>
          <OrderDetailsList
            heading="Original Summary"
            data={completeOrderData.itemsSectionData.tableData.filter((row) => !row.doNotDisplay)}
          />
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
      <View style={styles.notify}>
        <Checkbox
          label="Send Notification to customer"
          isChecked={dialog.notify}
          toggleCheckbox={dialog.toggleNotify}
        />
        <CheckboxItem value="Send Notification to customer" />
      </View>
      <InfoText text={dialog.message} />
      {dialog.error ? <ErrorText text={dialog.error} /> : null}
      <View style={styles.buttons}>
        <GenericVmButton
          title={dialog.buttonText}
          buttonStyle="contained"
          backgroundColor="#004E96"
          loading={dialog.editingInProgress}
          onPress={dialog.onPressEditButton}
        />
        <GenericVmButton title="Cancel" onPress={completeOrderData.closeActionSheet} />
      </View>
      <SearchProductsModal
        {...dialog}
        orderCurrencySymbol={shopSymbol}
        selectedProducts={addedProducts}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  dialog: { gap: spacing.md, padding: spacing.lg },
  field: { gap: spacing.xs },
  notify: { flexDirection: "row", alignItems: "center" },
  buttons: { flexDirection: "row", gap: spacing.sm },
});
