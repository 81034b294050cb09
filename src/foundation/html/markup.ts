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

/**
 * Customers type "<" too: "size <M>", "Tom <tom@shop.test>", "under <ten dollars". A tag has a name
 * that there is and an end, or else a value in quotes, as nobody types it.
 */
const isTag = (markup: string, isEnd: boolean, name: string) =>
  (markup.endsWith(">") && (isEnd || !name || isElementName(name))) || /=\s*["']/.test(markup);

/** Each spelling is looked for by itself, and "progress" alone has 256. */
const TYPED = /^.(?:[a-z]*|[A-Z]*)$/;

/** Tells whether an end tag follows. The next of each name is looked for once, until it is behind. */
function endTagsOf(html: string) {
  const places = new Map<string, number>();
  return (name: string, from: number) => {
    if ((places.get(name) ?? -1) < from) {
      const place = html.indexOf(`</${name}`, from);
      places.set(name, place < 0 ? Infinity : place);
    }
    return places.get(name) !== Infinity;
  };
}

/**
 * Each text with the markup after it, for a reader who may stop early. The last has no markup. This
 * alone says what is a tag: for the row, the bubble, the full page and the clipboard.
 */
export function* markupPieces(html: string): Generator<Piece> {
  const hasEndTag = endTagsOf(html);
  let textStart = 0;
  let end = 0;
  for (;;) {
    OPENER.lastIndex = end;
    const opener = OPENER.exec(html);
    if (!opener) break;
    const start = opener.index;
    const written = opener[2] ?? "";
    const name = written.toLowerCase();
    if (opener[0] === "<!--") {
      end = after(COMMENT_END, html, start + 2);
    } else {
      end = endOfTag(html, start);
      if (html[end - 1] === "<") {
        end--;
        continue;
      }
      const isEnd = opener[1] === "/";
      const markup = html.slice(start, end);
      if (!isTag(markup, isEnd, name)) continue;
      // "Use <link> here", "the <title> is wrong".
      const isBare = markup === `<${written}>` && isWord(name) && TYPED.test(written);
      if (isBare && !hasEndTag(written, end)) continue;
      if (!isEnd && (name === "script" || name === "style"))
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
