/*
 * Checks the names shown for customers, assignees and typing agents. The last two are looked up in
 * the shared `Assignees`, which therefore has to be loaded before the cases run.
 */
import { beforeAll, expect, test } from "vitest";
import { Assignees } from "./assignees";
import { assigneeName, getActivityParticipants, getDefaultName, returnName } from "./people";

beforeAll(() => {
  Assignees.load({
    operatorId: "me",
    users: {
      me: { id: "me", firstName: "Bo" },
      u1: { id: "u1", firstName: "Ann Mary", lastName: "Lee" },
    },
    teams: [{ teamId: "t1", name: "Returns and refunds" }],
  });
});

test.each([
  [{ firstName: "Ann", lastName: "Lee", fakeName: "Blue Whale" }, "Ann Lee"],
  [{ lastName: "Lee" }, "Lee"],
  [{ fakeName: "Blue Whale", email: "a@b.test" }, "Blue Whale"],
  [{ email: "a@b.test", phone: "1" }, "a@b.test"],
  [{}, "Visitor"],
  [undefined, ""],
])("customer %o", (person, name) => {
  expect(returnName(person)).toBe(name);
});

// The pieces are joined with a blank even when one is missing, hence the `trim`.
test("the name of a new customer starts with the generated one only without a first name", () => {
  expect(getDefaultName({ firstName: "Ann", fakeName: "Blue Whale" }).trim()).toBe("Ann");
  expect(getDefaultName({ fakeName: "Blue Whale" }).trim()).toBe("Blue Whale");
  expect(getDefaultName({})).toBe("");
});

// A team keeps its full name, while "Ann Mary Lee" is cut at the first blank. An id that nobody
// has gives "Agent".
test.each([
  ["t1", "Returns and refunds"],
  ["u1", "Ann"],
  ["me", "You"],
  ["operator", "Task"],
  ["unassigned", "Unassigned"],
  ["", "Unassigned"],
  ["stranger", "Agent"],
])("assignee %o", (id, label) => {
  expect(assigneeName(id)).toBe(label);
});

// Only the first id is looked up and the rest are counted, so the unknown "x" still counts among
// the 2 others. Alone, it leaves the name empty.
test.each([
  [[], ""],
  [["me"], "You are"],
  [["u1"], "Ann Mary Lee is"],
  [["u1", "me"], "Ann Mary Lee, 1 others are"],
  [["me", "u1", "x"], "You, 2 others are"],
  [["x"], " is"],
])("typing agents %o", (ids, subject) => {
  expect(getActivityParticipants(ids)).toBe(subject);
});
