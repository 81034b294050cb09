/*
 * Draws the bottom sheet in which an order's chosen action is carried out. The order's actionType
 * drives it: "" means closed, and any other value opens the sheet with the matching entry of
 * ORDER_ACTIONS. That entry gives the heading and the dialog, and is also put into OpenAction,
 * without which useOrderAction throws.
 */
import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { FormScroller } from "@/foundation/ui/overlays/FormScroller";
import { ORDER_ACTIONS } from "../actions/orderActions";
import { OpenAction } from "../actions/useOrderAction";
import { WhenOrderIsReady } from "../actions/WhenOrderIsReady";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { styles as kit } from "../order/kit";

interface ActionSheetProps {
  order: CompleteOrderDetails;
  /** The head of the order's card. */
  children: ReactNode;
}

/** The sheet of an order's open action. */
export function ActionSheet({ order, children }: ActionSheetProps) {
  const { actionType, closeActionSheet } = order;
  // The sheet keeps its content while it fades out, and each opening starts afresh.
  const [shown, setShown] = useState({ action: actionType, opening: 0 });
  const [isOpen, setIsOpen] = useState(false);
  // Setting state while rendering makes React render again before anything is drawn. The condition
  // ends this after one round, as isOpen then agrees with actionType.
  if (isOpen !== (actionType !== "")) {
    setIsOpen(actionType !== "");
    // Closing leaves shown alone. Opening raises the number, say from 1 to 2, and as it is the key
    // below, the dialog is mounted anew with empty state. An action is only taken over at the step
    // from closed to open.
    if (actionType) setShown({ action: actionType, opening: shown.opening + 1 });
  }
  // Looked up by the remembered action, since actionType is already "" during the fade. Without a
  // match, the sheet has neither heading nor dialog.
  const action = ORDER_ACTIONS.find(({ value }) => value === shown.action);
  return (
    <BottomSheet
      isOpen={actionType !== ""}
      onClose={closeActionSheet}
      label={action?.label}
      backgroundColor={colors.background}
      hideHandle
    >
      <ActionsParentContainer
        heading={action?.label}
        onClose={closeActionSheet}
        backgroundColor={colors.background}
      >
        <FormScroller>
          <View style={[kit.borderTop, styles.content]}>
            {children}
            <View style={[kit.subSectionContainer, styles.dialog]}>
              {action && (
                <WhenOrderIsReady key={shown.opening} completeOrderData={order}>
                  <OpenAction value={action}>
                    <action.Dialog completeOrderData={order} />
                  </OpenAction>
                </WhenOrderIsReady>
              )}
            </View>
          </View>
        </FormScroller>
      </ActionsParentContainer>
    </BottomSheet>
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
