/*
 * Turns the editor's HTML and the composer's fields into what the host sends. One message and one
 * set of options are built for the whole press; for Instagram the message is then split into
 * parts, and stored files and quick actions are left on one part each. The sender hands the parts
 * over in order and stops at a refusal, so the quick actions on the last part wait for those
 * before it.
 */
import { Assignees } from "@/foundation/assignees";
import {
  CONVERSATION_MESSAGE_TYPE_FORWARD,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_LOG_A_CALL,
  CONVERSATION_TYPE_TWILIO_SMS,
  MEDIA_TYPE_TEXT,
  MEDIA_TYPE_YOTPO_AGENT_REPLY,
  YOTPO_PRIVATE_COMMENT,
} from "@/foundation/constants";
import { getTextInLines, isBlank } from "@/foundation/html/plainText";
import { REPLY_CLOCK_LEAD } from "@/foundation/messages";
import {
  channelOnWire,
  isCallChannel,
  isForwardChannel,
  isMailChannel,
  isReviewChannel,
} from "../channels";
import type { ComposerFields, DraftFields } from "../composerFields";
import type { ComposerMessage, ComposerSendOptions } from "../composerMessage";
import { hasActionToRun, NO_QUICK_ACTIONS, toInstaActions } from "../inserts/quickActions";
import { inOneLine, withoutOuterEmptyLines } from "./replyHtml";

/** No text, no file and no quick action that would run. */
export function isEmptyReply(html: string, fields: DraftFields): boolean {
  const { attatchments, existingAttachmentURL } = fields;
  return (
    isBlank(html) &&
    attatchments.length + existingAttachmentURL.length === 0 &&
    !hasActionToRun(fields)
  );
}

export interface Outgoing {
  message: ComposerMessage;
  options: ComposerSendOptions;
}

/** What the host gets for one press on Send: one message, or several for Instagram. */
export function outgoingMessages(
  html: string,
  fields: ComposerFields,
  channel: string,
): Outgoing[] {
  const message = messageOf(html, fields, channel);
  const options = optionsOf(html, fields, channel);
  const parts = channel === CONVERSATION_TYPE_INSTAGRAM_MESSAGE ? split(message) : [message];
  // With three parts, stored files stay on place 0 and quick actions on place 2, so neither is
  // repeated. A lone message is first and last at once and keeps both.
  return parts.map((part, place) => ({
    // A millisecond apart, the parts keep their order however they arrive.
    message: { ...part, createdAt: part.createdAt + place },
    options: {
      ...options,
      ...(place > 0 && { attatchmentsFromMacros: [] }),
      ...(place < parts.length - 1 && { instaActions: toInstaActions(NO_QUICK_ACTIONS) }),
    },
  }));
}

/** Instagram takes a text or one file. */
function split(message: ComposerMessage): ComposerMessage[] {
  // Returned even when the text is blank: stored files or quick actions alone still need a message
  // to travel with.
  if (message.attachments.length === 0) return [message];
  const text = message.mediaValue ? [{ ...message, attachments: [] }] : [];
  const withoutText = { ...message, mediaValue: "", plainText: "" };
  return [...text, ...message.attachments.map((file) => ({ ...withoutText, attachments: [file] }))];
}

function messageOf(html: string, fields: ComposerFields, channel: string): ComposerMessage {
  const { forwardToEmail } = fields;
  // Trimming removes only lines that match the editor's empty line; one holding just a blank would
  // survive it. Blank HTML is therefore emptied here, and split then makes no text part of it.
  const mediaValue = isBlank(html) ? "" : withoutOuterEmptyLines(html);
  // The spreads for single channels stand last because they override the defaults above them: a
  // forward replaces the recipient, a review reply the media type and yotpoData.
  return {
    ccEmails: fields.cc,
    bccEmails: fields.bcc,
    actualToEmails: [fields.emailTo],
    mediaType: MEDIA_TYPE_TEXT,
    mediaValue,
    mediaFormValue: null,
    yotpoData: null,
    facebookCommentData: null,
    currentConversationChannel: channelOnWire(channel),
    plainText: inOneLine(html),
    attachments: fields.attatchments,
    createdAt: Date.now() + REPLY_CLOCK_LEAD,
    ...(isCallChannel(channel) && { type: CONVERSATION_TYPE_LOG_A_CALL, callSubject: "Call log" }),
    ...(isReviewChannel(channel) && reviewReply(mediaValue, channel, fields.publishReview)),
    ...(isForwardChannel(channel) && {
      type: CONVERSATION_MESSAGE_TYPE_FORWARD,
      forwardToEmail,
      actualToEmails: [forwardToEmail],
    }),
  };
}

function reviewReply(html: string, channel: string, publishReview: boolean) {
  const keyName = channel === YOTPO_PRIVATE_COMMENT ? "privateComment" : "publicComment";
  const props = [
    // The review platform takes plain text, and shows it as it is.
    { keyName, value: getTextInLines(html) },
    { keyName: "canPublish", value: publishReview ? "yes" : "no" },
  ];
  return { mediaType: MEDIA_TYPE_YOTPO_AGENT_REPLY, yotpoData: { type: "yotpo-review", props } };
}

/** None on channels that have one sender only, which the host knows. */
export function senderOn(
  channel: string,
  { emailFrom, smsFrom }: Pick<ComposerFields, "smsFrom"> & { emailFrom?: string },
): string | undefined {
  if (isMailChannel(channel)) return emailFrom;
  return channel === CONVERSATION_TYPE_TWILIO_SMS ? smsFrom : undefined;
}

/**
 * The closing quote belongs to the search for mentions, so id 1 is not found in a mention of 12.
 * Filtering the team list also gives somebody mentioned twice just once.
 */
function optionsOf(html: string, fields: ComposerFields, channel: string): ComposerSendOptions {
  return {
    // Read from the text, so that those of a restored draft count too.
    mentions: Assignees.getTeamsAndTeammates().filter(({ id }) =>
      html.includes(`data-mention-id="${id}"`),
    ),
    instaActions: toInstaActions(fields),
    attatchmentsFromMacros: fields.existingAttachmentURL,
    emailFrom: senderOn(channel, fields),
    subject: fields.subject,
    brandFrom: fields.brandFrom,
  };
}
