/*
 * Plays the customers and colleagues of the demo: an action changes the records of a workspace,
 * sends the events that a running app would receive, or does both. find leads from a conversation
 * id to its workspace, addMessage puts a message at the end of the timeline and updates the
 * conversation, and tell signs an event with the colleague who caused it. Customer actions go out
 * through live.emit, those of a colleague through live.relay, except for a merge. The state is
 * fetched through a function at each use, so the actors follow when it returns another one.
 */
import { randomUUID } from "node:crypto";
import type { ConversationRecord } from "../src/foundation/records/conversation";
import type { ConversationMessage } from "../src/foundation/records/message";
import { Refusal } from "./answers.ts";
import { commentFields } from "./data/comments.ts";
import { longHistory, mixKinds } from "./data/longHistory.ts";
import { mailFields } from "./data/talk.ts";
import type { Live } from "./live.ts";
import type { DemoState } from "./state.ts";
import { merge, noteClosing, noteMentions, showLastMessage } from "./timeline.ts";

interface Place {
  conversationId: string;
}

interface Colleague extends Place {
  /** Ben, unless told otherwise. */
  agentId?: string;
}

const BEN = "agent-ben";

/**
 * For each field that a colleague can change, the type of the activity in the timeline and the
 * event for the apps. colleagueChanges looks its fields up here, so a new field needs an entry.
 */
const CHANGES = {
  status: { activityType: "status", event: "conversation_status_updated" },
  assignee: { activityType: "assignment", event: "conversation_assignee_updated" },
  priority: { activityType: "priority", event: "conversation_priority_updated" },
} as const;
type Changes = { [Field in keyof typeof CHANGES]?: string };

/** Whoever has written a mail, or has last been sent one, writes a mail. */
function asMail(text: string, conversation: ConversationRecord, messages: ConversationMessage[]) {
  // Notes are of another type and so are passed over, even when they came last.
  const reply = messages.findLast((one) => one.type === "text" && one.senderType === "operator");
  const from = conversation.creator?.email;
  // An empty address counts as none here and gives way to that of the conversation.
  const to = reply?.actualFromEmail || conversation.email;
  const isMail = conversation.type?.startsWith("email") || reply?.htmlValue;
  // Without both addresses the message stays an ordinary one, with no mail fields.
  return isMail && from && to ? mailFields(text, from, to) : {};
}

/** What customers and colleagues do while the app is open: it changes the data and tells the apps. */
export function createActors({ live, state }: { live: Live; state: () => DemoState }) {
  // Looks through all workspaces, so a caller needs no workspace id. An unknown conversation is
  // refused with status 400.
  function find(conversationId: string) {
    for (const workspace of state().workspaces) {
      const conversation = workspace.conversations.get(conversationId);
      if (conversation) return { workspace, conversation };
    }
    throw new Refusal(`There is no conversation ${conversationId}`);
  }

  function addMessage(
    conversationId: string,
    fields: Omit<ConversationMessage, keyof Place | "id">,
    notBefore = 0,
  ) {
    const { workspace, conversation } = find(conversationId);
    // The time never lies before the demo's clock: at 1000, a notBefore of 5000 gives 5000, and
    // one of 400 gives 1000.
    const createdAt = Math.max(state().clock.now(), notBefore);
    const message = { id: randomUUID(), conversationId, createdAt, ...fields };
    const messages = workspace.messagesOf(conversationId);
    messages.push(message);
    // It is handed the list with the new message already in it.
    showLastMessage(conversation, messages);
    conversation.updatedAt = createdAt;
    return message;
  }

  /** Tells what a colleague has done, as the colleague's app puts it. */
  function tell({ agentId = BEN, conversationId }: Colleague, event: string, data: object) {
    const { workspace } = find(conversationId);
    const agent = workspace.users[agentId];
    if (!agent) throw new Refusal(`There is no agent ${agentId}`);
    const sender = { operatorId: agentId, operatorName: agent.fullName, tenantId: workspace.id };
    // The sender is spread last, so data cannot replace who did it or in which workspace.
    live.relay(workspace.id, event, { ...data, ...sender });
  }

  // Named, and not returned at once, because customerStarts calls customerWrites through it.
  const actors = {
    /** A visitor opens or leaves the shop's page. */
    visitor({ cookieId, online }: { cookieId: string; online: boolean }) {
      // A visit is tied to no conversation that could lead to a workspace, so the first one is
      // taken.
      const [workspace] = state().workspaces;
      if (online) workspace.onlineVisitors.add(cookieId);
      else workspace.onlineVisitors.delete(cookieId);
      live.emit(workspace.id, "COOKIE_STATUS_CHANGED", { cookieId, status: online });
    },

    /** A visitor of the shop's page starts a conversation. */
    customerStarts({ text }: { text: string }) {
      const [workspace] = state().workspaces;
      const conversations = [...workspace.conversations.values()];
      // The new conversation borrows its customer from the first messenger conversation; without
      // one, these fields stay undefined.
      const visitor = conversations.find(({ type }) => type === "messenger");
      const now = state().clock.now();
      const conversation: ConversationRecord = {
        id: `conversation-${randomUUID()}`,
        cookieId: visitor?.cookieId,
        creatorId: visitor?.creatorId,
        creator: visitor?.creator,
        appClientId: visitor?.appClientId,
        type: "messenger",
        status: "OPEN",
        assignee: "unassigned",
        priority: "LOW",
        createdAt: now,
        updatedAt: now,
      };
      // Must be stored before customerWrites, which finds it by id. The apps hear of the
      // conversation first and of its message after.
      workspace.conversations.set(conversation.id, conversation);
      live.emit(workspace.id, "new_conversation_started", conversation);
      return actors.customerWrites({ conversationId: conversation.id, text });
    },

    /** Gives a conversation so many numbered messages in place of its own. Nobody is told. */
    history({ conversationId, length, mixed }: Place & { length: number; mixed?: boolean }) {
      const { workspace, conversation } = find(conversationId);
      const messages = workspace.messagesOf(conversationId);
      const texts = longHistory(conversation, length, state().clock.now());
      // Replaces the content but keeps the array, so the workspace goes on holding the same list.
      messages.splice(0, Infinity, ...(mixed ? mixKinds(texts) : texts));
      showLastMessage(conversation, messages);
      return messages;
    },

    /** `text` is what stands in the customer's message box. */
    customerTypes({ conversationId, text }: Place & { text: string }) {
      live.emit(find(conversationId).workspace.id, "customer_typing", { conversationId, text });
    },

    /** A closed or snoozed conversation opens again. */
    customerWrites({ conversationId, text, at }: Place & { text: string; at?: number }) {
      const { workspace, conversation } = find(conversationId);
      const message = addMessage(
        conversationId,
        {
          type: "text",
          mediaType: "text",
          mediaValue: text,
          senderId: conversation.creatorId,
          senderType: "customer",
          ...(conversation.type === "facebook_feed_comment" &&
            commentFields(`comment-${randomUUID()}`, conversation.from ?? "")),
          ...asMail(text, conversation, workspace.messagesOf(conversationId)),
        },
        at,
      );
      conversation.lastUserMessageTime = message.createdAt;
      // A missing count is taken as zero: none gives 1, and 2 gives 3.
      const unread = (conversation.agentUnReadMessagesCount ?? 0) + 1;
      // Read before the status is overwritten below; afterwards every conversation would look
      // open.
      const isReopened = conversation.status !== "OPEN";
      Object.assign(conversation, { agentUnReadMessagesCount: unread, status: "OPEN" });

      const tellAll = (event: string, data: object) => live.emit(workspace.id, event, data);
      tellAll("conversation_new_message_added", { ...message, channel: conversation.type });
      tellAll("AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION", {
        id: conversationId,
        agentUnReadMessagesCount: unread,
      });
      if (isReopened) {
        tellAll("conversation_status_updated", { id: conversationId, status: "OPEN" });
      }
      tellAll("VIEWS_COUNT_CHANGED", {});
      return message;
    },

    colleagueOpens: (colleague: Colleague) =>
      tell(colleague, "operator_viewing", { conversationId: colleague.conversationId }),

    // Without isTyping it tells that typing begins; false ends it.
    colleagueTypes({ isTyping = true, ...colleague }: Colleague & { isTyping?: boolean }) {
      const { conversationId } = colleague;
      tell(colleague, "operator_typing", { conversationId, isTyping });
    },

    /** A reply, or a note that may mention agents by their ids. */
    colleagueWrites({
      text,
      mentions,
      ...colleague
    }: Colleague & { text: string; mentions?: string[] }) {
      // An empty list of mentions still makes a note; only leaving it out makes a reply.
      const { conversationId, agentId = BEN } = colleague;
      const { workspace, conversation } = find(conversationId);
      noteMentions(conversation, mentions);
      const message = addMessage(
        conversationId,
        mentions
          ? { type: "note", operatorId: agentId, text, mentions }
          : {
              type: "text",
              mediaType: "text",
              mediaValue: text,
              senderId: agentId,
              senderType: "operator",
            },
      );
      // An id that the workspace does not know goes out without an e-mail address; a reply has no
      // mentionUsers.
      const mentionUsers = mentions?.map((id) => ({ id, email: workspace.users[id]?.email }));
      // The event bears the id that the colleague's app has given the message.
      tell(colleague, "conversation_new_message_added", {
        ...message,
        id: randomUUID(),
        mentionUsers,
      });
      return message;
    },

    /** Changes the status, the assignee or the priority. */
    colleagueChanges({ conversationId, agentId = BEN, ...changes }: Colleague & Changes) {
      const { conversation } = find(conversationId);
      // All fields are set at once, so noteClosing is called with the new status in place. Then
      // each field gets its own activity and event: a status and a priority together give two of
      // each.
      Object.assign(conversation, changes);
      noteClosing(conversation, state().clock.now());
      for (const [field, activityValue] of Object.entries(changes)) {
        const { activityType, event } = CHANGES[field as keyof Changes];
        addMessage(conversationId, {
          type: "activity",
          actor: agentId,
          activityType,
          activityValue,
        });
        tell({ conversationId, agentId }, event, { id: conversationId, [field]: activityValue });
      }
    },

    /** Other conversations become part of this one. During an outage nobody hears of it. */
    colleagueMerges({ conversationId, others }: Place & { others: string[] }) {
      const { workspace, conversation } = find(conversationId);
      merge(workspace, conversationId, others);
      conversation.updatedAt = state().clock.now();
      // Carries no sender, so it goes through emit and not through tell.
      live.emit(workspace.id, "CONVERSATIONS_MERGED", { mergeableConversationIds: others });
    },

    colleagueTags({ tagId, ...colleague }: Colleague & { tagId: string }) {
      const { workspace, conversation } = find(colleague.conversationId);
      // The set keeps a tag that is already there from being added twice; the event goes out all
      // the same.
      conversation.tags = [...new Set([...(conversation.tags ?? []), tagId])];
      const currentTagLabel = workspace.tags.find((tag) => tag.tagId === tagId)?.label;
      tell(colleague, "conversation_tag_action", {
        id: conversation.id,
        tagAction: "TAG_ADD",
        currentTagLabel,
      });
    },
  };
  return actors;
}
