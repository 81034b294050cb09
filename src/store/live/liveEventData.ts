/*
 * Gives the payload type of the live events that are relayed to the screens, keyed by event name.
 * The connection's record of relayed events is typed by these keys, so a name added here fails to
 * compile until it is listed there. The small interfaces hold fields that several payloads share.
 * Types check nothing at run time, and most fields are optional, so a reader has to cope with
 * their absence.
 */
import type { ConversationRecord, CreatorRecord, Time } from "@/foundation/records/conversation";
import type { ConversationMessage } from "@/foundation/records/message";

interface Change {
  /** The conversation's. */
  id: string;
  /** Who did it. */
  operatorId?: string;
  updatedAt?: Time;
}

interface TagChange {
  operatorId?: string;
  /** "TAG_ADD", "TAG_REMOVE", "TAG_EDIT" or "TAG_DELETE" */
  tagAction?: string;
  currentTagLabel?: string;
  newTagLabel?: string;
}

interface NewCreator {
  newCreator?: CreatorRecord;
}

/** What the events that every screen may react to carry, by their names on the wire. */
export interface LiveEventData {
  conversation_new_message_added: ConversationMessage & { channel?: string };
  DRAFT_MESSAGE_EVENT: ConversationMessage & { isRemove?: boolean };
  conversation_status_updated: Change & { status?: string };
  conversation_priority_updated: Change & { priority?: string };
  conversation_assignee_updated: Change & { assignee?: string };
  conversation_tag_action: Change & TagChange;
  PRIVATE_NOTE_ADDED: ConversationMessage & {
    operatorName?: string;
    mentionUsers?: { id: string; email?: string }[];
  };
  /**
   * Unlike the `Change` payloads, the conversation is named by `conversationId` here, and `id` may
   * be absent.
   */
  CONVERSATION_SNOOZE_EVENT: TagChange & {
    conversationId: string;
    id?: string;
    status?: string;
    snoozedTill?: string;
  };
  /** `id` is the customer's. */
  UPDATE_LEAD: { id: string; properties?: Record<string, unknown> };
  /**
   * `isAddingReaction` tells whether the reaction was added or taken away, so one event serves
   * both.
   */
  MESSAGE_REACTION_UPDATED: {
    reaction?: { id: string; name: string; operatorId: string; isAddingReaction: boolean };
  };
  /**
   * `unknown` makes the compiler refuse any use of the content without a check.
   */
  VIEWS_COUNT_CHANGED: unknown;
  new_conversation_started: ConversationRecord & { isNewConversation?: boolean };
  CONVERSATIONS_PROPS_UPDATED: { conversationId: string; properties?: Record<string, unknown> };
  /**
   * May come as text or as a number, so a strict comparison needs both sides in one form.
   */
  CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID: NewCreator & { cookieId: string | number };
  CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID: NewCreator & { personIds?: string[] };
  /** `status` is "archive" or "unarchive". */
  CONVERSATIONS_ARCHIVED_UPDATE: { conversationIds: string[]; status?: string };
  /**
   * An absent count is not a count of 0.
   */
  USER_UNREAD_MESSAGES_COUNT_CONVERSATION: { id: string; userUnReadMessagesCount?: number };
  CONVERSATIONS_TRANSFERRED: unknown;
  /** Tag ids. */
  CONVERSATION_BULK_TAGS_UPDATE: { conversationIds: string[]; tags: string[] };
  CONVERSATION_TAGS_UPDATED: { id: string; tagsOfConversation?: string[] };
  AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION: { id: string; agentUnReadMessagesCount?: number };
  AGENT_PROPERTIES_UPDATED: {
    agentId: string;
    /**
     * Null and absent are both allowed besides true and false, so a plain truth test would mix
     * "not told" with "off".
     */
    awayMode?: boolean | null;
    canAcceptLiveChannels?: boolean | null;
    canAcceptTicketChannels?: boolean | null;
  };
  CONVERSATIONS_MERGED: { mergeableConversationIds?: string[] };
}
