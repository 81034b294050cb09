import type {
  CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER,
  CONVERSATION_TYPE_FACEBOOK_POST,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER,
  CONVERSATION_TYPE_INSTAGRAM_POST,
  CONVERSATION_TYPE_LOG_A_CALL,
} from "./conversationTypes";

export const CONVERSATION_MESSAGE_TYPE_TEXT = "text";
export const CONVERSATION_MESSAGE_TYPE_ACTIVITY = "activity";
export const CONVERSATION_MESSAGE_TYPE_NOTE = "note";
export const CONVERSATION_MESSAGE_TYPE_DRAFT = "draft";
/** Also the composer channel that forwards. */
export const CONVERSATION_MESSAGE_TYPE_FORWARD = "forward_conversation";
/** The bot's message that reports the quick actions run after a reply. */
export const CONVERSATION_MESSAGE_TYPE_BCA = "bca";
export const CONVERSATION_MESSAGE_TYPE_CALL = "call";

/** The `type` of a message and of a timeline entry. */
export type MessageType =
  | typeof CONVERSATION_MESSAGE_TYPE_TEXT
  | typeof CONVERSATION_MESSAGE_TYPE_ACTIVITY
  | typeof CONVERSATION_MESSAGE_TYPE_NOTE
  | typeof CONVERSATION_MESSAGE_TYPE_DRAFT
  | typeof CONVERSATION_MESSAGE_TYPE_FORWARD
  | typeof CONVERSATION_MESSAGE_TYPE_BCA
  | typeof CONVERSATION_MESSAGE_TYPE_CALL
  | typeof CONVERSATION_TYPE_LOG_A_CALL
  | typeof CONVERSATION_TYPE_FACEBOOK_POST
  | typeof CONVERSATION_TYPE_INSTAGRAM_POST
  | typeof CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER
  | typeof CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER;

export const MEDIA_TYPE_TEXT = "text";
export const MEDIA_TYPE_FILE = "file";
export const MEDIA_TYPE_GIF = "gif";
export const MEDIA_TYPE_STICKER = "sticker";
export const MEDIA_TYPE_ORDER = "order";
export const MEDIA_TYPE_RATING = "rating";
export const MEDIA_TYPE_RATING_FORM = "rating_form";
export const MEDIA_TYPE_FORM = "form";
export const MEDIA_TYPE_MACRO = "macro";
export const MEDIA_TYPE_SAVED_REPLY = "savedReply";
export const MEDIA_TYPE_JOURNEY = "scenario";
export const MEDIA_TYPE_CAMPAIGN = "campaign";
export const MEDIA_TYPE_FB_COMMENT = "fb_comment";
export const MEDIA_TYPE_FB_MESSAGE = "fb_message";
export const MEDIA_TYPE_INSTA_COMMENT = "instagram_comment";
export const MEDIA_TYPE_YOTPO_QUESTION = "yotpo-question";
export const MEDIA_TYPE_YOTPO_ANSWER = "yotpo-answer";
export const MEDIA_TYPE_YOTPO_REVIEW = "yotpo-review";
export const MEDIA_TYPE_YOTPO_AGENT_REPLY = "yotpo-agent-reply";

/** The `mediaType` of a message: how it is drawn. */
export type MediaType =
  | typeof MEDIA_TYPE_TEXT
  | typeof MEDIA_TYPE_FILE
  | typeof MEDIA_TYPE_GIF
  | typeof MEDIA_TYPE_STICKER
  | typeof MEDIA_TYPE_ORDER
  | typeof MEDIA_TYPE_RATING
  | typeof MEDIA_TYPE_RATING_FORM
  | typeof MEDIA_TYPE_FORM
  | typeof MEDIA_TYPE_MACRO
  | typeof MEDIA_TYPE_SAVED_REPLY
  | typeof MEDIA_TYPE_JOURNEY
  | typeof MEDIA_TYPE_CAMPAIGN
  | typeof MEDIA_TYPE_FB_COMMENT
  | typeof MEDIA_TYPE_FB_MESSAGE
  | typeof MEDIA_TYPE_INSTA_COMMENT
  | typeof MEDIA_TYPE_YOTPO_QUESTION
  | typeof MEDIA_TYPE_YOTPO_ANSWER
  | typeof MEDIA_TYPE_YOTPO_REVIEW
  | typeof MEDIA_TYPE_YOTPO_AGENT_REPLY
  | typeof CONVERSATION_TYPE_FACEBOOK_POST
  | typeof CONVERSATION_TYPE_INSTAGRAM_POST;

export const MESSAGE_FROM_CUSTOMER = "customer";
export const MESSAGE_FROM_OPERATOR = "operator";
export type SenderType = typeof MESSAGE_FROM_CUSTOMER | typeof MESSAGE_FROM_OPERATOR;

/** The others are "pending" and "error"; an entry without a status counts as sent. */
export const MESSAGE_STATUS_SUCCESS = "success";

/** The automation bot where the brand gives it no name. */
export const TASK_BOT = "Task Bot";

/** Text above a campaign's name, by the message's `campaignAction`. */
export const CAMPAIGN_ACTIONS: Readonly<Record<string, string>> = { START_CHAT: "START A CHAT" };

/** The agent's own user in the timeline: entries with this `_id` are drawn on the right. */
export const STATIC_USER_INFO = {
  _id: 1,
  name: "You",
  avatar:
    "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' width='140' height='140'/%3E",
} as const;

export const MESSAGE_REACTIONS = {
  "+1": "👍",
  raised_hands: "🙌",
  smiley: "😃",
  ok_hand: "👌",
  heart: "\u2764\uFE0F",
} as const;
