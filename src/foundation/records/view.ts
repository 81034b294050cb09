import type { ViewIconSource } from "../icons/viewIcons";

/** One condition of a view's filter list. A few built-in views hold a single value in `values`. */
export interface FilterCondition {
  property: string;
  values?: unknown;
  operator?: string;
  filterBy?: string;
  valueType?: string;
}

/** The one value of a condition on a date. */
export interface DateRangeValue {
  operator: string;
  /** Milliseconds: one for "before" and "after", two for "between", else none. */
  values: number[];
}

export interface ViewRecord {
  id: string;
  name?: string;
  emoji?: string;
  filters?: FilterCondition[];
  system?: boolean;
  icon?: ViewIconSource;
  isChannelView?: boolean;
  sharing?: { type?: string; sharedWith?: string[] };
  [field: string]: unknown;
}

/** Which conversations the signed-in agent may be told about. */
export interface PermissionFilters {
  agentIds: string[] | string;
  agentRole?: string | (string | undefined)[];
}
