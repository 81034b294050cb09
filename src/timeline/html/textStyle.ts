import type { TNode } from "@native-html/transient-render-engine";
import { Platform, processColor, type TextStyle } from "react-native";
import { type FontWeight, fontFace } from "@/foundation/theme/fontFace";
import { BODY_SIZE, MONOSPACE } from "./renderConfiguration";

const SMALLEST = 11;
const LARGEST = 22;
const LINK_COLOR = "#245dc1";
const WEIGHTS: Record<string, FontWeight> = {
  500: 500,
  600: 600,
  700: 700,
  800: 700,
  900: 700,
  bold: 700,
};

const between = (least: number, value: number, most: number) =>
  Math.min(Math.max(value, least), most);

/** How a piece of text is drawn: as its author wrote it, as far as that can be read in a bubble. */
export function textStyleOf({ styles, markers }: TNode, isOnDark: boolean): TextStyle {
  const { color, fontFamily, fontSize, fontStyle, fontWeight, lineHeight } = styles.nativeTextFlow;
  const size = between(SMALLEST, Number(fontSize) || BODY_SIZE, LARGEST);
  const weight = WEIGHTS[String(fontWeight)] ?? 400;
  const isItalic = fontStyle === "italic";
  const plainColor = isOnDark ? "white" : markers.anchor ? LINK_COLOR : "black";
  return {
    fontFamily:
      fontFamily === MONOSPACE
        ? Platform.select({ ios: "Menlo", default: MONOSPACE })
        : fontFace(weight, isItalic && weight === 400),
    // The heavier faces have no italic of their own.
    fontStyle: isItalic && weight > 400 ? "italic" : "normal",
    fontSize: size,
    lineHeight: Math.round(size * between(1.4, Number(lineHeight) / Number(fontSize) || 0, 1.5)),
    color: isReadable(String(color), isOnDark) ? color : plainColor,
    textDecorationLine: styles.nativeTextRet.textDecorationLine,
  };
}

/** An author's colour was chosen for a background that the bubble does not have. */
function isReadable(color: string, isOnDark: boolean): boolean {
  const argb = processColor(color);
  if (typeof argb !== "number" || argb >>> 24 < 128) return false;
  const part = (shift: number) => (argb >>> shift) & 255;
  const brightness = 0.3 * part(16) + 0.59 * part(8) + 0.11 * part(0);
  return isOnDark ? brightness > 200 : brightness < 140;
}
