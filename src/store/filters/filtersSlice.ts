import { createReducer } from "@reduxjs/toolkit";
import type { ViewRecord } from "@/foundation/records/view";
import { clearCounts } from "./actions";

interface FiltersState {
  customViews: ViewRecord[];
  /** Conversations per view id. */
  counts: Record<string, number>;
}

const initialState: FiltersState = { customViews: [], counts: {} };

export const filtersReducer = createReducer(initialState, (builder) => {
  builder.addCase(clearCounts, (state) => {
    state.counts = {};
  });
});
