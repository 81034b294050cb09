// No text can be read in two ways here, so hostile text costs no more time than its length. A tag
// that the end of a shortened text cuts off is still a tag.
const MARKUP =
  /<!--[\s\S]*?(?:-->|$)|<(script|style)\b[^<>]*>[\s\S]*?(?:<\/\1\b[^<>]*>|$)|<(?:\/?[a-z]|[!?])[^<>=]*(?:=(?:\s*(?:"[^"]*(?:"|$)|'[^']*(?:'|$))|(?!\s*["']))[^<>=]*)*(?:>|$)/gi;

/**
 * Cuts HTML into text, at the even places, and markup, at the odd ones: a tag, a comment, or a
 * whole script or style sheet. The pieces join to the same HTML again.
 */
export function splitMarkup(html: string): string[] {
  const pieces: string[] = [];
  let end = 0;
  for (const { 0: markup, index } of html.matchAll(MARKUP)) {
    pieces.push(html.slice(end, index), markup);
    end = index + markup.length;
  }
  pieces.push(html.slice(end));
  return pieces;
}
