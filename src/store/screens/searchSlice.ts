/*
 * Remembers the searches that were made, until they are reset or a new session begins.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { beginsSession } from "./newSession";

export interface PreviousSearch {
  query: string;
  type: "CONVERSATIONS" | "CUSTOMERS";
}

interface SearchState {
  /** The oldest first. */
  previousSearches: PreviousSearch[];
}

const initialState: SearchState = { previousSearches: [] };

const search = createSlice({
  name: "search",
  initialState,
  reducers: {
    addToPreviousSearch(state, { payload }: PayloadAction<PreviousSearch>) {
      // Neither the number nor repetition is limited here: the same search made twice is stored
      // twice, and the newest is at the end.
      state.previousSearches.push(payload);
    },
    resetPreviousSearch(state) {
      state.previousSearches = [];
    },
  },
  // They name another agent's customers.
  extraReducers: (builder) => void builder.addMatcher(beginsSession, () => initialState),
});

export const { addToPreviousSearch, resetPreviousSearch } = search.actions;
export const searchReducer = search.reducer;
