// No text can be read in two ways here, so hostile text costs no more time than its length. A tag
// that the end of a shortened text cuts off is still a tag.
const MARKUP =
  /<!--[\s\S]*?(?:-->|$)|<(script|style)\b[^<>]*>[\s\S]*?(?:<\/\1\b[^<>]*>|$)|<(?:\/?[a-z]|[!?])[^<>=]*(?:=(?:\s*(?:"[^"]*(?:"|$)|'[^']*(?:'|$))|(?!\s*["']))[^<>=]*)*(?:>|$)/gi;

/** Each text with the markup after it, for a reader who may stop early. The last has no markup. */
export function* markupPieces(html: string): Generator<{ text: string; markup?: string }> {
  let end = 0;
  for (const { 0: markup, index } of html.matchAll(MARKUP)) {
    yield { text: html.slice(end, index), markup };
    end = index + markup.length;
  }
  yield { text: html.slice(end) };
}

/**
 * Cuts HTML into text, at the even places, and markup, at the odd ones: a tag, a comment, or a
 * whole script or style sheet. The pieces join to the same HTML again.
 */
export function splitMarkup(html: string): string[] {
  const pieces: string[] = [];
  for (const { text, markup } of markupPieces(html)) {
    pieces.push(text);
    if (markup) pieces.push(markup);
  }
  return pieces;
}
