import { nativeBaseTheme } from "./nativeBaseTheme";

const faces = nativeBaseTheme.fontConfig.SFPro;

/** The weights whose faces are loaded. */
export type FontWeight = 400 | 500 | 600 | 700;

/** Each weight is a font family of its own. Italics exist in the regular weight only. */
export function fontFace(weight: FontWeight = 400, italic = false): string {
  return italic ? faces[400].italic : faces[weight].normal;
}
