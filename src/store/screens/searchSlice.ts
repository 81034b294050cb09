import { createSlice, type PayloadAction } from "@reduxjs/toolkit";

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
      state.previousSearches.push(payload);
    },
    resetPreviousSearch(state) {
      state.previousSearches = [];
    },
  },
});

export const { addToPreviousSearch, resetPreviousSearch } = search.actions;
export const searchReducer = search.reducer;
