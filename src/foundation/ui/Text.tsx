import {
  Text as NativeText,
  type TextProps as NativeTextProps,
  StyleSheet,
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

type Look = Pick<TextProps, "size" | "weight" | "italic" | "color" | "align">;

/** The looks that have been drawn: there are few, and a screen has hundreds of texts. */
const looks = new Map<string, TextStyle>();

function textStyle({ size = "sm", weight, italic, color = colors.text, align }: Look): TextStyle {
  const key = `${size} ${weight} ${italic} ${color} ${align}`;
  const known = looks.get(key);
  if (known) return known;
  const fontSize = typeof size === "number" ? size : fontSizes[size];
  const { look } = StyleSheet.create({
    look: {
      fontFamily: fontFace(weight, italic),
      fontSize,
      lineHeight: Math.round(fontSize * 1.4),
      color,
      textAlign: align,
    },
  });
  looks.set(key, look);
  return look;
}

/** The app's text: Inter, 14 points, dark. */
export function Text({ size, weight, italic, color, align, style, ...rest }: TextProps) {
  return (
    <NativeText {...rest} style={[textStyle({ size, weight, italic, color, align }), style]} />
  );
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
