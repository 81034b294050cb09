import {
  ALL,
  CLOSED,
  type ConversationStatus,
  type InboxTab,
  LIVE,
  MINE,
  OPEN,
  SNOOZED,
  SNOOZED_CLOSED_TAB_TYPE,
  TICKETS,
} from "@/foundation/constants";
import { convertToKMFormat } from "@/foundation/money";
import type { ViewRecord } from "@/foundation/records/view";
import type { RootState } from "@/store/store";
import { FETCH_BY_STATUS_VIEWS } from "@/store/views/builtInViews";
import { determineStatusType } from "@/store/views/viewStatuses";

export interface InboxStatusTab {
  key: InboxTab;
  title: string;
}

/** `tabType` is the agent's choice of tabs: by status or by channel. */
export function determineActiveTabInitialValue(tabType: unknown, view: ViewRecord): InboxTab {
  return tabType === SNOOZED_CLOSED_TAB_TYPE ? determineStatusType(view) : ALL;
}

/** Which conversations a tab shows: those of a status of its own, or a part of the view's. */
export function listOfTab(
  tab: InboxTab,
  view: ViewRecord,
  statusTypeState?: ConversationStatus,
): { status: ConversationStatus; tab: InboxTab } {
  if (tab === OPEN || tab === SNOOZED || tab === CLOSED) return { status: tab, tab: ALL };
  return { status: determineStatusType(view, statusTypeState), tab };
}

/** Whether the agent's choice of a status, and not the view or the tab, says which conversations are shown. */
export function isNarrowedByStatus(
  tabType: unknown,
  view: ViewRecord,
  statusTypeState: ConversationStatus,
): boolean {
  const tab = determineActiveTabInitialValue(tabType, view);
  return listOfTab(tab, view, statusTypeState).status !== listOfTab(tab, view).status;
}

type Filters = Pick<
  RootState["filters"],
  | "selectedView"
  | "currentViewCounts"
  | "liveChannelsCounts"
  | "ticketChannelsCounts"
  | "myConversationCounts"
>;

/** The tabs above the conversations of the selected view, each with its number once it is known. */
export function statusTabs(
  tabType: unknown,
  filters: Filters,
  statusTypeState?: ConversationStatus,
): InboxStatusTab[] {
  const { selectedView, currentViewCounts, myConversationCounts } = filters;
  const status = determineStatusType(selectedView, statusTypeState);
  const tab = (
    key: InboxTab,
    label: string,
    counts: Filters["myConversationCounts"],
    counted: ConversationStatus = status,
  ) => {
    const count = convertToKMFormat(counts?.[counted]?.doc_count ?? 0);
    return { key, title: filters.liveChannelsCounts ? `${label} (${count})` : label };
  };

  if (tabType === SNOOZED_CLOSED_TAB_TYPE) {
    return [
      tab(OPEN, "Open", currentViewCounts, OPEN),
      tab(SNOOZED, "Snoozed", currentViewCounts, SNOOZED),
      tab(CLOSED, "Closed", currentViewCounts, CLOSED),
    ];
  }
  if (FETCH_BY_STATUS_VIEWS.includes(selectedView.id)) {
    return [tab(MINE, "Mine", myConversationCounts), tab(ALL, "All", currentViewCounts)];
  }
  return [
    tab(ALL, "All", currentViewCounts),
    tab(LIVE, "Chats", filters.liveChannelsCounts),
    tab(TICKETS, "Tickets", filters.ticketChannelsCounts),
  ];
}
