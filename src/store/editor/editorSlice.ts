import { createAction, createReducer } from "@reduxjs/toolkit";
import { type Customer, conversationMoved } from "../conversations/merging";
import { type MessageSendRequest, movedRequest } from "../conversations/messageRequest";
import { discardFailedMessage, sendMessage } from "../conversations/sendMessage";
import {
  contentSaved,
  conversationOpened,
  customerChanged,
  type Drafts,
  draftRemoved,
} from "./drafts";
import {
  type DraftExtras,
  type EditorContent,
  extrasOf,
  hasTextOrFiles,
  isSameContent,
} from "./editorContent";
import { nameOf } from "./owner";
import { sendDraft } from "./sendDraft";
import { moveNotes, noteSettled, noteWritten, type UnsentNotes } from "./unsentNotes";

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
  /** By the ids of their conversations, to find these again where they have been merged. */
  customers: Record<string, Customer & { owner: string }>;
  unsentNotes: UnsentNotes;
}

/** As many conversations may lie over one another on the screen, or have a mail that can be taken back. */
const CUSTOMERS_KEPT = 20;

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
  customers: {},
  unsentNotes: {},
};

/** Those to whom or about whom something is unsent, and the latest. */
function withoutForgotten(state: EditorState, opened: string): EditorState["customers"] {
  const drafts = Object.values(state.savedEditorContent).flatMap(Object.values<EditorContent>);
  const written = new Set([
    ...drafts.map(({ conversationId }) => conversationId),
    ...Object.values(state.unsentMessages).map(({ conversationId }) => conversationId),
  ]);
  const noted = new Set(Object.values(state.unsentNotes).flatMap(Object.keys));
  const others = Object.entries(state.customers).filter(([id]) => id !== opened);
  return Object.fromEntries(
    others.filter(
      ([id, customer], place) =>
        written.has(id) || noted.has(customer.id ?? "") || place > others.length - CUSTOMERS_KEPT,
    ),
  );
}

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
      // The next merge may come before the agent has opened it.
      const customer = state.customers[from];
      if (customer) state.customers[to] ??= customer;
      for (const draft of Object.values(state.savedEditorContent[owner] ?? {})) {
        if (draft.conversationId === from) draft.conversationId = to;
      }
      for (const [id, request] of Object.entries(state.unsentMessages)) {
        if (request.conversationId === from) state.unsentMessages[id] = movedRequest(request, to);
      }
    })
    .addCase(noteWritten, ({ unsentNotes }, { payload: { owner, key, ...note } }) => {
      const { sent } = unsentNotes[owner]?.[key] ?? {};
      unsentNotes[owner] = { ...unsentNotes[owner], [key]: { sent, ...note } };
    })
    .addCase(noteSettled, ({ unsentNotes }, { payload: { owner, key, text } }) => {
      const unsent = unsentNotes[owner]?.[key];
      if (unsent?.text === text) delete unsentNotes[owner]?.[key];
      // What was typed meanwhile stays.
      else if (unsent) {
        unsent.before = text;
        // Without the saved words it is another note, and must not take their place.
        if (!unsent.text.includes(text)) delete unsent.sent;
      }
    })
    .addCase(conversationOpened, (state, { payload: { owner, id, customer } }) => {
      // Nobody has told an app that was closed.
      moveNotes(state.unsentNotes, [state.customers[id]?.id], customer.id);
      state.customers = { ...withoutForgotten(state, id), [id]: { ...customer, owner } };
      const drafts = state.savedEditorContent[owner] ?? {};
      const there = drafts[id];
      if (there && hasTextOrFiles(there)) return;
      const waiting = Object.entries(drafts).find(
        ([key, content]) =>
          content.conversationId === id &&
          hasTextOrFiles(content) &&
          // The service may have one that has been tried: it becomes a draft there.
          !state.unconfirmedDrafts[nameOf({ owner, key })],
      );
      if (!waiting) return;
      const [key, content] = waiting;
      drafts[id] = content;
      delete drafts[key];
    })
    .addCase(customerChanged, ({ customers, unsentNotes }, { payload: { ids, customer } }) => {
      const changed = Object.values(customers).filter(({ id, cookieId }) =>
        [id, cookieId].some((one) => one && ids.includes(one)),
      );
      moveNotes(unsentNotes, [...ids, ...changed.map(({ id }) => id)], customer.id);
      for (const known of changed) Object.assign(known, customer);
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
