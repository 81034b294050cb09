import {
  Text as NativeText,
  type TextProps as NativeTextProps,
  type TextStyle,
} from "react-native";
import { type FontWeight, fontFace } from "../theme/fontFace";
import { colors, type FontSizeName, fontSizes } from "../theme/tokens";

export interface TextProps extends NativeTextProps {
  /** A name of the type scale or points. */
  size?: FontSizeName | number;
  weight?: FontWeight;
  italic?: boolean;
  color?: string;
  align?: TextStyle["textAlign"];
}

/** The app's text: Inter, 14 points, dark. */
export function Text({
  size = "sm",
  weight = 400,
  italic = false,
  color = colors.text,
  align,
  style,
  ...rest
}: TextProps) {
  const fontSize = typeof size === "number" ? size : fontSizes[size];
  const base: TextStyle = {
    fontFamily: fontFace(weight, italic),
    fontSize,
    lineHeight: Math.round(fontSize * 1.4),
    color,
    textAlign: align,
  };
  return <NativeText {...rest} style={[base, style]} />;
}

/** A run inside a `Text`: it changes only what it names and keeps the rest of the line's look. */
export function Span({ size, weight, italic, color, style, ...rest }: Omit<TextProps, "align">) {
  const own: TextStyle = {
    ...(size && { fontSize: typeof size === "number" ? size : fontSizes[size] }),
    ...((weight || italic) && { fontFamily: fontFace(weight, italic) }),
    ...(color && { color }),
  };
  return <NativeText {...rest} style={[own, style]} />;
}
