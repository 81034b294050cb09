import {
  ALL_HELPDESKS,
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT,
  CONVERSATION_TYPE_FACEBOOK_FEED_POST,
  CONVERSATION_TYPE_FACEBOOK_MESSAGE,
  CONVERSATION_TYPE_INSTAGRAM,
  CONVERSATION_TYPE_INSTAGRAM_COMMENT,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_TWILIO_SMS,
  CONVERSATION_TYPE_WHATSAPP,
  getIsFacebookMessengerType,
  isFacebookConversation,
} from "@/foundation/constants";
import { isBlocked } from "@/foundation/people";
import type { ConversationRecord } from "@/foundation/records/conversation";

export interface BlockEditorData {
  /** The reply must not be sent. */
  shouldBlockEditor: boolean;
  /** Why, or what the agent should know; it may be empty also where the reply is blocked. */
  blockEditorMessage: string;
}

type Conversation = Partial<ConversationRecord>;

const HOUR = 60 * 60 * 1000;

/** Imported from another helpdesk, these have lost the link to their own channel. */
const CUT_OFF_BY_IMPORT = [
  CONVERSATION_TYPE_FACEBOOK_FEED_POST,
  CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT,
  CONVERSATION_TYPE_FACEBOOK_MESSAGE,
  CONVERSATION_TYPE_INSTAGRAM_COMMENT,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_TWILIO_SMS,
];

/** Messaging channels take a shop's reply only for a while after the customer has last written. */
export function getBlockEditorData(
  conversation: Conversation | undefined,
  currentChannel: string | undefined,
  conversationProperties: Record<string, unknown> = {},
): BlockEditorData {
  if (!conversation) return { shouldBlockEditor: false, blockEditorMessage: "" };
  if (isBlocked(conversationProperties.creator)) {
    const blockEditorMessage = "You can not respond because this user has been blocked.";
    return { shouldBlockEditor: true, blockEditorMessage };
  }
  const isNativeChannelBlocked = getIsNativeChannelBlocked(conversation);
  const shouldBlockEditor =
    getIsChannelBlocked(conversation) ||
    (isNativeChannelBlocked && conversation.type === currentChannel);
  const blockEditorMessage =
    shouldBlockEditor || isNativeChannelBlocked
      ? getBlockedEditorMessage(conversation, shouldBlockEditor)
      : "";
  return { shouldBlockEditor, blockEditorMessage };
}

/** The window of the conversation's own channel has passed. */
function getIsNativeChannelBlocked(conversation: Conversation): boolean {
  return messengerOf(conversation) !== undefined && hasWindowPassed(conversation);
}

/** No channel is left on which the customer can be reached. */
function getIsChannelBlocked(conversation: Conversation): boolean {
  const { type = "", creator } = conversation;
  const isMessaging =
    type === CONVERSATION_TYPE_WHATSAPP ||
    type === CONVERSATION_TYPE_INSTAGRAM_MESSAGE ||
    getIsFacebookMessengerType(conversation.facebookConversationType);
  if (!isMessaging) return isImported(conversation) && CUT_OFF_BY_IMPORT.includes(type);
  if (!creator || (creator.email ?? "").indexOf("@") > 0) return false;
  return (
    conversation.lastUserMessageChannel === CONVERSATION_TYPE_EMAIL || hasWindowPassed(conversation)
  );
}

function getBlockedEditorMessage(conversation: Conversation, isRefused: boolean): string {
  const enterEmail = "Enter an email to continue the conversation on email.";
  const kind = importedKindOf(conversation);
  if (isRefused && kind && isImported(conversation)) {
    return `This ${kind} conversation is imported from ${conversation.importedFrom}. ${enterEmail}`;
  }
  const messenger = messengerOf(conversation);
  const advice = isRefused ? enterEmail : "Please continue conversation on email.";
  return messenger ? `${messenger} reply time window has expired. ${advice}` : "";
}

/** Counted in whole hours, so it has passed only an hour after its end. */
function hasWindowPassed({ type, lastUserMessageTime }: Conversation): boolean {
  const hours = Math.floor((Date.now() - Number(lastUserMessageTime || Number.NaN)) / HOUR);
  return hours > (type === CONVERSATION_TYPE_WHATSAPP ? 24 : 168);
}

/** The name of a channel that has a window. */
function messengerOf(conversation: Conversation): string | undefined {
  if (conversation.type === CONVERSATION_TYPE_WHATSAPP) return "WhatsApp";
  if (isFacebookConversation(conversation.type)) return "Facebook Messenger";
  return isInstagramMessage(conversation) ? "Instagram Messenger" : undefined;
}

function importedKindOf(conversation: Conversation): string | undefined {
  const { type } = conversation;
  if (isFacebookConversation(type)) return "facebook";
  if (type === CONVERSATION_TYPE_TWILIO_SMS) return "SMS";
  const isInstagram =
    isInstagramMessage(conversation) || type === CONVERSATION_TYPE_INSTAGRAM_COMMENT;
  return isInstagram ? "instagram" : undefined;
}

const isInstagramMessage = ({ type, instagramConversationType }: Conversation) =>
  (type === CONVERSATION_TYPE_INSTAGRAM ? instagramConversationType : type) ===
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE;

const isImported = ({ importedFrom = "" }: Conversation) => ALL_HELPDESKS.includes(importedFrom);
