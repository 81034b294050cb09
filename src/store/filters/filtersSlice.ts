/*
 * Holds the chosen view, its conditions, the sort order and the conversation counts. Plain actions
 * set the choice; the loads bring views and counts, with a load state kept beside each result.
 * Whatever replaces the conditions goes through `takeFilters`, so that the tabs don't show numbers
 * counted for other conditions. A fresh list of views can also change or replace the selected one.
 * A new session resets everything but the sort order.
 */
import { createReducer, original } from "@reduxjs/toolkit";
import { defaultCounts, SORTING_TYPE_NEWEST_VALUE, type SortingType } from "@/foundation/constants";
import type { FilterCondition, ViewRecord } from "@/foundation/records/view";
import { isSameValue } from "@/foundation/takeNewer";
import { idle, type LoadState, trackLoad, trackLoads } from "../asyncAction";
import { beginsSession } from "../screens/newSession";
import { ALL_OPEN_VIEW } from "../views/builtInViews";
import {
  clearCounts,
  modifyCount,
  setFilters,
  setSortBy,
  setView,
  toggleHasCustomFilters,
} from "./actions";
import { getCounts, getCountsByStatus, myLiveUnreadCounts, type StatusCounts } from "./counts";
import { getCustomViews } from "./customViews";

interface FiltersState {
  selectedView: ViewRecord;
  /** Those of the selected view, unless `hasCustomFilters`. */
  selectedFilters: FilterCondition[];
  /**
   * While true, a changed view passes on its name but not its conditions. It falls to false when
   * the view is no longer listed.
   */
  hasCustomFilters: boolean;
  sortBy: SortingType;
  customViews: ViewRecord[];
  getcustomviews: LoadState;

  /** Conversations per view id. */
  counts: Partial<Record<string, number>>;
  /**
   * `loading` is true only while no count is known at all; a recount in the background doesn't
   * show.
   */
  getcounts: LoadState;
  currentViewCounts: StatusCounts;
  /** The numbers of the tabs come together: without these, `selectedFilters` are not counted yet. */
  liveChannelsCounts?: StatusCounts;
  ticketChannelsCounts?: StatusCounts;
  myConversationCounts?: StatusCounts;
  getcountsByStatus: LoadState;
  myLiveUnreadCounts: LoadState & { count: number };
}

const initialState: FiltersState = {
  selectedView: ALL_OPEN_VIEW,
  selectedFilters: ALL_OPEN_VIEW.filters,
  hasCustomFilters: false,
  sortBy: SORTING_TYPE_NEWEST_VALUE,
  customViews: [],
  getcustomviews: idle,
  counts: {},
  getcounts: idle,
  currentViewCounts: defaultCounts,
  getcountsByStatus: idle,
  myLiveUnreadCounts: { count: 0, ...idle },
};

/**
 * Numbers belong to the conditions they were counted for, so a new list of conditions drops them,
 * even one with equal content.
 */
function takeFilters(state: FiltersState, filters: FilterCondition[]): void {
  // Reading `state.selectedFilters` would give a draft, which is never identical to the list
  // passed in. `original` gives the list as it was stored.
  if (filters !== original(state)?.selectedFilters) {
    state.currentViewCounts = defaultCounts;
    // Clearing this one is enough to mark the tabs as not counted; the other two keep their old
    // numbers until the next answer.
    state.liveChannelsCounts = undefined;
  }
  state.selectedFilters = filters;
}

export const filtersReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setView, (state, { payload }) => {
      state.selectedView = payload;
    })
    .addCase(setFilters, (state, { payload }) => takeFilters(state, payload))
    .addCase(setSortBy, (state, { payload }) => {
      state.sortBy = payload;
    })
    .addCase(toggleHasCustomFilters, (state, { payload }) => {
      state.hasCustomFilters = payload;
    })
    .addCase(clearCounts, (state) => {
      state.counts = {};
    })
    .addCase(modifyCount, ({ currentViewCounts, counts }, { payload }) => {
      const { operation, count, currentViewCountsKey = "", customViewsid = "" } = payload;
      if (operation !== "+") return;
      const bucket = currentViewCounts[currentViewCountsKey];
      if (bucket) bucket.doc_count += count;
      // An id without a count gets none: starting it at 1 would pass off a single new conversation
      // as the total.
      const known = counts[customViewsid];
      if (known !== undefined) counts[customViewsid] = known + count;
    });

  trackLoads(builder, { customViews: getCustomViews });
  trackLoad(
    builder,
    getCounts,
    (state) => state.getcounts,
    (state, counts) => {
      // Merged, not replaced: a view that the answer leaves out keeps its number.
      Object.assign(state.counts, counts);
    },
  );
  trackLoad(
    builder,
    getCountsByStatus,
    (state) => state.getcountsByStatus,
    (state, counts) => {
      // The answer is keyed by the names of the state's own fields, so its keys must match them.
      Object.assign(state, counts);
    },
  );
  trackLoad(
    builder,
    myLiveUnreadCounts,
    (state) => state.myLiveUnreadCounts,
    (state, count) => {
      // An undefined result leaves the last number in place, while 0 is a result and is taken.
      if (count !== undefined) state.myLiveUnreadCounts.count = count;
    },
  );

  // Matchers run after the case reducers and in the order they were added, so the `loading` set
  // here stands over what the trackers above made of the same action.
  builder
    .addMatcher(getCounts.pending.match, (state) => {
      // Known counts stay to be read while they are counted again.
      state.getcounts.loading = Object.keys(state.counts).length === 0;
    })
    .addMatcher(getCustomViews.fulfilled.match, (state, { payload }) => {
      const listed = payload.find(({ id }) => id === state.selectedView.id);
      // The conditions of the built-in views stand in the app; the service keeps their order only.
      if (state.selectedView.system || listed?.system) return;
      // A colleague may have changed the view that the inbox shows, or deleted it.
      const newest = listed ?? ALL_OPEN_VIEW;
      // Keeps the object that is there when nothing differs, so whatever compares by identity sees
      // no change.
      if (isSameValue(newest, state.selectedView)) return;
      state.selectedView = newest;
      // Has to come before the next check: once a deleted view has cleared the flag, the
      // conditions of the fallback are taken too.
      state.hasCustomFilters &&= listed !== undefined;
      // A mere change of name stops here. `takeFilters` compares by identity and would drop the
      // counts for an equal list.
      if (!state.hasCustomFilters && !isSameValue(newest.filters ?? [], state.selectedFilters))
        takeFilters(state, newest.filters ?? []);
    })
    .addMatcher(beginsSession, ({ sortBy }) => ({ ...initialState, sortBy }));
});
