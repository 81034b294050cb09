/*
 * Checks who may answer a conversation: each case builds the real rules of a role for the agent
 * "me" and puts them to `maySendReply`.
 */
import { expect, test } from "vitest";
import { maySendReply } from "./replyRights";
import defineRulesFor from "./roleRules";

/**
 * The order counts: "other" is listed under "third", where "me" is missing, before the team they
 * share.
 */
const memberships = [
  { teamId: "first", userId: "colleague" },
  { teamId: "second", userId: "colleague" },
  { teamId: "first", userId: "me" },
  { teamId: "second", userId: "stranger" },
  { teamId: "third", userId: "other" },
  { teamId: "second", userId: "other" },
  { teamId: "second", userId: "me" },
];

test.each([
  ["TENANT_AGENT", "me", true],
  ["TENANT_AGENT", "unassigned", true],
  ["TENANT_AGENT", "colleague", true],
  // The agent shares only the second team of "other".
  ["TENANT_AGENT", "other", false],
  ["TENANT_AGENT", "first", false],
  ["TENANT_AGENT", undefined, false],
  ["TENANT_AGENT_LIMITED", "unassigned", false],
  ["TENANT_AGENT_LIMITED", "colleague", true],
  ["TENANT_COLLABORATOR", "me", false],
  ["TENANT_SUPERVISOR", "first", true],
  ["", "me", false],
])("%o answers a conversation of %o: %o", (role, assignee, allowed) => {
  expect(maySendReply(defineRulesFor(role, "me"), assignee, memberships)).toBe(allowed);
});

test("without chat access nobody but the owners answers", () => {
  // With no memberships, no answer here can come from a shared team.
  expect(maySendReply(defineRulesFor("TENANT_SUPERVISOR", "me", false), "me", [])).toBe(false);
  expect(maySendReply(defineRulesFor("TENANT_OWNER", "me", false), "other", [])).toBe(true);
});
