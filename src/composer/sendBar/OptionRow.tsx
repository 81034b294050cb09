/*
 * Draws one row of a popover: an icon, a label and, when selected, a tick. Whether `isSelected` is
 * given at all decides the role, and its value decides the tint and the tick. So `false` makes an
 * unchecked radio, while `undefined` makes a plain button.
 */
import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

/**
 * Exported so that a caller can give its icon the label's colour. `undefined` gets the same tint
 * as `false`.
 */
export const optionTint = (isSelected?: boolean) =>
  isSelected ? colors.accent : colors.textStrong;

interface OptionRowProps {
  label: string;
  icon: ReactNode;
  /** Left out, the row is an action and not one of several choices. */
  isSelected?: boolean;
  onPress: () => void;
}

/** A row of a popover. */
export function OptionRow({ label, icon, isSelected, onPress }: OptionRowProps) {
  return (
    <Tappable
      accessibilityRole={isSelected === undefined ? "button" : "radio"}
      aria-checked={isSelected}
      onPress={onPress}
      style={styles.row}
    >
      {icon}
      <Text color={optionTint(isSelected)} style={styles.label}>
        {label}
      </Text>
      {isSelected && <AppIcon name="check" size={18} color={colors.accent} />}
    </Tappable>
  );
}

/**
 * The label takes all the free width, which keeps the tick at the row's far edge.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  label: { flex: 1 },
});
