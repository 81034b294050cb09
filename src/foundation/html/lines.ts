import { elementName, LINES, partsWords, VOID } from "./elements";
import { markupPieces, type Piece } from "./markup";

const LINE_TAG = new RegExp(`</?(?:br|${[...LINES].join("|")})(?=[\\s/>])[^<>]*>`, "i");

/** Whether elements end the lines of a text. One without any was typed, even if a word is bold. */
export const isLaidOut = (html: string) => LINE_TAG.test(html);

const KEEPS_BREAKS = /^<(?:pre[\s>]|[a-z][^>]*\bwhite-space:\s*(?:pre|break))/i;

/**
 * The pieces with the lines that a reader sees. Where elements end them, a line break in a text is a
 * blank: many mail programs wrap their source in the middle of a sentence.
 */
export function* linePieces(
  html: string,
  pieces: Iterable<Piece> = markupPieces(html),
): Generator<Piece> {
  if (!isLaidOut(html)) {
    yield* pieces;
    return;
  }
  let before = "<br>";
  /** The name of an element that keeps its line breaks, and how many of that name are open in it. */
  let keeper = "";
  let open = 0;
  for (const piece of pieces) {
    const { text, markup = "" } = piece;
    const line = open ? text : text.replace(/[ \t\r\n]+/g, " ");
    yield { ...piece, text: !open && partsWords(before) ? line.replace(/^ /, "") : line };
    before = markup;
    const name = elementName(markup);
    if (open) {
      if (name === keeper) open += markup[1] === "/" ? -1 : 1;
    } else if (!VOID.has(name) && KEEPS_BREAKS.test(markup)) {
      keeper = name;
      open = 1;
    }
  }
}
