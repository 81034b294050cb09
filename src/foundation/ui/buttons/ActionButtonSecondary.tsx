import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Text } from "../Text";
import { Tappable } from "./Tappable";

interface ActionButtonSecondaryProps {
  buttonText: string;
  onPress?: () => void;
  /** Draws the right end; without it the label is centred. */
  icon?: () => ReactNode;
  showBorder?: boolean;
}

/** One row of an `ActionButtonsContainer`. */
export function ActionButtonSecondary({
  buttonText,
  onPress,
  icon,
  showBorder = true,
}: ActionButtonSecondaryProps) {
  return (
    <Tappable onPress={onPress} style={[styles.row, showBorder && styles.border]}>
      <Text size="md" weight={500} align={icon ? "left" : "center"} style={styles.label}>
        {buttonText}
      </Text>
      {icon?.()}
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
    paddingVertical: spacing.md,
  },
  border: { borderBottomWidth: 0.5, borderBottomColor: colors.border },
  label: { flex: 1 },
});
