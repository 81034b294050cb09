/*
 * Builds the condition that an inbox tab adds to a conversation list, and maps a sorting choice to
 * a key and a direction. The channels of the brand in the workspace configuration decide what
 * counts as live; the other known channels count as tickets. Session and configuration are read
 * from the store at each call, so a result reflects the state of that moment.
 */
import {
  allChannels,
  LIVE,
  MINE,
  SORTING_TYPE_NEWEST_VALUE,
  SORTING_TYPE_OLDEST_VALUE,
  SORTING_TYPE_PRIORITY_FIRST_VALUE,
  SORTING_TYPE_UPDATED_AT_VALUE,
  SORTING_TYPE_WAITING_LONGEST_VALUE,
  TICKETS,
} from "../constants";
import type { FilterCondition } from "../records/view";
import type { WorkspaceConfig } from "../records/workspace";
import { getSession, getWorkspaceConfig } from "../storeAccess";

export interface LiveAndTicketChannels {
  liveChannelsList: string[];
  ticketChannelsList: string[];
}

export function splitChannels(config: WorkspaceConfig | undefined): LiveAndTicketChannels {
  const brand = config?.["get/brand/single"];
  // Without this exit an unknown brand would have no live channels, and all known channels would
  // be listed as ticket channels.
  if (!brand) return { liveChannelsList: [], ticketChannelsList: [] };
  const liveChannelsList = brand.liveChannelsList ?? [];
  // Derived by exclusion: with messenger and whatsapp live, the other entries of allChannels are
  // left, in their order there.
  const ticketChannelsList = allChannels
    .map(({ value }) => value)
    .filter((type) => !liveChannelsList.includes(type));
  return { liveChannelsList, ticketChannelsList };
}

export function getLiveAndTicketChannels(): LiveAndTicketChannels {
  return splitChannels(getWorkspaceConfig());
}

export function getLiveChannelsFilters(tab: string): FilterCondition {
  const { liveChannelsList, ticketChannelsList } = getLiveAndTicketChannels();
  // Every tab but LIVE gets the ticket channels here, so the caller has to rule out the other tabs
  // first.
  return { property: "type", values: tab === LIVE ? liveChannelsList : ticketChannelsList };
}

/**
 * With nobody signed in, the condition asks for the assignee "" and is not left out.
 */
export function getAgentFilters(): FilterCondition {
  return {
    filterBy: "agent",
    property: "assignee",
    values: [getSession()?.operatorId ?? ""],
  };
}

/** The conditions of a conversation list: those of the view, then that of the inbox tab. */
export function getTransformedOtherFiltersForConvo(
  tab: string,
  conditions: FilterCondition[],
): FilterCondition[] {
  // The result is a new array in each case, so adding to it leaves the conditions of the view as
  // they were.
  if (tab === LIVE || tab === TICKETS) return [...conditions, getLiveChannelsFilters(tab)];
  if (tab === MINE) return [...conditions, getAgentFilters()];
  return [...conditions];
}

export interface SortOrder {
  key: string;
  order: "asc" | "desc";
}

/**
 * Newest and oldest share a key and differ in direction; ascending lastUserMessageTime puts the
 * customer who wrote longest ago first.
 */
const SORT_ORDERS: Readonly<Record<string, SortOrder>> = {
  [SORTING_TYPE_UPDATED_AT_VALUE]: { key: "updatedAt", order: "desc" },
  [SORTING_TYPE_WAITING_LONGEST_VALUE]: { key: "lastUserMessageTime", order: "asc" },
  [SORTING_TYPE_NEWEST_VALUE]: { key: "lastMessageTime", order: "desc" },
  [SORTING_TYPE_OLDEST_VALUE]: { key: "lastMessageTime", order: "asc" },
  [SORTING_TYPE_PRIORITY_FIRST_VALUE]: { key: "priority", order: "asc" },
};

export function returnSortKeyandOrder(choice: string): SortOrder | undefined {
  return SORT_ORDERS[choice];
}
