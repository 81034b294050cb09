/*
 * Exercises the functions that list, find, filter and suggest topics, and the trail built on top
 * of them. Most checks join the ids of the resulting topics into one string, so a single
 * comparison covers both which topics came back and in what order. The first two tests share one
 * small tree, and the others build topics of their own.
 */
import { expect, test } from "vitest";
import type { ScenarioRecord, VisibilityRule } from "@/foundation/records/topic";
import type { TagNode } from "@/store/tags/tagTree";
import {
  filterScenariosByRules,
  filterTopics,
  findScenario,
  getMembers,
  getSuggestedScenarios,
  getVisibleAgentFavourites,
} from "./topics";
import { FIRST_TRAIL, trailTo } from "./trail";

const topic = (
  scenarioId: string,
  children: ScenarioRecord[] = [],
  more?: Partial<ScenarioRecord>,
): ScenarioRecord => ({ scenarioId, scenarioName: `Topic ${scenarioId}`, children, ...more });
const idsOf = (topics: ScenarioRecord[]) => topics.map(({ scenarioId }) => scenarioId).join("");

/**
 * A holds B and C, B holds E, and D stands alone. Listing goes depth first, which is why E comes
 * before C in "ABECD".
 */
const tree = [topic("A", [topic("B", [topic("E")]), topic("C")]), topic("D")];
const all = tree.flatMap(getMembers);

test("every topic is listed once, and is found with those above it", () => {
  expect(idsOf(all)).toBe("ABECD");
  const found = findScenario(all, "E");
  expect(found && [idsOf(found.path), found.scenario.scenarioId]).toEqual(["AB", "E"]);
  expect(findScenario(all, "D")).toMatchObject({ path: [] });
  expect(findScenario(all, "X")).toBe("");
  // Favourites keep the agent's own order, D before B, and an id without a topic is dropped.
  expect(idsOf(getVisibleAgentFavourites(all, ["D", "X", "B"]))).toBe("DB");
});

test("the trail to a result keeps the first pages", () => {
  // The first page and HOME are kept. ORDER_SCENARIOS and C are dropped, and the path A, B and the
  // topic E follow.
  const pages = [...FIRST_TRAIL, topic("HOME"), topic("ORDER_SCENARIOS"), topic("C")];
  const names = trailTo(pages, all, "E").map(({ scenarioId }) => scenarioId);
  expect(names).toEqual(["INITIAL_PAGE", "HOME", "A", "B", "E"]);
  // An id that no topic has leaves just the two kept pages.
  expect(trailTo(pages, all, "X")).toHaveLength(2);
});

test("a search finds letters of either case, and kinds apart", () => {
  const topics = [
    topic("1", [], { scenarioName: "Where is my ORDER?", blockType: "ORDER" }),
    topic("2", [], { scenarioName: "Reorder", blockType: "HELPANDSUPPORT" }),
    topic("3", [], { scenarioName: undefined }),
  ];
  // "Order" is found inside "Reorder" too, while the leading space of the next query rules that
  // one out. The topic without a name counts as having an empty one, which only an empty query
  // matches.
  expect(idsOf(filterTopics(topics, "Order"))).toBe("12");
  expect(idsOf(filterTopics(topics, " order"))).toBe("1");
  expect(idsOf(filterTopics(topics, "", "ORDER"))).toBe("1");
  expect(idsOf(filterTopics(topics))).toBe("123");
});

test("rules hide topics with all that stands below them", async () => {
  const when = (attributeValue: string, more?: VisibilityRule) => ({
    advancedVisibilitySettings: {
      matchPredicate: "MATCH_ALL",
      predicates: [
        {
          attributeUnder: "order",
          attributeType: "text",
          attributeKey: "status",
          attributeOperator: "is",
          attributeValue,
        },
      ],
      ...more,
    },
  });
  // The order is shipped, so A stays but loses B, and D goes together with E, though E has no rule
  // itself. F is hidden because its predicate is not understood. G has no predicates and H no way
  // to match them, so neither rule is applied.
  const scenariosData = [
    topic("A", [topic("B", [], when("open")), topic("C")], when("shipped")),
    topic("D", [topic("E")], when("open")),
    topic("F", [], when("shipped", { matchPredicate: "MATCH_SOME" })),
    topic("G", [], when("open", { predicates: [] })),
    topic("H", [], when("open", { matchPredicate: "" })),
  ];
  // The copy proves that a parent which loses children is replaced by a new object, and that the
  // topics passed in are left as they were.
  const served = structuredClone(scenariosData);
  const orderProperties = { status: "Shipped" };
  const visible = await filterScenariosByRules({ scenariosData, orderProperties });
  expect(idsOf(visible.flatMap(getMembers))).toBe("ACGH");
  expect(scenariosData).toEqual(served);
  expect(await filterScenariosByRules({})).toEqual([]);
});

test("topics are suggested for their tags and for those below them", () => {
  const tag = (tagId: string, subTags: TagNode[] = []): TagNode => ({
    tagId,
    name: tagId,
    subTags,
  });
  const below = tag("oak");
  // The tag oak stands both below wood and in the list itself.
  const tags = [tag("wood", [below]), below, tag("wool")];
  const general = (id: string, tagIds?: string[]) =>
    topic(id, [], { blockType: "HELPANDSUPPORT", tagIds });
  // A topic tagged wood is suggested for oak as well, but one tagged oak is not suggested for
  // wood. Topic 3 has no tags, and topic 4 is left out for its kind despite its matching tag.
  const topics = [
    general("1", ["wood"]),
    general("2", ["oak"]),
    general("3"),
    topic("4", [], { blockType: "ORDER", tagIds: ["oak"] }),
  ];
  const suggestedFor = (...ids: string[]) => idsOf(getSuggestedScenarios(topics, tags, ids));
  expect(suggestedFor("oak")).toBe("12");
  expect(suggestedFor("wood")).toBe("1");
  expect(suggestedFor()).toBe("");
});
