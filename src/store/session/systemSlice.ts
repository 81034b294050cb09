import { createSlice, type PayloadAction } from "@reduxjs/toolkit";

const system = createSlice({
  name: "system",
  initialState: {
    /** While true the signed-in home shows a loader instead of its tabs. */
    loading: true,
    /** This run began with a sign-in on the sign-in screen. */
    fromLoginFlow: false,
    /** Screens that hold lists load them again when it changes. */
    triggertRefresh: 0,
    /** The same for the screen alone that the agent looks at. */
    frontRefresh: 0,
  },
  reducers: {
    setSystemParams(state, { payload }: PayloadAction<{ loading?: boolean }>) {
      state.loading = payload.loading ?? false;
    },
    setFromLoginFlow(state, { payload }: PayloadAction<{ fromLoginFlow: boolean }>) {
      state.fromLoginFlow = payload.fromLoginFlow;
    },
    refreshData(state) {
      state.triggertRefresh += 1;
    },
    refreshFront(state) {
      state.frontRefresh += 1;
    },
  },
});

export const { setSystemParams, setFromLoginFlow, refreshData, refreshFront } = system.actions;
export const systemReducer = system.reducer;
