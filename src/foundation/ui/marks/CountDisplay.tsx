/*
 * Shows a count in an orange pill, which screen readers read as "3 waiting" instead of a bare
 * number.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

/** How many live conversations wait for the agent; nothing when none does. */
export function CountDisplay({ count = 0 }: { count?: number }) {
  // Catches 0 too, which would otherwise show as a pill of its own.
  if (!count) return null;
  return (
    <View style={styles.pill}>
      <Text
        accessibilityLabel={`${count} waiting`}
        size="xs"
        weight={700}
        color={colors.textStrong}
      >
        {count}
      </Text>
    </View>
  );
}

/**
 * The minimum width keeps a single digit from making a narrower pill.
 */
const styles = StyleSheet.create({
  pill: {
    minWidth: 22,
    alignItems: "center",
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderRadius: radii.pill,
    backgroundColor: "#F49A47",
  },
});
