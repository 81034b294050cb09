import { CONVERSATION_MESSAGE_TYPE_NOTE, MESSAGE_FROM_OPERATOR } from "@/foundation/constants";
import { getTextStart } from "@/foundation/html/plainText";
import type { ChatItem, QuotedMessage } from "@/foundation/records/message";
import type { AuthToken } from "@/foundation/records/session";
import { storedMessage, textOf } from "./items";
import type { GetSenderName } from "./messageFormatter";

const LENGTH = 50;

/** The message that a reply to the item answers. */
export function quoteOf(item: ChatItem): QuotedMessage | undefined {
  const message = storedMessage(item) ?? item.otherDetails;
  if (!message || item.type !== CONVERSATION_MESSAGE_TYPE_NOTE) return message;
  // A note names its author in a field of its own; without a sender it would pass for the customer's.
  const author = { senderType: MESSAGE_FROM_OPERATOR, senderId: message.operatorId };
  return { ...message, ...author, mediaValue: textOf(item), isPvnReply: true };
}

export function quotedSender(
  { senderType, senderId }: QuotedMessage,
  agent: Pick<AuthToken, "operatorId" | "operatorName"> | undefined,
  getSenderName: GetSenderName,
): string {
  const isOwn = agent && senderId === agent.operatorId;
  return isOwn ? agent.operatorName : getSenderName(senderType, senderId);
}

export const quotedText = ({ mediaValue }: QuotedMessage) =>
  start(getTextStart(mediaValue, 2 * LENGTH));

/** A quote as it stands above the reply. */
export function shortQuote(text: string): string {
  const short = start(text);
  return short === text ? text : `${short}...`;
}

/** By characters: the cut goes through no emoji. */
const start = (text: string) => [...text.slice(0, 2 * LENGTH)].slice(0, LENGTH).join("");
