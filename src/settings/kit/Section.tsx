import { StyleSheet, View, type ViewProps } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

interface SectionProps {
  headerText?: string;
  subHeaderText?: string;
}

/** Stands above the cards of a section. */
export function Section({ headerText, subHeaderText }: SectionProps) {
  if (!headerText && !subHeaderText) return null;
  return (
    <View style={styles.head}>
      {headerText ? <SettingsSectionHeader text={headerText} /> : null}
      {subHeaderText ? <SectionSubHeader text={subHeaderText} /> : null}
    </View>
  );
}

export const SettingsSectionHeader = ({ text }: { text: string }) => (
  <Text size={16} weight={600} color={colors.textStrong} accessibilityRole="header">
    {text}
  </Text>
);

export const SectionSubHeader = ({ text }: { text: string }) => (
  <Text weight={500} color={colors.textMuted}>
    {/* One of them has a leading blank, which would push it out of line. */}
    {text.trimStart()}
  </Text>
);

/** The white ground of what a section holds. */
export const SectionCard = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.card, style]} />
);

const styles = StyleSheet.create({
  head: { gap: spacing.xxs, paddingTop: spacing.lg, paddingBottom: spacing.sm },
  card: { overflow: "hidden", borderRadius: radii.md, backgroundColor: colors.background },
});
