/*
 * Draws the head of a signed-out screen: a picture above a title, and a line of text where one is
 * given.
 */
import { Image, StyleSheet, View } from "react-native";
import { logos } from "@/foundation/theme/images";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Text } from "@/foundation/ui/Text";

/**
 * The icon decides two things at once: the badge replaces the logo, and the title shrinks from 2xl
 * to xl.
 */
interface AuthHeadingProps {
  /** Stands in the place of the logo. */
  icon?: GlyphName;
  title: string;
  /**
   * Left out or empty, it renders null, so no bare string lands in the View and no gap is spent on
   * it.
   */
  text?: string;
}

/** A picture, a title and a line that explains it, centred. */
export function AuthHeading({ icon, title, text }: AuthHeadingProps) {
  return (
    <View style={styles.heading}>
      {icon ? (
        <View style={[styles.picture, styles.badge]}>
          <AppIcon name={icon} size={34} color={colors.brand} />
        </View>
      ) : (
        <Image source={logos.logo} style={styles.picture} accessibilityLabel="Velmarion" />
      )}
      <Text size={icon ? "xl" : "2xl"} weight={600} align="center" accessibilityRole="header">
        {title}
      </Text>
      {text ? (
        <Text color={colors.textMuted} align="center">
          {text}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Logo and badge share the 72 by 72 picture box, so the title starts at the same height with
 * either.
 */
const styles = StyleSheet.create({
  heading: { alignItems: "center", gap: spacing.sm },
  picture: { width: 72, height: 72, marginBottom: spacing.sm },
  badge: {
    alignItems: "center",
    justifyContent: "center",
    borderRadius: radii.pill,
    backgroundColor: colors.selected,
  },
});
