/*
 * Loads a small workspace of three agents and one team into the directory and checks the names,
 * kinds, pictures and mentions read from it. The directory is state of the module, so it is loaded
 * anew before each test, with u2 as the signed-in agent.
 */
import { beforeEach, expect, test } from "vitest";
import { Assignees } from "./assignees";

/**
 * u3 has no first name, so the email stands in for the name, and the placeholder in fullName keeps
 * it out of the mentions.
 */
const users = {
  u1: { id: "u1", firstName: "Ann", lastName: "Lee", fullName: "Ann Lee", imageURL: "ann.png" },
  u2: { id: "u2", firstName: "Bo", lastName: "Day", fullName: "Bo Day", awayMode: true },
  u3: { id: "u3", email: "new@shop.test", fullName: "Pending Invitation" },
};
const returns = { teamId: "t1", name: "Returns" };

beforeEach(() => {
  Assignees.load({ users, teams: [returns], operatorId: "u2" });
});

test("everyone stands in order under the name that the agent sees", () => {
  expect(Assignees.getAssignees().map(({ id, name }) => [id, name])).toEqual([
    ["all", "All Open"],
    ["unassigned", "Unassigned"],
    ["u1", "Ann Lee"],
    ["u2", "You"],
    ["u3", "new@shop.test"],
    ["t1", "Returns"],
  ]);
  expect(Assignees.getTeamMates().find(({ id }) => id === "u2")?.actualName).toBe("Bo Day");
});

// The first name is looked up among teammates only, where a team or "all" falls back to "User".
// The second is looked up among all entries and is undefined for an unknown id.
test.each([
  ["u1", "Ann Lee", "Ann Lee"],
  ["all", "User", "All Open"],
  ["t1", "User", "Returns"],
  ["operator", "Task Bot", "Task Bot"],
  ["customer", "Customer", undefined],
  ["stranger", "User", undefined],
])("names of %s", (id, teamMate, assignee) => {
  expect(Assignees.getTeamMateName(id)).toBe(teamMate);
  expect(Assignees.getAssigneeName(id)).toBe(assignee);
});

test("kinds and pictures", () => {
  // The unassigned entry is kept among the teammates, hence its kind.
  expect(Assignees.getAssigneeType("unassigned")).toBe("operator");
  expect(Assignees.getAssigneeType("t1")).toBe(Assignees.ASSIGNEE_TYPE_TEAM);
  // "all" stands only in the joint list, neither among teammates nor teams.
  expect(() => Assignees.getAssigneeType("all")).toThrow("Invalid Assignee Value");
  expect(Assignees.isItAssignedToTeamCurrently({ assignee: "t1" })).toBe(true);
  expect(Assignees.getImgUrl("u1")).toBe("ann.png");
  expect(Assignees.getImgUrl("t1")).toBe("");
});

test("invited users are not offered as mentions, and online means not away", () => {
  expect(Assignees.getMentionsOption().map(({ label, initial }) => [label, initial])).toEqual([
    ["Ann Lee", "An"],
    ["Bo Day", "Bo"],
    ["Returns", "Re"],
  ]);
  // u3 has no awayMode at all, which counts as being online.
  expect(Assignees.onlineOperatorIds()).toEqual(["u1", "u3"]);
});

test("the next load replaces the directory, also with teams keyed by id", () => {
  Assignees.load({ users: { u1: users.u1 }, teams: { t2: { teamId: "t2", name: "Sales" } } });
  // This list leaves out "all", which getAssignees would put first.
  expect(Assignees.getTeamsAndTeammates().map(({ id }) => id)).toEqual(["unassigned", "u1", "t2"]);
  expect(Assignees.getAssigneeName("u3")).toBeUndefined();
  expect(Assignees.getMentionsOption().map(({ id }) => id)).toEqual(["u1", "t2"]);
});
