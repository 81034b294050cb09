/*
 * Draws a heading and below it one row per entry, each with an optional icon, an optional name and
 * a value. Rows keep the order of the data they are given.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { SectionHeader } from "./SectionHeader";

export interface SummaryRow {
  /**
   * An empty name is left out, so the value moves up to the top of its row.
   */
  key: string;
  value: string;
  icon?: GlyphName;
  /**
   * Goes before icon when both are set. With neither, the row has no icon and its texts begin at
   * the left.
   */
  svgIcon?: string;
}

export interface SummarySection {
  headerValue: string;
  headerIcon: GlyphName;
  data: SummaryRow[];
}

export function SummaryContainer({
  sectionData: { headerValue, headerIcon, data },
}: {
  sectionData: SummarySection;
}) {
  return (
    <View style={styles.section}>
      <SectionHeader value={headerValue} icon={headerIcon} />
      {data.map(({ key, value, icon, svgIcon }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows keep their places, and a name may be empty
        <View key={place} style={styles.row}>
          {svgIcon ? (
            <SvgIcon xml={svgIcon} size={20} />
          ) : (
            icon && <AppIcon name={icon} size={20} color={colors.iconDark} />
          )}
          <View style={styles.texts}>
            {key ? (
              <Text size="md" weight={500}>
                {key}
              </Text>
            ) : null}
            <Text>{value}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The texts take the rest of the row, so a long value wraps beside the icon and not under it.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.lg, padding: spacing.lg },
  row: { flexDirection: "row", gap: spacing.md, paddingHorizontal: spacing.xs },
  texts: { flex: 1 },
});
