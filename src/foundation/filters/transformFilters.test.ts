/*
 * Feeds condition lists to toBackendConditions with a fixed agent and a small workspace, and
 * compares the complete result, order included. The cases show how pages and brands end up in
 * e-mail conditions, how the placeholder for the agent is replaced, and what is left when a
 * condition cannot be read. Each case also checks that the given list is not changed.
 */
import { expect, test, vi } from "vitest";
import type { FilterCondition } from "../records/view";
import type { WorkspaceConfig } from "../records/workspace";
import { toBackendConditions } from "./transformFilters";

/**
 * B1 has a mailbox and a shop, B2 only a mailbox and B3 only a shop, so each half of the brand
 * lookup can also come up empty.
 */
const config: WorkspaceConfig = {
  "get/emails": {
    a: { emailId: "E1", brandId: "B1" },
    b: { emailId: "E2", brandId: "B2" },
  },
  "get/connector": {
    A1: { appClientId: "A1", brandId: "B1" },
    A3: { appClientId: "A3", brandId: "B3" },
  },
};

const type = { property: "type", values: ["messenger"] };
const isArchived = { property: "isArchived", values: true };
const brand = (...values: string[]) => ({ property: "appClientId", values });
const page = (...values: string[]) => ({ property: "fbInstaPage", values });
const email = (...values: string[]) => ({ property: "email", values });
const assignee = (...values: string[]) => ({ property: "assignee", values });
const excludeTags = { property: "excludeTags", values: ["T1"] };
/**
 * The form that excludeTags takes in the result: same values, other property, and an operator.
 */
const notTags = { property: "tags", operator: "not_equal", values: ["T1"] };

// In the first case the page condition is taken out and e-mail P1 is put at the end; brand B1 then
// gains A1, and its mailbox E1 joins P1.
test.each<[string, FilterCondition[], FilterCondition[]]>([
  [
    "every kind at once, the e-mail condition last",
    [type, brand("B1"), page("P1"), excludeTags, assignee("current-user")],
    [type, brand("B1", "A1"), notTags, assignee("me"), email("P1", "E1")],
  ],
  ["a brand's mailboxes without any page", [brand("B1")], [brand("B1", "A1"), email("E1")]],
  ["pages join the e-mail condition", [page("P1"), email("X")], [email("X", "P1")]],
  [
    "an empty e-mail condition takes brands but no pages",
    [email(), page("P1"), brand("B1")],
    [email("E1"), brand("B1", "A1"), email("P1", "E1")],
  ],
  ["an empty page condition stays", [page(), email("X")], [page(), email("X")]],
  ["a brand without shops still has mailboxes", [brand("B2")], [brand("B2"), email("E2")]],
  ["a brand without mailboxes adds no condition", [brand("B3")], [brand("B3", "A3")]],
  [
    "only the first placeholder is replaced",
    [assignee("x", "current-user", "current-user")],
    [assignee("x", "me", "current-user")],
  ],
  ["other conditions pass, single values too", [isArchived, type], [isArchived, type]],
])("%s", (_, given, expected) => {
  // A deep copy, because the rewriting works on nested value lists, where a shallow copy would
  // change along with the original.
  const before = structuredClone(given);
  expect(toBackendConditions(given, "me", config)).toEqual(expected);
  expect(given).toEqual(before);
});

test("an absent list is an empty one", () => {
  expect(toBackendConditions(undefined, "me", config)).toEqual([]);
});

// The page and the assignee come before the unreadable condition and are rewritten; excludeTags
// comes after it and keeps its old form.
test("a condition that cannot be read ends the work and is logged", () => {
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  const unreadable = { property: "appClientId" };
  expect(
    toBackendConditions(
      [page("P1"), assignee("current-user"), unreadable, excludeTags],
      "me",
      config,
    ),
  ).toEqual([assignee("me"), unreadable, excludeTags, email("P1")]);
  expect(log).toHaveBeenCalledOnce();
  log.mockRestore();
});
