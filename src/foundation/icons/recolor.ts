/** Swaps one of an icon's stock colours, wherever the SVG text holds it. */
export function recolor(xml: string, stockColor: string, color: string): string {
  return xml.replaceAll(stockColor, color);
}
