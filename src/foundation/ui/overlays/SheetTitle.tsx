import { StyleSheet } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Text } from "../Text";

/** Stands under the handle of a sheet, and above its choices. */
export function SheetTitle({ text }: { text: string }) {
  return (
    <Text size="md" weight={600} accessibilityRole="header" style={styles.title}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: {
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
});
