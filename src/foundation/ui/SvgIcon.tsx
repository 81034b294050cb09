import { View } from "react-native";
import { SvgXml } from "react-native-svg";

interface SvgIconProps {
  xml: string;
  /** Width and height; name both where the drawing is not square. */
  size?: number;
  width?: number;
  height?: number;
  /** For the shapes that name no colour of their own. */
  fill?: string;
}

/** Draws an SVG text. It is decoration: the control around it carries the label. */
export function SvgIcon({ xml, size = 24, width = size, height = size, fill }: SvgIconProps) {
  return (
    <View aria-hidden style={{ width, height }}>
      {/* Named without a value, it would take the drawing's own "none" away. */}
      <SvgXml xml={xml} width={width} height={height} {...(fill && { fill })} />
    </View>
  );
}
