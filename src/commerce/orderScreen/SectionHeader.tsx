/*
 * Draws the heading of a section: an icon, then a title that takes the remaining width and is
 * announced as a heading.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";

/** A glyph of the icon font, or with `isIconSvg` an SVG text. */
export type SectionIcon =
  { icon: GlyphName; isIconSvg?: false } | { icon: string; isIconSvg: true };

/**
 * The icon and its flag stay together in one object, so testing isIconSvg also settles the type of
 * icon. Leaving the flag out means a glyph.
 */
export function SectionHeader({ value, ...drawing }: SectionIcon & { value: string }) {
  return (
    <View style={styles.header}>
      {drawing.isIconSvg ? (
        <SvgIcon xml={drawing.icon} size={28} />
      ) : (
        <AppIcon name={drawing.icon} size={30} color={colors.iconDark} />
      )}
      <Text size="lg" weight={600} accessibilityRole="header" style={styles.title}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  title: { flex: 1 },
});
