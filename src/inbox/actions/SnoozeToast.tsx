/*
 * Shows a toast at the foot of the screen that confirms a snooze and offers to change or undo it.
 * Both presses first clear the toasts and then run the handler from the notice.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { closeAllToasts, showToast } from "@/foundation/toasts";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useSpoken } from "@/foundation/ui/hooks/useSpoken";
import { Text } from "@/foundation/ui/Text";
import { TOAST_WIDTH, ToastButton } from "@/foundation/ui/toasts/ToastContent";
import type { SnoozeNotice } from "./rowActions";

/** Confirms a snooze for as long as an agent may need to think better of it. */
export function showSnoozeToast({ told, onChange, onUndo }: SnoozeNotice): void {
  // The order matters: the handler may show a toast of its own, as an undo does with "Success",
  // and closing afterwards would take that one away too.
  const afterClosing = (act: () => void) => () => {
    closeAllToasts();
    act();
  };
  showToast({
    placement: "bottom",
    duration: 6000,
    // The toast goes by itself after 6000 ms, and then neither handler is called.
    render: () => (
      <SnoozeToast told={told} onChange={afterClosing(onChange)} onUndo={afterClosing(onUndo)} />
    ),
  });
}

function SnoozeToast({ told, onChange, onUndo }: SnoozeNotice) {
  // One text is both shown and handed to useSpoken, so what is heard matches what is seen. With "1
  // day" it reads "1 conversation snoozed for 1 day".
  const text = `1 conversation snoozed for ${told}`;
  useSpoken(text);
  return (
    <View style={styles.box}>
      <Tappable onPress={onChange} style={styles.text}>
        <Text size={13} color={colors.textOnDark} style={styles.label}>
          {text}
        </Text>
        <AppIcon name="chevron-down" size={14} color={colors.textOnDark} />
      </Tappable>
      <ToastButton label="Undo" onPress={onUndo} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: TOAST_WIDTH,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    borderRadius: radii.sm,
    backgroundColor: colors.text,
  },
  text: {
    flex: 1,
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingVertical: spacing.sm,
  },
  label: { flexShrink: 1 },
});
