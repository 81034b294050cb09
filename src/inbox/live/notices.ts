import { Assignees } from "@/foundation/assignees";
import {
  CONVERSATION_MESSAGE_TYPE_NOTE,
  CONVERSATION_MESSAGE_TYPE_TEXT,
  DEFAULT_NOTIFICATION_SETTINGS,
  LIVE_MENTIONS,
  LIVE_MENTIONS_TICKETS,
  MEDIA_TYPE_FILE,
  MESSAGE_FROM_CUSTOMER,
  MESSAGE_FROM_OPERATOR,
} from "@/foundation/constants";
import { checkifUserBelongstoTeam } from "@/foundation/filters/permissions";
import { getTextStart } from "@/foundation/html/plainText";
import { attachmentURLInbox } from "@/foundation/media";
import { returnName } from "@/foundation/people";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import type { UserRecord } from "@/foundation/records/workspace";
import { recordLine } from "@/foundation/reports/recordLine";
import type { LiveEventData } from "@/store/live/liveEventData";

/** What a notification says. */
export interface Notice {
  title: string;
  body: string;
  /** The address of a picture. */
  imageURL?: string;
}

/** More than a phone shows of an unfolded notification. */
const BODY_LENGTH = 1000;

type Message = LiveEventData["conversation_new_message_added"];

/** The name of a customer on the lock screen: never an address or a number. */
export function getCustomerName(creator: CreatorRecord | null | undefined): string {
  const { firstName, lastName, fakeName } = creator ?? {};
  return returnName({ firstName, lastName, fakeName });
}

export function messageNotice(message: Message, creator?: CreatorRecord | null): Notice {
  return { title: `Message from ${getCustomerName(creator)}`, ...contentOf(message) };
}

function contentOf({ mediaType, mediaValue = "", senderType }: Message): Omit<Notice, "title"> {
  if (mediaType === MEDIA_TYPE_FILE) {
    const imageURL = /\.(png|jpe?g)/.test(mediaValue)
      ? attachmentURLInbox({ mediaValue })
      : undefined;
    return { body: mediaValue.split("/")[2] ?? mediaValue, imageURL };
  }
  return { body: recordLine(mediaValue, senderType) ?? getTextStart(mediaValue, BODY_LENGTH) };
}

export const assignmentNotice: Notice = {
  title: "New Conversation",
  body: "You were assigned a new conversation",
};

export function mentionNotice({ operatorName, text }: LiveEventData["PRIVATE_NOTE_ADDED"]): Notice {
  return { title: `${operatorName} mentioned you`, body: getTextStart(text, BODY_LENGTH) };
}

/** Whether the agent wants a notification for the message. `record` is the agent's own. */
export function shouldWeNotifyTheAgent(
  { senderType, mediaValue, type }: Message,
  { assignee = "" }: Pick<ConversationRecord, "assignee">,
  operatorId: string,
  record?: UserRecord,
): boolean {
  if (senderType === MESSAGE_FROM_OPERATOR) return false;
  // The service writes this one itself.
  if (mediaValue === "You have unread email messages") return false;

  const { notifyUserOn } = record?.notificationSettings ?? DEFAULT_NOTIFICATION_SETTINGS;
  const isText = type === CONVERSATION_MESSAGE_TYPE_TEXT;
  const isFromCustomer = senderType === MESSAGE_FROM_CUSTOMER;
  if (notifyUserOn === LIVE_MENTIONS_TICKETS) return !isText || isFromCustomer;
  if (notifyUserOn !== LIVE_MENTIONS) return false;
  if (!isText) return type === CONVERSATION_MESSAGE_TYPE_NOTE;
  const isMine =
    assignee === (record?.userId ?? operatorId) ||
    (Assignees.isTeamAssignee(assignee) && checkifUserBelongstoTeam(operatorId, assignee));
  return isFromCustomer && isMine;
}
