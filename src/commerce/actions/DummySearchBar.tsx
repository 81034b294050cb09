/*
 * Draws an icon and a muted placeholder in a bordered row that acts as one button. It holds no
 * text and takes no typing: a press only calls onPress, and the owner decides what opens. The
 * placeholder is also the accessibility label, so it should say what the press leads to.
 */
import { StyleSheet } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface DummySearchBarProps {
  onPress: () => void;
  placeholder: string;
}

/** Looks like a search field and opens the sheet that has the real one. */
export function DummySearchBar({ onPress, placeholder }: DummySearchBarProps) {
  return (
    <Tappable accessibilityLabel={placeholder} onPress={onPress} style={styles.frame}>
      <AppIcon name="search" size={14} color={colors.textMuted} />
      <Text size="xs" color={colors.textMuted}>
        {placeholder}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  frame: {
    minHeight: touchTarget + 2,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.sm,
    backgroundColor: colors.background,
  },
});
