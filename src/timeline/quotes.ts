import {
  CONVERSATION_MESSAGE_TYPE_BCA,
  CONVERSATION_MESSAGE_TYPE_DRAFT,
  CONVERSATION_MESSAGE_TYPE_FORWARD,
  CONVERSATION_MESSAGE_TYPE_NOTE,
  CONVERSATION_TYPE_LOG_A_CALL,
  MESSAGE_FROM_OPERATOR,
} from "@/foundation/constants";
import { escapeHtml } from "@/foundation/html/cleanHtml";
import type { ChatItem, QuotedMessage } from "@/foundation/records/message";
import type { AuthToken } from "@/foundation/records/session";
import { gistOf } from "./gist";
import type { Block } from "./html/blocks";
import { prepareHtml } from "./html/prepareHtml";
import { storedMessage, textOf } from "./items";
import type { GetSenderName } from "./messageFormatter";

const LENGTH = 50;

/** What the customer has not seen, and must not get as a quote: the answer to it is a note. */
const INTERNAL = [
  CONVERSATION_MESSAGE_TYPE_NOTE,
  CONVERSATION_MESSAGE_TYPE_DRAFT,
  CONVERSATION_MESSAGE_TYPE_FORWARD,
  CONVERSATION_TYPE_LOG_A_CALL,
  CONVERSATION_MESSAGE_TYPE_BCA,
];

/** The message that a reply to the item answers, with words for its `mediaValue`. */
export function quoteOf(item: ChatItem): QuotedMessage | undefined {
  const message = storedMessage(item) ?? item.otherDetails;
  if (!message) return undefined;
  const gist = message.isDeleted ? undefined : gistOf(message);
  const quote = { ...message, mediaValue: gist ? escapeHtml(gist) : textOf(item) };
  // Notes, drafts and calls name their author in a field of its own.
  const { operatorId, senderId } = message;
  if (!INTERNAL.includes(item.type)) return { ...quote, senderId: senderId || operatorId };
  // Without a kind of sender it would pass for the customer's.
  const author = { senderType: MESSAGE_FROM_OPERATOR, senderId: operatorId || senderId };
  return { ...quote, ...author, isPvnReply: true };
}

/** The directory calls the agent "You", and others read this. */
export function quotedSender(
  { senderType, senderId }: QuotedMessage,
  agent: Pick<AuthToken, "operatorId" | "operatorName"> | undefined,
  getSenderName: GetSenderName,
): string {
  const isOwn = agent && senderId === agent.operatorId;
  return isOwn ? agent.operatorName : getSenderName(senderType, senderId);
}

/** The words of a message as its bubble shows them, in one line. Of a long one it is the beginning. */
export const quotedLine = ({ mediaValue }: QuotedMessage) =>
  wordsIn(prepareHtml(mediaValue || "", "message").blocks)
    .replace(/\s+/g, " ")
    .trim();

const wordsIn = (blocks: Block[]): string =>
  blocks
    .map((block) => {
      switch (block.kind) {
        case "text":
          return block.runs.map(({ text }) => text).join("");
        case "pictures":
          return block.pictures.map(({ src, alt }) => (src ? "" : alt)).join(" ");
        case "quote":
          return wordsIn(block.blocks);
        case "item":
          return `${block.marker.text} ${wordsIn(block.blocks)}`;
        case "row":
          return block.cells.map((cell) => wordsIn(cell.blocks)).join(" ");
        default:
          return "";
      }
    })
    .join(" ");

/** What the agent sees of it while writing. */
export const quotedText = (quoted: QuotedMessage) => start(quotedLine(quoted));

/** A quote as it stands above the reply. */
export function shortQuote(text: string): string {
  const short = start(text);
  return short === text ? text : `${short}...`;
}

/** By characters: the cut goes through no emoji. */
const start = (text: string) => [...text.slice(0, 2 * LENGTH)].slice(0, LENGTH).join("");
