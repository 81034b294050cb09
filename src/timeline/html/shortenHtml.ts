import { isUnseen, markupPieces } from "@/foundation/html/markup";

/** Several screens of reading. What a list draws must not grow with what a stranger sends. */
const MAX_TEXT = 6000;
const MAX_TAGS = 800;
/** Comments and their like, with the blanks between them. */
const MAX_UNSEEN = 2000;

/** The beginning of a long text, without its style sheets, scripts and comments. */
export function shortenHtml(html: string): { html: string; isCut: boolean } {
  let kept = "";
  let textLeft = MAX_TEXT;
  let tagsLeft = MAX_TAGS;
  let unseenLeft = MAX_UNSEEN;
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
    if (!isTag) continue;
    const isSeen = !isUnseen(markup);
    if ((isSeen ? tagsLeft-- : unseenLeft--) === 0) return { html: kept, isCut: true };
    if (isSeen) kept += markup;
  }
  return { html: kept, isCut: false };
}
