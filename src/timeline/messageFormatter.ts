import {
  CONVERSATION_MESSAGE_TYPE_ACTIVITY as ACTIVITY,
  CONVERSATION_MESSAGE_TYPE_BCA as BCA,
  CONVERSATION_MESSAGE_TYPE_CALL as CALL,
  CONVERSATION_TYPE_LOG_A_CALL as CALL_LOG,
  CONVERSATION_MESSAGE_TYPE_DRAFT as DRAFT,
  CONVERSATION_MESSAGE_TYPE_FORWARD as FORWARD,
  MEDIA_TYPE_CAMPAIGN,
  MEDIA_TYPE_FB_COMMENT,
  MEDIA_TYPE_FILE,
  MEDIA_TYPE_FORM,
  MEDIA_TYPE_JOURNEY,
  MEDIA_TYPE_ORDER,
  MEDIA_TYPE_RATING,
  MEDIA_TYPE_TEXT,
  MEDIA_TYPE_YOTPO_AGENT_REPLY,
  MEDIA_TYPE_YOTPO_ANSWER,
  MEDIA_TYPE_YOTPO_QUESTION,
  MEDIA_TYPE_YOTPO_REVIEW,
  MESSAGE_FROM_OPERATOR,
  MESSAGE_STATUS_SUCCESS,
  CONVERSATION_MESSAGE_TYPE_NOTE as NOTE,
  CONVERSATION_MESSAGE_TYPE_TEXT as TEXT,
} from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";
import { getActivityMessageSummary } from "./activitySummary";

export type GetSenderName = (senderType?: string, senderId?: string) => string;

interface FormatterOptions {
  /** The items of a page so far, the newest first. Only folding reads and changes it. */
  existingList?: ChatItem[];
  getSenderName: GetSenderName;
  conversationDetails: ConversationRecord;
  taskBotName?: string;
}

interface Rule {
  type: string;
  /** Those that it applies to; without them, to all. */
  media?: readonly string[];
  /** The item's own, where it does not take the message's. */
  mediaType?: string;
  /** Where it does not follow the sender. */
  side?: 1 | 2;
  /** Written by an agent, whatever the message says of its sender. */
  byAgent?: true;
  author?: "operatorId";
  body?: "text";
  has?: readonly ("attachments" | "conversation" | "sendState")[];
}

const ALL = ["attachments", "conversation", "sendState"] as const;
const OF_AGENT = { side: 1, byAgent: true } as const;
const NOTE_LIKE = { ...OF_AGENT, author: "operatorId", body: "text" } as const;

const RULES = [
  { type: TEXT, media: [MEDIA_TYPE_TEXT, MEDIA_TYPE_CAMPAIGN], has: ALL },
  { type: CALL_LOG, media: [MEDIA_TYPE_TEXT], ...OF_AGENT, has: ALL },
  { type: FORWARD, mediaType: MEDIA_TYPE_TEXT, ...OF_AGENT, has: ALL },
  { type: TEXT, media: [MEDIA_TYPE_FORM], side: 2 },
  { type: BCA, media: [MEDIA_TYPE_TEXT], side: 1, has: ["sendState"] },
  { type: TEXT, media: [MEDIA_TYPE_RATING], side: 1 },
  {
    type: TEXT,
    media: [
      MEDIA_TYPE_YOTPO_QUESTION,
      MEDIA_TYPE_YOTPO_ANSWER,
      MEDIA_TYPE_YOTPO_REVIEW,
      MEDIA_TYPE_FILE,
      MEDIA_TYPE_JOURNEY,
    ],
  },
  { type: TEXT, media: [MEDIA_TYPE_YOTPO_AGENT_REPLY], has: ["sendState"] },
  { type: TEXT, media: [MEDIA_TYPE_ORDER], has: ["conversation"] },
  { type: TEXT, media: [MEDIA_TYPE_FB_COMMENT], has: ALL },
  { type: NOTE, ...NOTE_LIKE, has: ALL },
  { type: CALL, author: "operatorId" },
  { type: DRAFT, mediaType: MEDIA_TYPE_TEXT, ...NOTE_LIKE, has: ALL },
] as const satisfies Rule[];

type AnyRule = (typeof RULES)[number];

/** What becomes an item, as `kindOf` tells it apart. The compiler asks for its bubble. */
export type MessageKind =
  Exclude<AnyRule["type"], typeof TEXT> | Extract<AnyRule, { type: typeof TEXT }>["media"][number];

/** The timeline item of a message; nothing for a kind that is not shown, or once it is folded. */
export function messageFormatter(
  message: TimelineMessage,
  { existingList = [], getSenderName, conversationDetails, taskBotName }: FormatterOptions,
): ChatItem | undefined {
  const { id, type, mediaType = "", senderType } = message;
  const time = readTime(message.createdAt);
  const createdAt = time ? new Date(time) : undefined;
  const common = { _id: id, type, createdAt, otherDetails: message };
  if (type === ACTIVITY) {
    const text = getActivityMessageSummary(message, taskBotName);
    return fold({ ...common, text, user: { _id: 0 }, system: true, children: [] }, existingList);
  }

  const rule: Rule | undefined = RULES.find(
    (one: Rule) => one.type === type && (one.media?.includes(mediaType) ?? true),
  );
  if (!rule) return undefined;
  const { author = "senderId", body = "mediaValue", has = [] } = rule;
  return {
    ...common,
    text: message[body],
    mediaType: rule.media ? mediaType : rule.mediaType,
    user: {
      _id: rule.side ?? (senderType === MESSAGE_FROM_OPERATOR ? 1 : 2),
      name: getSenderName(rule.byAgent ? MESSAGE_FROM_OPERATOR : senderType, message[author]),
      avatar: "",
    },
    ...(has.includes("attachments") && { attachments: message.attachments }),
    ...(has.includes("conversation") && { conversationDetails }),
    ...(has.includes("sendState") && {
      isPending: message.isPending ?? false,
      status: message.status ?? MESSAGE_STATUS_SUCCESS,
    }),
  };
}

/** An activity takes the place of the newer one before it, and keeps that among its children. */
function fold(activity: ChatItem, existingList: ChatItem[]): ChatItem | undefined {
  const newer = existingList.at(-1);
  if (newer?.type !== ACTIVITY) return activity;
  const children = [...(newer.children ?? []), { ...newer, children: [] }];
  existingList[existingList.length - 1] = { ...activity, children };
  return undefined;
}
