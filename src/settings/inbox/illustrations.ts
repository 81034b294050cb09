/*
 * Builds the SVG strings that the inbox settings show as pictures of their options. Small helpers
 * return markup for text, a drawing, a tab bar and a card, and the four exported pictures are put
 * together from them once, when the module loads. Shapes are painted in the order in which they
 * are passed, so grounds come first and text or icons after them. Colours come mostly from the
 * theme tokens, while the photo and the tag have fixed ones.
 */
import { fontFace } from "@/foundation/theme/fontFace";
import { colors } from "@/foundation/theme/tokens";

// Small pictures of the inbox's own tabs and rows, drawn with their colours and type.

interface Words {
  /**
   * Which point of the text this is depends on the anchor: its start, middle or end.
   */
  x: number;
  /**
   * The baseline of the text, not its top.
   */
  y: number;
  size: number;
  /**
   * Picks the font family through fontFace; no font-weight attribute is written.
   */
  weight?: Parameters<typeof fontFace>[0];
  color?: string;
  anchor?: "start" | "middle" | "end";
}

/**
 * The text goes into the markup as it stands, so it must not contain characters such as & or <.
 */
const words = (
  text: string,
  { x, y, size, weight, color = colors.textMuted, anchor = "start" }: Words,
) =>
  `<text x="${x}" y="${y}" font-family="${fontFace(weight)}" font-size="${size}" fill="${color}" text-anchor="${anchor}">${text}</text>`;

/** In a box of another shape it begins where the label above it does. */
const drawing = (width: number, height: number, ...shapes: string[]) =>
  `<svg width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMinYMid" fill="none" xmlns="http://www.w3.org/2000/svg">${shapes.join("")}</svg>`;

/** The first tab is the chosen one. */
function tabBar(...tabs: [name: string, count: number][]): string {
  // The white tab starts at 2 and is 79 wide, so its middle is 2 + 39.5 = 41.5. Steps of 79.5 put
  // the next two at 121 and 200.5, and the divider at 161 falls between them. The bar is 242 wide,
  // which leaves room for three tabs.
  const middle = (index: number) => 41.5 + index * 79.5;
  return drawing(
    242,
    47,
    `<rect width="242" height="47" rx="8" fill="${colors.surfaceStrong}"/>`,
    // Two soft rims make a shadow that every phone can draw.
    `<rect x="1.5" y="3" width="80" height="43" rx="7" fill="${colors.heading}" fill-opacity="0.04"/>`,
    `<rect x="2" y="3" width="79" height="42" rx="6.5" fill="${colors.heading}" fill-opacity="0.06"/>`,
    `<rect x="2" y="2" width="79" height="42" rx="6" fill="${colors.background}"/>`,
    `<path d="M161 14V33" stroke="${colors.border}"/>`,
    ...tabs.flatMap(([name, count], index) => {
      // Index 0 is falsy, so the first tab gets the bold weight and, below, the brand colour.
      const weight = index ? 400 : 600;
      const color = index ? colors.textMuted : colors.brand;
      // The const assertion keeps the anchor as the literal "middle"; as a plain string it would
      // not fit Words.
      const line = { x: middle(index), size: 11, weight, color, anchor: "middle" } as const;
      return [words(name, { ...line, y: 21 }), words(`(${count})`, { ...line, y: 35 })];
    }),
  );
}

export const statusTabsIllustrationXml = tabBar(["Open", 24], ["Snoozed", 6], ["Closed", 118]);
/**
 * The sample counts agree with each other: 9 chats and 15 tickets make the 24 of All, the same
 * number as Open in the other picture.
 */
export const channelTabsIllustrationXml = tabBar(["All", 24], ["Chats", 9], ["Tickets", 15]);

/** The white ground of a row, with its rim. */
const card = (width: number, height: number, ...shapes: string[]) =>
  drawing(
    width,
    height,
    `<rect x="0.5" y="0.5" width="${width - 1}" height="${height - 1}" rx="7.5" fill="${colors.background}" stroke="${colors.divider}"/>`,
    ...shapes,
  );

/**
 * Both sides keep a margin of 14: the text starts at x 14, and the envelope ends at about 229 + 17
 * = 246 of 260.
 */
export const basicCardIllustrationXml = card(
  260,
  76,
  words("Where is my order?", { x: 14, y: 31, size: 13, weight: 600, color: colors.heading }),
  words("Hi! I ordered a lamp last week and..", { x: 14, y: 53, size: 11 }),
  `<g transform="translate(229 42)" stroke="${colors.icon}" stroke-width="1.3" stroke-linejoin="round"><rect x="0.5" y="0.5" width="16" height="12" rx="2.5"/><path d="M1.2 2.2L8.5 7.6L15.8 2.2" stroke-linecap="round"/></g>`,
);

/**
 * The right edge is 246 throughout: the time is anchored there by its end, the envelope spans 229
 * + 17 and the tag 188 + 58. The tag's text is centred at 188 + 29 = 217. The photo, with its
 * middle at 23 and a radius of 9, starts at 14 like the text above, and shares its middle height
 * of 99 with the tag. Moving one of these means moving its partners.
 */
export const detailedCardIllustrationXml = card(
  260,
  122,
  words("Olivia Marsh", { x: 14, y: 22, size: 12, weight: 600, color: colors.heading }),
  words("10:24 am", { x: 246, y: 22, size: 9.5, anchor: "end" }),
  words("CUSTOMER", { x: 14, y: 35, size: 8.5 }),
  words("Where is my order?", { x: 14, y: 56, size: 12, weight: 600, color: colors.heading }),
  words("Hi! I ordered a lamp last week and..", { x: 14, y: 73, size: 10.5 }),
  `<g transform="translate(229 62)"><rect width="17" height="13" rx="2.5" fill="${colors.icon}"/><path d="M2.4 3L8.5 7.6L14.6 3" stroke="${colors.background}" stroke-width="1.3" stroke-linecap="round" stroke-linejoin="round"/></g>`,
  // The assignee's photo.
  `<circle cx="23" cy="99" r="9" fill="#F3D9C4"/>`,
  `<path d="M16.2 104.9a7.4 7.4 0 0 1 13.6 0a9 9 0 0 1 -13.6 0Z" fill="#4C7A8C"/>`,
  `<circle cx="23" cy="97" r="3.7" fill="#B97A56"/>`,
  `<path d="M19 96.6a4 4 0 0 1 8 0c-1.6 -0.2 -2.6 -0.9 -3.2 -1.9c-1 1.2 -2.6 1.9 -4.8 1.9Z" fill="#3B2A20"/>`,
  words("Ben Okafor", { x: 38, y: 102.5, size: 10 }),
  `<rect x="188" y="90.5" width="58" height="17" rx="8.5" fill="#FDE3E1"/>`,
  words("Tidewick", {
    x: 217,
    y: 102.3,
    size: 9,
    weight: 500,
    color: colors.text,
    anchor: "middle",
  }),
);
