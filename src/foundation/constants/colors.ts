/** Red, green and blue as they are stored with a brand, blanks included. */
export const BRAND_COLORS: readonly string[] = [
  "240,144,109",
  "229,115,115",
  "240,98,146",
  "186,104,200",
  "149,117,205",
  "121,134,203",
  "100,181,246",
  "79,195,247",
  "77,208,225",
  "77,182,172",
  "129,199,132",
  "174,213,129",
  "255,138,101",
  "240,156,184",
  "238,164,156",
  "118, 170, 34",
  "245, 191, 0",
  "235, 156, 0",
  "181, 98, 0",
  "249, 128, 90",
];

const AVATAR_BACKGROUNDS = [
  "#e57373",
  "#f06292",
  "#ba68c8",
  "#9575cd",
  "#7986cb",
  "#64b5f6",
  "#4fc3f7",
  "#4dd0e1",
  "#4db6ac",
  "#81c784",
  "#aed581",
  "#dce775",
  "#ffd54f",
  "#ffb74d",
  "#ff8a65",
] as const;

/** The colours of a person or team without a picture; the same for every spelling in capitals. */
export function getColorScheme(name: string): { backgroundColor: string; color: string } {
  // Lower case can be longer ("İ"); only as many units count as the name has.
  const letters = name.toLowerCase().slice(0, name.length);
  let sum = 0;
  for (let i = 0; i < letters.length; i++) sum += letters.charCodeAt(i);
  const backgroundColor = AVATAR_BACKGROUNDS[sum % AVATAR_BACKGROUNDS.length];
  return { backgroundColor: backgroundColor ?? AVATAR_BACKGROUNDS[0], color: "#fff" };
}
