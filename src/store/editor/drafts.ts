import { createAction } from "@reduxjs/toolkit";
import { randomId } from "@/platform/randomId";
import type { Customer } from "../conversations/merging";
import type { RootState, Thunk } from "../store";
import type { EditorContent } from "./editorContent";
import { ownerOf } from "./owner";

export type Drafts = Record<string, EditorContent>;

const NONE: Drafts = {};

/** Stands for the conversation that an agent is about to begin. */
export const NEW_CONVERSATION_ID = "abc";

/** What the signed-in agent has written in this workspace and not sent, by conversation. */
export function savedDrafts(state: Pick<RootState, "auth" | "editor">): Drafts {
  return state.editor.savedEditorContent[ownerOf(state)] ?? NONE;
}

/** Who gets a hidden copy of all that the workspace writes. */
export const automaticBcc = ({ auth }: Pick<RootState, "auth">) =>
  auth.currentTenant.autoAddBCCEmails ?? [];

export const contentSaved = createAction<{ owner: string; id: string; content: EditorContent }>(
  "editor/setEditorContent",
);

/** Keeps a text that makes room for another one of its conversation, until it is a draft. */
export const besides = (owner: string, conversationId: string, content: EditorContent) =>
  contentSaved({ owner, id: randomId(), content: { ...content, conversationId } });

/** Before its composer comes: a text that waits for the conversation elsewhere is taken into it. */
export const conversationOpened = createAction<{ owner: string; id: string; customer: Customer }>(
  "editor/conversationOpened",
);

/** The conversations of somebody turn out to be another customer's. */
export const customerChanged = createAction<{ ids: string[]; customer: Customer }>(
  "editor/customerChanged",
);

export const draftRemoved = createAction<{ owner: string; id: string }>("editor/draftRemoved");

/** Keeps what stands in the reply editor of a conversation. */
export const setEditorContent =
  ({ id, content }: { id: string; content: Omit<EditorContent, "conversationId"> }): Thunk =>
  (dispatch, getState) => {
    const owner = ownerOf(getState());
    // An editor that closes with the session has saved its text before.
    if (!owner) return;
    // Its screen may still be there when it has become part of another one.
    const conversationId = getState().conversations.successors[id] || id;
    dispatch(contentSaved({ owner, id, content: { ...content, conversationId } }));
  };
