/** SVG texts by format name; a format with values has them by value, false under the empty key. */
export type IconSet = Record<string, string | Record<string, string>>;

/** The stock colour of the built-in icons, which take the theme's. */
export const ICON_INK = "currentColor";

const drawn = (path: string) =>
  `<svg width="24" height="24" viewBox="0 0 24 24" fill="none" xmlns="http://www.w3.org/2000/svg"><path d="${path}" stroke="${ICON_INK}" stroke-width="1.4" stroke-linecap="round" stroke-linejoin="round"/></svg>`;

const LETTER_H = "M5 7v10M12 7v10M5 12h7";
const LIST_LINES = "M11 7h8M11 10.3h8M11 13.7h8M11 17h8";
const INDENT_LINES = "M5 7h14M12 12h7M5 17h14";
const code = drawn("m8 8.5-3.5 3.5L8 15.5M16 8.5l3.5 3.5-3.5 3.5M13.2 7l-2.4 10");
const direction = drawn("M12 6v8M15.5 6v8M17.5 6H11a2.5 2.5 0 0 0 0 5h1M18 17.5H6l2-2m-2 2 2 2");

export const icons = {
  align: {
    "": drawn("M5 7h14M5 12h8M5 17h11"),
    center: drawn("M5 7h14M8 12h8M6.5 17h11"),
    right: drawn("M5 7h14M11 12h8M8 17h11"),
    justify: drawn("M5 7h14M5 12h14M5 17h14"),
  },
  background: drawn("M3 3h18v18H3zM8 17l4-10 4 10M9.5 13.5h5"),
  blockquote: drawn("M10 12H6V8h4v4c0 2.5-1 3.5-3 4.5M18 12h-4V8h4v4c0 2.5-1 3.5-3 4.5"),
  bold: drawn("M7.5 6.5h5a2.6 2.6 0 0 1 0 5.2H10h3a2.9 2.9 0 0 1 0 5.8H7.5M9.2 6.5v11M10.2 6.5v11"),
  clean: drawn("M6 7h10M11.5 7 9 17M14.5 13.5l4 4M18.5 13.5l-4 4"),
  code,
  "code-block": code,
  color: drawn("M6.5 16 12 3l5.5 13M8.5 11.5h7M4 20h16M4 21h16"),
  direction: { "": direction, rtl: direction },
  formula: drawn("M17 8V6H7l5.5 6L7 18h10v-2"),
  header: {
    1: drawn(`${LETTER_H}M15.5 12.5l2-1.5v6`),
    2: drawn(`${LETTER_H}M15.3 12.3c.6-1.9 3.9-1.5 3.4.7L15.3 17H19`),
    3: drawn(`${LETTER_H}M15.3 11h3.4l-2 2.3c3.2 0 2.7 4.9-1.4 3.3`),
  },
  image: drawn("M5 6h14v12H5zM5 16l4.5-4.5L14 16l2-2 3 3M15 9.5h.1"),
  indent: {
    "+1": drawn(`${INDENT_LINES}M5.5 10 8 12l-2.5 2`),
    "-1": drawn(`${INDENT_LINES}M8 10l-2.5 2L8 14`),
  },
  italic: drawn("M11 6.5h5M8 17.5h5M13.5 6.5l-3 11"),
  link: drawn(
    "m11.3 8.2 1.4-1.4a3.2 3.2 0 0 1 4.5 4.5l-1.4 1.4M12.7 15.8l-1.4 1.4a3.2 3.2 0 0 1-4.5-4.5l1.4-1.4M10 14l4-4",
  ),
  list: {
    ordered: drawn(`${LIST_LINES}M5.5 7.3l1.3-.8v4M5.2 14.3c.5-1.3 2.8-1 2.4.5l-2.4 2.7H8`),
    bullet: drawn(`${LIST_LINES}M5.5 7h2M5.5 10.3h2M5.5 13.7h2M5.5 17h2`),
  },
  script: {
    sub: drawn("m6 7 7 8M13 7l-7 8M16 15l1.5-1v5"),
    super: drawn("m6 9 7 8M13 9l-7 8M16 6l1.5-1v5"),
  },
  strike: drawn("M9 6.5v8a3 3 0 0 0 6 0v-8M7.5 6.5h3M13.5 6.5h3M6 12h12"),
  underline: drawn("M9 6.5V12a3 3 0 0 0 6 0V6.5M7.5 6.5h3M13.5 6.5h3M7.5 18h9"),
  video: drawn("M5 6h14v12H5zM10.5 9.5v5l4-2.5z"),
} satisfies IconSet;
