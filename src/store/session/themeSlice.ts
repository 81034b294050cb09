/*
 * Keeps the name of the theme and the dark mode flag. A default counts only until a theme has a
 * name, while a later choice replaces the name.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";

interface ThemeState {
  theme?: string;
  darkMode: boolean;
}

const initialState: ThemeState = { darkMode: false };

const theme = createSlice({
  name: "theme",
  initialState,
  reducers: {
    setDefaultTheme(state, { payload }: PayloadAction<{ theme: string; darkMode: boolean }>) {
      // The first name wins: once it is set, a later default is dropped whole, its darkMode
      // included.
      if (state.theme) return;
      state.theme = payload.theme;
      state.darkMode = payload.darkMode;
    },
    changeTheme(state, { payload }: PayloadAction<{ theme?: string; darkMode?: boolean }>) {
      if (payload.theme) state.theme = payload.theme;
      // The app has one appearance, so no choice can turn the dark one on.
      if (payload.darkMode !== undefined) state.darkMode = false;
    },
  },
});

export const { setDefaultTheme, changeTheme } = theme.actions;
export const themeReducer = theme.reducer;
