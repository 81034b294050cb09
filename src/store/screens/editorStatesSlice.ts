import { createSlice, type PayloadAction } from "@reduxjs/toolkit";

const initialState = {
  /** Each increase asks the reply editor to take the focus. A reset to 0 asks for nothing. */
  focus: 0,
  /** Each increase asks it to give the focus up. */
  blur: 0,
  /** The top of the caret, as the editor last reported it. */
  editorTopBound: 13,
  /** The height of the editor's content, likewise. */
  editorHeight: 50,
};

const editorStates = createSlice({
  name: "editorStates",
  initialState,
  reducers: {
    focusEditorAction(state) {
      state.focus += 1;
    },
    blurEditorAction(state) {
      state.blur += 1;
    },
    resetEditorState: () => initialState,
    setEditorHeight(state, { payload }: PayloadAction<{ editorHeight: number }>) {
      state.editorHeight = payload.editorHeight;
    },
    setEditorBounds(state, { payload }: PayloadAction<{ top: number }>) {
      state.editorTopBound = payload.top;
    },
  },
});

export const {
  focusEditorAction,
  blurEditorAction,
  resetEditorState,
  setEditorHeight,
  setEditorBounds,
} = editorStates.actions;
export const editorStatesReducer = editorStates.reducer;
