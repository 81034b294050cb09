import { cleanHtml, escapeHtml } from "@/foundation/html/cleanHtml";

const withBreaks = (html: string) => html.replace(/\r\n?|\n/g, "<br />");

/** A summary is text: it quotes what customers write. */
export const summaryHtml = (text: string) => withBreaks(escapeHtml(text));

/** A reply may be HTML. One without markup arrives in the lines in which the agent has read it. */
export function replyHtml(reply: string): string {
  const html = cleanHtml(reply);
  if (html.includes("<")) return html;
  // "?size=2&copy=3" holds no reference, whatever a browser reads into it.
  return withBreaks(html.replace(/&(?!#?\w+;)/g, "&amp;"));
}
