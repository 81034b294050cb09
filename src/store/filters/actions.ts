import { createAction } from "@reduxjs/toolkit";
import type { SortingType } from "@/foundation/constants";
import type { FilterCondition, ViewRecord } from "@/foundation/records/view";
import type { Thunk } from "../store";

export const setView = createAction<ViewRecord>("filter/setView");
export const setFilters = createAction<FilterCondition[]>("filter/setFilters");
export const setSortBy = createAction<SortingType>("filter/setSortBy");
/** Says whether the filters differ from those of the view; it takes the value, it flips nothing. */
export const toggleHasCustomFilters = createAction<boolean>("filter/toggleHasCustomFilters");

/** Shows the conversations of a view, without filters of the agent's own. */
export const selectView =
  (view: ViewRecord): Thunk =>
  (dispatch) => {
    dispatch(setView(view));
    dispatch(setFilters(view.filters ?? []));
    dispatch(toggleHasCustomFilters(false));
  };

export interface CountChange {
  /** The id of a view, built-in or custom. */
  customViewsid?: string;
  /** A status. */
  currentViewCountsKey?: string;
  count: number;
  /** Only "+" changes anything. */
  operation: string;
}

/** Counts a conversation that has just arrived, until the service counts again. */
export const modifyCount = createAction<CountChange>("filter/modifyCount");

/** Empties the counts of the views; the views themselves stay. */
export const clearCounts = createAction("filters/clear");
