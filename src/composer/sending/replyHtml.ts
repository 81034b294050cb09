import { RTL_START } from "@/foundation/html/direction";
import { elementName, LINES, partsWords, VOID } from "@/foundation/html/elements";
import { splitMarkup } from "@/foundation/html/markup";
import { getTextfromHTML, oneLine } from "@/foundation/html/plainText";

/** An empty line, as the editor writes it. */
const EMPTY_LINE = '<p style="margin: 0px;"><br></p>';
const LEADING_LINES = new RegExp(`^(?:${EMPTY_LINE})+`, "i");
const TRAILING_LINES = new RegExp(`(?:${EMPTY_LINE})+$`, "i");

export const withoutOuterEmptyLines = (html: string) =>
  html.replace(LEADING_LINES, "").replace(TRAILING_LINES, "");

/** The text with a blank between its lines. Entities stay as written, but for blanks. */
export function inOneLine(html: string): string {
  const text = splitMarkup(html.replaceAll("&nbsp;", " "))
    .map((piece, place) => (place % 2 === 0 ? oneLine(piece) : partsWords(piece) ? "\n" : ""))
    .join("");
  const lines = text.split("\n").map((line) => line.trim());
  return lines.filter(Boolean).join(" ");
}

/** In a browser, a line without a block of its own has the direction of those around it. */
const inBlocks = (html: string) =>
  splitMarkup(html).some((piece, place) => place % 2 === 1 && LINES.has(elementName(piece)))
    ? `<div>${html}</div>`
    : html
        .split(/<br ?\/?>/)
        .map((line) => `<p style="margin: 0px;">${line || "<br>"}</p>`)
        .join("");

/**
 * HTML that has not been in the editor, with the lines marked that run from the right, as the editor marks
 * them: their full stops and Latin words would stand in the wrong places.
 */
export function withDirections(html: string): string {
  if (!/[\u0590-\u08ff]/.test(html)) return html;
  const pieces = splitMarkup(inBlocks(html));
  let isRtl = false;
  // From the end, since the first letter in an element decides.
  for (let place = pieces.length - 1; place >= 0; place--) {
    const piece = pieces[place] ?? "";
    if (place % 2 === 0) {
      const text = getTextfromHTML(piece);
      if (/[a-z\u00c0-\ud7ff]/i.test(text)) isRtl = RTL_START.test(text);
    } else if (partsWords(piece) && !VOID.has(elementName(piece))) {
      if (piece[1] === "/") isRtl = false;
      else if (isRtl) pieces[place] = piece.replace(/>$/, ' dir="rtl">');
    }
  }
  return pieces.join("");
}

/** Cheap enough for every key press. */
export const hasWrittenLine = (html: string) => html.replace(LEADING_LINES, "") !== "";

/** Holds the token of a property that has no value. */
export const hasMissingProperty = (html: string) => html.includes("vm-error-property");
