import type { ConversationMessage, RepliedMessage } from "@/foundation/records/message";
import { pickFields } from "./pickFields";

/** A reply or a change of a stored message. Its owner may keep more in it; only inputs are sent. */
export interface NewMessage extends Partial<ConversationMessage> {
  /** The newest message on screen as this one was written. */
  lastMessageId?: string;
  signatureDetails?: { isSignatureEnabled: boolean; signatureText?: string };
  conversationName?: string;
  cookieId?: string;
  creatorEmail?: string;
  mentionIds?: string[];
  brandName?: string;
  operatorName?: string;
  sendEmailFrom?: string;
  currentConversationChannel?: string;
  sendThread?: string;
  plainText?: string;
  /** The service holds the message back for a moment, so that it can be taken back. */
  allowUnsend?: boolean;
  hideInMessenger?: boolean;
  personId?: string;
  /** "UPDATED" changes the stored message with this id. */
  operationType?: string;
}

export interface NewNote {
  id: string;
  conversationId: string;
  operatorId: string;
  createdAt: number;
  mentions?: string[];
  /** HTML. */
  text: string;
  mentionsEmail?: string[];
  mentionUsers?: { id: string; email: string }[];
  operatorIcon?: string;
  conversationName?: string;
  ordersCount?: string;
  ltv?: string;
  firstSeen?: number;
  isSignatureEnabled?: boolean;
  signatureText?: string;
  creatorId?: string;
  currencySymbol?: string;
  userType?: string;
  operatorName?: string;
  totalNumberOfTags?: number;
  firstTagLabel?: string;
  brandName?: string;
  lastCustomerMessage?: string;
  lastCustomerMessageTime?: number;
  attachments?: string[];
  replyingTo?: RepliedMessage;
  isDeleted?: boolean;
  deletedBy?: string;
}

export interface NewDraft {
  id: string;
  conversationId: string;
  operatorId: string;
  createdAt: number;
  /** HTML. */
  text: string;
  creatorId?: string;
  userType?: string;
  operatorName?: string;
  brandName?: string;
  attachments?: string[];
  activeInputTab?: "note" | "reply";
  activeChildTab?: string;
  instaActions?: { action: string; value?: object }[];
  selectedCCAndBCC?: { ccEmails?: string[]; bccEmails?: string[] };
  subject?: string;
  forwardToEmail?: string;
}

export interface NewReaction {
  creatorId?: string;
  /** The message's. */
  id: string;
  isAddingReaction: boolean;
  /** An emoji key such as "heart". */
  name: string;
  operatorId: string;
}

const MESSAGE_FIELDS = [
  "replyingTo",
  "id",
  "lastMessageId",
  "mediaType",
  "mediaValue",
  "createdAt",
  "conversationId",
  "senderId",
  "senderType",
  "type",
  "signatureDetails",
  "conversationName",
  "cookieId",
  "creatorEmail",
  "attachments",
  "mentionIds",
  "brandName",
  "operatorName",
  "sendEmailFrom",
  "ccEmails",
  "bccEmails",
  "currentConversationChannel",
  "deletedBy",
  "sendThread",
  "plainText",
  "allowUnsend",
] as const;

/** Sent only where they say something: not as null, false, 0 or an empty text. */
const OCCASIONAL_MESSAGE_FIELDS = [
  "mediaFormValue",
  "callSubject",
  "hideInMessenger",
  "personId",
  "yotpoData",
  "facebookCommentData",
  "htmlValue",
  "operationType",
  "isDeleted",
  "forwardToEmail",
] as const;

const NOTE_FIELDS = [
  "id",
  "conversationId",
  "operatorId",
  "createdAt",
  "mentions",
  "text",
  "mentionsEmail",
  "mentionUsers",
  "operatorIcon",
  "conversationName",
  "ordersCount",
  "ltv",
  "firstSeen",
  "isSignatureEnabled",
  "signatureText",
  "creatorId",
  "currencySymbol",
  "userType",
  "operatorName",
  "totalNumberOfTags",
  "firstTagLabel",
  "brandName",
  "lastCustomerMessage",
  "lastCustomerMessageTime",
  "attachments",
  "replyingTo",
  "isDeleted",
  "deletedBy",
] as const;

const DRAFT_FIELDS = [
  "id",
  "conversationId",
  "operatorId",
  "createdAt",
  "text",
  "creatorId",
  "userType",
  "operatorName",
  "brandName",
  "attachments",
  "activeInputTab",
  "activeChildTab",
  "instaActions",
  "selectedCCAndBCC",
  "subject",
  "forwardToEmail",
] as const;

export function messageInput(message: NewMessage) {
  const occasional = OCCASIONAL_MESSAGE_FIELDS.filter((name) => message[name]);
  // A stored message that is sent back may hold anything here, and the service takes a boolean.
  const fields = { ...message, hideInMessenger: true };
  return pickFields(fields, [...MESSAGE_FIELDS, ...occasional]);
}

export const noteInput = (note: NewNote) => pickFields(note, NOTE_FIELDS);
export const draftInput = (draft: NewDraft) => pickFields(draft, DRAFT_FIELDS);
