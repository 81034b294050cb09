/*
 * Keeps the inbox's conversations in one list per status. setConversationData replaces the list of
 * its status and leaves the others alone; the slice of the selection listens to the same action.
 */
import { createAction } from "@reduxjs/toolkit";
import type { ConversationStatus } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { workspaceReducer } from "../workspace/workspaceReducer";

export const setConversationData = createAction<{
  status: ConversationStatus;
  conversationData: ConversationRecord[];
}>("inbox/setConversationData");

/** The conversations of each status, in the order in which the inbox shows them. */
type InboxState = Record<ConversationStatus, ConversationRecord[]>;

const initialState: InboxState = { OPEN: [], CLOSED: [], SNOOZED: [] };

export const inboxReducer = workspaceReducer(initialState, (builder) => {
  builder.addCase(setConversationData, (state, { payload }) => {
    // Nothing is merged: a conversation that the payload lacks is gone from this status.
    state[payload.status] = payload.conversationData;
  });
});
