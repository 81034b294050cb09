import type { ConversationRecord, Time } from "./conversation";

export interface MessageReaction {
  /** An emoji key such as "+1" or "heart". */
  name: string;
  /** Ids of the agents who reacted. */
  users?: string[];
}

export interface RepliedMessage {
  sender?: string;
  /** Plain text. */
  msg?: string;
  /** Private notes come without it. */
  id?: string;
}

export interface FormValue {
  name: string;
  value?: string;
  /** "text", "date" or "file" */
  dataType?: string;
}

export interface CallInfo {
  startedAt?: Time;
  answeredAt?: Time;
  endedAt?: Time;
  /** Seconds. */
  duration?: number;
  status?: string;
  direction?: string;
  rawDigits?: string;
  /** Only of a missed call. */
  missedCallReason?: string;
  cost?: string | number;
  comments?: string[];
  tags?: string[];
}

export interface SocialMessageData {
  isProduct?: boolean;
  isStory?: boolean;
  isMention?: boolean;
  isShare?: boolean;
  url?: string;
  id?: string;
  isUnsupported?: boolean;
}

export interface FacebookCommentData {
  id?: string;
  isHidden?: boolean;
  canLike?: boolean;
  canHide?: boolean;
  isLiked?: boolean;
  permalinkUrl?: string;
}

/** An entry of a review, or of the reply to one. */
export interface YotpoProp {
  keyName: string;
  value?: string;
}

/** A quick action that was saved with a draft. */
export type DraftAction =
  | {
      action: "/assign";
      value: {
        id: string;
        actualName?: string;
        email?: string;
        canBeAssignedToConversations?: boolean;
      };
    }
  /** A live event names it `id`. */
  | { action: "/priority"; value: { priorityId?: string; id?: string; label?: string } }
  | { action: "/tag"; value: { tagId: string; label?: string } }
  | { action: "/last order"; value: { lastOrderId: string; lastOrderLabel?: string } }
  | { action: "/close" };

/** A message as the helpdesk service stores it. `type` says which of the fields it carries. */
export interface ConversationMessage {
  id: string;
  conversationId: string;
  createdAt?: Time;
  type: string;
  optionValue?: string;
  callSubject?: string;

  // Messages, and in part notes and drafts
  /** An agent's id, the customer's id, or "operator" for the bot. */
  senderId?: string;
  from?: string;
  senderType?: string;
  mediaType?: string;
  mediaValue?: string;
  mediaFormValue?: FormValue[];
  htmlValue?: string;
  /** Key of the stored full HTML of a long e-mail. */
  s3ReferenceURL?: string;
  /** Keys of the stored files. */
  attachments?: string[];
  actualToEmails?: string[];
  actualFromEmail?: string;
  replyTo?: unknown;
  ccEmails?: string[];
  bccEmails?: string[];
  updatedAt?: Time;
  callInfo?: CallInfo;
  fbDMData?: SocialMessageData;
  facebookCommentData?: FacebookCommentData;
  yotpoData?: { type?: string; props?: YotpoProp[] };
  isDeleted?: boolean;
  deletedBy?: string;
  replyingTo?: RepliedMessage;
  reactions?: MessageReaction[];
  messageDeliveryStatus?: { errorCode?: string; errorMessage?: string };
  campaignData?: { campaignId?: string; campaignAction?: string; campaignName?: string };

  // Activities
  actor?: string;
  activityValue?: string;
  activityType?: string;
  actingFeature?: string;
  isItInactivityTimeout?: boolean;
  previousAssignee?: string;
  ruleId?: string;

  // Private notes and drafts
  /** The author. */
  operatorId?: string;
  /** HTML. */
  text?: string;
  mentions?: string[];

  // Drafts
  activeInputTab?: "note" | "reply";
  activeChildTab?: string;
  subject?: string;
  forwardToEmail?: string;
  selectedCCAndBCC?: { ccEmails?: string[]; bccEmails?: string[] };
  instaActions?: DraftAction[];
}

export interface MessagesPage {
  /** The oldest first. */
  messages?: ConversationMessage[];
  /** The app makes its own cursor instead. */
  lastEvaluatedKey?: string;
  message?: string;
}

/** The key of a stored file, or a file of the device that is not uploaded yet. */
export type Attachment = string | { name: string };

/** The Facebook or Instagram post that a conversation is about. */
export interface SocialPostDetails {
  /** A picture, or a video where the `mediaType` is "VIDEO". */
  postImage?: string;
  postLink?: string;
  postDescription?: string;
  /** As it is shown. */
  postTime?: string;
  commentCount?: number;
  // Facebook
  postFrom?: string;
  reactionCount?: number;
  // Instagram
  ownerName?: string;
  ownerImage?: string;
  likeCount?: number;
}

/** What a timeline is made of: a stored message, or one that the agent has just written. */
export interface TimelineMessage
  extends Omit<ConversationMessage, "attachments">,
    SocialPostDetails {
  attachments?: Attachment[];
  isPending?: boolean;
  status?: string;
  sendEmailFrom?: string;
  operatorName?: string;
  /** The service's id of a message that stands in the timeline under the app's own. */
  idFromServer?: string;
}

/** The message that a reply answers. */
export type QuotedMessage = TimelineMessage & { isPvnReply?: boolean };

/** An entry of a conversation's timeline. */
export interface ChatItem {
  /** The message's id; the channel header alone has a number. */
  _id: string | number;
  text?: string;
  type: string;
  mediaType?: string;
  createdAt?: Date;
  attachments?: Attachment[];
  /** The side: 1 is the agents' and the bot's, 2 the customer's, 0 the system's. */
  user: { _id: 0 | 1 | 2; name?: string; avatar?: string | null };
  /** The message it was made from. */
  otherDetails?: TimelineMessage;
  conversationDetails?: ConversationRecord;
  isPending?: boolean;
  /** "pending", "success" or "error"; it follows the send queues. */
  status?: string;
  /** Drawn as a line of activity, not as a bubble. */
  system?: boolean;
  /** The later activities that are folded under this one, the newest first. */
  children?: ChatItem[];
}
