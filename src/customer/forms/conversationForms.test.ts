import { beforeAll, describe, expect, test } from "vitest";
import { Assignees } from "@/foundation/assignees";
import type { ConversationForm, FormPredicate } from "@/foundation/records/conversationForm";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { flattenTags, type TagNode } from "@/store/tags/tagTree";
import { getConversationFormsData } from "./conversationForms";

const node = (tagId: string, subTags: TagNode[] = [], isArchived = false): TagNode => ({
  tagId,
  name: tagId,
  subTags,
  isArchived,
});
const tags = flattenTags([node("a", [node("b", [node("c")]), node("old", [node("older")], true)])]);

const group = (match: string, ...predicates: FormPredicate[]) => ({
  allPredicates: { matchGroupPredicate: match, predicateGroups: [{ predicates }] },
});
const all = (...predicates: FormPredicate[]) => group("MATCH_ALL", ...predicates);
const any = (...predicates: FormPredicate[]) => group("MATCH_ANY", ...predicates);
const is = (attributeName: string, attributeValue: unknown, attributeOperator = "equals") => ({
  attributeName,
  attributeOperator,
  attributeValue,
});

const reason: PropertyDefinition = {
  propertyName: "reason",
  groupName: "Conversation Data",
  type: "text",
  required: true,
};
const form = (more: Partial<ConversationForm> = {}): ConversationForm => ({
  formId: "f",
  status: true,
  visibility: { allPredicates: { predicateGroups: [] } },
  attributes: [reason],
  ...more,
});
const visibleFor = (...predicateGroups: object[]) =>
  form({ visibility: { allPredicates: { predicateGroups } } });

beforeAll(() => {
  Assignees.load({ teams: [{ teamId: "returns", name: "Returns" }] });
});

const conversation = { assignee: "ann", teamId: "advice", tags: ["c"], scenarioId: "t1" };

test.each<[string, ConversationForm, boolean, object?]>([
  ["without conditions", form(), true],
  ["out of use", form({ status: false }), false],
  ["without a list of conditions", form({ visibility: {} }), false],
  ["with nothing to fill in", form({ attributes: [] }), false],
  ["for its agent", visibleFor(all(is("assignee", "ben,ann"))), true],
  ["for another agent", visibleFor(all(is("assignee", "anna"))), false],
  ["for its team", visibleFor(all(is("team", "returns,advice"))), true],
  ["for its team, after a blank", visibleFor(all(is("team", "returns, advice"))), false],
  [
    "for the team that it is assigned to",
    visibleFor(all(is("team", "returns"))),
    true,
    { assignee: "returns" },
  ],
  ["for a tag above its own", visibleFor(all(is("tags", "a"))), true],
  ["for a tag below its own", visibleFor(all(is("tags", "c"))), false, { tags: ["b"] }],
  ["for a tag above an archived one", visibleFor(all(is("tags", "a"))), true, { tags: ["old"] }],
  ["for a tag far above", visibleFor(all(is("tags", "a"))), false, { tags: ["older"] }],
  ["for its topic", visibleFor(all(is("topic", "t0,t1"))), true],
  ["for another topic", visibleFor(all(is("topic", "t0,t2"))), false],
  ["for a topic that it lacks", visibleFor(all(is("topic", "t0"))), true, { scenarioId: null }],
  ["for business hours", visibleFor(all(is("isBusinessHour", true))), true],
  ["for business hours as text", visibleFor(all(is("isBusinessHour", "true"))), false],
  ["where all must fit", visibleFor(all(is("team", "advice")), all(is("assignee", "ben"))), false],
  ["where any may fit", visibleFor(any(is("team", "advice")), all(is("assignee", "ben"))), true],
  ["where any team will do", visibleFor(all(is("team", "returns", "is-any"))), true],
  ["where any of no conditions must fit", visibleFor(any(is("team", "", "is-any"))), false],
  ["with a later condition", visibleFor(all(is("team", "returns"), is("team", "advice"))), true],
  ["on something unknown", visibleFor(all(is("weather", "rain"))), true],
  ["that cannot be read", visibleFor(any(is("team", 7), is("assignee", "ann"))), false],
  ["with a broken group", visibleFor(any(is("assignee", "ann")), {}), false],
  ["with null for a group", visibleFor(JSON.parse("null")), false],
  ["with null in a group", visibleFor({ allPredicates: { predicateGroups: [null] } }), false],
  ["with null for a condition", visibleFor(all(JSON.parse("null"))), false],
  ["with a number for a list", visibleFor({ allPredicates: { predicateGroups: 7 } }), false],
])("a form %s", (_, given, isEligible, change = {}) => {
  const { eligibleForms } = getConversationFormsData(
    { ...conversation, ...change },
    {},
    {},
    [given],
    tags,
  );
  expect(eligibleForms).toHaveLength(isEligible ? 1 : 0);
});

const noon = new Date(2023, 8, 25, 12).getTime();
const files = (...names: string[]) => JSON.stringify(names.map((name) => ({ name, url: name })));

test.each<[type: string, value: unknown, shown: unknown]>([
  ["text", "Too small", "Too small"],
  ["text", "", "-"],
  ["text", "-", "-"],
  ["text", undefined, "-"],
  ["boolean", false, "-"],
  ["yesOrNo", false, "No"],
  ["number", 0, "-"],
  ["date", noon, "Sep 25, 2023"],
  ["date", String(noon), "Sep 25, 2023"],
  ["date", "2023-09-25", "2023-09-25"],
  ["date", "", "-"],
  ["date", null, "-"],
  ["file", files("a.pdf"), "a.pdf"],
  ["file", files("a.pdf", "b.pdf"), "2 files"],
  ["file", files(), "-"],
  ["file", "null", "-"],
  ["file", "a.pdf", "-"],
])(
  "a required %s of %o shows as %o; with none the conversation stays open",
  (type, value, shown) => {
    for (const groupName of ["Conversation Data", "Customer Data"]) {
      const given = [{ reason: value }, { reason: "other" }];
      if (groupName !== "Conversation Data") given.reverse();
      const forms = [form({ attributes: [{ ...reason, type, groupName }] })];
      const data = getConversationFormsData(conversation, given[0], given[1], forms, tags);
      expect(data.requiredAttributes.map((attribute) => attribute.value)).toEqual([shown]);
      expect(data.requiredAttributesWithValues).toHaveLength(shown === "-" ? 0 : 1);
    }
  },
);

describe("several forms", () => {
  const size = { ...reason, propertyName: "size", required: false };
  const forms = [
    form({ formId: "first" }),
    form({ formId: "second", attributes: [reason, size] }),
    form({ formId: "third", attributes: [size] }),
  ];

  test("a property stands in the first form only, and the given forms stay as they are", () => {
    const before = structuredClone(forms);
    const { eligibleForms, allAttributes, requiredAttributes } = getConversationFormsData(
      conversation,
      {},
      {},
      forms,
      tags,
    );
    expect(eligibleForms.map(({ formId }) => formId)).toEqual(["first", "second"]);
    expect(eligibleForms[1]?.omittedAttributes).toEqual([reason]);
    expect(allAttributes.map(({ propertyName }) => propertyName)).toEqual(["reason", "size"]);
    expect(requiredAttributes).toHaveLength(1);
    expect(forms).toEqual(before);
  });

  test("where every conversation needs a topic, that is asked for first", () => {
    const topics = (properties: object) => {
      const data = getConversationFormsData(conversation, properties, {}, [], tags, true);
      return [data.requiredAttributes.length, data.requiredAttributesWithValues.length];
    };
    expect(topics({})).toEqual([1, 0]);
    expect(topics({ scenarioId: "t1" })).toEqual([1, 1]);
  });
});

test("the tags of a conversation, each once and only those that the workspace has", () => {
  const tagged = { tags: ["c", "gone", "a", "c"] };
  const { selectedTags } = getConversationFormsData(tagged, {}, {}, [], tags);
  expect(selectedTags.map(({ tagId }) => tagId)).toEqual(["c", "a"]);
});
