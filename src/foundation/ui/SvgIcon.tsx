import { View } from "react-native";
import { parse, SvgAst } from "react-native-svg";

interface SvgIconProps {
  xml: string;
  /** Width and height; name both where the drawing is not square. */
  size?: number;
  width?: number;
  height?: number;
  /** For the shapes that name no colour of their own. */
  fill?: string;
}

/** What has been read once: a scrolled list draws the same few icons again and again. */
const drawings = new Map<string, ReturnType<typeof parse>>();

function drawingOf(xml: string) {
  const known = drawings.get(xml);
  if (known !== undefined) return known;
  const drawing = parse(xml);
  drawings.set(xml, drawing);
  return drawing;
}

/** Draws an SVG text. It is decoration: the control around it carries the label. */
export function SvgIcon({ xml, size = 24, width = size, height = size, fill }: SvgIconProps) {
  return (
    <View aria-hidden style={{ width, height }}>
      {/* Named without a value, it would take the drawing's own "none" away. */}
      <SvgAst ast={drawingOf(xml)} override={{ width, height, ...(fill && { fill }) }} />
    </View>
  );
}
