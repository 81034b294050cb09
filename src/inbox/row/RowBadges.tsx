import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, translucent } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Text } from "@/foundation/ui/Text";
import { useIsUserOnline } from "@/store/live/usePresence";

interface OnlineBadgeProps {
  creatorId?: string;
  cookieId?: string;
}

export function OnlineBadge({ creatorId, cookieId }: OnlineBadgeProps) {
  if (!useIsUserOnline(creatorId, cookieId)) return null;
  return <View accessibilityRole="image" accessibilityLabel="Online" style={styles.online} />;
}

export function DraftPill() {
  return (
    <View style={styles.draft}>
      <Text maxFontSizeMultiplier={1.4} size={8} weight={500} color={colors.danger}>
        Draft
      </Text>
    </View>
  );
}

export function PriorityStar() {
  return (
    <View accessibilityRole="image" accessibilityLabel="High priority">
      <AppIcon name="star" size={16} color="rgba(242, 196, 71, 1)" />
    </View>
  );
}

interface BrandPillProps {
  brandName: string;
  backgroundColor: string;
}

export function BrandPill({ brandName, backgroundColor }: BrandPillProps) {
  return (
    <View style={[styles.brand, { backgroundColor }]}>
      <Text numberOfLines={1} maxFontSizeMultiplier={1.4} size={10} weight={500}>
        {brandName}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  online: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.success },
  draft: {
    paddingHorizontal: 6,
    paddingVertical: spacing.xxs,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: translucent(colors.danger, 0.2),
    borderRadius: radii.pill,
    backgroundColor: translucent(colors.danger, 0.1),
  },
  brand: {
    maxWidth: "60%",
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderRadius: 20,
  },
});
