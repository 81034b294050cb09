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

const VOID_TAG = /^(?:area|base|br|col|embed|hr|img|input|link|meta|param|source|track|wbr)$/;
const LINE_TAG = /^(?:blockquote|div|h\d|li|p|tr)$/;

/**
 * Takes out the tags that lie too deep and those that close nothing, and leaves their text. Parsers
 * recurse through the first kind, and search all open tags for each of the second.
 */
export function limitDepth(html: string, deepest: number): string {
  let kept = "";
  const open: string[] = [];
  const counts = new Map<string, number>();
  const count = (name: string, change: number) =>
    counts.set(name, (counts.get(name) ?? 0) + change);
  for (const { text, markup = "" } of markupPieces(html)) {
    kept += text;
    const [, isEnd, name] = /^<(\/?)([a-z][^\s/>]*)/.exec(markup.slice(0, 40).toLowerCase()) ?? [];
    if (!name || UNSEEN.test(markup) || (!isEnd && VOID_TAG.test(name))) {
      kept += markup;
    } else if (!isEnd) {
      count(name, 1);
      if (open.push(name) <= deepest) kept += markup;
    } else if (counts.get(name)) {
      const place = open.lastIndexOf(name);
      for (const closed of open.splice(place)) count(closed, -1);
      if (place < deepest) kept += markup;
      else kept += LINE_TAG.test(name) ? "<br>" : name === "td" ? " " : "";
    }
  }
  return kept;
}

/** The render engine's time grows with the square of such a list. The HTML must be cleaned. */
export function limitStyles(cleaned: string): string {
  return cleaned.replace(/ (style|class)="([^"<>]{800})[^"<>]*"/g, ' $1="$2"');
}
