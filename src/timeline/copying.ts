import { CONVERSATION_MESSAGE_TYPE_BCA, MEDIA_TYPE_ORDER } from "@/foundation/constants";
import { markupPieces } from "@/foundation/html/markup";
import { getTextfromHTML } from "@/foundation/html/plainText";
import type { ChatItem } from "@/foundation/records/message";
import { textOf } from "./items";

const BLOCK = /^<\/?(p|div|li|tr|h[1-6]|blockquote|pre|ul|ol|table|hr)[\s/>]/i;
const BREAK = /^<br[\s/>]/i;
const CELL_END = /^<\/t[dh][\s>]/i;

/** What "Copy" puts on the clipboard: the words of a message in their lines, or a record as it is. */
export function copiedText(item: ChatItem): string {
  const isRecord =
    item.type === CONVERSATION_MESSAGE_TYPE_BCA || item.mediaType === MEDIA_TYPE_ORDER;
  const text = textOf(item) ?? "";
  return isRecord ? text : linesOf(text).join("\n").trim();
}

/** As a browser lays them out: a break always ends a line, a block's edge only one that has words. */
function linesOf(html: string): string[] {
  const lines: string[] = [];
  let line = "";
  for (const { text, markup = "" } of markupPieces(html)) {
    line += getTextfromHTML(text) + (CELL_END.test(markup) ? " " : "");
    const isBreak = BREAK.test(markup);
    if (!isBreak && !BLOCK.test(markup)) continue;
    if (isBreak || line.trim()) lines.push(line.trim());
    line = "";
  }
  return [...lines, line.trim()];
}
