/*
 * Loads a small fixed roster of people and teams, then checks the joined labels that come out of
 * assigneeChoices and findChoices for a kind, a current assignee and a query. The order is part of
 * each expectation, since both functions rank what they return.
 */
import { beforeAll, expect, test } from "vitest";
import { Assignees } from "@/foundation/assignees";
import { assigneeChoices, findChoices } from "./assigneeChoices";

const me = { operatorId: "ann", operatorName: "Ann Lee", tenantId: "shop" };
const user = (id: string, firstName: string, more = {}) => ({ [id]: { id, firstName, ...more } });

beforeAll(() => {
  Assignees.load({
    operatorId: me.operatorId,
    users: {
      ...user("bo", "Bo"),
      ...user("ann", "Ann"),
      ...user("joanna", "Joanna"),
      ...user("support", "Support", { role: "SYSTEM_ADMIN" }),
    },
    teams: [
      { teamId: "annex", name: "Annex" },
      { teamId: "an", name: "AN" },
    ],
  });
});

const labels = (kind?: string, assignee?: string, query = "") =>
  findChoices(assigneeChoices(me, kind, assignee), query)
    .map(({ label }) => label)
    .join(", ");

// In the row that searches "an", "AN" is the whole label and leads; "Ann Lee (Me)" and "Annex"
// start with it, and Joanna only holds it. That Joanna has the conversation no longer puts her
// first.
test.each([
  [undefined, undefined, "", "Ann Lee (Me), Unassigned, Bo, Joanna, Annex, AN"],
  [undefined, "annex", "", "Annex, Ann Lee (Me), Unassigned, Bo, Joanna, AN"],
  ["users", "ann", "", "Ann Lee (Me), Unassigned, Bo, Joanna"],
  ["teams", "ann", "", "Annex, AN"],
  [undefined, "joanna", "an", "AN, Ann Lee (Me), Annex, Joanna"],
  [undefined, undefined, "zoe", ""],
])("%s for a conversation of %s, searched for '%s'", (kind, assignee, query, expected) => {
  expect(labels(kind, assignee, query)).toBe(expected);
});
