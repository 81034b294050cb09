/*
 * Works out the contrast between each word colour and five light grounds, and fails where a pair
 * falls below 4.5. The ratio comes from two luminances, which are read from the hex digits of the
 * tokens.
 */
import { expect, test } from "vitest";
import { colors } from "./tokens";

/** Of light, from 0 to 1, as the eye weighs it. */
function luminance(color: string): number {
  // The offsets skip the "#": "#1C66EC" is read as 1C, 66 and EC, so 28, 102 and 236 before the
  // division.
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => {
    const part = Number.parseInt(color.slice(at, at + 2), 16) / 255;
    return part <= 0.03928 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function contrast(one: string, other: string): number {
  // Sorting lets the two colours come in either order; black and white give 1.05 / 0.05 = 21.
  const [dark = 0, light = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

const { background, surface, surfaceStrong, faint, sheet } = colors;
const WORDS = [
  ...(["text", "heading", "textMuted", "placeholder", "brand", "accent"] as const),
  ...(["successText", "warningText", "danger", "invalid"] as const),
];

test.each(WORDS)("%s can be read on every light ground", (name) => {
  for (const ground of [background, surface, surfaceStrong, faint, sheet]) {
    expect(contrast(colors[name], ground)).toBeGreaterThanOrEqual(4.5);
  }
});
