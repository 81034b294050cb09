import {
  CONVERSATION_MESSAGE_TYPE_ACTIVITY,
  CONVERSATION_MESSAGE_TYPE_DRAFT,
  CONVERSATION_MESSAGE_TYPE_NOTE,
  CONVERSATION_MESSAGE_TYPE_TEXT,
  MESSAGE_FROM_CUSTOMER,
  MESSAGE_FROM_OPERATOR,
} from "./constants";
import type { ChatItem, ConversationMessage, MessageReaction } from "./records/message";
import type { AuthToken } from "./records/session";

export interface CopyRecipients {
  ccEmails: string[];
  bccEmails: string[];
}

/** Whom a reply copies in, after the newest text message. The timeline runs newest first. */
export function getRequiredEmailsFromLastMessage(timeline: ChatItem[] = []): CopyRecipients {
  const newest = timeline.find(({ type }) => type === CONVERSATION_MESSAGE_TYPE_TEXT);
  const message = newest?.otherDetails;
  const ccEmails = [...(message?.ccEmails ?? [])];
  const bccEmails = [...(message?.bccEmails ?? [])];
  if (message?.senderType === MESSAGE_FROM_OPERATOR) return { ccEmails, bccEmails };

  // The reply goes to the conversation's `from`; a second address of the customer is copied in.
  const recipient = newest?.conversationDetails?.from;
  const sender = message?.senderType === MESSAGE_FROM_CUSTOMER && message.actualFromEmail;
  if (!recipient || !sender || sender === recipient) return { ccEmails: [], bccEmails: [] };
  const place = ccEmails.indexOf(recipient);
  if (place >= 0) ccEmails.splice(place, 1);
  return { ccEmails: [...ccEmails, sender], bccEmails };
}

/** Replies are stamped this many milliseconds ahead of the device's clock. */
export const REPLY_CLOCK_LEAD = 29_762;

const NO_REPLIES: (string | undefined)[] = [
  CONVERSATION_MESSAGE_TYPE_NOTE,
  CONVERSATION_MESSAGE_TYPE_DRAFT,
  CONVERSATION_MESSAGE_TYPE_ACTIVITY,
];

/** Whether an agent has answered the customer with it. The task bot, "operator", is no agent. */
export function isAgentReply({
  type,
  senderType,
  senderId,
}: Partial<Pick<ConversationMessage, "type" | "senderType" | "senderId">>): boolean {
  const isFromAgent = senderType === MESSAGE_FROM_OPERATOR && senderId !== MESSAGE_FROM_OPERATOR;
  return isFromAgent && !NO_REPLIES.includes(type);
}

function joined(addresses: string[] | undefined | null): string | false {
  return addresses?.length ? addresses.join(", ") : false;
}

type Mail = Pick<ConversationMessage, "actualToEmails" | "ccEmails" | "bccEmails"> | undefined;
export const getSenderEmailTo = (message: Mail) => joined(message?.actualToEmails);
export const getSenderEmailCC = (message: Mail) => joined(message?.ccEmails);
export const getSenderEmailBCC = (message: Mail) => joined(message?.bccEmails);

/** Puts items in front of a list that runs newest first, or after it. */
export function appendMessages<T>(list: T[] = [], items: T | T[], inFront = true): T[] {
  const added = Array.isArray(items) ? items : [items];
  return inFront ? [...added, ...list] : [...list, ...added];
}

/** Puts items after a list that runs newest first, or in front of it. */
export function prependMessages<T>(list: T[] = [], items: T | T[], atEnd = true): T[] {
  return appendMessages(list, items, !atEnd);
}

/** Whether the signed-in agent has given the reaction. */
export function ifEmojiSelected(
  reaction: Pick<MessageReaction, "users"> | undefined,
  agent: Pick<AuthToken, "operatorId">,
): boolean {
  return reaction?.users?.includes(agent.operatorId) ?? false;
}

/** The first tag, cut short, and the number of the others: "Refund req...+2". */
export function getTextforTag(
  tags: { tagId: string; label: string }[] | undefined,
  tagIds: string[] | undefined,
): string {
  if (!tags || !tagIds?.length) return "";
  const labelOf = (id: string | undefined) => tags.find(({ tagId }) => tagId === id)?.label;
  const label = labelOf(tagIds[0]) ?? labelOf(tagIds[1]) ?? "";
  const others = tagIds.length - 1;
  return (label.length > 10 ? `${label.slice(0, 10)}...` : label) + (others ? `+${others}` : "");
}
