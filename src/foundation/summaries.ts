/*
 * Turns stored conversations, orders and tags into the short texts, icons and flags that lists
 * show. The card takes a partial record, so its fields may be missing. Its last message is first
 * tried as a bot report or a shared order, and read as ordinary text only when that yields
 * nothing. Recency is measured against the clock at each call, so a kept result can go stale.
 */
import dayjs from "dayjs";
import { Assignees } from "./assignees";
import {
  STATUS_TYPE_CLOSED_VALUE,
  STATUS_TYPE_OPEN_VALUE,
  STATUS_TYPE_SNOOZED_VALUE,
} from "./constants";
import { formatTime, readTime, timeAgo } from "./dates";
import { getTextStart } from "./html/plainText";
import { snoozedIconXml } from "./icons/viewIcons";
import { assigneeName } from "./people";
import type { ConversationRecord, Time } from "./records/conversation";
import { recordLine } from "./reports/recordLine";

const statusIcon = (outline: string) =>
  `<svg width="12" height="12" viewBox="0 0 12 12" xmlns="http://www.w3.org/2000/svg"><path fill-rule="evenodd" fill="#5C5F62" d="${outline}"/></svg>`;

/**
 * The key type admits undefined, so a missing status can be looked up without a check. A status
 * without an entry, such as "MERGED", gives no icon.
 */
const STATUS_ICONS = new Map<string | undefined, string>([
  [
    STATUS_TYPE_CLOSED_VALUE,
    statusIcon("M0 6a6 6 0 1 0 12 0A6 6 0 1 0 0 6Zm2.8.2 2.4 2.4 4-4.2-.9-.8-3.1 3.2-1.5-1.5Z"),
  ],
  [
    STATUS_TYPE_OPEN_VALUE,
    statusIcon(
      "M2.3 1h7.4L12 6.4V10a1 1 0 0 1-1 1H1a1 1 0 0 1-1-1V6.4Zm.8 1.2L1.3 6.4h2.4L4.5 8h3l.8-1.6h2.4L8.9 2.2Z",
    ),
  ],
  [STATUS_TYPE_SNOOZED_VALUE, snoozedIconXml],
]);

export const getConversationStatusIcon = (status: string | undefined) => STATUS_ICONS.get(status);

/** What the small card of a conversation shows. */
export function useFormattedConversationData(conversation: Partial<ConversationRecord>) {
  const { lastMessageTime, lastMessageText, lastMessageSenderType, status, assignee } =
    conversation;
  // The preview runs on whichever text was found, so neither kind can bring a line break into the
  // card.
  return {
    parsedTime: formatTime(lastMessageTime, "Do MMM", ""),
    lastMessageTimeAgo: timeAgo(lastMessageTime, true),
    status,
    statusIcon: getConversationStatusIcon(status),
    isRecent: isRecentConversation(conversation.updatedAt),
    subject: conversation.subject ?? "",
    lastMessage: preview(
      recordLine(lastMessageText, lastMessageSenderType) ?? getTextStart(lastMessageText, 100),
    ),
    assignee: assigneeName(assignee),
    assigneeImage: Assignees.getImgUrl(assignee),
  };
}

/** For one line, which cuts off what it has no room for. */
const preview = (text: string) => text.replace(/\r\n?|\n/g, " ").trimEnd();

/**
 * Only the lower bound is tested: a time in the future counts as recent, and one exactly at the
 * bound does not.
 */
const isWithin = (days: number, time: Time | undefined) =>
  readTime(time) > dayjs().subtract(days, "day").valueOf();

export const isRecentConversation = (time: Time | undefined) => isWithin(30, time);

export const isOrderRecent = ({ updatedAt }: { updatedAt?: Time }) => isWithin(90, updatedAt);

/** Of a nested tag, the last name alone. */
export function getTruncatedTagLabel(label: string | null | undefined): string {
  // "A > B > C" splits into "A ", " B " and " C"; the last piece keeps its blank, which gives "...
  // >  C". Without a ">" there is one piece and the label comes back as it is, or as the empty
  // text for null.
  const names = (label ?? "").split(">");
  return names.length > 1 ? `... > ${names.at(-1)}` : (label ?? "");
}
