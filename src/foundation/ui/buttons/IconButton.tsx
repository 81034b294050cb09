import { StyleSheet } from "react-native";
import { touchTarget } from "../../theme/tokens";
import { AppIcon, type GlyphName } from "../AppIcon";
import { SvgIcon } from "../SvgIcon";
import { Tappable, type TappableProps } from "./Tappable";

interface IconButtonProps extends Omit<TappableProps, "children"> {
  /** A glyph of the font, or an SVG text, which keeps its own colours. */
  icon: GlyphName | { xml: string };
  /** What the button does, for screen readers. */
  label: string;
  size?: number;
  color?: string;
}

/** The drawing of every button that is an icon alone. */
export function IconButton({ icon, label, size, color, style, ...rest }: IconButtonProps) {
  return (
    <Tappable accessibilityLabel={label} {...rest} style={[styles.button, style]}>
      {typeof icon === "string" ? (
        <AppIcon name={icon} size={size} color={color} />
      ) : (
        <SvgIcon xml={icon.xml} size={size} />
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    alignItems: "center",
    justifyContent: "center",
  },
});
