import { createAction, createReducer } from "@reduxjs/toolkit";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { beginsSession } from "../screens/newSession";
import type { MessageDetails, MessageSendRequest, Place, SentMessage } from "./messageRequest";
import { discardFailedMessage, sendMessage } from "./sendMessage";

export const SetSelectedConversation = createAction<ConversationRecord>(
  "conversation/SetSelectedConversation",
);
export const insertEmbed = createAction<string>("conversation/insertEmbed");
export const setSpecialKeyData = createAction<string>("conversation/setSpecialKeyData");

/** By conversation and then by message id. */
type Queue<Entry> = Record<string, Record<string, Entry>>;

interface ConversationsState {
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
      put(state.messageQueue, arg, arg.messageDetails);
    })
    .addCase(sendMessage.fulfilled, (state, { payload, meta: { arg } }) => {
      take(state.messageQueue, arg);
      take(state.failedMessagesQueue, arg);
      put(state.sentMessagesQueue, arg, payload.messageDetails);
    })
    .addCase(sendMessage.rejected, (state, { meta: { arg } }) => {
      take(state.messageQueue, arg);
      put(state.failedMessagesQueue, arg, arg);
    })
    .addCase(discardFailedMessage, (state, { payload }) => {
      take(state.failedMessagesQueue, payload);
    })
    .addMatcher(beginsSession, (state) => ({ ...state, ...nothingOpen }));
});

function put<Entry>(queue: Queue<Entry>, { conversationId, messageId }: Place, entry: Entry) {
  queue[conversationId] = { ...queue[conversationId], [messageId]: entry };
}

function take(queue: Queue<unknown>, { conversationId, messageId }: Place) {
  delete queue[conversationId]?.[messageId];
}
