/*
 * Fills the place of missing rows with an icon, a line of text and whatever the caller adds below,
 * stacked in the centre. The same text is drawn and handed to `useSpoken`, so the two can't drift
 * apart.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { AppIcon, type GlyphName } from "../AppIcon";
import { useSpoken } from "../hooks/useSpoken";
import { Text } from "../Text";

interface ListNoticeProps {
  icon: GlyphName;
  text: string;
  /** What the agent can do about it. */
  children?: ReactNode;
}

/** Says why a list has no rows, or no more. */
export function ListNotice({ icon, text, children }: ListNoticeProps) {
  // Being a hook, this has to stay ahead of any early return.
  useSpoken(text);
  return (
    <View accessibilityRole="alert" style={styles.notice}>
      <AppIcon name={icon} size={40} color={colors.placeholder} />
      <Text color={colors.textMuted} align="center">
        {text}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.xxl,
    paddingVertical: 72,
  },
});
