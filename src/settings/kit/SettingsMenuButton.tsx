import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

const GREY = "#666666";

interface SettingsMenuButtonProps {
  buttonText: string;
  onPress: () => void;
  leftIcon?: GlyphName;
  leftIconSize?: number;
  /** Stands in the place of `leftIcon`. */
  leftIconComponent?: () => ReactNode;
  rightIconComponent?: () => ReactNode;
}

/** A row that leads somewhere. */
export function SettingsMenuButton({
  buttonText,
  onPress,
  leftIcon,
  leftIconSize = 18,
  leftIconComponent,
  rightIconComponent,
}: SettingsMenuButtonProps) {
  return (
    <Tappable accessibilityLabel={buttonText} onPress={onPress} style={styles.row}>
      <View style={styles.icon}>
        {leftIconComponent?.() ??
          (leftIcon && <AppIcon name={leftIcon} size={leftIconSize} color={GREY} />)}
      </View>
      <Text size={16} style={styles.text}>
        {/* One of them has a leading blank, which would push it out of line. */}
        {buttonText.trimStart()}
      </Text>
      {rightIconComponent?.()}
      <AppIcon name="chevron-forward" size={18} color={GREY} />
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingVertical: spacing.sm,
  },
  // As wide as the widest icon, so that the words stand in one line.
  icon: { minWidth: 24, alignItems: "center" },
  text: { flex: 1 },
});
