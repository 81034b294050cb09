/*
 * Carries whether the workspace counts as loaded; a sign-out sets it false.
 */
import { createAction } from "@reduxjs/toolkit";

export const setAppLoaded = createAction<boolean>("startup/setAppLoaded");
