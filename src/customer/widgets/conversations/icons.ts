/**
 * Builds the SVG markup of three small icons as strings, with draw putting the given shapes into a
 * shared 16 by 16 frame.
 */
const draw = (shapes: string) =>
  `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">${shapes}</svg>`;

/**
 * Two rows of three make 6 circles, the first at 5.2, 8.4. flatMap keeps the list flat, so
 * join("") leaves no commas between them.
 */
const DOTS = [8.4, 10.9].flatMap((y) =>
  [5.2, 8, 10.8].map((x) => `<circle cx="${x}" cy="${y}" r=".85" fill="#5C5F62"/>`),
);

export const calendarIconXml = draw(
  `<path fill-rule="evenodd" fill="#5C5F62" d="M4 2h8a2.5 2.5 0 0 1 2.5 2.5v7A2.5 2.5 0 0 1 12 14H4a2.5 2.5 0 0 1-2.5-2.5v-7A2.5 2.5 0 0 1 4 2ZM2.7 6.2v5.3A1.3 1.3 0 0 0 4 12.8h8a1.3 1.3 0 0 0 1.3-1.3V6.2Z"/>${DOTS.join("")}`,
);

/**
 * Tops of 2.5 and 9 put the bars at 2.9 and 5.4, then at 9.4 and 11.9.
 */
const ROWS = [2.5, 9].map(
  (top) => `<rect x="1.5" y="${top}" width="4.5" height="4.5" rx="1.2" fill="#1A1C1D"/>
<rect x="8" y="${top + 0.4}" width="6.5" height="1.2" rx=".6" fill="#1A1C1D"/>
<rect x="8" y="${top + 2.9}" width="4.5" height="1.2" rx=".6" fill="#1A1C1D"/>`,
);

export const detailsIconXml = draw(ROWS.join(""));

/** Two ways that become one. */
export const mergeIconXml = draw(
  `<path stroke="#5C5F62" stroke-width="1.4" stroke-linecap="round" stroke-linejoin="round" d="M2 3.5h2.5L8 8h6M2 12.5h2.5L8 8M11.5 5.5 14 8l-2.5 2.5"/>`,
);
