/*
 * Draws one half of the tool row: an icon, a label and, if asked, a dot. It holds no state and
 * leaves the tap to its parent.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface SortOrFilterButtonProps {
  onPress: () => void;
  iconName: GlyphName;
  label: string;
  /** What the button does, where its label only names what is chosen. */
  accessibilityLabel?: string;
  /** A red dot: something is set. */
  showIndicator?: boolean;
}

/**
 * The default for accessibilityLabel reads label, so label has to stand before it in this pattern.
 */
export function SortOrFilterButton({
  onPress,
  iconName,
  label,
  accessibilityLabel = label,
  showIndicator = false,
}: SortOrFilterButtonProps) {
  // The dot has no text to be read aloud, so aria-selected carries the same fact.
  return (
    <Tappable
      accessibilityLabel={accessibilityLabel}
      aria-selected={showIndicator}
      onPress={onPress}
      style={styles.button}
    >
      <AppIcon name={iconName} size={16} />
      <Text weight={500}>{label}</Text>
      {showIndicator && <View style={styles.dot} />}
    </Tappable>
  );
}

/**
 * With flex 1 two of these share the row evenly, whatever the length of their labels.
 */
const styles = StyleSheet.create({
  button: {
    flex: 1,
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.sm,
  },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: colors.danger },
});
