import { cleanHtml, escapeHtml } from "@/foundation/html/cleanHtml";
import { partsWords } from "@/foundation/html/elements";
import { splitMarkup } from "@/foundation/html/markup";

/** HTML would join lines and blanks that a text keeps apart. */
const withBreaks = (html: string) =>
  html
    .replace(/\r\n?|\n/g, "\n")
    .replace(/\t/g, "    ")
    .replace(/(?<=\n) | (?= )/g, "&nbsp;")
    .replace(/\n/g, "<br />");

/** A summary is text: it quotes what customers write. */
export const summaryHtml = (text: string) => withBreaks(escapeHtml(text));

/** An end tag, or an element that has none: "<help@shop.test>" and "<your name>" are words. */
const MARKUP = /<\/[a-z][^<>]*>|<(?:br|hr|img)\b[^<>]*>/i;

/**
 * The lines of HTML in which both tags and line feeds may end one. A line feed behind a tag that does so
 * by itself only lays out the source.
 */
function withLines(html: string): string {
  const pieces = splitMarkup(html);
  const isLine = (place: number) => partsWords(pieces[place] ?? "");
  return pieces
    .map((piece, place) => {
      if (place % 2 === 1) return piece;
      if (!isLine(place - 1)) return withBreaks(piece);
      const isLayout = !piece.trim() && isLine(place + 1);
      return isLayout ? "" : withBreaks(piece.replace(/^\s*?\n/, ""));
    })
    .join("");
}

/** A reply may be HTML. Either way it arrives as the agent has read it. */
export function replyHtml(reply: string): string {
  if (MARKUP.test(reply)) return withLines(cleanHtml(reply));
  const text = reply.replaceAll("<", "&lt;").replaceAll(">", "&gt;");
  // "?size=2&copy=3" holds no reference, whatever a browser reads into it.
  return withBreaks(text.replace(/&(?!#?\w+;)/g, "&amp;"));
}
