/*
 * Turns a recipient, a channel and the composer's options into the records that a new conversation
 * needs. A check of the contact details comes first, then the input that creates the conversation,
 * then the same data in the shape the app keeps, and last the details of each message queued into
 * it. The functions only read the state they are given and send nothing themselves. The channel
 * decides which address, sender and mail fields are used.
 */
import type { ComposerMessage, ComposerSendOptions } from "@/composer/composerMessage";
import { countedMentions } from "@/conversation/sending/messageDetails";
import {
  getBrandIdAndDetails,
  getBrandIdFromAppClientId,
  getDefaultEmailFromBrandId,
} from "@/foundation/brands/brands";
import {
  CONVERSATION_TYPE_MESSENGER as CHAT,
  CONVERSATION_TYPE_MESSENGER_AND_EMAIL as CHAT_AND_EMAIL,
  CONVERSATION_MESSAGE_TYPE_BCA,
  CONVERSATION_MESSAGE_TYPE_TEXT,
  CONVERSATION_TYPE_EMAIL as EMAIL,
  MESSAGE_FROM_OPERATOR,
  CONVERSATION_TYPE_TWILIO_SMS as SMS,
  STATUS_TYPE_OPEN_VALUE,
} from "@/foundation/constants";
import { parseSignatureContent } from "@/foundation/html/signature";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { randomId } from "@/platform/randomId";
import type { AgentConversation } from "@/services/models/conversationInputs";
import type { ReplyDetails } from "@/store/conversations/messageRequest";
import { agentOf, messageSettings } from "@/store/session/agent";
import type { RootState } from "@/store/store";

/**
 * The id is required here because it fills personId and cookieId in the records below.
 */
export type Recipient = CreatorRecord & { id: string };

/** What begins a conversation. */
export interface Opening {
  recipient: Recipient;
  /** The composer's. Any but those of mails and text messages is the shop's chat. */
  channel: string;
  options: Partial<ComposerSendOptions>;
}

/**
 * Chat is defined by exclusion, so "messenger" and "note" both count as chat, while the combined
 * messenger and email channel does not.
 */
export const isChat = (channel: string) => ![EMAIL, SMS, CHAT_AND_EMAIL].includes(channel);

/** What keeps a message from reaching its recipient, in words for the agent. */
export function missingContact({ recipient, channel }: Opening): string | undefined {
  // A text message needs a phone number even where an email address is known, so this case is
  // settled before the address is looked at.
  if (channel === SMS) {
    return recipient.phone ? undefined : "Phone number not available. Please update user profile";
  }
  // An address satisfies every channel that is left. Without one, only pure chat passes; the
  // combined channel is refused like a mail.
  if (recipient.email || isChat(channel)) return undefined;
  return "Email Id not available. Please update user profile.";
}

/** The record of a conversation that an agent begins, with the activity that opens it. */
export function newConversation(
  id: string,
  { recipient, channel, options }: Opening,
  state: RootState,
): AgentConversation {
  const agent = agentOf(state);
  const { config } = state.auth;
  const { isSignatureEnabled, signatureText } = messageSettings(state);
  // Taken once, so the conversation and its opening activity carry the same time.
  const now = Date.now();
  const store = options.brandFrom?.appClientId ?? "";
  // The combined channel and notes are stored as plain messenger conversations.
  const type = channel === EMAIL || channel === SMS ? channel : CHAT;
  // This follows the channel and not the stored type. For the combined channel the type is
  // messenger, yet the sender is still the agent's client with the address chosen in the composer;
  // only pure chat takes the store's default address.
  const sender = isChat(channel)
    ? {
        appClientId: store,
        email: getDefaultEmailFromBrandId(config, getBrandIdFromAppClientId(config, store)),
      }
    : { appClientId: agent.clientId, email: options.emailFrom };
  // The brand is looked up from the stored type and the sender just chosen, so the sender has to
  // be settled first.
  const { brandDetails } = getBrandIdAndDetails({ type, ...sender }, config, state.channels);
  return {
    id,
    personId: recipient.id,
    cookieId: recipient.id,
    from: channel === SMS ? recipient.phone : recipient.email,
    type,
    ...sender,
    brandName: brandDetails?.brandName,
    subject: options.subject,
    assignee: agent.operatorId,
    lastMessageText: "New Conversation Created",
    lastMessageSenderType: MESSAGE_FROM_OPERATOR,
    lastMessageSenderId: agent.operatorId,
    createdAt: now,
    updatedAt: now,
    message: {
      id: randomId(),
      conversationId: id,
      createdAt: now,
      type: "activity",
      activityType: "status",
      activityValue: "OPEN",
      actor: agent.operatorId,
      mediaType: "text",
      mediaValue: "created",
      ...(isSignatureEnabled && {
        signatureDetails: {
          isSignatureEnabled: true,
          signatureText: parseSignatureContent(signatureText, agent, brandDetails) ?? "",
        },
      }),
    },
  };
}

/** The same, as the rest of the app knows it. */
export function asConversation(
  { message, personId, brandName, ...record }: AgentConversation,
  { recipient }: Opening,
): ConversationRecord {
  // The opening activity and the brand name are left out of this shape, and personId goes on as
  // creatorId. The status is set to open to agree with the activity.
  return {
    ...record,
    creatorId: personId,
    creator: recipient,
    status: STATUS_TYPE_OPEN_VALUE,
    tags: [],
  };
}

/** A message of a conversation that has just begun: the agent's first one, or a bot's report. */
export function messageDetails(
  conversationId: string,
  message: ComposerMessage,
  { recipient, channel, options }: Opening,
  state: RootState,
) {
  const { operatorId, operatorName, tenantId } = agentOf(state);
  // Three fields are taken out so that the spread below does not carry them along. The mediaValue
  // stays in, since it is read separately from the message.
  const { mediaFormValue, facebookCommentData, yotpoData, ...fields } = message;
  const { type = CONVERSATION_MESSAGE_TYPE_TEXT, mediaValue } = message;
  const isReport = type === CONVERSATION_MESSAGE_TYPE_BCA;
  // On the email channel a bot's report goes by mail like the agent's text. On the combined
  // channel only the agent's text does: a message of the report type gives false there, and a text
  // gives true.
  const isMail = channel === EMAIL || (channel === CHAT_AND_EMAIL && !isReport);
  return {
    ...fields,
    id: randomId(),
    conversationId,
    type,
    cookieId: recipient.id,
    personId: recipient.id,
    ...(recipient.email && { creatorEmail: recipient.email }),
    operatorId,
    operatorName,
    tenantId,
    senderId: operatorId,
    senderType: MESSAGE_FROM_OPERATOR,
    mentionIds: isReport ? [] : countedMentions({ ...options, message }).map(({ id }) => id),
    sendEmailFrom: isReport ? "" : options.emailFrom,
    isDirty: true,
    ...(isMail && { htmlValue: mediaValue, sendThread: "no", hideInMessenger: true }),
  } satisfies ReplyDetails;
}
