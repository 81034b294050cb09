/*
 * Maps a named look to the colours of a compact `Button` and sets icons on either side of the
 * title. The spinner stands after the right icon instead of replacing it, and takes the title's
 * colour.
 */
import { StyleSheet } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { SvgIcon } from "../SvgIcon";
import { Button } from "./Button";

interface Look {
  outline?: string;
  fill: string;
  title: string;
}

/**
 * The index type admits undefined, which makes the lookup below provide a fallback; `text` is
 * declared separately because it is that fallback and must exist.
 */
const looks: Record<string, Look | undefined> & { text: Look } = {
  text: { fill: colors.background, title: colors.heading },
  outlined: { outline: colors.border, fill: colors.background, title: colors.heading },
  contained: { outline: colors.brand, fill: colors.brand, title: colors.textOnBrand },
};

interface GenericVmButtonProps {
  title: string;
  onPress?: () => void;
  buttonStyle?: "text" | "outlined" | "contained";
  /**
   * Replaces the look's fill only; title, spinner and outline keep the look's colours, so the two
   * must contrast. An empty string counts as not given.
   */
  backgroundColor?: string;
  /** SVG texts. */
  iconLeft?: string;
  iconRight?: string;
  iconSize?: number;
  /** Only shows the spinner: a press still calls `onPress`. */
  loading?: boolean;
  /** Leaves room for more of them in a row. */
  isTight?: boolean;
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
  isTight = false,
}: GenericVmButtonProps) {
  // A name outside the table, which untyped data could bring in, is drawn as `text`.
  const look = looks[buttonStyle] ?? looks.text;
  const drawIcon = (xml?: string) => (xml ? <SvgIcon xml={xml} size={iconSize} /> : null);
  return (
    <Button
      shape="compact"
      title={title}
      titleProps={{ color: look.title }}
      fill={backgroundColor || look.fill}
      outline={look.outline}
      before={drawIcon(iconLeft)}
      after={
        <>
          {drawIcon(iconRight)}
          {loading && <Spinner size="small" color={look.title} />}
        </>
      }
      isBusy={loading}
      onPress={onPress}
      style={[styles.button, !look.outline && styles.square, isTight && styles.tight]}
    />
  );
}

export default GenericVmButton;

/**
 * `square` applies to looks without an outline, which is `text` alone; `tight` comes last and so
 * overrides the gap and padding of the compact shape.
 */
const styles = StyleSheet.create({
  button: { justifyContent: "space-evenly" },
  square: { borderRadius: 0 },
  tight: { gap: spacing.xs, paddingHorizontal: spacing.sm },
});
