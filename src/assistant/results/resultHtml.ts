import { cleanHtml, escapeHtml } from "@/foundation/html/cleanHtml";

const withBreaks = (html: string) => html.replace(/\r\n?|\n/g, "<br />");

/** A summary is text: it quotes what customers write. */
export const summaryHtml = (text: string) => withBreaks(escapeHtml(text));

/** An end tag, or an element that has none: "<help@shop.test>" and "<your name>" are words. */
const MARKUP = /<\/[a-z][^<>]*>|<(?:br|hr|img)\b[^<>]*>/i;

/** A reply may be HTML. One without markup arrives as the agent has read it. */
export function replyHtml(reply: string): string {
  if (MARKUP.test(reply)) return cleanHtml(reply);
  const text = reply.replaceAll("<", "&lt;").replaceAll(">", "&gt;");
  // "?size=2&copy=3" holds no reference, whatever a browser reads into it.
  return withBreaks(text.replace(/&(?!#?\w+;)/g, "&amp;"));
}
