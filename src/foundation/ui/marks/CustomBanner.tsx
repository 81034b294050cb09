/*
 * Draws a rounded pill with an optional icon and a text, in colours that the caller gives. The
 * green, orange and blue variants fix those colours and hand the rest on to the same component.
 * With a press handler the pill is wrapped in a tappable, and without one it is a plain view.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, translucent } from "../../theme/tokens";
import { runQuietly } from "../buttons/runQuietly";
import { Tappable } from "../buttons/Tappable";
import { SvgIcon } from "../SvgIcon";
import { Text } from "../Text";

interface BannerParts {
  /** SVG text. */
  icon?: string;
  onPressBanner?: () => void;
}

interface CustomBannerProps extends BannerParts {
  text: string;
  textColor: string;
  backgroundColor: string;
  borderColor: string;
}

/** A pill that marks a state. */
export function CustomBanner({
  text,
  textColor,
  backgroundColor,
  borderColor,
  icon,
  onPressBanner,
}: CustomBannerProps) {
  const pill = (
    <View style={[styles.pill, { backgroundColor, borderColor }]}>
      {icon ? <SvgIcon xml={icon} size={16} /> : null}
      <Text size="1xs" weight={600} color={textColor} style={styles.label}>
        {text}
      </Text>
    </View>
  );
  // No tappable around it, so a pill that only informs is not offered as a button.
  if (!onPressBanner) return pill;
  return (
    <Tappable hitSlop={spacing.md} onPress={() => runQuietly(onPressBanner)}>
      {pill}
    </Tappable>
  );
}

/**
 * The colours come after the spread, so they win over any in `props`. Their last two digits are
 * the opacity: 1A is 26 of 255, about 0.1, and 33 is 51 of 255, 0.2.
 */
export function GreenBanner(props: BannerParts & { text: string }) {
  return (
    <CustomBanner
      {...props}
      textColor={colors.successText}
      backgroundColor="#22AA4E1A"
      borderColor="#22AA4E33"
    />
  );
}

export function OrangeBanner(props: BannerParts & { text: string }) {
  return (
    <CustomBanner
      {...props}
      textColor={colors.warningText}
      backgroundColor={translucent(colors.warning, 0.1)}
      borderColor={translucent(colors.warning, 0.2)}
    />
  );
}

/**
 * Takes its text as `text1`, which has to be handed on as `text`.
 */
export function BlueBanner({ text1, ...parts }: BannerParts & { text1: string }) {
  return (
    <CustomBanner
      {...parts}
      text={text1}
      textColor="#1152CA"
      backgroundColor="#EDF2FFA3"
      borderColor="#DCE6FF"
    />
  );
}

/**
 * The label may shrink, so a long text wraps inside the pill beside its icon.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
  label: { flexShrink: 1 },
});
