/*
 * Holds one flag that follows the payload. It does not count links, so the last value dispatched
 * holds, however many are under way.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";

const deepLink = createSlice({
  name: "deepLink",
  /** True while a link is being resolved. */
  initialState: { loading: false },
  reducers: {
    setDeepLinkLoading(state, { payload }: PayloadAction<{ loading: boolean }>) {
      state.loading = payload.loading;
    },
  },
});

export const { setDeepLinkLoading } = deepLink.actions;
export const deepLinkReducer = deepLink.reducer;
