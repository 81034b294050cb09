/*
 * Runs the inbox tab conditions, the permission filters and the placeholder rewriting against one
 * fixed store. The store is set again before each test, and the functions under test fetch session
 * and workspace from it when they are called, not when they are imported. Visibility of views also
 * depends on Assignees, which is loaded separately from the same state.
 */
import { beforeEach, expect, test } from "vitest";
import { Assignees } from "../assignees";
import type { AuthToken } from "../records/session";
import { type SharedState, setStore } from "../storeAccess";
import { getTransformedOtherFiltersForConvo, splitChannels } from "./inboxTabs";
import { getPermissionFilters, isViewShared } from "./permissions";
import { transformFilters } from "./transformFilters";

const token: AuthToken = {
  operatorId: "me",
  operatorEmail: "",
  operatorName: "",
  operatorRole: "",
  userPoolId: "",
  tenantId: "",
  isOperatorAuthenticated: true,
  deviceKey: "",
  token: "",
  access: "",
  refresh: "",
};

/**
 * The agent has two memberships, but "gone" is missing from the list of teams, so that a
 * membership without its team can be tried.
 */
const state: SharedState = {
  auth: {
    token,
    users: { me: { id: "me", role: "TENANT_USER" } },
    config: {
      "get/brand/single": { brandId: "B1", liveChannelsList: ["messenger", "whatsapp"] },
      "get/teams": {
        teams: [{ teamId: "T1", name: "Returns" }],
        teamsAndUsers: [
          { teamId: "T1", userId: "me" },
          { teamId: "gone", userId: "me" },
        ],
      },
    },
    currentTenant: {},
    currentUser: {},
    helpCenterStatus: [],
  },
  startup: { isAppLoaded: true },
  user: { fcmToken: "" },
  theme: {},
};

beforeEach(() => setStore({ getState: () => state, dispatch: (action) => action }));

test("a tab adds its condition behind those of the view", () => {
  const tags = { property: "tags", values: ["T1"] };
  // What remains of the known channels without messenger and whatsapp, in the order of the
  // constant list, since toEqual compares the order too.
  const tickets = [
    "twilio-sms",
    "email",
    "email_from_widget",
    "facebook_feed_comment",
    "facebook_message",
    "instagram_message",
    "instagram_comment",
    "aircall",
    "attentive",
    "phone",
  ];
  const list = (tab: string) => getTransformedOtherFiltersForConvo(tab, [tags]);
  expect(list("live")).toEqual([tags, { property: "type", values: ["messenger", "whatsapp"] }]);
  expect(list("tickets")).toEqual([tags, { property: "type", values: tickets }]);
  expect(list("mine")).toEqual([tags, { filterBy: "agent", property: "assignee", values: ["me"] }]);
  // A tab that is neither live, tickets nor mine adds nothing to the conditions of the view.
  expect(list("OPEN")).toEqual([tags]);
});

test("without a brand record no channel is known", () => {
  // Both lists are empty here: a missing brand does not turn every channel into a ticket channel.
  expect(splitChannels({})).toEqual({ liveChannelsList: [], ticketChannelsList: [] });
});

test("the store's agent, workspace and teams are read at each call", () => {
  // isViewShared asks Assignees for the agent and for which ids are teams, so setting the store
  // alone would not be enough.
  Assignees.load({
    users: state.auth.users,
    teams: state.auth.config?.["get/teams"]?.teams,
    operatorId: "me",
  });
  const sharedWith = (id: string) => ({ id: "v", sharing: { type: "SHARED", sharedWith: [id] } });

  expect(transformFilters([{ property: "assignee", values: ["current-user"] }])).toEqual([
    { property: "assignee", values: ["me"] },
  ]);
  expect(getPermissionFilters()).toEqual({ agentIds: ["me", "T1"], agentRole: "TENANT_USER" });
  expect(isViewShared(sharedWith("T1"))).toBe(true);
  // A membership that outlived its team opens nothing.
  expect(isViewShared(sharedWith("gone"))).toBe(false);
});
