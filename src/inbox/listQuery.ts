import { ALL, type InboxTab, OPEN, type SortingType } from "@/foundation/constants";
import {
  getTransformedOtherFiltersForConvo,
  returnSortKeyandOrder,
  type SortOrder,
} from "@/foundation/filters/inboxTabs";
import { getPermissionFilters } from "@/foundation/filters/permissions";
import { transformFilters } from "@/foundation/filters/transformFilters";
import type { FilterCondition, PermissionFilters } from "@/foundation/records/view";

/** What the service is asked for a list of conversations. */
export interface ConversationListQuery {
  filters: {
    /** Always this one; the status that is wanted travels in `statusViewFilter`. */
    status: typeof OPEN;
    sortKey: string;
    sortOrder: SortOrder["order"];
    assignee: typeof ALL;
    /** How many rows are there already. */
    count: number;
    moreFilters: { user: false; lead: false };
    otherFilters: FilterCondition[];
    searchQuery: string;
    searchType: "CUSTOMER" | "CONVERSATIONS";
    /** Empty for every status. */
    statusViewFilter: string;
    permissionFilters: PermissionFilters;
    /** Without it the service decides. */
    size?: number;
    isSearchbarOpen: false;
  };
}

type Choice = Pick<
  ConversationListQuery["filters"],
  "count" | "otherFilters" | "searchQuery" | "searchType" | "statusViewFilter" | "size"
>;

const NEWEST_FIRST: SortOrder = { key: "lastMessageTime", order: "desc" };

const listQuery = (choice: Choice, { key, order } = NEWEST_FIRST): ConversationListQuery => ({
  filters: {
    status: OPEN,
    sortKey: key,
    sortOrder: order,
    assignee: ALL,
    count: choice.count,
    moreFilters: { user: false, lead: false },
    otherFilters: choice.otherFilters,
    searchQuery: choice.searchQuery,
    searchType: choice.searchType,
    statusViewFilter: choice.statusViewFilter,
    permissionFilters: getPermissionFilters(),
    size: choice.size,
    isSearchbarOpen: false,
  },
});

interface InboxPage {
  status: string;
  tab: InboxTab;
  /** As the agent has chosen them. */
  filters: FilterCondition[];
  sortBy: SortingType;
  count: number;
  size: number;
}

export function inboxQuery({ status, tab, filters, sortBy, count, size }: InboxPage) {
  const choice: Choice = {
    count,
    otherFilters: getTransformedOtherFiltersForConvo(tab, transformFilters(filters)),
    searchQuery: "",
    searchType: "CUSTOMER",
    statusViewFilter: status,
    size,
  };
  return listQuery(choice, returnSortKeyandOrder(sortBy));
}

/** Conversations that match a text, the newest first, after the `count` that are shown already. */
export function searchQuery(text: string, count: number): ConversationListQuery {
  return listQuery({
    count,
    otherFilters: [{ filterBy: "search", property: "search", values: text }],
    searchQuery: text,
    searchType: "CONVERSATIONS",
    statusViewFilter: "",
  });
}
