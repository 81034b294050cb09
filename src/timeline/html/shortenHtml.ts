import { markupPieces } from "@/foundation/html/markup";

/** Several screens of reading. What a list draws must not grow with what a stranger sends. */
const MAX_TEXT = 6000;
const MAX_TAGS = 800;

const UNSEEN = /^<(?:[!?]|script\b|style\b)/i;

/** The beginning of a long text, without its style sheets, scripts and comments. */
export function shortenHtml(html: string): { html: string; isCut: boolean } {
  let kept = "";
  let textLeft = MAX_TEXT;
  let tagsLeft = MAX_TAGS;
  for (const { text: before, markup = "" } of markupPieces(html)) {
    // A tag without an end is something that a customer has typed: "under <ten dollars".
    const isTag = markup.endsWith(">");
    const text = isTag ? before : before + markup.replaceAll("<", "&lt;");
    // The indentation between tags is nothing to read.
    const piece = text.trim() ? text : text.replace(/[^\S\n]+/g, " ").slice(0, 4);
    if (piece.length > textLeft) {
      const wholeWords = piece.slice(0, textLeft).replace(/\s\S{0,40}$/, "");
      return { html: kept + wholeWords, isCut: true };
    }
    kept += piece;
    if (piece.trim()) textLeft -= piece.length;
    if (!isTag || UNSEEN.test(markup)) continue;
    if (tagsLeft-- === 0) return { html: kept, isCut: true };
    kept += markup;
  }
  return { html: kept, isCut: false };
}

const VOID_TAG = /^<(?:br|col|hr|img|wbr)\b/;
const MAX_DEPTH = 40;

const LONG_LIST = / (style|class)="([^"]{800})[^"]*"/g;

/**
 * Takes out what the render engine would choke on: tags that lie too deep, and endless lists of
 * styles. The HTML must be cleaned, so that all its tags are closed.
 */
export function limitMarkup(cleaned: string): string {
  let depth = 0;
  return cleaned.replace(/<[^>]*>/g, (tag) => {
    const short = tag.replace(LONG_LIST, ' $1="$2"');
    if (VOID_TAG.test(tag)) return short;
    const level = tag[1] === "/" ? depth-- : ++depth;
    if (level <= MAX_DEPTH) return short;
    return /^<\/(?:div|p|tr|li|h\d|blockquote)>/.test(tag) ? "<br>" : tag === "</td>" ? " " : "";
  });
}
