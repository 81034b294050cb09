/*
 * Checks the exact shape of the queries for an inbox page and for a search page. Both builders
 * take the agent's rights and channels from the global store, so a plain object with just those
 * parts is set as the store before each test.
 */
import { beforeEach, expect, test } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { setStore } from "@/foundation/storeAccess";
import { inboxQuery, searchQuery } from "./listQuery";

beforeEach(() => {
  const auth = {
    token: { operatorId: "ann" } as AuthToken,
    users: { ann: { id: "ann", role: "TENANT_OWNER" } },
    config: { "get/brand/single": { brandId: "b", liveChannelsList: ["messenger"] } },
    currentTenant: {},
    currentUser: {},
    helpCenterStatus: [],
  };
  const state = { auth, startup: { isAppLoaded: true }, user: { fcmToken: "" }, theme: {} };
  setStore({ getState: () => state, dispatch: (action) => action });
});

test("a page of the inbox", () => {
  const query = inboxQuery({
    status: "SNOOZED",
    tab: "live",
    filters: [{ property: "assignee", values: ["current-user"] }],
    sortBy: "waiting_longest",
    count: 20,
    size: 10,
  });
  // Comparing the text also pins the order of the keys. The chosen status travels in
  // `statusViewFilter` while `status` stays OPEN, and "current-user" has become the signed-in
  // "ann".
  expect(JSON.stringify(query)).toBe(
    '{"filters":{"status":"OPEN","sortKey":"lastUserMessageTime","sortOrder":"asc",' +
      '"assignee":"all","count":20,"moreFilters":{"user":false,"lead":false},' +
      '"otherFilters":[{"property":"assignee","values":["ann"]},' +
      '{"property":"type","values":["messenger"]}],' +
      '"searchQuery":"","searchType":"CUSTOMER","statusViewFilter":"SNOOZED",' +
      '"permissionFilters":{"agentIds":["ann",""],"agentRole":"TENANT_OWNER"},' +
      '"size":10,"isSearchbarOpen":false}}',
  );
});

test("a page of a search names no size and no status", () => {
  // The round trip through JSON drops keys that are undefined. Without it `size` would still be a
  // property of the object, and the last check would fail.
  const { filters } = JSON.parse(JSON.stringify(searchQuery("lamp", 10)));
  expect(filters).toMatchObject({
    sortKey: "lastMessageTime",
    sortOrder: "desc",
    count: 10,
    otherFilters: [{ filterBy: "search", property: "search", values: "lamp" }],
    searchQuery: "lamp",
    searchType: "CONVERSATIONS",
    statusViewFilter: "",
  });
  expect(filters).not.toHaveProperty("size");
});
