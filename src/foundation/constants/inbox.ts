export const OPEN = "OPEN";
export const SNOOZED = "SNOOZED";
export const CLOSED = "CLOSED";
export const ALL = "all";
/** Sent as `status` of a count request, like `TICKETS`, although it is no status. */
export const LIVE = "live";
export const TICKETS = "tickets";
export const MINE = "mine";

export type InboxTab =
  | typeof OPEN
  | typeof SNOOZED
  | typeof CLOSED
  | typeof ALL
  | typeof LIVE
  | typeof TICKETS
  | typeof MINE;

/** Values of the agent's `activeTabFilterType`: which tabs the inbox shows. */
export const CHATS_TICKETS_TAB_TYPE = "all+chats+tickets";
export const SNOOZED_CLOSED_TAB_TYPE = "open+snoozed+closed";

export const defaultCounts = {
  OPEN: { doc_count: 0, key: OPEN },
  SNOOZED: { doc_count: 0, key: SNOOZED },
  CLOSED: { doc_count: 0, key: CLOSED },
} as const;

export const DETAILED_LAYOUT = "detailed";
/** The layout of an agent whose `layout` is absent or unknown. */
export const FOCUSED_LAYOUT = "focused";
export const LATOUT_OPTIONS: readonly string[] = [DETAILED_LAYOUT, FOCUSED_LAYOUT];

export const SORTING_TYPE_NEWEST_VALUE = "newest";
export const SORTING_TYPE_OLDEST_VALUE = "oldest";
export const SORTING_TYPE_UPDATED_AT_VALUE = "updated";
export const SORTING_TYPE_WAITING_LONGEST_VALUE = "waiting_longest";
export const SORTING_TYPE_PRIORITY_FIRST_VALUE = "priority_first";

export type SortingType =
  | typeof SORTING_TYPE_NEWEST_VALUE
  | typeof SORTING_TYPE_OLDEST_VALUE
  | typeof SORTING_TYPE_UPDATED_AT_VALUE
  | typeof SORTING_TYPE_WAITING_LONGEST_VALUE
  | typeof SORTING_TYPE_PRIORITY_FIRST_VALUE;
