import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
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
    toggleConversationSelection({ selectedConversations }, { payload }: PayloadAction<string>) {
      const at = selectedConversations.indexOf(payload);
      if (at < 0) selectedConversations.push(payload);
      else selectedConversations.splice(at, 1);
    },
  },
  extraReducers: (builder) => {
    builder.addMatcher(beginsSession, () => initialState);
  },
});

export const { toggleMultiSelect, toggleConversationSelection } = conversationList.actions;
export const conversationListReducer = conversationList.reducer;
