import { oneLine } from "@/foundation/html/plainText";

/** An empty line, as the editor writes it. */
const EMPTY_LINE = '<p style="margin: 0px;"><br></p>';
const LEADING_LINES = new RegExp(`^(?:${EMPTY_LINE})+`, "i");
const TRAILING_LINES = new RegExp(`(?:${EMPTY_LINE})+$`, "i");

export const withoutOuterEmptyLines = (html: string) =>
  html.replace(LEADING_LINES, "").replace(TRAILING_LINES, "");

/** An item ends its own line where the list within it begins. */
const LINE_END = /<(?:br|[ou]l)\b[^<>]*>|<\/(?:p|div|li|tr|td|th|h[1-6]|blockquote|pre)>/i;

/** The text with a blank between its lines. Entities stay as written, but for blanks. */
export function inOneLine(html: string): string {
  const lines = html
    .replaceAll("&nbsp;", " ")
    .split(LINE_END)
    .map((line) => oneLine(line).trim());
  return lines.filter(Boolean).join(" ");
}

/** Cheap enough for every key press. */
export const hasWrittenLine = (html: string) => html.replace(LEADING_LINES, "") !== "";

/** Holds the token of a property that has no value. */
export const hasMissingProperty = (html: string) => html.includes("vm-error-property");
