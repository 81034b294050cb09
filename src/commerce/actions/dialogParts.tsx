/*
 * Holds the parts that the order dialogs share: a checkbox row and the pair of buttons at the
 * bottom. Both only report presses; the ticks and the running state come from the dialog.
 */
import { Pressable, StyleSheet, View } from "react-native";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { Checkbox } from "@/foundation/ui/inputs/Checkbox";
import { CheckboxItem } from "../order/kit";

/**
 * Sets both the icon's size and the row's margin, which keeps them in step.
 */
const CIRCLE = 22;

interface CheckRowProps {
  label: string;
  isChecked: boolean;
  onToggle: () => void;
}

/** A press on the label ticks it too. */
export function CheckRow({ label, isChecked, onToggle }: CheckRowProps) {
  // The checkbox already carries the label for screen readers and the keyboard, so the pressable
  // text is kept out of both; otherwise each row would turn up twice.
  return (
    <View style={styles.check}>
      <Checkbox iconSize={CIRCLE} label={label} isChecked={isChecked} toggleCheckbox={onToggle} />
      <Pressable accessible={false} tabIndex={-1} onPress={onToggle} style={styles.label}>
        <CheckboxItem value={label} />
      </Pressable>
    </View>
  );
}

interface DialogButtonsProps {
  title: string;
  isRunning: boolean;
  onSend: () => void;
  onClose: () => void;
}

/** Sends, or closes the sheet. */
export function DialogButtons({ title, isRunning, onSend, onClose }: DialogButtonsProps) {
  // "Cancel" means leaving the sheet, even in the dialog that cancels an order; the action itself
  // is named by title.
  return (
    <View style={styles.buttons}>
      <GenericVmButton
        title={title}
        buttonStyle="contained"
        backgroundColor="#004E96"
        loading={isRunning}
        onPress={onSend}
      />
      <GenericVmButton title="Cancel" onPress={onClose} />
    </View>
  );
}

/**
 * The margin is negative as long as the touch target is larger than the circle: a target of 44
 * would give (22 - 44) / 2 = -11.
 */
const styles = StyleSheet.create({
  // The circle stands under the other lines' beginnings, in the middle of its touch target.
  check: { flexDirection: "row", alignItems: "center", marginLeft: (CIRCLE - touchTarget) / 2 },
  label: { flex: 1, minHeight: touchTarget, justifyContent: "center" },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: spacing.sm },
});
