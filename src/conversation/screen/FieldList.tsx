/*
 * Draws a heading and below it one row for each field, the name and the value sharing the width
 * two to three. It has no state and formats nothing: callers pass values as finished text.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

interface FieldListProps {
  heading?: string;
  /**
   * `name` is also the row's key, so it must be unique within a list. Leaving out `isMissing`
   * gives the muted colour and no alert.
   */
  fields: { name: string; value: string; isMissing?: boolean }[];
}

/** Names and their values, to be read. */
export function FieldList({ heading, fields }: FieldListProps) {
  return (
    <View style={styles.list}>
      <Text size="md" weight={600} accessibilityRole="header" style={styles.heading}>
        {heading}
      </Text>
      {fields.map(({ name, value, isMissing }) => (
        <View key={name} accessibilityRole={isMissing ? "alert" : undefined} style={styles.row}>
          <Text color={isMissing ? colors.danger : colors.textMuted} style={styles.name}>
            {name}
          </Text>
          <Text selectable style={styles.value}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The row has a least height, not a fixed one, so that a long value can wrap.
 */
const styles = StyleSheet.create({
  list: { paddingHorizontal: spacing.lg, paddingTop: spacing.lg },
  heading: { marginBottom: spacing.xs },
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    minHeight: touchTarget,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.divider,
  },
  name: { flex: 2 },
  value: { flex: 3 },
});
