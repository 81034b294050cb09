/*
 * Keeps which conversation is open, what the reply editor is to receive, and how far each outgoing
 * message has come. A message enters messageQueue when its sending starts, and the outcome moves
 * it to the sent or the failed queue. When a conversation becomes part of another, its entries go
 * along and the successor is noted, so that an answer arriving later still finds its message. The
 * beginning of a session resets only what is open.
 */
import { createAction, createReducer } from "@reduxjs/toolkit";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { beginsSession } from "../screens/newSession";
import { conversationLost, conversationMoved, idNow, type Successors } from "./merging";
import {
  type MessageDetails,
  type MessageSendRequest,
  movedRequest,
  type Place,
  type SentMessage,
} from "./messageRequest";
import { discardFailedMessage, sendMessage } from "./sendMessage";

export const SetSelectedConversation = createAction<ConversationRecord>(
  "conversation/SetSelectedConversation",
);
export const insertEmbed = createAction<string>("conversation/insertEmbed");
export const setSpecialKeyData = createAction<string>("conversation/setSpecialKeyData");

/** By conversation and then by message id. */
type Queue<Entry> = Record<string, Record<string, Entry>>;

interface ConversationsState extends Successors {
  /** The conversation opened last, also after the agent has left it. */
  selectedConversation: string;
  selectedConversationData: Partial<ConversationRecord>;
  /** On their way. */
  messageQueue: Queue<MessageDetails>;
  sentMessagesQueue: Queue<SentMessage>;
  /** Kept whole until another attempt has succeeded. */
  failedMessagesQueue: Queue<MessageSendRequest>;
  /** JSON text of what the reply editor is to take in next, or the empty text. */
  embedData: string;
  /** JSON text of the editor's active insert trigger, or the empty text. */
  specialKeyData: string;
}

/**
 * Also what a new session goes back to. The queues and successors are not part of it, so they
 * outlast the change.
 */
const nothingOpen = {
  selectedConversation: "",
  selectedConversationData: {},
  embedData: "",
  specialKeyData: "",
};

const initialState: ConversationsState = {
  ...nothingOpen,
  messageQueue: {},
  sentMessagesQueue: {},
  failedMessagesQueue: {},
  successors: {},
};

export const conversationsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(SetSelectedConversation, (state, { payload }) => {
      state.selectedConversation = payload.id ?? "";
      state.selectedConversationData = payload;
    })
    .addCase(insertEmbed, (state, { payload }) => {
      state.embedData = payload;
    })
    .addCase(setSpecialKeyData, (state, { payload }) => {
      state.specialKeyData = payload;
    })
    .addCase(sendMessage.pending, (state, { meta: { arg } }) => {
      // On another attempt the entry in failedMessagesQueue stays, so the message is in both
      // queues until the outcome is known.
      put(state.messageQueue, arg, arg.messageDetails);
    })
    .addCase(sendMessage.fulfilled, (state, { payload, meta: { arg } }) => {
      // The request still names the conversation it was sent in. If "a" became part of "b"
      // meanwhile, the entry now stands under "b", and looking under "a" would leave it on its way
      // for ever.
      const place = placeNow(state, arg);
      take(state.messageQueue, place);
      take(state.failedMessagesQueue, place);
      put(state.sentMessagesQueue, place, payload.messageDetails);
    })
    .addCase(sendMessage.rejected, (state, { meta: { arg } }) => {
      const place = placeNow(state, arg);
      take(state.messageQueue, place);
      // The request is rewritten too, so that another attempt goes to the conversation that is
      // left.
      put(state.failedMessagesQueue, place, movedRequest(arg, place.conversationId));
    })
    .addCase(discardFailedMessage, (state, { payload }) => {
      take(state.failedMessagesQueue, payload);
    })
    .addCase(conversationMoved, (state, { payload: { from, to } }) => {
      // Keeps every chain one step long: with a → b noted, a move b → c turns it into a → c. idNow
      // looks up only once and relies on this.
      for (const [id, successor] of Object.entries(state.successors)) {
        if (successor === from) state.successors[id] = to;
      }
      state.successors[from] = to;
      const { messageQueue, sentMessagesQueue, failedMessagesQueue } = state;
      // Either side may be missing, which spreads as nothing. What already stands under the new
      // conversation is kept.
      for (const queue of [messageQueue, sentMessagesQueue] as Queue<object>[]) {
        queue[to] = { ...queue[to], ...queue[from] };
        delete queue[from];
      }
      // These entries are whole requests that name their conversation themselves, so changing the
      // key alone would send them to the old one.
      for (const request of Object.values(failedMessagesQueue[from] ?? {})) {
        const moved = movedRequest(request, to);
        put(failedMessagesQueue, moved, moved);
      }
      delete failedMessagesQueue[from];
    })
    .addCase(conversationLost, (state, { payload }) => {
      // idNow then still gives the id itself, so the messages stay where they are.
      state.successors[payload] = "";
    })
    .addMatcher(beginsSession, (state) => ({ ...state, ...nothingOpen }));
});

/** A message may outlast the conversation in which it was sent. */
const placeNow = (state: Successors, { conversationId, messageId }: Place): Place => ({
  conversationId: idNow(state, conversationId),
  messageId,
});

function put<Entry>(queue: Queue<Entry>, { conversationId, messageId }: Place, entry: Entry) {
  queue[conversationId] = { ...queue[conversationId], [messageId]: entry };
}

/**
 * Does nothing where the conversation or the message is not in the queue, as for a first attempt
 * that never failed.
 */
function take(queue: Queue<unknown>, { conversationId, messageId }: Place) {
  delete queue[conversationId]?.[messageId];
}
