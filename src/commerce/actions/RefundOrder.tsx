/*
 * Lays out the refund dialog: quantities per line, the receipt, options, the amount and the
 * reasons. useRefundOrder holds all of it and works out the figures; the inputs here only report
 * to it. Unfulfilled and fulfilled lines go through the same Products list, but with separate
 * handlers. The reasons are picked in a modal at the end, which shares its selection with the
 * field that opens it.
 */
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Divider } from "@/foundation/ui/Divider";
import { ErrorText } from "@/foundation/ui/inputs/ErrorText";
import { MultiSelectList } from "@/foundation/ui/inputs/MultiSelectList";
import { PressableInput } from "@/foundation/ui/inputs/PressableInput";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { Text } from "@/foundation/ui/Text";
import { AttributeKey } from "@/foundation/ui/widgets/attributeRows";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import type { ChosenLineItem, CompleteOrderDetails } from "../order/completeOrder";
import { DropDownWithHeading } from "../order/inputs";
import { Heading, InfoText, OrderProductSelection } from "../order/kit";
import { CheckRow, DialogButtons } from "./dialogParts";
import { useRefundOrder } from "./useRefundOrder";

export function RefundOrder({ completeOrderData }: { completeOrderData: CompleteOrderDetails }) {
  const dialog = useRefundOrder({ completeOrderData });
  // Spread into each product row by Products, so the keys must be spelled exactly as the row's
  // props are, the odd capital included.
  const currency = {
    orderCurrencySYmbol: completeOrderData.orderCurrencySYmbol,
    currency: completeOrderData.fullOrderDetails.presentmentCurrency,
  };
  // Several parts depend on the state. The receipt appears once totalAmount is not 0. The location
  // is asked for only while restocking, and a failure notice takes its place when the locations
  // are missing. The summary needs an amount without an error; it is chosen with "? :" because a
  // bare "&&" would yield an empty amount as a string child, and React Native accepts strings only
  // inside Text. Note that toggleRefund belongs to the shipping row, not to the refund as a whole.
  return (
    <View style={styles.dialog}>
      <Products
        heading="Unfulfilled"
        items={dialog.unfulfilledLineItems}
        currency={currency}
        updateQuantity={dialog.updateUnfulfilledQty}
      />
      <Products
        heading="Fulfilled"
        items={dialog.fulfilledLineItems}
        currency={currency}
        updateQuantity={dialog.updateFulfilledQty}
      />
      {dialog.totalAmount !== 0 && (
        <>
          {dialog.orderRecipt.map(({ key, value, isBold }) => (
            <View key={key} style={styles.row}>
              <AttributeKey value={key} isBold={isBold} />
              <Text size="xs" weight={isBold ? 600 : 400} align="right" style={styles.amount}>
                {value}
              </Text>
            </View>
          ))}
          <Divider />
        </>
      )}
      <View>
        <CheckRow
          label="Restock items"
          isChecked={dialog.restock}
          onToggle={dialog.toggleRestock}
        />
        <CheckRow
          label="Refund shipping"
          isChecked={dialog.refundShipping}
          onToggle={dialog.toggleRefund}
        />
        <CheckRow
          label="Send notification to customer"
          isChecked={dialog.notify}
          onToggle={dialog.toggleNotify}
        />
      </View>
      <Divider />
      {dialog.restock &&
        (dialog.areLocationsMissing ? (
          <LoadFailure what="The locations" />
        ) : (
          <DropDownWithHeading
            heading="Select location"
            list={dialog.mappedLocationsList}
            value={dialog.location}
            onChange={dialog.onChangeLocattion}
          />
        ))}
      <View style={styles.field}>
        <Heading value={dialog.amountHeading} />
        <TextInputCommon
          accessibilityLabel="Refund Amount"
          keyboardType="decimal-pad"
          value={dialog.amountInput}
          onChangeText={dialog.handleAmountChange}
          errorMessage={dialog.inputAmountError}
        />
      </View>
      <View style={styles.field}>
        <Heading value="Reason of refund" />
        <PressableInput
          placeholder="Reason of refund"
          value={dialog.selectedReasonsTextToDisplay}
          onPress={dialog.openReasonSelectionModal}
        />
      </View>
      {dialog.amountInput && !dialog.inputAmountError ? (
        <InfoText text={dialog.refundSummarry} />
      ) : null}
      <ErrorText text={dialog.error} />
      <DialogButtons
        title={`Refund ${dialog.refundAmountWithCurrency}`}
        isRunning={dialog.refundInProgress}
        onSend={dialog.onPressRefundButton}
        onClose={completeOrderData.closeActionSheet}
      />
      <GenericModal
        header="Select Reason"
        isOpen={dialog.isReasonsModalOpen}
        onClose={dialog.closeReasonSelectionModal}
      >
        <MultiSelectList
          allInputList={dialog.refundReasons}
          selectedItems={dialog.selectedReasons}
          setSelectedItems={dialog.setSelectedReasons}
        />
      </GenericModal>
    </View>
  );
}

interface ProductsProps {
  heading: string;
  items: ChosenLineItem[];
  currency: { orderCurrencySYmbol: string; currency?: string };
  /**
   * The handler gets the line and a direction, not a new quantity. Counting and keeping within
   * limits is therefore up to whoever passes it.
   */
  updateQuantity: (product: ChosenLineItem, step: "+" | "-") => void;
}

function Products({ heading, items, currency, updateQuantity }: ProductsProps) {
  // Leaves out the divider too, so an order with nothing fulfilled, for example, does not show two
  // dividers in a row.
  if (!items.length) return null;
  // The fragment makes the group and its divider separate children of the dialog, so the dialog's
  // gap falls between them as well.
  return (
    <>
      <View>
        <Heading value={heading} />
        {items.map((item) => (
          <OrderProductSelection
            key={item.lineItemId || item.id}
            product={item}
            {...currency}
            updateQuantity={updateQuantity}
          />
        ))}
      </View>
      <Divider />
    </>
  );
}

/**
 * React Native does not shrink flex children by default; flexShrink lets a long amount wrap within
 * its row instead of running out of it.
 */
const styles = StyleSheet.create({
  dialog: { gap: spacing.md },
  row: { flexDirection: "row", gap: spacing.sm },
  amount: { flexShrink: 1 },
  field: { gap: spacing.xs },
});
