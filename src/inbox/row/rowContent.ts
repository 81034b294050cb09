/*
 * Turns a conversation record into the plain values that its row draws. Two memories work
 * together: the outer one is keyed by everything the row hangs on, the inner one by the record
 * alone, so a new configuration or list of agents does not cost another reading of the message.
 * Both go by identity, so a changed conversation must come as a new object; one changed in place
 * would keep its old row.
 */
import { weakMapMemoize } from "@reduxjs/toolkit";
import { type AssigneeEntry, Assignees } from "@/foundation/assignees";
import { getBrandIdAndDetails, getRGBVals } from "@/foundation/brands/brands";
import {
  CONVERSATION_HIGH_PRIORITY,
  getColorScheme,
  MESSAGE_FROM_CUSTOMER,
  MESSAGE_FROM_OPERATOR,
} from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import { cutText, getTextStart } from "@/foundation/html/plainText";
import { assigneeName, returnName, returnUserType } from "@/foundation/people";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ChannelLists, WorkspaceConfig } from "@/foundation/records/workspace";
import { recordLine } from "@/foundation/reports/recordLine";

/** Reading them out of long mails is dear: once for each record, whatever else its row hangs on. */
const textsOf = weakMapMemoize((conversation: ConversationRecord) => ({
  subject: preview(startOf(conversation.subject)),
  lastMessagesText: preview(
    recordLine(conversation.lastMessageText, conversation.lastMessageSenderType) ??
      startOf(conversation.lastMessageText),
  ),
}));

/** What a conversation's row shows, worked out once for each record. The agents may come after the rows. */
export const rowContent = weakMapMemoize(
  (
    conversation: ConversationRecord,
    config: WorkspaceConfig | undefined,
    channels: Partial<ChannelLists> | undefined,
    _agents?: AssigneeEntry[],
  ) => {
    // `_agents` is not read, but it belongs to the key: the names come from `Assignees`, whose
    // changes the memory can't see, and a new list is what makes the row be worked out again.
    const { creator, type = "", lastMessageSenderType, lastMessageSenderId } = conversation;
    // Kept in a variable because the colour is chosen by the same name that is shown.
    const assignee = assigneeName(conversation.assignee);
    const { brandDetails } = getBrandIdAndDetails(conversation, config, channels);
    const liveChannels = config?.["get/brand/single"]?.liveChannelsList ?? [];
    return {
      customerName: returnName(creator ?? {}),
      userType: returnUserType(creator?.type).toUpperCase(),
      time: readTime(conversation.lastMessageTime),
      ...textsOf(conversation),
      lastMessageSenderName:
        lastMessageSenderType === MESSAGE_FROM_OPERATOR
          ? `${assigneeName(lastMessageSenderId)}: `
          : "",
      hasUnreadMessages: Boolean(conversation.agentUnReadMessagesCount),
      awaitingReply: lastMessageSenderType === MESSAGE_FROM_CUSTOMER,
      isLiveChannel: liveChannels.includes(type),
      isHighPriority: conversation.priority === CONVERSATION_HIGH_PRIORITY,
      hasDraft: Boolean(conversation.draftSenderIds?.length),
      assigneeName: assignee,
      assigneeImage: Assignees.getImgUrl(conversation.assignee),
      assigneeColor: getColorScheme(assignee).backgroundColor,
      brandName: brandDetails?.brandName ?? "",
      brandColor: `rgba(${getRGBVals(brandDetails)},0.7)`,
    };
  },
);

/**
 * Counted in UTF-16 units and without the dots: 45 digits become the first 40 and "...". These
 * constants stand below their users, which works because they are read only when a row is worked
 * out, after the module has loaded.
 */
const MAX_LENGTH = 40;

/** With room to spare, to see whether anything but blanks follows. */
const startOf = (html: string | null | undefined) => getTextStart(html, 10 * MAX_LENGTH).trimEnd();

/** The beginning of a text, on one line. */
function preview(text: string): string {
  // Each break becomes one blank, so the length that is compared next stays the same.
  const line = text.replace(/[\r\n]/g, " ");
  if (line.length <= MAX_LENGTH) return line;
  return `${cutText(line, MAX_LENGTH)}...`;
}
