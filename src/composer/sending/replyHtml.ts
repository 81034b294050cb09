/** An empty line, as the editor writes it. */
const EMPTY_LINE = '<p style="margin: 0px;"><br></p>';
const LEADING_LINES = new RegExp(`^(?:${EMPTY_LINE})+`, "i");
const TRAILING_LINES = new RegExp(`(?:${EMPTY_LINE})+$`, "i");

export const withoutOuterEmptyLines = (html: string) =>
  html.replace(LEADING_LINES, "").replace(TRAILING_LINES, "");

/** Cheap enough for every key press. */
export const hasWrittenLine = (html: string) => html.replace(LEADING_LINES, "") !== "";

/** Holds the token of a property that has no value. */
export const hasMissingProperty = (html: string) => html.includes("vm-error-property");
