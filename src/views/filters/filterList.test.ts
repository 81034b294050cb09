/*
 * Checks the way from saved conditions to the selections on the screen and back, together with the
 * comparison of lists, the counts on the tabs and the date helpers. Most cases go through
 * `rebuilt`, which reads a list and builds it again with that same list as the source of
 * conditions that have no tab. The built-in views serve as samples of what is really stored.
 */
import { expect, test } from "vitest";
import type { FilterCondition } from "@/foundation/records/view";
import {
  AWAITING_REPLY_VIEW,
  CLOSED_VIEW,
  TRASH_VIEW,
  UNASSIGNED_VIEW,
} from "@/store/views/builtInViews";
import { instantsOf, withDateRange } from "./dateCondition";
import { FILTERS_LIST, getAppliedFiltersCounts } from "./filterKinds";
import { buildFilterList, isSameFilterList, readFilterList } from "./filterList";

const today = {
  property: "createdAt",
  valueType: "range",
  values: [{ operator: "today", values: [] }],
};
/**
 * The later instant comes first on purpose: nothing on the way may sort them.
 */
const between = {
  property: "firstClosedAt",
  valueType: "range",
  values: [{ operator: "between", values: [5, 3] }],
};
/** A condition of every tab, in the order in which they are written. */
const ALL: FilterCondition[] = [
  { property: "type", values: ["email", "messenger"] },
  { property: "appClientId", values: ["brand"] },
  { property: "tags", values: ["t1", "t2"] },
  { property: "excludeTags", values: ["t3"] },
  { property: "fbInstaPage", values: ["page"] },
  { property: "scenarioId.keyword", values: ["topic"] },
  { property: "priority", values: ["HIGH"] },
  { property: "email", values: ["a@shop.test"] },
  { property: "creatorInfo.userType", values: ["visitor"] },
  { property: "lastMessageSenderType", values: ["customer"] },
  { property: "assignee", values: ["current-user"] },
  today,
  between,
];
/**
 * No tab has this property, so it has to pass through untouched.
 */
const mentions = { filterBy: "mentions", property: "mentions", values: ["ann"] };

const rebuilt = (list: FilterCondition[]) => buildFilterList(readFilterList(list), list);

// Reversed input returns in the order of `ALL` because building follows the `place` of each kind
// and not the list. Null reads like an empty list.
test("a list comes back as it was read, its conditions in their fixed order", () => {
  expect(rebuilt(ALL)).toEqual(ALL);
  expect(rebuilt([...ALL].reverse())).toEqual(ALL);
  expect(rebuilt([])).toEqual([]);
  expect(buildFilterList(readFilterList(null), null)).toEqual([]);
});

test("conditions that no tab shows stay behind the others, also the single values", () => {
  const [type] = ALL;
  expect(rebuilt([mentions, type as FilterCondition])).toEqual([type, mentions]);
  expect(rebuilt(TRASH_VIEW.filters)).toEqual(TRASH_VIEW.filters);
  expect(rebuilt(CLOSED_VIEW.filters)).toEqual(CLOSED_VIEW.filters);
  // Reading turns the values of a tab's condition into an array, while a condition without a tab
  // keeps its single string "operator".
  expect(rebuilt(AWAITING_REPLY_VIEW.filters)).toEqual([
    { property: "lastMessageSenderType", values: ["customer"] },
    { filterBy: "lastMessageSenderId", property: "lastMessageSenderId", values: "operator" },
  ]);
});

test("what is no longer chosen leaves no condition", () => {
  // The operator "-" gives a condition with empty `values`, which is dropped just like the empty
  // list of tags.
  const selections = {
    ...readFilterList(ALL),
    tagsFilters: [],
    createdDateFilters: withDateRange(today, "-", [1, 2]),
  };
  const left = buildFilterList(selections, ALL).map(({ property }) => property);
  expect(left).toEqual(
    ALL.map(({ property }) => property).filter((one) => !["tags", "createdAt"].includes(one)),
  );
});

// Field order is ignored, but the order of values and of conditions counts. In "a field more", the
// rebuilt list has only `property` and `values` in a list condition, so it differs from the view
// it came from.
test.each<[string, FilterCondition[], FilterCondition[], boolean]>([
  [
    "the order of fields",
    [today],
    [{ values: [{ values: [], operator: "today" }], valueType: "range", property: "createdAt" }],
    true,
  ],
  [
    "the order of values",
    [{ property: "type", values: ["a", "b"] }],
    [{ property: "type", values: ["b", "a"] }],
    false,
  ],
  ["the order of conditions", [today, mentions], [mentions, today], false],
  ["a field more", UNASSIGNED_VIEW.filters, rebuilt(UNASSIGNED_VIEW.filters), false],
  ["a condition more", [], [today], false],
])("lists compared: %s", (_, one, other, isSame) => {
  expect(isSameFilterList(one, other)).toBe(isSame);
});

test("a tab tells how many values are chosen in it", () => {
  const selections = readFilterList(ALL);
  const counts = Object.fromEntries(
    getAppliedFiltersCounts(selections).map(({ name, count }) => [name, count]),
  );
  // A date counts as 1 even for "between", since its two instants sit inside one range. Status is
  // always 1.
  expect(counts).toMatchObject({
    Channel: 2,
    Tags: 2,
    "Created Date": 1,
    "Closed Date": 1,
    Status: 1,
  });
  // One missing selection that is not optional discards all the counts, and `toBe` asks for that
  // very constant. A missing optional one only leaves its own count undefined.
  expect(getAppliedFiltersCounts({ ...selections, brandsFilters: undefined })).toBe(FILTERS_LIST);
  const withoutTopics = getAppliedFiltersCounts({ ...selections, topicsFilters: undefined });
  // Thirteen kinds that become conditions, and Status.
  expect(withoutTopics).toHaveLength(14);
  expect(withoutTopics).toContainEqual({ name: "Topics", count: undefined });
});

test("a date keeps its instants while the agent tries other spans", () => {
  const seen = instantsOf(between, [1, 2]);
  expect(seen).toEqual([5, 3]);
  // "last-7-days" takes no instants, so 5 and 3 now live only in `seen`. The next step falls back
  // on them, and "after" keeps the first, 5.
  const relative = withDateRange(between, "last-7-days", seen);
  expect(relative.values).toEqual([{ operator: "last-7-days", values: [] }]);
  expect(withDateRange(relative, "after", instantsOf(relative, seen)).values).toEqual([
    { operator: "after", values: [5] },
  ]);
});
