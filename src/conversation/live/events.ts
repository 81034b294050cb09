import {
  CONVERSATION_MESSAGE_TYPE_ACTIVITY,
  MESSAGE_FROM_CUSTOMER,
  MESSAGE_STATUS_SUCCESS,
  UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE,
  UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY,
  UPDATE_CONVERSATION_EVENT_TYPE_STATUS,
  UPDATE_CONVERSATION_EVENT_TYPE_TAG,
} from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import { isAgentReply } from "@/foundation/messages";
import type { CreatorRecord, Time } from "@/foundation/records/conversation";
import { randomId } from "@/platform/randomId";
import { isSameMessage } from "@/store/conversations/sameMessage";
import type { LiveEventData } from "@/store/live/liveEventData";
import type { LiveEventHandlers } from "@/store/live/liveEvents";
import { updateCreatorProperty } from "@/store/properties/propertyCaches";
import type { OpenConversation } from "../openConversation";
import {
  type ActivityEvent,
  type ActivityType,
  getActivityMessage,
  getActivityProperties,
} from "./activities";
import { dropRecalled } from "./history";
import { isOwnMessage } from "./itemStatus";
import { changeCustomer, followAddress, refreshRecord } from "./properties";

type Arrival = LiveEventData["conversation_new_message_added"];
type Change = ActivityEvent & { operatorId?: string; updatedAt?: Time };
type TagChange = Omit<LiveEventData["conversation_tag_action"], "id">;

/** The field of the record that an activity of each kind tells of. */
const CHANGED_FIELDS: Record<string, "status" | "priority" | "assignee"> = {
  [UPDATE_CONVERSATION_EVENT_TYPE_STATUS]: "status",
  [UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY]: "priority",
  [UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE]: "assignee",
};

/** What each live event changes in the open conversation. */
export function handlersFor(conversation: OpenConversation): LiveEventHandlers {
  const changed = (kind: ActivityType) => (change: Change & { id: string }) => {
    if (change.id === conversation.id) addActivityItem(conversation, kind, change);
  };
  const announced = (message: Arrival) => {
    if (!isLoaded(conversation, message)) receive(conversation, message);
  };
  return {
    conversation_new_message_added: announced,
    PRIVATE_NOTE_ADDED: announced,
    DRAFT_MESSAGE_EVENT(draft) {
      if (!draft.isRemove) receive(conversation, draft);
      else if (draft.conversationId === conversation.id) conversation.removeItem(draft.id);
    },

    conversation_status_updated: changed(UPDATE_CONVERSATION_EVENT_TYPE_STATUS),
    conversation_priority_updated: changed(UPDATE_CONVERSATION_EVENT_TYPE_PRIORITY),
    conversation_assignee_updated: changed(UPDATE_CONVERSATION_EVENT_TYPE_ASSIGNEE),
    conversation_tag_action(change) {
      if (change.id !== conversation.id) return;
      createActivityMessageForTag(conversation, change);
      // It names the tag, but not its id.
      refreshRecord(conversation);
      // One without a tag says that a colleague has taken a mail back.
      if (!change.tagAction) void dropRecalled(conversation);
    },
    CONVERSATION_SNOOZE_EVENT(change) {
      if (change.conversationId !== conversation.id) return;
      createActivityMessageForTag(conversation, change);
      const { status, snoozedTill } = change;
      if (status) conversation.patch({ status, snoozedTill });
    },
    CONVERSATION_TAGS_UPDATED({ id, tagsOfConversation: tags }) {
      if (id === conversation.id) conversation.patch({ tags });
    },
    CONVERSATION_BULK_TAGS_UPDATE({ conversationIds }) {
      if (conversationIds.includes(conversation.id)) refreshRecord(conversation);
    },

    UPDATE_LEAD({ id, properties }) {
      const { creator, cookieId } = conversation.get().conversationDetails;
      if ((creator?.id || cookieId) === id) {
        conversation.patch({ creator: { ...creator, ...properties } });
        void followAddress(conversation, creator?.email);
      }
      // The profile shows these, and must not contradict the name above it.
      for (const [name, value] of Object.entries(properties ?? {})) {
        conversation.dispatch(updateCreatorProperty({ creatorId: id, name, value }));
      }
    },
    CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID({ cookieId, newCreator }) {
      const record = conversation.get().conversationDetails;
      if (String(record.cookieId) === String(cookieId)) handOver(conversation, newCreator);
    },
    CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID({ personIds = [], newCreator }) {
      const { creatorId = "" } = conversation.get().conversationDetails;
      if (personIds.includes(creatorId)) handOver(conversation, newCreator);
    },
  };
}

function handOver(conversation: OpenConversation, creator?: CreatorRecord): void {
  const last = conversation.get().conversationDetails.creator?.email;
  changeCustomer(conversation, creator);
  void followAddress(conversation, last);
}

/** A colleague's app tells of a message after the service has it, and the history may be quicker. */
function isLoaded(conversation: OpenConversation, message: Arrival): boolean {
  const body = message.text ?? message.mediaValue;
  return conversation
    .get()
    .messages.some(
      ({ otherDetails: one }) =>
        one && (one.text ?? one.mediaValue) === body && isSameMessage(one, message),
    );
}

/** Shows what somebody else has written or done. The agent's own messages stand there already. */
export function receive(conversation: OpenConversation, message: Arrival): void {
  if (message.conversationId !== conversation.id || isOwnMessage(conversation, message.id)) return;
  conversation.addNewMessage({ ...message, isPending: false, status: MESSAGE_STATUS_SUCCESS });
  updateRecord(conversation, message);

  // The colleague's app times it. The next reply from here must not count as the first again.
  if (isAgentReply(message) && !conversation.get().conversationDetails.firstResponseTime) {
    conversation.patch({ firstResponseTime: message.createdAt });
  }
}

/** Lets the record say what a message or an activity tells of it. */
export function updateRecord(conversation: OpenConversation, message: Arrival): void {
  // With an assignee that is out of date, the next reply would take the conversation away from them.
  const field = CHANGED_FIELDS[message.activityType ?? ""];
  if (field && message.activityValue) conversation.patch({ [field]: message.activityValue });

  // A customer who writes opens the reply window of their channel anew.
  if (message.senderType !== MESSAGE_FROM_CUSTOMER) return;
  conversation.setconversationDetails((record) => ({
    ...record,
    lastUserMessageTime: message.createdAt ?? record.lastUserMessageTime,
    lastUserMessageChannel: message.channel ?? record.lastUserMessageChannel,
    creator: record.creator && {
      ...record.creator,
      lastSeen: message.createdAt ?? record.creator.lastSeen,
    },
  }));
}

function addActivityItem(conversation: OpenConversation, kind: ActivityType, change: Change): void {
  receive(conversation, {
    ...getActivityProperties(kind, change, change.operatorId),
    // One action may change several things in the same millisecond.
    id: change.updatedAt ? `${kind} ${change.updatedAt}` : randomId(),
    createdAt: readTime(change.updatedAt ?? 0) || Date.now(),
    conversationId: conversation.id,
    type: CONVERSATION_MESSAGE_TYPE_ACTIVITY,
  });
}

function createActivityMessageForTag(conversation: OpenConversation, change: TagChange): void {
  const { operatorId, tagAction, currentTagLabel, newTagLabel } = change;
  const activityMessage =
    currentTagLabel && getActivityMessage(tagAction, currentTagLabel, newTagLabel);
  if (!activityMessage) return;
  addActivityItem(conversation, UPDATE_CONVERSATION_EVENT_TYPE_TAG, {
    operatorId,
    activityMessage,
  });
}
