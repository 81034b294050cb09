/*
 * Draws one pressable line of a picker: leading content, label, badge and, where chosen, a check
 * mark. It holds no state, so the mark moves only when the caller passes another isChosen.
 */
import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { BlueBanner } from "@/foundation/ui/marks/CustomBanner";
import { Text } from "@/foundation/ui/Text";

interface PickerRowProps {
  label: string;
  /** "radio" where one can be chosen, "checkbox" where several can, "button" where none stays chosen. */
  role?: "radio" | "checkbox" | "button";
  isChosen?: boolean;
  /** Stands after the label, and is spoken with it. */
  badge?: string;
  /**
   * Left out where a press has nothing to do, as for the assignee that a conversation already has.
   */
  onPress?: () => void;
  /** Stands before the label. */
  children?: ReactNode;
}

export function PickerRow({
  label,
  role = "button",
  isChosen = false,
  badge,
  onPress,
  children,
}: PickerRowProps) {
  // A button gets undefined and so reports no checked state, whereas an unchosen radio or checkbox
  // reports false. The colour and the check mark follow isChosen in any role.
  const checked = role === "button" ? undefined : isChosen;
  return (
    <Tappable
      accessibilityRole={role}
      aria-checked={checked}
      accessibilityLabel={badge ? `${label}, ${badge}` : label}
      onPress={onPress}
      style={styles.row}
    >
      {children}
      <Text color={isChosen ? colors.accent : colors.textStrong} style={styles.label}>
        {label}
      </Text>
      {badge ? <BlueBanner text1={badge} /> : null}
      {isChosen && <AppIcon name="check" size={20} color={colors.accent} />}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  label: { flex: 1, minWidth: 0 },
});
