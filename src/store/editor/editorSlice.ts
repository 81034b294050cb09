import { createAction, createReducer } from "@reduxjs/toolkit";
import { conversationMoved } from "../conversations/merging";
import { type MessageSendRequest, movedRequest } from "../conversations/messageRequest";
import { discardFailedMessage, sendMessage } from "../conversations/sendMessage";
import { contentSaved, type Drafts, draftRemoved, writingContinued } from "./drafts";
import { type DraftExtras, extrasOf, hasTextOrFiles, isSameContent } from "./editorContent";
import { nameOf } from "./owner";
import { sendDraft } from "./sendDraft";

/** What an agent has written and the service may not have. It survives a restart. */
interface EditorState {
  /** By owner and then by conversation. */
  savedEditorContent: Record<string, Drafts>;
  /** From the moment they leave the editor until they have arrived, by message id. */
  unsentMessages: Record<string, MessageSendRequest>;
  /** The ids of conversations that the service may have begun without saying so, by their purpose. */
  unconfirmedConversations: Record<string, string>;
  /** What the service does not keep of its drafts, by their ids. */
  draftExtras: Record<string, DraftExtras>;
  /** The times of drafts that the service may hold although their text is on the device, by place. */
  unconfirmedDrafts: Record<string, number>;
}

/** Some drafts are never edited again, or only by a colleague. */
const EXTRAS_KEPT = 100;

/** Without an id nothing is open any more. */
export const conversationBegun = createAction<{ purpose: string; id?: string }>(
  "editor/conversationBegun",
);

/** Without a time the draft is settled. */
export const draftTried = createAction<{ place: string; createdAt?: number }>("editor/draftTried");

const initialState: EditorState = {
  savedEditorContent: {},
  unsentMessages: {},
  unconfirmedConversations: {},
  draftExtras: {},
  unconfirmedDrafts: {},
};

export const editorReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(contentSaved, ({ savedEditorContent }, { payload: { owner, id, content } }) => {
      savedEditorContent[owner] = { ...savedEditorContent[owner], [id]: content };
    })
    .addCase(draftRemoved, ({ savedEditorContent }, { payload: { owner, id } }) => {
      delete savedEditorContent[owner]?.[id];
    })
    .addCase(conversationBegun, ({ unconfirmedConversations }, { payload: { purpose, id } }) => {
      if (id) unconfirmedConversations[purpose] = id;
      else delete unconfirmedConversations[purpose];
    })
    .addCase(draftTried, ({ unconfirmedDrafts }, { payload: { place, createdAt } }) => {
      if (createdAt) unconfirmedDrafts[place] = createdAt;
      else delete unconfirmedDrafts[place];
    })
    .addCase(conversationMoved, (state, { payload: { owner, from, to } }) => {
      for (const [key, draft] of Object.entries(state.savedEditorContent[owner] ?? {})) {
        if ((draft.conversationId ?? key) === from) draft.conversationId = to;
      }
      for (const [id, request] of Object.entries(state.unsentMessages)) {
        if (request.conversationId === from) state.unsentMessages[id] = movedRequest(request, to);
      }
    })
    .addCase(writingContinued, (state, { payload: { owner, from, to } }) => {
      const drafts = state.savedEditorContent[owner] ?? {};
      const moved = drafts[from];
      const there = drafts[to];
      // Texts of two conversations may be for other eyes: what stands there stays by itself.
      if (moved?.conversationId !== to || (there && hasTextOrFiles(there))) return;
      drafts[to] = { ...moved, conversationId: undefined };
      delete drafts[from];
      const [before, now] = [from, to].map((key) => nameOf({ owner, key })) as [string, string];
      const createdAt = state.unconfirmedDrafts[before];
      if (createdAt) state.unconfirmedDrafts[now] = createdAt;
      delete state.unconfirmedDrafts[before];
    })
    .addCase(sendDraft.fulfilled, (state, { payload: { owner, key, value, created } }) => {
      const drafts = state.savedEditorContent[owner];
      // What was typed meanwhile stays.
      if (drafts && isSameContent(drafts[key], value)) delete drafts[key];
      const extras = extrasOf(value);
      if (!created?.id || !extras) return;
      const latest = Object.entries(state.draftExtras).slice(1 - EXTRAS_KEPT);
      state.draftExtras = Object.fromEntries([...latest, [created.id, extras]]);
    })
    .addCase(sendMessage.pending, ({ unsentMessages }, { meta: { arg } }) => {
      unsentMessages[arg.messageId] = arg;
    })
    .addCase(sendMessage.fulfilled, ({ unsentMessages }, { meta: { arg } }) => {
      delete unsentMessages[arg.messageId];
    })
    .addCase(discardFailedMessage, ({ unsentMessages }, { payload }) => {
      delete unsentMessages[payload.messageId];
    });
});
