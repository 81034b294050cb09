import { CONVERSATION_MESSAGE_TYPE_BCA, MEDIA_TYPE_ORDER } from "@/foundation/constants";
import { cleanHtml } from "@/foundation/html/cleanHtml";
import { getTextInLines } from "@/foundation/html/plainText";
import type { ChatItem } from "@/foundation/records/message";
import { textOf } from "./items";

/** What "Copy" puts on the clipboard: the words of a message in their lines, or a record as it is. */
export function copiedText(item: ChatItem): string {
  const isRecord =
    item.type === CONVERSATION_MESSAGE_TYPE_BCA || item.mediaType === MEDIA_TYPE_ORDER;
  const text = textOf(item) ?? "";
  return isRecord ? text : getTextInLines(cleanHtml(text, { unseen: "removed" }));
}
