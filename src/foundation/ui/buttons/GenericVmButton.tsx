import { StyleSheet, type ViewStyle } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { SvgIcon } from "../SvgIcon";
import { Text } from "../Text";
import { Tappable } from "./Tappable";

interface Look {
  frame?: ViewStyle;
  fill: string;
  title: string;
}

const looks: Record<string, Look | undefined> & { text: Look } = {
  text: { fill: "white", title: colors.heading },
  outlined: {
    frame: { borderWidth: 1, borderColor: colors.border, borderRadius: radii.sm },
    fill: "#FFFFFF",
    title: colors.heading,
  },
  contained: {
    frame: { borderWidth: 1, borderColor: colors.brand, borderRadius: radii.sm },
    fill: colors.brand,
    title: "#FFFFFF",
  },
};

interface GenericVmButtonProps {
  title: string;
  onPress?: () => void;
  buttonStyle?: "text" | "outlined" | "contained";
  backgroundColor?: string;
  /** SVG texts. */
  iconLeft?: string;
  iconRight?: string;
  iconSize?: number;
  /** Only shows the spinner: a press still calls `onPress`. */
  loading?: boolean;
}

/** A compact button with optional icons. */
export function GenericVmButton({
  title,
  onPress,
  buttonStyle = "text",
  backgroundColor,
  iconLeft,
  iconRight,
  iconSize = 16,
  loading = false,
}: GenericVmButtonProps) {
  const look = looks[buttonStyle] ?? looks.text;
  return (
    <Tappable
      accessibilityState={{ busy: loading }}
      onPress={onPress}
      style={[styles.button, look.frame, { backgroundColor: backgroundColor || look.fill }]}
    >
      {iconLeft ? <SvgIcon xml={iconLeft} size={iconSize} /> : null}
      <Text weight={500} color={look.title} style={styles.title}>
        {title}
      </Text>
      {iconRight ? <SvgIcon xml={iconRight} size={iconSize} /> : null}
      {loading && <Spinner size="small" color={look.title} />}
    </Tappable>
  );
}

export default GenericVmButton;

const styles = StyleSheet.create({
  button: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-evenly",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
  },
  title: { flexShrink: 1 },
});
