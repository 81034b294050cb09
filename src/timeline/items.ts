import {
  CONVERSATION_MESSAGE_TYPE_TEXT,
  MEDIA_TYPE_FILE,
  MEDIA_TYPE_TEXT,
  MESSAGE_STATUS_SUCCESS,
} from "@/foundation/constants";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";

export type ChangeItem = (id: ChatItem["_id"], change: (latest: ChatItem) => ChatItem) => void;

/** What a change that is stored with a message needs of the timeline. */
export interface TimelineItems {
  changeItem: ChangeItem;
  /** The item of an id, once it knows the service's id too; nothing where that cannot be found out. */
  identifyItem: (id: ChatItem["_id"]) => Promise<ChatItem | undefined>;
}

/** What tells messages apart: their type, and for texts the media type. */
export const kindOf = ({ type, mediaType = "" }: Pick<ChatItem, "type" | "mediaType">) =>
  type === CONVERSATION_MESSAGE_TYPE_TEXT ? mediaType : type;

export const DELETION_NOTICE = "This message was deleted";

/** A deleted note comes from the service with its old text. */
export const textOf = ({ text, otherDetails }: ChatItem) =>
  otherDetails?.isDeleted ? DELETION_NOTICE : text;

/** A message that the agent has just sent goes by two ids: the app's and the service's. */
export const hasId = ({ _id, otherDetails }: ChatItem, id: ChatItem["_id"]) =>
  _id === id || otherDetails?.idFromServer === id;

/** The message as a request must name it; nothing while the service does not have it. */
export function storedMessage(item: ChatItem): TimelineMessage | undefined {
  const { otherDetails, isPending, status = MESSAGE_STATUS_SUCCESS } = item;
  if (!otherDetails || isPending || status !== MESSAGE_STATUS_SUCCESS) return undefined;
  return { ...otherDetails, id: otherDetails.idFromServer ?? otherDetails.id };
}

export function isSameUser(currentMessage: ChatItem, nextMessage?: ChatItem): boolean {
  return currentMessage.user._id === nextMessage?.user._id;
}

/** Chat bubbles of one side run on, and so do lines of activity. Mails, notes and cards stand apart. */
export function isRunOn(currentMessage: ChatItem, nextMessage?: ChatItem): boolean {
  const items = [currentMessage, nextMessage];
  return items.every((item) => item?.system) || items.every((item) => item && isChat(item));
}

const isChat = ({ type, mediaType, otherDetails }: ChatItem) =>
  type === CONVERSATION_MESSAGE_TYPE_TEXT &&
  (mediaType === MEDIA_TYPE_TEXT || mediaType === MEDIA_TYPE_FILE) &&
  !otherDetails?.htmlValue;

export function isSameDay({ createdAt }: ChatItem, previousMessage?: ChatItem): boolean {
  return (
    Boolean(createdAt) && createdAt?.toDateString() === previousMessage?.createdAt?.toDateString()
  );
}
