/*
 * Draws the heading of a group, exactly as tall as a view's row because `ViewList` works out
 * positions from one shared height.
 */
import { StyleSheet } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { ROW_HEIGHT } from "./rowHeight";

export const GroupHeading = ({ heading }: { heading: string }) => (
  <Text
    size="xs"
    weight={500}
    color={colors.textMuted}
    accessibilityRole="header"
    style={styles.heading}
  >
    {heading}
  </Text>
);

/**
 * The top padding lies within the fixed height: it moves the text down without making the heading
 * taller.
 */
const styles = StyleSheet.create({
  heading: {
    height: ROW_HEIGHT,
    paddingTop: spacing.lg + spacing.xxs,
    paddingHorizontal: spacing.lg,
  },
});
