/*
 * Draws a label and a cross as a single button, so that the whole pill is the target and not the
 * small cross.
 */
import { StyleSheet } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";

interface ChosenPillProps {
  label: string;
  /**
   * The pill keeps no state: it stays until the owner stops rendering it.
   */
  onRemove: () => void;
}

/** One of several chosen things; a press takes it back. */
export function ChosenPill({ label, onRemove }: ChosenPillProps) {
  return (
    <Tappable accessibilityLabel={`Remove ${label}`} onPress={onRemove} style={styles.pill}>
      <Text size="xs" color={colors.textOnDark} numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <AppIcon name="close" size={14} color={colors.textOnDark} />
    </Tappable>
  );
}

/**
 * `maxWidth` and the shrinking label work together: a long label is cut to one line and the cross
 * keeps its place.
 */
const styles = StyleSheet.create({
  pill: {
    minHeight: touchTarget,
    maxWidth: "100%",
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
    borderRadius: radii.pill,
    backgroundColor: colors.accent,
  },
  label: { flexShrink: 1 },
});
