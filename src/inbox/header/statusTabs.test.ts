/*
 * Checks the rules that tie tabs, views and statuses together: which tabs are drawn and with what
 * numbers, which one is active first, which list a tab stands for, and when a chosen status counts
 * as narrowing. The functions are pure, so plain objects stand in for the store.
 */
import { expect, test } from "vitest";
import { ALL_OPEN_VIEW, CLOSED_VIEW, SNOOZED_VIEW } from "@/store/views/builtInViews";
import {
  determineActiveTabInitialValue,
  isNarrowedByStatus,
  listOfTab,
  statusTabs,
} from "./statusTabs";

const counts = (open: number, snoozed: number, closed: number) => ({
  OPEN: { key: "OPEN", doc_count: open },
  SNOOZED: { key: "SNOOZED", doc_count: snoozed },
  CLOSED: { key: "CLOSED", doc_count: closed },
});

/**
 * Written out rather than imported, so these tests fail if the constant that selects the tabs by
 * status changes.
 */
const BY_STATUS = "open+snoozed+closed";

test.each([
  ["all+chats+tickets", ALL_OPEN_VIEW, "All (1.23K), Chats (10), Tickets (0)", "all"],
  [undefined, ALL_OPEN_VIEW, "All (1.23K), Chats (10), Tickets (0)", "all"],
  [undefined, CLOSED_VIEW, "Mine (6), All (3)", "all"],
  [undefined, SNOOZED_VIEW, "Mine (5), All (2)", "all"],
  [BY_STATUS, ALL_OPEN_VIEW, "Open (1.23K), Snoozed (2), Closed (3)", "OPEN"],
  [BY_STATUS, SNOOZED_VIEW, "Open (1.23K), Snoozed (2), Closed (3)", "SNOOZED"],
])("tabs of type %s", (tabType, selectedView, titles, first) => {
  // The ticket counts are left out, hence "Tickets (0)". For the closed view, Mine takes 6 from
  // the agent's own counts and All takes 3 from the view's.
  const filters = {
    selectedView,
    currentViewCounts: counts(1234, 2, 3),
    liveChannelsCounts: counts(10, 20, 30),
    myConversationCounts: counts(4, 5, 6),
  };
  const tabs = statusTabs(tabType, filters);
  expect(tabs.map(({ title }) => title).join(", ")).toBe(titles);
  expect(determineActiveTabInitialValue(tabType, selectedView)).toBe(first);
  expect(tabs.map(({ key }) => key)).toContain(first);
});

test("before the conversations are counted no tab says that there are none", () => {
  // The zeros alone do not count as known numbers: titles get theirs once liveChannelsCounts is
  // there.
  const filters = { selectedView: ALL_OPEN_VIEW, currentViewCounts: counts(0, 0, 0) };
  expect(statusTabs(undefined, filters).map(({ title }) => title)).toEqual([
    "All",
    "Chats",
    "Tickets",
  ]);
});

test("a tab of a status shows that status whatever the view", () => {
  expect(listOfTab("SNOOZED", CLOSED_VIEW)).toEqual({ status: "SNOOZED", tab: "all" });
  expect(listOfTab("mine", CLOSED_VIEW)).toEqual({ status: "CLOSED", tab: "mine" });
  expect(listOfTab("live", ALL_OPEN_VIEW)).toEqual({ status: "OPEN", tab: "live" });
  // A view that is not built in gets its status from its own filters.
  const own = { id: "own", filters: [{ property: "status", values: ["CLOSED"] }] };
  expect(listOfTab("all", own)).toEqual({ status: "CLOSED", tab: "all" });
});

test("a chosen status narrows a view, unless the view or the tabs name one", () => {
  expect(isNarrowedByStatus(undefined, ALL_OPEN_VIEW, "CLOSED")).toBe(true);
  expect(isNarrowedByStatus(undefined, ALL_OPEN_VIEW, "OPEN")).toBe(false);
  expect(isNarrowedByStatus(undefined, SNOOZED_VIEW, "CLOSED")).toBe(false);
  // Tabs by status start on OPEN here, which fixes the status with or without a choice, so there
  // is nothing to narrow.
  expect(isNarrowedByStatus(BY_STATUS, ALL_OPEN_VIEW, "CLOSED")).toBe(false);
});
