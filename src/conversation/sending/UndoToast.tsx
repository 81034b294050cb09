import { StyleSheet } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { closeToast, showToast } from "@/foundation/toasts";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { ToastButton, ToastContent } from "@/foundation/ui/toasts/ToastContent";

const UNDO_TIME = 5000;
/** Above, "Undo" would stand on "Close" or on the tab "Profile", which is what an agent presses next. */
const BELOW_TABS = 92;

let showing: number | undefined;

export function closeUndoMessageToast(): void {
  if (showing !== undefined) closeToast(showing);
  showing = undefined;
}

/** Offers for a few seconds to take the newest message back. */
export function showUndoToast(onUndo: () => void): void {
  closeUndoMessageToast();
  const undo = () => {
    // It can still be pressed as it fades.
    if (showing !== id) return;
    closeUndoMessageToast();
    onUndo();
  };
  const id = showToast({
    duration: UNDO_TIME,
    offset: BELOW_TABS,
    render: () => <UndoToast onUndo={undo} />,
  });
  showing = id;
}

function UndoToast({ onUndo }: { onUndo: () => void }) {
  return (
    <ToastContent text="Message sent">
      <ToastButton label="Undo" onPress={onUndo} />
      <IconButton
        icon="close"
        label="Dismiss"
        size={18}
        color={colors.textOnDark}
        onPress={closeUndoMessageToast}
        style={styles.dismiss}
      />
    </ToastContent>
  );
}

const styles = StyleSheet.create({
  dismiss: { marginLeft: spacing.sm, marginRight: -spacing.md },
});
