import { elementName, VOID } from "@/foundation/html/elements";

/** Several screens of reading. What a list draws must not grow with what a stranger sends. */
const MAX_TEXT = 6000;
const MAX_TAGS = 800;
/** Comments, hidden lines and their like. */
const MAX_UNSEEN = 2000;

/** A text that has to be opened anyway shows about a screen, and each tag more would cost time. */
const SCREEN_TAGS = 250;
const SCREEN_TEXT = 500;
const LINE = 30;

/** What stands last, without a blank or a letter of another language in it. Pasted code may be all there is. */
const LAST_SIGNS = /(?<![!-~])[!-~]{1,2000}$/;
const IN_ADDRESS = /:\/\/|www\.|@/i;

/** Without half a word at its end. Of a long one half may stay, but half an address leads elsewhere. */
const withoutHalfWord = (text: string) =>
  text
    .replace(LAST_SIGNS, (signs) => (IN_ADDRESS.test(signs) ? "" : signs))
    .replace(/\s\S{0,40}$/, "");

/**
 * The beginning of a long text, of which it reads no more than that. Each piece is a tag or a text. What is
 * open at the cut is closed: without its end, a tag may pass for words.
 */
export function shortenHtml(pieces: Iterable<string>): { html: string; isCut: boolean } {
  let kept = "";
  let screen: string | undefined;
  let tags = 0;
  let breaks = 0;
  let textLeft = MAX_TEXT;
  let unseen = 0;
  const open: string[] = [];
  const close = (html: string) =>
    html +
    open
      .map((name) => `</${name}>`)
      .reverse()
      .join("");
  for (const piece of pieces) {
    if (!piece) unseen++;
    if (piece[0] === "<") tags++;
    if (piece === "<br>") breaks++;
    if (tags > SCREEN_TAGS && MAX_TEXT - textLeft + breaks * LINE > SCREEN_TEXT)
      screen ??= close(kept);
    if (tags > MAX_TAGS || unseen > MAX_UNSEEN) return { html: screen ?? close(kept), isCut: true };
    if (piece[0] === "<") {
      kept += piece;
      const name = elementName(piece);
      if (piece[1] === "/") open.pop();
      else if (!VOID.has(name)) open.push(name);
    } else if (!piece.trim()) {
      // The indentation between tags is nothing to read.
      kept += piece.replace(/[^\S\n]+/g, " ").slice(0, 4);
    } else {
      // The engine's time grows with the square of a run of blanks.
      const words = piece.slice(0, textLeft).replace(/ {99,}/g, " ".repeat(99));
      if (piece.length > textLeft)
        return { html: screen ?? close(kept + withoutHalfWord(words)), isCut: true };
      kept += words;
      textLeft -= piece.length;
    }
  }
  return { html: kept, isCut: false };
}
