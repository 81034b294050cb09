import type { ConversationStatus } from "@/foundation/constants";
import type { FilterCondition } from "@/foundation/records/view";

export const CHANNEL_FILTERS = "Channel";
export const BRANDS_FILTERS = "Brands";
export const AGENT_FILTERS = "Agent";
export const TAGS_FILTERS = "Tags";
export const EXCLUDE_TAGS_FILTERS = "Exclude Tags";
export const FB_INSTA_PAGES = "Facebook/Instagram Pages";
export const TOPICS_FILTERS = "Topics";
export const PRIOIRITY_FILTERS = "Priority";
export const EMAILS_FILTERS = "Emails";
export const USER_TYPE_FILTERS = "User type";
export const CREATED_DATE_FILTERS = "Created Date";
export const CLOSED_DATE_FILTERS = "Closed Date";
export const LAST_REPLY_FILTERS = "Last Reply";
export const STATUS_FILTERS = "Status";

export type ListSelection =
  | "channelFilters"
  | "brandsFilters"
  | "agentFilters"
  | "tagsFilters"
  | "excludeTagsFilters"
  | "fbInstaPagesFilters"
  | "topicsFilters"
  | "priorityFilters"
  | "emailsFilters"
  | "userTypeFilters"
  | "lastreplyFilters";
export type DateSelection = "createdDateFilters" | "closedDateFilters";

/** What the agent has chosen, kind by kind. */
export type FilterSelections = Record<ListSelection, string[]> &
  Record<DateSelection, FilterCondition> & {
    /** The status that the inbox shows. */
    statusFilters?: ConversationStatus;
  };

interface ListKind {
  name: string;
  selection: ListSelection;
  /** Of the condition that the choice becomes. */
  property: string;
  /** Among the conditions of a list. Views are compared with what was saved, so it must not change. */
  place: number;
  /** Its number may be unknown without the others being so. */
  isOptional?: true;
}
interface DateKind extends Omit<ListKind, "selection"> {
  selection: DateSelection;
}
interface StatusKind {
  name: typeof STATUS_FILTERS;
  selection: "statusFilters";
  property?: undefined;
}
export type ConditionKind = ListKind | DateKind;
export type FilterKind = ConditionKind | StatusKind;

const CONDITION_KINDS: readonly ConditionKind[] = [
  { name: CHANNEL_FILTERS, selection: "channelFilters", property: "type", place: 1 },
  { name: BRANDS_FILTERS, selection: "brandsFilters", property: "appClientId", place: 2 },
  { name: AGENT_FILTERS, selection: "agentFilters", property: "assignee", place: 11 },
  { name: TAGS_FILTERS, selection: "tagsFilters", property: "tags", place: 3 },
  {
    name: EXCLUDE_TAGS_FILTERS,
    selection: "excludeTagsFilters",
    property: "excludeTags",
    place: 4,
    isOptional: true,
  },
  {
    name: FB_INSTA_PAGES,
    selection: "fbInstaPagesFilters",
    property: "fbInstaPage",
    place: 5,
    isOptional: true,
  },
  {
    name: TOPICS_FILTERS,
    selection: "topicsFilters",
    property: "scenarioId.keyword",
    place: 6,
    isOptional: true,
  },
  { name: PRIOIRITY_FILTERS, selection: "priorityFilters", property: "priority", place: 7 },
  { name: EMAILS_FILTERS, selection: "emailsFilters", property: "email", place: 8 },
  {
    name: USER_TYPE_FILTERS,
    selection: "userTypeFilters",
    property: "creatorInfo.userType",
    place: 9,
  },
  { name: CREATED_DATE_FILTERS, selection: "createdDateFilters", property: "createdAt", place: 12 },
  {
    name: CLOSED_DATE_FILTERS,
    selection: "closedDateFilters",
    property: "firstClosedAt",
    place: 13,
  },
  {
    name: LAST_REPLY_FILTERS,
    selection: "lastreplyFilters",
    property: "lastMessageSenderType",
    place: 10,
  },
];

/** All that conversations can be filtered by, in the order of the tabs. */
export const filterKinds: readonly FilterKind[] = [
  ...CONDITION_KINDS,
  { name: STATUS_FILTERS, selection: "statusFilters" },
];

/** In the order of the conditions in a list. */
export const conditionKinds = [...CONDITION_KINDS].sort((a, b) => a.place - b.place);

export const isDate = (selection: keyof FilterSelections): selection is DateSelection =>
  selection === "createdDateFilters" || selection === "closedDateFilters";

export interface AppliedFiltersCount {
  name: string;
  count?: number;
}

/** The tabs before anything is counted. */
export const FILTERS_LIST: readonly AppliedFiltersCount[] = CONDITION_KINDS.map(({ name }) => ({
  name,
  count: 0,
}));

/** The tabs, each with the number of values that are chosen in it. */
export function getAppliedFiltersCounts(
  selections: Partial<FilterSelections>,
): readonly AppliedFiltersCount[] {
  const counts = CONDITION_KINDS.map(({ name, selection }) => {
    const chosen = isDate(selection) ? selections[selection]?.values : selections[selection];
    return { name, count: Array.isArray(chosen) ? chosen.length : undefined };
  });
  const isIncomplete = CONDITION_KINDS.some(
    ({ isOptional }, i) => !isOptional && counts[i]?.count === undefined,
  );
  return isIncomplete ? FILTERS_LIST : [...counts, { name: STATUS_FILTERS, count: 1 }];
}
