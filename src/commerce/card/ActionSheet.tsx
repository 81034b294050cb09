import { type ComponentType, type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { OrderActionType } from "@/foundation/constants";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { FormScroller } from "@/foundation/ui/overlays/FormScroller";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { styles as kit } from "../order/kit";

interface DialogProps {
  completeOrderData: CompleteOrderDetails;
}

/** The dialog of each action. */
const dialogs: { [action in OrderActionType]?: () => ComponentType<DialogProps> } = {};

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
      <View style={styles.sheet}>
        <ActionsParentContainer
          heading={heading}
          onClose={closeActionSheet}
          backgroundColor={colors.background}
        >
          <FormScroller>
            <View style={[kit.borderTop, styles.content]}>
              {children}
              <View style={styles.dialog}>
                {shown.action && (
                  <ActionDialog key={shown.opening} action={shown.action} order={order} />
                )}
              </View>
            </View>
          </FormScroller>
        </ActionsParentContainer>
      </View>
    </BottomSheet>
  );
}

/** A dialog takes the order's lines as it opens, so it has to wait for them. */
function ActionDialog({ action, order }: { action: OrderActionType; order: CompleteOrderDetails }) {
  const { loadState, fetchLatestOrderRelatedData } = order;
  const [isReady, setIsReady] = useState(loadState === "complete");
  if (!isReady && loadState === "complete") setIsReady(true);
  const Dialog = dialogs[action]?.();
  if (isReady) return Dialog ? <Dialog completeOrderData={order} /> : null;
  if (loadState === "loading") return <Spinner />;
  return (
    <ListNotice icon="cloud-offline-outline" text="The order could not be loaded">
      <GenericVmButton
        title="Try again"
        buttonStyle="outlined"
        onPress={() => void fetchLatestOrderRelatedData()}
      />
    </ListNotice>
  );
}

const styles = StyleSheet.create({
  sheet: { flexShrink: 1, paddingTop: spacing.md },
  content: { gap: spacing.md, padding: spacing.lg },
  dialog: {
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.faint,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
});
