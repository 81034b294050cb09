import { createAction } from "@reduxjs/toolkit";

/** Empties the counts of the views; the views themselves stay. */
export const clearCounts = createAction("filters/clear");
