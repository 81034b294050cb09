import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { VisibilityPredicate, VisibilityRule } from "@/foundation/records/topic";
import { getValidScenarios } from "./validScenarios";

const NOW = Date.UTC(2024, 4, 10, 12);
const HOUR = 3_600_000;

beforeEach(() => vi.useFakeTimers({ now: NOW }));
afterEach(() => vi.useRealTimers());

const property = (
  attributeType: string,
  attributeOperator: string,
  attributeValue?: string,
): VisibilityPredicate => ({
  attributeKey: "it",
  attributeType,
  attributeOperator,
  attributeValue,
});

/** Whether a customer with this value fits. */
const holdsFor = async (predicate: VisibilityPredicate, it: unknown) =>
  (await getValidScenarios({
    rules: [{ predicates: [predicate] }],
    properties: { userProperties: it === undefined ? {} : { it } },
  })) !== null;

const days = (count: number) => NOW - count * 24 * HOUR;
const ids = JSON.stringify([{ id: "a" }, { id: "b" }]);

test.each<[type: string, operator: string, ruleValue: string, fits: unknown[], fails: unknown[]]>([
  ["number", "equals", "5", [5], ["5", 4]],
  ["number", "less_than", "10", [undefined, "9", 0], [10]],
  ["number", "more_than", "-1", [1, " 2 "], [0, "many"]],
  ["number", "between", "1, 10", [5], [1, 10]],
  ["text", "is", "Shipped", ["shipped"], ["ship", undefined]],
  ["text", "is_not", "Shipped", ["open", undefined], ["SHIPPED"]],
  ["multiline", "contains", "Gift", ["a gift"], ["", undefined]],
  ["text", "does_not_contains", "gift", ["mug", undefined], ["Gifts"]],
  ["text", "starts_with", "a", ["Ann"], ["Mia"]],
  ["text", "ends_with", "@DEMO.test", ["ann@demo.test"], ["ann@demo.tests"]],
  ["text", "is_unknown", "", [undefined, ""], ["x"]],
  ["text", "has_any_value", "", ["x"], [undefined, ""]],
  ["date", "is", String(NOW), [NOW], [String(NOW), undefined]],
  ["date", "is_not", String(NOW), [undefined, [], NOW - 1], [NOW, String(NOW)]],
  ["date", "on", String(NOW), [NOW, String(NOW), [NOW]], [NOW - 1, undefined]],
  ["date", "before", String(NOW), [days(1)], [NOW]],
  ["date", "after", String(NOW), [days(-1)], [NOW]],
  ["date", "exactly", "2", [NOW - 25 * HOUR], [days(1), days(3)]],
  ["date", "exactly", "0", [NOW, days(-0.5)], [NOW - 1]],
  ["date", "less_than", "7", [days(5.2)], [days(6.5), undefined]],
  ["date", "more_than", "7", [days(7.1)], [days(7)]],
  ["date", "between", "1,4", [days(2)], [days(1), days(4)]],
  ["date", "more_than_mins", "59", [NOW - HOUR], [NOW - HOUR / 2]],
  ["date", "less_than_in_future", "3", [days(-1.5)], [days(-2.5)]],
  ["date", "between_in_future", "0,2", [days(-1)], [days(-2), days(1)]],
  ["date", "is_unknown", "", [undefined, []], [NOW]],
  ["date", "has_any_value", "", [NOW], [0, undefined]],
  ["list", "is_any_of", "blue,green", ['["Red","Blue"]', "red,GREEN", ["Green"]], ["red"]],
  ["list", "is_any_of", "blue, green", ["blue"], ["green", undefined]],
  ["dropdownSelect", "is_none_of", "blue", [undefined, "red"], ["Blue"]],
  ["multiSelect", "is_known_for_list", "", [["a"], "a"], [[], "[]", undefined, " "]],
  ["radioSelect", "is_unknown_for_list", "", ["[]", undefined], ["a"]],
  ["list", "any_of_object", ids, [undefined, ["b"], "a"], ["c"]],
  ["list", "none_of_object", ids, [undefined, ["c"]], ["a"]],
  ["list", "none_of_object", "no list", ["a"], []],
  ["yesOrNo", "is_any_of_yes_or_no", "Yes", [true], [false, undefined]],
  ["yesOrNo", "is_any_of_yes_or_no", "No", [false], [true, undefined]],
  ["yesOrNo", "is_any_of_yes_or_no", "Unknown", [false, undefined], [true]],
  ["yesOrNo", "is_none_of_yes_or_no", "Yes", [false, undefined], [true]],
  ["yesOrNo", "is_none_of_yes_or_no", "No,Unknown", [true], [false, undefined]],
  ["yesOrNo", "is_known_for_yes_or_no", "", [true], [false, undefined]],
  ["file", "is_available", "", ['[{"name":"a.png"}]'], ["[]", undefined]],
  ["file", "is_not_available", "", ["[]", undefined], ['[{"name":"a.png"}]']],
  ["colour", "is", "red", [], ["red"]],
  ["text", "rhymes_with", "red", [], ["red"]],
])("%s %s %s", async (type, operator, ruleValue, fits, fails) => {
  const rule = property(type, operator, ruleValue);
  const outcomes = (values: unknown[]) => Promise.all(values.map((it) => holdsFor(rule, it)));
  expect(await outcomes(fits)).toEqual(fits.map(() => true));
  expect(await outcomes(fails)).toEqual(fails.map(() => false));
});

const holding = property("text", "is", "x");
const failing = property("text", "is", "y");
const broken = property("list", "is_any_of", "x");
const ofOrder = { ...holding, attributeUnder: "order" };

test.each<[rule: VisibilityRule, outcome: boolean | string]>([
  [{ predicates: [holding, ofOrder] }, true],
  [{ predicates: [holding, failing] }, false],
  [{ matchPredicate: "MATCH_ANY", predicates: [holding, failing] }, true],
  [{ matchPredicate: "MATCH_ALL", predicates: [] }, true],
  [{ matchPredicate: "MATCH_ANY", predicates: [] }, false],
  [{ matchPredicate: "MATCH_SOME", predicates: [holding] }, "Match Predicate not found"],
  [{ predicates: [{ ...holding, attributeUnder: "message" }] }, "Group type not found"],
  // What cannot be compared fails the rule, also where another condition is enough.
  [
    { matchPredicate: "MATCH_ANY", predicates: [holding, { ...broken, attributeKey: "odd" }] },
    "The property holds no list of texts",
  ],
])("%j: %s", async (rule, outcome) => {
  const properties = { userProperties: { it: "x", odd: [1] }, orderProperties: { it: "x" } };
  const answer = getValidScenarios({ rules: [rule], properties });
  if (typeof outcome === "string") await expect(answer).rejects.toThrow(outcome);
  else expect(await answer).toBe(outcome ? rule : null);
});

test("the first rule that holds is the answer", async () => {
  const rules = [{ predicates: [failing] }, { predicates: [holding] }, { predicates: [broken] }];
  const properties = { userProperties: { it: "x" } };
  expect(await getValidScenarios({ rules, properties })).toBe(rules[1]);
  expect(await getValidScenarios({ rules })).toBeUndefined();
});
