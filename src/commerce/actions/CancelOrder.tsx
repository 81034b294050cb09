/*
 * Lays out the dialog for cancelling an order. The reason, the ticks, the summary and the sending
 * all come from useCancelOrder, so nothing is kept or decided here beyond which rows are drawn.
 * Closing goes through completeOrderData, which owns the sheet.
 */
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { ErrorText } from "@/foundation/ui/inputs/ErrorText";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { DropDownWithHeading } from "../order/inputs";
import { InfoText } from "../order/kit";
import { ORDER_CANCEL_OPTIONS } from "./cancellation";
import { CheckRow, DialogButtons } from "./dialogParts";
import { useCancelOrder } from "./useCancelOrder";

export function CancelOrder({ completeOrderData }: { completeOrderData: CompleteOrderDetails }) {
  const dialog = useCancelOrder({ completeOrderData });
  // The restock row is drawn only while the refund is ticked. Whatever restock holds while its row
  // is hidden, cancelRequest sends it as false without a refund, so a tick nobody can see has no
  // effect there.
  return (
    <View style={styles.dialog}>
      <DropDownWithHeading
        heading="Reason of cancellation"
        list={ORDER_CANCEL_OPTIONS}
        value={dialog.reason}
        onChange={dialog.onChangeReason}
      />
      <View>
        <CheckRow label="Refund Order" isChecked={dialog.refund} onToggle={dialog.toggleRefund} />
        {dialog.refund && (
          <CheckRow
            label="Restock Order"
            isChecked={dialog.restock}
            onToggle={dialog.toggleRestock}
          />
        )}
      </View>
      <InfoText text={dialog.cancelSummary} />
      <ErrorText text={dialog.error} />
      <DialogButtons
        title="Cancel Order"
        isRunning={dialog.cancelInProgress}
        onSend={dialog.onPressCancelButton}
        onClose={completeOrderData.closeActionSheet}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  dialog: { gap: spacing.md },
});
