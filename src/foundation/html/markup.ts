import { isElementName, isWord } from "./elements";

export interface Piece {
  text: string;
  /** What follows the text: a tag, a comment, or a whole script or style sheet. */
  markup?: string;
}

// Each search goes on where the last one ended, so no text costs more time than its length.
const OPENER = /<(?:!--|[!?][a-z[]|(\/?)([a-z][a-z\d]*(?:[-:][a-z][\w-]*)?)(?=\s|\/?>))/gi;
const STOP_IN_TAG = /[<>]|=\s*["']/g;
const COMMENT_END = /--!?>/g;
const CODE_ENDS = { script: /<\/script\b[^<>]*>/gi, style: /<\/style\b[^<>]*>/gi };

/** The place after the next match, or after the text. */
function after(pattern: RegExp, html: string, from: number): number {
  pattern.lastIndex = from;
  return pattern.test(html) ? pattern.lastIndex : html.length;
}

/** The place after the tag's ">", after a "<" that shows it to be no tag, or after the text. */
function endOfTag(html: string, start: number): number {
  let end = start + 1;
  for (;;) {
    end = after(STOP_IN_TAG, html, end);
    const stop = html[end - 1];
    if (end === html.length || (stop !== '"' && stop !== "'")) return end;
    // A quote that nothing closes is the last of its kind: this search fails once at most.
    end = html.indexOf(stop, end) + 1 || end;
  }
}

const END_TAG = /<\/([a-z][\w:-]*)/gi;

/** Tells whether an end tag follows a place. The places only grow, so the text is searched once. */
function endTagsOf(html: string) {
  const places = new Map<string, number>();
  let searched = 0;
  return (name: string, from: number) => {
    while ((places.get(name) ?? -1) < from) {
      END_TAG.lastIndex = searched;
      const found = END_TAG.exec(html);
      searched = found ? END_TAG.lastIndex : html.length;
      if (!found) return false;
      places.set(found[1]?.toLowerCase() ?? "", found.index);
    }
    return true;
  };
}

/**
 * Customers type "<" too: "size <M>", "Tom <tom@shop.test>", "under <ten dollars". A tag has a value in
 * quotes, as nobody types it, or else an end and a name: one of HTML's, or any that has its end tag.
 */
function tagTest(html: string) {
  const hasEndTag = endTagsOf(html);
  return (start: number, end: number, name: string) => {
    const markup = html.slice(start, end);
    if (/=\s*["']/.test(markup)) return true;
    if (!markup.endsWith(">")) return false;
    if (!name || markup[1] === "/") return true;
    const isBare = markup.length === name.length + 2;
    // "o:p" and "my-button" are names of programs.
    const isKnown = isElementName(name) || (/[-:]/.test(name) && (isBare || markup.endsWith("/>")));
    const saysNothing = !/=|\/>$/.test(markup);
    const rest = isBare ? html.slice(end, end + 4) : "";
    const needsEndTag = !isKnown || (saysNothing && isWord(name, rest));
    return !needsEndTag || hasEndTag(name, end);
  };
}

/**
 * Each text with the markup after it, for a reader who may stop early. The last has no markup. This
 * alone says what is a tag: for the row, the bubble, the full page and the clipboard.
 */
export function* markupPieces(html: string): Generator<Piece> {
  const isTag = tagTest(html);
  let textStart = 0;
  let end = 0;
  for (;;) {
    OPENER.lastIndex = end;
    const opener = OPENER.exec(html);
    if (!opener) break;
    const start = opener.index;
    const name = opener[2]?.toLowerCase() ?? "";
    if (opener[0] === "<!--") {
      end = after(COMMENT_END, html, start + 2);
    } else {
      end = endOfTag(html, start);
      if (html[end - 1] === "<") {
        end--;
        continue;
      }
      if (!isTag(start, end, name)) continue;
      if (!opener[1] && (name === "script" || name === "style"))
        end = after(CODE_ENDS[name], html, end);
    }
    yield { text: html.slice(textStart, start), markup: html.slice(start, end) };
    textStart = end;
  }
  yield { text: html.slice(textStart) };
}

/** Whether the markup is a comment, a declaration, a script or a style sheet. */
export const isUnseen = (markup: string) => /^<(?:[!?]|(?:script|style)[\s/>])/i.test(markup);

/** Cuts HTML into text, at the even places, and markup, at the odd ones, which join to it again. */
export function splitMarkup(html: string): string[] {
  const pieces: string[] = [];
  for (const { text, markup } of markupPieces(html)) {
    pieces.push(text);
    if (markup) pieces.push(markup);
  }
  return pieces;
}
