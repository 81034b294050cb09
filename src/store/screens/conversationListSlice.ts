/*
 * Keeps the selection for acting on several conversations at once. Selecting adds or removes
 * single ids, and each new list from the inbox cuts the selection down to the rows it contains.
 * Leaving the mode or beginning a session empties it.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { setConversationData } from "./inboxSlice";
import { beginsSession } from "./newSession";

interface ConversationListState {
  multiSelectActive: boolean;
  /** Ids in the order in which they were selected. */
  selectedConversations: string[];
}

const initialState: ConversationListState = { multiSelectActive: false, selectedConversations: [] };

const conversationList = createSlice({
  name: "conversationList",
  initialState,
  reducers: {
    toggleMultiSelect(state, { payload }: PayloadAction<boolean>) {
      state.multiSelectActive = payload;
      if (!payload) state.selectedConversations = [];
    },
    // The array is taken out of the draft, so it has to be changed in place; assigning to the name
    // would not reach the state.
    toggleConversationSelection({ selectedConversations }, { payload }: PayloadAction<string>) {
      const at = selectedConversations.indexOf(payload);
      if (at < 0) selectedConversations.push(payload);
      else selectedConversations.splice(at, 1);
    },
  },
  extraReducers: (builder) => {
    // A row that leaves the list leaves the selection.
    builder.addCase(setConversationData, (state, { payload }) => {
      if (!state.selectedConversations.length) return;
      const listed = new Set(payload.conversationData.map(({ id }) => id));
      const staying = state.selectedConversations.filter((id) => listed.has(id));
      // The filter makes a new array even if nothing has left, and storing that would look like a
      // change to whoever reads the selection.
      if (staying.length < state.selectedConversations.length)
        state.selectedConversations = staying;
    });
    builder.addMatcher(beginsSession, () => initialState);
  },
});

export const { toggleMultiSelect, toggleConversationSelection } = conversationList.actions;
export const conversationListReducer = conversationList.reducer;
