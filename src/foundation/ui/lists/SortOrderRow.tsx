/*
 * Draws a pressable row with an icon, a label and a second line, which screen readers meet as a
 * radio button. It holds no state: the caller says which row is chosen and changes that in answer
 * to `onPress`.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";

interface SortOrderRowProps {
  label: string;
  subLabel: string;
  icon: ReactNode;
  /**
   * Makes the label bold, colours it and adds the check mark. A row knows nothing of its
   * neighbours, so the caller has to see to it that no two are chosen at once.
   */
  isChosen: boolean;
  onPress: () => void;
}

/** One of the orders that a list can be sorted in. */
export function SortOrderRow({ label, subLabel, icon, isChosen, onPress }: SortOrderRowProps) {
  return (
    <Tappable
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={styles.order}
    >
      {icon}
      <View style={styles.labels}>
        <Text weight={isChosen ? 700 : 400} color={isChosen ? colors.accent : colors.text}>
          {label}
        </Text>
        <Text size="xs" color={colors.textMuted}>
          {subLabel}
        </Text>
      </View>
      {isChosen && <AppIcon name="check" size={20} color={colors.accent} />}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  order: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  labels: { flex: 1 },
});
