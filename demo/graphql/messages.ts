/*
 * Answers GraphQL reads and changes of conversation messages, which live in one workspace array
 * per conversation. Replies go through addMessage, which stores them, passes them to the customers
 * side and refreshes the conversation's last message; notes and drafts are pushed straight into
 * the array and skip those steps. The arrays keep the order of arrival, and historyOf sorts a copy
 * by time on each read. Drafts also maintain the conversation's list of draft senders, and drafts
 * and reactions are announced through emit. Most answers pass through asKind, which tags a copy
 * with its GraphQL type and leaves the stored message untagged.
 */
import { randomUUID } from "node:crypto";
import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type {
  ConversationMessage,
  FacebookCommentData,
} from "../../src/foundation/records/message";
import { Problem, Refusal } from "../answers.ts";
import type { Call } from "../rows.ts";
import { conversationOf, noteMentions, placeOf, showLastMessage } from "../timeline.ts";
import { messageTypes } from "./messageTypes.ts";
import type { Subject } from "./subject.ts";

/**
 * Any message type missing here falls back to "Text" in asKind.
 */
const KINDS: Record<string, string> = { activity: "Activity", note: "PrivateNote", draft: "Draft" };

const QUICK_ACTIONS: Record<string, string> = {
  "/assign": "AssignInstaAction",
  "/priority": "PriorityInstaAction",
  "/tag": "TagInstaAction",
  "/last order": "LastOrderInstaAction",
  "/close": "CloseInstaAction",
};

/** A message as one of the four kinds. */
function asKind(message: ConversationMessage) {
  // A message without quick actions keeps instaActions undefined; otherwise each action is copied
  // and tagged, so the stored ones stay as they were.
  const actions = message.instaActions?.map((one) => ({
    ...one,
    __typename: QUICK_ACTIONS[one.action],
  }));
  return { ...message, instaActions: actions, __typename: KINDS[message.type] ?? "Text" };
}

interface MessageInput extends ConversationMessage {
  createdAt: number;
  /**
   * Stored as actualFromEmail; addMessage drops it under this name.
   */
  sendEmailFrom?: string;
  creatorEmail?: string;
  /**
   * Empty or absent for a new message. "UPDATED" is the only other value that addMessage accepts.
   */
  operationType?: string;
  facebookCommentData?: FacebookCommentData;
}

/** The messages of a conversation, by time: the app stamps a reply a little ahead. */
function historyOf({ workspace }: Call, conversationId: string) {
  // The result is not used: the lookup stands first so that it meets an unknown id before the
  // messages are read.
  conversationOf(workspace, conversationId);
  return workspace
    .messagesOf(conversationId)
    .toSorted((a, b) => Number(a.createdAt) - Number(b.createdAt));
}

/** A mail in a conversation by SMS goes to the customer's address, not to their number. */
function addressFor({ htmlValue, creatorEmail }: MessageInput, { from }: ConversationRecord) {
  // A visitor's is null.
  const address = from ?? "";
  // Three things must hold: the message has HTML, the sender's mail is known and the
  // conversation's own address has no "@". With from "+15550100" an HTML message goes to
  // creatorEmail, while a plain text still goes to the number.
  return htmlValue && creatorEmail && !address.includes("@") ? creatorEmail : address;
}

/**
 * Stores a new message, or changes a stored one when operationType is set. Both ways write to the
 * array that messagesOf hands out, so that must be the stored array and not a copy.
 */
function addMessage(call: Call, message: MessageInput): ConversationMessage {
  const { workspace, state, customers } = call;
  const { sendEmailFrom, operationType, ...fields } = message;
  const conversation = conversationOf(workspace, message.conversationId);
  const messages = workspace.messagesOf(conversation.id);
  const now = state.clock.now();
  if (operationType) {
    if (operationType !== "UPDATED") throw new Problem(`Nobody knows "${operationType}"`);
    const stored = messages.find(({ id }) => id === message.id);
    if (!stored) throw new Refusal(`There is no message ${message.id}`);
    // Changes the stored object in place: fields that were not sent keep their values, and
    // updatedAt is set last so that the clock wins over the input. An update is neither posted to
    // the customers side nor counted as activity of the conversation.
    return Object.assign(stored, fields, { updatedAt: now });
  }
  // The spread comes first so that the new id and updatedAt replace the app's, while createdAt
  // stays as the app sent it. A forwarding address takes precedence over the one that addressFor
  // works out.
  const added = {
    ...fields,
    // The app's own id is for the app alone.
    id: randomUUID(),
    updatedAt: now,
    actualFromEmail: sendEmailFrom,
    actualToEmails: [message.forwardToEmail ?? addressFor(message, conversation)],
  };
  messages.push(added);
  customers.post(added);
  // Runs after the push, because it is given the whole list and the new message has to be in it.
  showLastMessage(conversation, messages);
  Object.assign(conversation, { updatedAt: now });
  return added;
}

export const messages: Subject = {
  typeDefs: `
    ${messageTypes}
    extend type Query {
      getAllMessages(conversationId: ID): [ConversationMessage!]!
      getAllMessagesPaginated(
        conversationId: ID
        lastEvaluatedKey: String
        pageSize: Int
      ): MessagesPage!
    }
    type MessagesPage {
      messages: [ConversationMessage!]!
      lastEvaluatedKey: String
      message: String
    }
    extend type Mutation {
      createMessage(message: MessageInput): ConversationMessage
      createBulkMessages(messages: [MessageInput]): JSON
      createPrivateNote(note: PrivateNoteInput): ConversationMessage
      createDraft(draft: DraftInput): ConversationMessage
      removeDraftMessage(conversationId: ID, id: ID, createdAt: Float): Draft
      updateMessageReaction(reaction: ReactionInput): JSON
    }
  `,
  resolvers: {
    Query: {
      getAllMessages: (_, { conversationId }: { conversationId: string }, call) =>
        historyOf(call, conversationId).map(asKind),

      getAllMessagesPaginated(
        _,
        args: { conversationId: string; lastEvaluatedKey: string | null; pageSize: number },
        call,
      ) {
        const { conversationId, lastEvaluatedKey, pageSize } = args;
        const cursor = lastEvaluatedKey === null ? undefined : JSON.parse(lastEvaluatedKey);
        if (cursor && cursor.conversationId !== conversationId) {
          throw new Problem("lastEvaluatedKey belongs to another conversation");
        }
        // Strictly older than the cursor: the message at the cursor's time was already on the page
        // before.
        const older = historyOf(call, conversationId).filter(
          ({ createdAt }) => !cursor || Number(createdAt) < cursor.createdAt,
        );
        // Pages are cut from the newest end. With 7 older messages and a pageSize of 3, start is 4
        // and the page holds indexes 4 to 6; if 3 and 4 share a time, start moves to 3 and the
        // page has four messages. At 0 nothing is left to load, so the key is null.
        let start = Math.max(0, older.length - pageSize);
        // The key holds no id, so a page never ends between two messages of the same time.
        while (start > 0 && older[start - 1]?.createdAt === older[start]?.createdAt) start--;
        return {
          messages: older.slice(start).map(asKind),
          lastEvaluatedKey: start > 0 ? String(older[start]?.createdAt) : null,
          message: start > 0 ? "" : "No more messages to load",
        };
      },
    },
    Mutation: {
      createMessage: (_, { message }: { message: MessageInput }, call) =>
        asKind(addMessage(call, message)),

      createBulkMessages(_, { messages }: { messages: MessageInput[] }, call) {
        // One after another, in the order given. If one throws, the loop ends and the messages
        // before it stay stored.
        for (const message of messages) addMessage(call, message);
        return true;
      },

      createPrivateNote(_, { note }: { note: ConversationMessage }, { workspace }) {
        noteMentions(conversationOf(workspace, note.conversationId), note.mentions);
        const added = { ...note, type: "note", id: randomUUID() };
        workspace.messagesOf(note.conversationId).push(added);
        return asKind(added);
      },

      createDraft(_, { draft }: { draft: ConversationMessage }, { workspace, agent, emit }) {
        const conversation = conversationOf(workspace, draft.conversationId);
        const added = { ...draft, type: "draft", id: randomUUID() };
        workspace.messagesOf(draft.conversationId).push(added);
        // The set keeps an agent with several drafts in the list once.
        conversation.draftSenderIds = [
          ...new Set([...(conversation.draftSenderIds ?? []), agent.id]),
        ];
        emit("DRAFT_MESSAGE_EVENT", added);
        return asKind(added);
      },

      removeDraftMessage(_, { id }: { id: string }, { workspace, emit }) {
        const { conversation, messages, message } = placeOf(workspace, id);
        if (message.type !== "draft") throw new Problem(`The message ${id} is no draft`);
        // indexOf compares by identity, so message has to be the very object held in this array.
        // The removal comes before the senders are gathered, or the removed draft would still
        // count.
        messages.splice(messages.indexOf(message), 1);
        const drafts = messages.filter(({ type }) => type === "draft");
        // Built anew from the drafts that remain, so a sender with a second draft stays listed.
        conversation.draftSenderIds = [...new Set(drafts.map(({ operatorId = "" }) => operatorId))];
        emit("DRAFT_MESSAGE_EVENT", { ...message, isRemove: true });
        return message;
      },

      updateMessageReaction(_, { reaction }: { reaction: Reaction }, { workspace, agent, emit }) {
        const { message } = placeOf(workspace, reaction.id);
        const users = (one: string[] = []) => one.filter((id) => id !== agent.id);
        const others = message.reactions?.filter(({ name }) => name !== reaction.name) ?? [];
        const same = message.reactions?.find(({ name }) => name === reaction.name);
        // The agent is taken out first and put back only when adding, so adding twice leaves one
        // entry. With users a and b, a removal by b leaves a; a removal by a then leaves nobody,
        // and the reaction itself is dropped.
        const left = [...users(same?.users), ...(reaction.isAddingReaction ? [agent.id] : [])];
        message.reactions = left.length
          ? [...others, { name: reaction.name, users: left }]
          : others;
        emit("MESSAGE_REACTION_UPDATED", { reaction });
        return { id: message.id };
      },
    },
  },
};

interface Reaction {
  id: string;
  name: string;
  isAddingReaction: boolean;
}
