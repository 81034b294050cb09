/*
 * Draws still shapes where content is going to appear. Both loaders are put together from Bar,
 * hold no state and announce themselves to a screen reader as a progress bar called "Loading".
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "../../theme/tokens";
import { WidgetContainer } from "./parts";

/**
 * The width is a number of points or a share of the parent such as "32%"; the type refuses other
 * strings.
 */
function Bar({ width, height = 10 }: { width: number | `${number}%`; height?: number }) {
  return <View style={[styles.bar, { width, height }]} />;
}

/** Stands for a block of content while it loads. */
export function ContentLoader({ rows = 3 }: { rows?: number }) {
  // Three rows get the keys 0, 1 and 2. An index will do as key, because the rows are alike and
  // keep their order.
  return (
    <View accessibilityRole="progressbar" accessibilityLabel="Loading" style={styles.content}>
      {Array.from({ length: rows }, (_, row) => row).map((row) => (
        <View key={row} style={styles.row}>
          <Bar width="32%" />
          <Bar width="42%" />
        </View>
      ))}
    </View>
  );
}

/** Stands for the card of an order, a subscription, a note or a conversation. */
export function OrderCardLoader() {
  // It shares WidgetContainer's border and corners. The picture is 36 points square, and the bars
  // measure their percentages against the width left beside it.
  return (
    <WidgetContainer>
      <View accessibilityRole="progressbar" accessibilityLabel="Loading" style={styles.card}>
        <View style={styles.picture} />
        <View style={styles.lines}>
          <Bar width="55%" height={12} />
          <Bar width="35%" />
          <Bar width="70%" />
        </View>
      </View>
    </WidgetContainer>
  );
}

const styles = StyleSheet.create({
  bar: { borderRadius: radii.sm, backgroundColor: colors.surfaceStrong },
  content: { gap: spacing.lg, paddingVertical: spacing.lg, paddingHorizontal: spacing.md },
  row: { flexDirection: "row", justifyContent: "space-between" },
  card: { flexDirection: "row", gap: spacing.md, padding: spacing.md },
  picture: {
    width: 36,
    height: 36,
    borderRadius: radii.sm,
    backgroundColor: colors.surfaceStrong,
  },
  lines: { flex: 1, gap: spacing.sm, paddingVertical: spacing.xs },
});
