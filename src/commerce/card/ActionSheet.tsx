import { type ComponentType, type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import {
  CANCEL_ORDER,
  CHANGE_ADDRESS,
  EDIT_ORDER,
  type OrderActionType,
  REFUND_ORDER,
} from "@/foundation/constants";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { FormScroller } from "@/foundation/ui/overlays/FormScroller";
import { CancelOrder } from "../actions/CancelOrder";
import { ChangeShipping } from "../actions/ChangeShipping";
import { EditOrder } from "../actions/EditOrder";
import { RefundOrder } from "../actions/RefundOrder";
import { WhenOrderIsReady } from "../actions/WhenOrderIsReady";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { styles as kit } from "../order/kit";

interface DialogProps {
  completeOrderData: CompleteOrderDetails;
}

/** The dialog of each action. */
const dialogs: { [action in OrderActionType]?: () => ComponentType<DialogProps> } = {
  [REFUND_ORDER]: () => RefundOrder,
  [CANCEL_ORDER]: () => CancelOrder,
  [EDIT_ORDER]: () => EditOrder,
  [CHANGE_ADDRESS]: () => ChangeShipping,
};

interface ActionSheetProps {
  order: CompleteOrderDetails;
  /** The head of the order's card. */
  children: ReactNode;
}

/** The sheet of an order's open action. */
export function ActionSheet({ order, children }: ActionSheetProps) {
  const { actionType, closeActionSheet, primaryActionsList, secondaryActionsList } = order;
  // The sheet keeps its content while it fades out, and each opening starts afresh.
  const [shown, setShown] = useState({ action: actionType, opening: 0 });
  const [isOpen, setIsOpen] = useState(false);
  if (isOpen !== (actionType !== "")) {
    setIsOpen(actionType !== "");
    if (actionType) setShown({ action: actionType, opening: shown.opening + 1 });
  }
  const heading = [...primaryActionsList, ...secondaryActionsList].find(
    ({ value }) => value === shown.action,
  )?.label;
  return (
    <BottomSheet
      isOpen={actionType !== ""}
      onClose={closeActionSheet}
      label={heading}
      backgroundColor={colors.background}
      hideHandle
    >
      <ActionsParentContainer
        heading={heading}
        onClose={closeActionSheet}
        backgroundColor={colors.background}
      >
        <FormScroller>
          <View style={[kit.borderTop, styles.content]}>
            {children}
            <View style={[kit.subSectionContainer, styles.dialog]}>
              {shown.action && (
                <ActionDialog key={shown.opening} action={shown.action} order={order} />
              )}
            </View>
          </View>
        </FormScroller>
      </ActionsParentContainer>
    </BottomSheet>
  );
}

function ActionDialog({ action, order }: { action: OrderActionType; order: CompleteOrderDetails }) {
  const Dialog = dialogs[action]?.();
  return (
    <WhenOrderIsReady completeOrderData={order}>
      {Dialog && <Dialog completeOrderData={order} />}
    </WhenOrderIsReady>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.md, padding: spacing.lg },
  dialog: {
    borderWidth: 1,
    borderColor: colors.faint,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
});
