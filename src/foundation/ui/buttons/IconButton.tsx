import { StyleSheet } from "react-native";
import { touchTarget } from "../../theme/tokens";
import { AppIcon, type GlyphName } from "../AppIcon";
import { Tappable, type TappableProps } from "./Tappable";

interface IconButtonProps extends Omit<TappableProps, "children"> {
  icon: GlyphName;
  /** What the button does, for screen readers. */
  label: string;
  size?: number;
  color?: string;
}

/** A glyph that is pressed. */
export function IconButton({ icon, label, size, color, style, ...rest }: IconButtonProps) {
  return (
    <Tappable accessibilityLabel={label} {...rest} style={[styles.button, style]}>
      <AppIcon name={icon} size={size} color={color} />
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
