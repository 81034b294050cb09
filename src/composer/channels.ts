import {
  CONVERSATION_TYPE_MESSENGER as CHAT,
  CONVERSATION_TYPE_MESSENGER_AND_EMAIL as CHAT_AND_EMAIL,
  CONVERSATION_TYPE_AIRCALL,
  CONVERSATION_TYPE_ATTENTIVE,
  CONVERSATION_TYPE_CONTACT_FORM,
  CONVERSATION_TYPE_INSTAGRAM_MENTION,
  CONVERSATION_TYPE_LOG_A_CALL,
  CONVERSATION_TYPE_PHONE,
  CONVERSATION_TYPE_WHATSAPP,
  CONVERSATION_TYPE_EMAIL as EMAIL,
  CONVERSATION_MESSAGE_TYPE_FORWARD as FORWARD,
  isFacebookConversation,
  isInstagramConversation,
  CONVERSATION_TYPE_TWILIO_SMS as SMS,
  YOTPO_PRIVATE_COMMENT,
  YOTPO_PUBLIC_COMMENT,
} from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { getActiveChannel } from "@/foundation/replyChannel";
import type { ChannelOption } from "./sendBar/channelOption";

/** The channel while a private note is written. */
export const NOTE_CHANNEL = "note";

const among =
  (...channels: string[]) =>
  (channel: string) =>
    channels.includes(channel);

export const isForwardChannel = among(FORWARD);
/** Has a To, copies and a subject. */
export const isAddressedChannel = among(EMAIL, CONVERSATION_TYPE_CONTACT_FORM, FORWARD);
/** Leaves from one of the workspace's mail addresses. */
export const isMailChannel = among(EMAIL, CONVERSATION_TYPE_CONTACT_FORM, FORWARD, CHAT_AND_EMAIL);
export const isReviewChannel = among(YOTPO_PRIVATE_COMMENT, YOTPO_PUBLIC_COMMENT);
export const isCallChannel = among(
  CONVERSATION_TYPE_AIRCALL,
  CONVERSATION_TYPE_PHONE,
  CONVERSATION_TYPE_LOG_A_CALL,
);

/** What leaves on it is more than a text, and the composer asks for the rest. */
export const needsComposer = (channel: string) =>
  isForwardChannel(channel) || isReviewChannel(channel) || isCallChannel(channel);

/** The three call channels are one for the service. */
export const channelOnWire = (channel: string) =>
  isCallChannel(channel) ? CONVERSATION_TYPE_LOG_A_CALL : channel;

const isOtherOwnChannel = among(
  CONVERSATION_TYPE_ATTENTIVE,
  CONVERSATION_TYPE_WHATSAPP,
  CONVERSATION_TYPE_INSTAGRAM_MENTION,
  CONVERSATION_TYPE_AIRCALL,
  CONVERSATION_TYPE_PHONE,
  FORWARD,
  SMS,
);

type ReplyChannel = Omit<ChannelOption, "onClick">;

function named(key: string, label = getActiveChannel(key)): ReplyChannel {
  const isMail = isAddressedChannel(key) || isReviewChannel(key);
  return { key, label, icon: isMail ? "mail-outline" : "chatbubble-ellipses-outline" };
}

const forward = named(FORWARD, "Forward Conversation");

export function newConversationChannels(outboundSmsEnabled: boolean): ReplyChannel[] {
  return [named(EMAIL), named(CHAT), ...(outboundSmsEnabled ? [named(SMS)] : [])];
}

/** The ways in which a conversation can be answered. */
export function replyChannels({ type = "", isItYotpo, creator }: ConversationRecord) {
  const ifMail = (...channels: ReplyChannel[]) => (creator?.email ? channels : []);
  if (isFacebookConversation(type) || isInstagramConversation(type) || isOtherOwnChannel(type)) {
    return [...ifMail(named(EMAIL, "Email message")), forward, named(type)];
  }
  switch (type) {
    case EMAIL:
      return isItYotpo
        ? [named(YOTPO_PRIVATE_COMMENT), named(YOTPO_PUBLIC_COMMENT)]
        : [named(EMAIL), forward];
    case CHAT:
      return [...ifMail(named(CHAT_AND_EMAIL), named(EMAIL)), forward, named(CHAT)];
    case CONVERSATION_TYPE_CONTACT_FORM:
      return [named(CHAT_AND_EMAIL), named(EMAIL), forward];
    default:
      return [];
  }
}

/** The one among them on which a text goes on that was written for a channel. */
export function channelLike(record: ConversationRecord, channel: string): string | undefined {
  const offered = replyChannels(record).map(({ key }) => key);
  // Without a choice it is answered on its own.
  const keys = offered.length ? offered : [record.type ?? ""];
  return keys.find((key) => channelOnWire(key) === channelOnWire(channel));
}
