export const CONVERSATION_TYPE_EMAIL = "email";
/** An e-mail that the chat widget's contact form sent. */
export const CONVERSATION_TYPE_CONTACT_FORM = "email_from_widget";
/** Composer channel that answers on live chat and e-mail together. */
export const CONVERSATION_TYPE_MESSENGER_AND_EMAIL = "messenger+email";
export const CONVERSATION_TYPE_MESSENGER = "messenger";
export const CONVERSATION_TYPE_WHATSAPP = "whatsapp";
/** The record's `facebookConversationType` says which kind. */
export const CONVERSATION_TYPE_FACEBOOK = "facebook";
export const CONVERSATION_TYPE_FACEBOOK_MESSAGE = "facebook_message";
export const CONVERSATION_TYPE_FACEBOOK_FEED_POST = "facebook_feed_post";
export const CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT = "facebook_feed_comment";
/** Timeline entry: the post card above a comment conversation. */
export const CONVERSATION_TYPE_FACEBOOK_POST = "fb_post";
/** Timeline entry: the header of a direct-message conversation. */
export const CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER = "facebook_message_header";
/** The record's `instagramConversationType` says which kind. */
export const CONVERSATION_TYPE_INSTAGRAM = "instagram";
export const CONVERSATION_TYPE_INSTAGRAM_COMMENT = "instagram_comment";
export const CONVERSATION_TYPE_INSTAGRAM_MENTION = "instagram_mention";
export const CONVERSATION_TYPE_INSTAGRAM_MESSAGE = "instagram_message";
/** Timeline entry: the post card above a comment conversation. */
export const CONVERSATION_TYPE_INSTAGRAM_POST = "insta_post";
/** Timeline entry: the header of a direct-message conversation. */
export const CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER = "instagram_message_header";
export const CONVERSATION_TYPE_ATTENTIVE = "attentive";
export const CONVERSATION_TYPE_TWILIO_SMS = "twilio-sms";
export const CONVERSATION_TYPE_AIRCALL = "aircall";
export const CONVERSATION_TYPE_PHONE = "phone";
/** Composer channel in which the agent records a call, and the type of the record it sends. */
export const CONVERSATION_TYPE_LOG_A_CALL = "logACall";
export const CONVERSATION_TYPE_API = "api";

export type ConversationType =
  | typeof CONVERSATION_TYPE_EMAIL
  | typeof CONVERSATION_TYPE_CONTACT_FORM
  | typeof CONVERSATION_TYPE_MESSENGER_AND_EMAIL
  | typeof CONVERSATION_TYPE_MESSENGER
  | typeof CONVERSATION_TYPE_WHATSAPP
  | typeof CONVERSATION_TYPE_FACEBOOK
  | typeof CONVERSATION_TYPE_FACEBOOK_MESSAGE
  | typeof CONVERSATION_TYPE_FACEBOOK_FEED_POST
  | typeof CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT
  | typeof CONVERSATION_TYPE_FACEBOOK_POST
  | typeof CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER
  | typeof CONVERSATION_TYPE_INSTAGRAM
  | typeof CONVERSATION_TYPE_INSTAGRAM_COMMENT
  | typeof CONVERSATION_TYPE_INSTAGRAM_MENTION
  | typeof CONVERSATION_TYPE_INSTAGRAM_MESSAGE
  | typeof CONVERSATION_TYPE_INSTAGRAM_POST
  | typeof CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER
  | typeof CONVERSATION_TYPE_ATTENTIVE
  | typeof CONVERSATION_TYPE_TWILIO_SMS
  | typeof CONVERSATION_TYPE_AIRCALL
  | typeof CONVERSATION_TYPE_PHONE
  | typeof CONVERSATION_TYPE_LOG_A_CALL
  | typeof CONVERSATION_TYPE_API;

/** Composer channels of conversations that carry a review or a question. */
export const YOTPO_PRIVATE_COMMENT = "private-comment";
export const YOTPO_PUBLIC_COMMENT = "public-comment";

export const CHANNEL_TYPE_MESSENGER = "messenger";
export const CHANNEL_TYPE_FACEBOOK = "facebook";
export const CHANNEL_TYPE_WHATSAPP = "whatsapp";
export const CHANNEL_TYPE_EMAIL = "email";

type MaybeText = string | null | undefined;

/** Page posts are not of this family. */
export function isFacebookConversation(type: MaybeText): boolean {
  return (
    type === CONVERSATION_TYPE_FACEBOOK ||
    type === CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT ||
    type === CONVERSATION_TYPE_FACEBOOK_MESSAGE
  );
}

/** Mentions are not of this family. */
export function isInstagramConversation(type: MaybeText): boolean {
  return (
    type === CONVERSATION_TYPE_INSTAGRAM_MESSAGE ||
    type === CONVERSATION_TYPE_INSTAGRAM_COMMENT ||
    type === CONVERSATION_TYPE_INSTAGRAM
  );
}

/** Takes the record's `facebookConversationType`. */
export function getIsFacebookMessengerType(kind: MaybeText): boolean {
  return kind === CONVERSATION_TYPE_FACEBOOK_MESSAGE;
}
