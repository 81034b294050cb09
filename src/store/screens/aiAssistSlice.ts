/*
 * Holds one flag, which takes the value of the payload: despite its name, toggleAiAssist called
 * twice with true leaves it true.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";

const aiAssist = createSlice({
  name: "aiAssist",
  /** Whether the conversation shows the assistant's panel. */
  initialState: { visible: true },
  reducers: {
    toggleAiAssist(state, { payload }: PayloadAction<boolean>) {
      state.visible = payload;
    },
  },
});

export const { toggleAiAssist } = aiAssist.actions;
export const aiAssistReducer = aiAssist.reducer;
