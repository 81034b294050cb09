import { conversationInFront, onScreen } from "@/conversation/onScreen";
import {
  CONVERSATION_LOW_PRIORITY,
  CONVERSATION_MESSAGE_TYPE_DRAFT,
  MESSAGE_FROM_CUSTOMER,
  SORTING_TYPE_WAITING_LONGEST_VALUE,
  STATUS_TYPE_OPEN_VALUE,
  UNASSIGNED,
  UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE_TYPE_ARCHIVED,
} from "@/foundation/constants";
import { isAgentReply, REPLY_CLOCK_LEAD } from "@/foundation/messages";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConversationMessage } from "@/foundation/records/message";
import { Lead } from "@/services/models/lead";
import { customerOf, findSuccessor } from "@/store/conversations/merging";
import { modifyCount } from "@/store/filters/actions";
import type { LiveEventData } from "@/store/live/liveEventData";
import type { LiveEventHandlers } from "@/store/live/liveEvents";
import { startedBy } from "@/store/properties/creator";
import { getCurrentUser, modifyCurrentUser } from "@/store/session/workspaceData";
import type { RootState, StoreApi } from "@/store/store";
import { ALL_OPEN_VIEW } from "@/store/views/builtInViews";
import type { InboxConversation } from "../conversationMap";
import { asksForArchived, mayBring, visibleToAgent } from "./listMembership";
import type { LiveConversations } from "./liveConversations";
import {
  assignmentNotice,
  mentionNotice,
  messageNotice,
  type Notice,
  shouldWeNotifyTheAgent,
} from "./notices";

/** What the handlers work with. The state is the latest at any time. */
export interface LiveInbox extends StoreApi {
  conversations: LiveConversations;
  notify: (notice: Notice, conversation: ConversationRecord) => void;
  refreshCounts: () => void;
  /** Whether the list that is shown has a place for it. */
  isListed: (conversation: ConversationRecord) => boolean;
}

/** One for each kind of event that changes the inbox. */
type Handlers = {
  [Type in keyof LiveEventData]?: (data: LiveEventData[Type], inbox: LiveInbox) => void;
};

const handlers: Handlers = {
  VIEWS_COUNT_CHANGED: (_, inbox) => inbox.refreshCounts(),

  new_conversation_started(started, inbox) {
    const { conversations, getState } = inbox;
    const { id, cookieId = "", isNewConversation, ...record } = started;
    const isWaitingLongest = getState().filters.sortBy === SORTING_TYPE_WAITING_LONGEST_VALUE;
    // It would stand at the end of a list that has further pages.
    if (isWaitingLongest && !isNewConversation && conversations.size >= 10) return;
    if (conversations.isKnown(id)) return;

    const time = record.lastMessageTime ?? record.updatedAt ?? record.createdAt;
    const conversation = {
      ...record,
      ...{ id, cookieId, lastMessageTime: time },
      lastUserMessageTime: record.lastUserMessageTime ?? time,
      assignee: record.assignee ?? UNASSIGNED,
      status: record.status ?? STATUS_TYPE_OPEN_VALUE,
      priority: record.priority ?? CONVERSATION_LOW_PRIORITY,
      // Left out, they would pass for unknown.
      tags: record.tags ?? [],
      mentions: record.mentions ?? [],
      draftSenderIds: record.draftSenderIds ?? [],
    };
    const withLead = async () => {
      // A visitor without a name is waiting all the same.
      const lead = await Lead.getLead(cookieId).catch(() => null);
      return { ...conversation, creator: lead ?? record.creator };
    };
    conversations.expect(id, withLead(), ...(isNewConversation ? [] : [countIn(inbox)]));
  },

  conversation_new_message_added(message, inbox) {
    const { conversations, getState, notify } = inbox;
    const { conversationId: id } = message;
    if (conversations.isKnown(id)) {
      conversations.change(id, (one) => withMessage(one, message));
      if (message.senderType === MESSAGE_FROM_CUSTOMER) askIfReopened(id, inbox);
    } else conversations.fetch(id, countIn(inbox));
    conversations.whenHere(id, (conversation) => {
      const { operatorId, record } = agentIn(getState());
      const isWanted = shouldWeNotifyTheAgent(message, conversation, operatorId, record);
      if (isWanted && !isInSight(id)) {
        notify(messageNotice(message, conversation.creator), conversation);
      }
    });
  },

  conversation_status_updated: ({ id, status }, inbox) => setStatus(id, { status }, inbox),
  CONVERSATION_SNOOZE_EVENT: ({ conversationId: id, status, snoozedTill }, inbox) =>
    setStatus(id, { status, snoozedTill }, inbox),

  conversation_priority_updated: ({ id }, { conversations }) => conversations.fetch(id),
  conversation_tag_action: ({ id }, { conversations }) => conversations.fetch(id),
  conversation_assignee_updated({ id, assignee }, inbox) {
    inbox.conversations.fetch(id, (conversation) => {
      const isForMe = assignee === agentIn(inbox.getState()).operatorId;
      if (isForMe && !isInSight(id)) inbox.notify(assignmentNotice, conversation);
    });
    // What a customer writes meanwhile is no longer told to whom it was taken from.
    if (assignee) inbox.conversations.change(id, () => ({ assignee }));
  },

  PRIVATE_NOTE_ADDED(note, { conversations, getState, notify }) {
    const { conversationId: id, mentionUsers = [] } = note;
    if (!mentionUsers.length) return;
    const mentioned = mentionUsers.map((user) => user.id);
    conversations.change(id, ({ mentions }) => ({ mentions: union(mentions, mentioned) }));
    if (!mentioned.includes(agentIn(getState()).operatorId)) return;
    if (!conversations.isKnown(id)) conversations.fetch(id);
    if (isInSight(id)) return;
    conversations.whenHere(id, (conversation) => notify(mentionNotice(note), conversation));
  },

  DRAFT_MESSAGE_EVENT(draft, inbox) {
    const { conversations } = inbox;
    const { conversationId: id, operatorId = "" } = draft;
    const own = draft.isRemove && !hasOtherDraftInSight(draft) ? [] : [operatorId];
    askIfBrought(id, "draftSenderIds.keyword", { draftSenderIds: own }, inbox);
    // What is on its way does not tell who has a draft.
    conversations.whenHere(id, ({ draftSenderIds = [] }) => {
      const others = draftSenderIds.filter((one) => one !== operatorId);
      conversations.change(id, () => ({ draftSenderIds: [...others, ...own] }));
    });
  },

  CONVERSATIONS_PROPS_UPDATED({ conversationId, properties }, { conversations }) {
    conversations.change(conversationId, () => ({ ...properties }));
  },
  USER_UNREAD_MESSAGES_COUNT_CONVERSATION({ id, userUnReadMessagesCount }, { conversations }) {
    conversations.change(id, () => ({ userUnReadMessagesCount }));
  },
  AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION({ id, agentUnReadMessagesCount }, { conversations }) {
    conversations.change(id, () => ({ agentUnReadMessagesCount }));
  },
  CONVERSATION_TAGS_UPDATED({ id, tagsOfConversation: tags }, inbox) {
    askIfBrought(id, "tags", { tags }, inbox);
    inbox.conversations.change(id, () => ({ tags }));
  },
  CONVERSATION_BULK_TAGS_UPDATE({ conversationIds, tags: added }, inbox) {
    for (const id of conversationIds) {
      askIfBrought(id, "tags", { tags: added }, inbox);
      inbox.conversations.change(id, ({ tags }) => ({ tags: union(tags, added) }));
    }
  },
  CONVERSATIONS_ARCHIVED_UPDATE({ conversationIds, status }, { conversations, getState }) {
    const isArchived = status === UPDATE_CONVERSATION_EVENT_TYPE_ARCHIVE_TYPE_ARCHIVED;
    const isComing = isArchived === asksForArchived(getState().filters.selectedFilters);
    for (const id of conversationIds) {
      if (isComing && !conversations.isKnown(id)) conversations.fetch(id);
      else conversations.change(id, () => ({ isArchived }));
    }
  },
  CONVERSATIONS_MERGED({ mergeableConversationIds: parts = [] }, { conversations }) {
    const gone = conversations.find(({ id }) => parts.includes(id));
    conversations.remove(parts);
    // Nothing names the one that has their messages now, but it is the same customer's.
    const customers = new Map(gone.map((part) => [customerOf(part).id, part]));
    for (const [customer, part] of customers) {
      if (!customer) continue;
      for (const { id } of conversations.find((one) => customerOf(one).id === customer))
        conversations.fetch(id);
      // It may be so old that the list has not come to it, whatever else of theirs is there.
      findSuccessor(part.id, customerOf(part)).then(
        (id) => id && conversations.fetch(id),
        () => {},
      );
    }
  },

  CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID({ cookieId, newCreator }, { conversations }) {
    const [first] = conversations.find((one) => String(one.cookieId) === String(cookieId));
    if (first) conversations.change(first.id, () => startedBy(newCreator));
  },
  CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID({ personIds = [], newCreator }, { conversations }) {
    const [first] = conversations.find(({ creatorId = "" }) => personIds.includes(creatorId));
    if (first) conversations.change(first.id, () => startedBy(newCreator));
  },
  UPDATE_LEAD: ({ id, properties }, { conversations }) =>
    conversations.changeCustomer(id, properties),

  AGENT_PROPERTIES_UPDATED(agent, { getState, dispatch }) {
    if (agent.agentId !== agentIn(getState()).operatorId) return;
    const { awayMode, canAcceptLiveChannels, canAcceptTicketChannels } = agent;
    const settings = { awayMode, canAcceptLiveChannels, canAcceptTicketChannels };
    const sent = Object.entries(settings).filter(([, value]) => value !== undefined);
    if (sent.length) dispatch(modifyCurrentUser(Object.fromEntries(sent)));
    // A phone tells no more than whether the agent is away, although the other two change with it.
    if (sent.every(([field]) => field === "awayMode")) dispatch(getCurrentUser());
  },
};

export function handlersFor(around: LiveInbox): LiveEventHandlers {
  const inbox: LiveInbox = {
    ...around,
    notify(notice, conversation) {
      if (visibleToAgent()(conversation)) around.notify(notice, conversation);
    },
  };
  const entries = Object.entries(handlers).map(([eventType, handle]) => [
    eventType,
    (data: never) => handle(data, inbox),
  ]);
  return Object.fromEntries(entries);
}

function withMessage(
  row: InboxConversation,
  message: LiveEventData["conversation_new_message_added"],
): Partial<InboxConversation> {
  const { creator, lastUserMessageChannel, lastUserMessageTime, firstResponseTime } = row;
  const { mediaValue, createdAt, senderId, senderType, channel } = message;
  const isReply = isAgentReply(message);
  // A conversation is opened with its row's record, and a reply there asks whether it is the first.
  const first = isReply && !firstResponseTime ? { firstResponseTime: createdAt } : {};
  // A reply whose answer got lost is announced late, and others may have written since.
  const lead = row.lastMessageSenderType === MESSAGE_FROM_CUSTOMER ? 0 : REPLY_CLOCK_LEAD;
  if (isReply && Number(createdAt) < Number(row.lastMessageTime) - lead) return first;
  return {
    lastMessageText: mediaValue,
    lastMessageTime: createdAt,
    lastMessageSenderId: senderId,
    lastMessageSenderType: senderType,
    lastUserMessageChannel: channel ?? lastUserMessageChannel,
    // The inbox can be sorted by these two as well.
    lastUserMessageTime: senderType === MESSAGE_FROM_CUSTOMER ? createdAt : lastUserMessageTime,
    updatedAt: createdAt,
    ...first,
    creator: creator && { ...creator, lastSeen: createdAt },
  };
}

function setStatus(id: string, change: Partial<ConversationRecord>, inbox: LiveInbox): void {
  const { conversations } = inbox;
  if (!conversations.isKnown(id)) {
    conversations.fetch(id);
    return;
  }
  conversations.change(id, () => change);
  // A colleague's app tells of it a little late: the customer may have opened it again by then.
  conversations.whenHere(id, ({ lastMessageSenderType: last }) => {
    if (last === MESSAGE_FROM_CUSTOMER) askIfReopened(id, inbox);
  });
}

/** What the list has not loaded is asked for when a change may have brought it in. */
function askIfBrought(
  id: string,
  property: string,
  now: Partial<ConversationRecord>,
  { conversations, getState }: LiveInbox,
): void {
  if (conversations.isKnown(id)) return;
  if (mayBring(getState().filters.selectedFilters, property, now)) conversations.fetch(id);
}

const union = (some: string[] | undefined, more: string[]) => [
  ...new Set([...(some ?? []), ...more]),
];

/** What a customer writes opens a conversation, and not every event says so. */
function askIfReopened(id: string, { conversations }: LiveInbox): void {
  conversations.whenHere(id, ({ status }) => {
    if (status !== STATUS_TYPE_OPEN_VALUE) conversations.fetch(id);
  });
}

/** Counts a conversation that has come in, until the service counts again. */
const countIn =
  ({ dispatch, isListed }: LiveInbox) =>
  (conversation: InboxConversation) => {
    if (!isListed(conversation)) return;
    const { status } = conversation;
    const customViewsid = status === STATUS_TYPE_OPEN_VALUE ? ALL_OPEN_VIEW.id : undefined;
    dispatch(
      modifyCount({ customViewsid, count: 1, operation: "+", currentViewCountsKey: status }),
    );
  };

/**
 * Whether its author has another draft in the conversation. The record doesn't count them, but an agent
 * removes a draft in its timeline.
 */
const hasOtherDraftInSight = ({ id, conversationId, operatorId }: ConversationMessage) =>
  [...onScreen]
    .filter((screen) => screen.id === conversationId)
    .flatMap((screen) => screen.get().messages)
    .some(
      ({ _id, type, otherDetails }) =>
        type === CONVERSATION_MESSAGE_TYPE_DRAFT &&
        _id !== id &&
        otherDetails?.operatorId === operatorId,
    );

/** The agent sees what happens there. */
const isInSight = (id: string) => conversationInFront()?.id === id;

function agentIn({ auth: { token, users } }: RootState) {
  const operatorId = token ? token.operatorId : "";
  return { operatorId, record: users[operatorId] };
}
