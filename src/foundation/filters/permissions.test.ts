/*
 * Covers the two permission rules with plain arguments, so neither a store nor loaded assignees
 * are needed. One table fixes which assignee ids and which role an agent's filters carry,
 * including the state without users or configuration. The other goes through the kinds of sharing
 * and states who sees such a view.
 */
import { expect, test } from "vitest";
import type { ViewRecord } from "../records/view";
import type { UserRecord, WorkspaceConfig } from "../records/workspace";
import { isViewSharedWith, permissionFiltersOf } from "./permissions";

/**
 * A colleague's membership stands first, so taking the first entry without comparing the user
 * would give T0. The agent has two teams, of which the filters name only T1, the first.
 */
const config: WorkspaceConfig = {
  "get/teams": {
    teamsAndUsers: [
      { teamId: "T0", userId: "other" },
      { teamId: "T1", userId: "me" },
      { teamId: "T2", userId: "me" },
    ],
  },
};
/**
 * Called without a role, it yields a user whose role is undefined.
 */
const agents = (role?: string): Record<string, UserRecord> => ({ me: { id: "me", role } });

// The last two rows have another shape: the agent id is a bare string and the role stands in an
// array. An agent without a team still gets a second id, the empty string.
test.each([
  ["an admin in two teams", agents("TENANT_ADMIN"), config, ["me", "T1"], "TENANT_ADMIN"],
  ["an agent", agents("TENANT_AGENT"), config, ["me", "T1", "unassigned"], "TENANT_AGENT"],
  ["an agent in no team", agents("TENANT_AGENT"), {}, ["me", "", "unassigned"], "TENANT_AGENT"],
  ["a limited agent", agents("TENANT_AGENT_LIMITED"), {}, ["me", ""], "TENANT_AGENT_LIMITED"],
  ["no configuration", agents("TENANT_AGENT"), undefined, "me", ["TENANT_AGENT"]],
  ["no users", undefined, config, "me", [undefined]],
])("permission filters: %s", (_, users, workspace, agentIds, agentRole) => {
  expect(permissionFiltersOf("me", users, workspace)).toEqual({ agentIds, agentRole });
});

const shared = (type: string, ...sharedWith: string[]): ViewRecord => ({
  id: "view",
  sharing: { type, sharedWith },
});

// A team id opens a SHARED view but not a PRIVATE one. A missing list closes both kinds, while a
// view without any sharing record, or of a kind not known here, is open.
test.each<[string, ViewRecord | undefined, boolean]>([
  ["no view", undefined, false],
  ["a built-in view", { ...shared("PRIVATE", "other"), system: true }, true],
  ["a view without sharing", { id: "view" }, true],
  ["a public view", shared("PUBLIC"), true],
  ["a view of another kind", shared("TEAM"), true],
  ["a private view of the agent", shared("PRIVATE", "me"), true],
  ["a private view of a colleague", shared("PRIVATE", "other"), false],
  ["a private view with the agent's team", shared("PRIVATE", "my-team"), false],
  ["a private view without a list", { id: "view", sharing: { type: "PRIVATE" } }, false],
  ["a view shared with the agent", shared("SHARED", "other", "me"), true],
  ["a view shared with the agent's team", shared("SHARED", "other", "my-team"), true],
  ["a view shared with others", shared("SHARED", "other", "their-team"), false],
  ["a shared view without a list", { id: "view", sharing: { type: "SHARED" } }, false],
])("who sees %s", (_, view, visible) => {
  // The callback stands in for the team lookup: only "my-team" counts as a team of the agent.
  expect(isViewSharedWith(view, "me", (id) => id === "my-team")).toBe(visible);
});
