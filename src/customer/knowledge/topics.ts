import type { ScenarioRecord } from "@/foundation/records/topic";
import type { TagNode } from "@/store/tags/tagTree";
import { getListOfAllRelativeTags } from "../forms/tagFamily";
import type { KnowledgeBaseState } from "./knowledgeState";
import { getValidScenarios } from "./rules/validScenarios";

export const ORDER_BLOCK = "ORDER";
export const GENERAL_BLOCK = "HELPANDSUPPORT";

export const contains = (name: unknown, query: string) =>
  String(name ?? "")
    .toLowerCase()
    .includes(query.toLowerCase());

/** The topic and all that stand below it, each before its own. */
export function getMembers(topic: ScenarioRecord): ScenarioRecord[] {
  return [topic, ...(topic.children ?? []).flatMap(getMembers)];
}

/** A topic and those above it, from the top. */
interface FoundScenario {
  path: ScenarioRecord[];
  scenario: ScenarioRecord;
}

export function findScenario(
  topics: ScenarioRecord[],
  scenarioId: string,
  path: ScenarioRecord[] = [],
  parent?: ScenarioRecord,
): FoundScenario | "" {
  const above = parent ? [...path, parent] : path;
  for (const topic of topics) {
    if (topic.scenarioId === scenarioId) return { path: above, scenario: topic };
    const found = findScenario(topic.children ?? [], scenarioId, above, topic);
    if (found) return found;
  }
  return "";
}

/** Some may be missing. Which there are depends on the orders too, and on the one that is linked. */
export const areTopicsUnread = ({ unread }: Pick<KnowledgeBaseState, "unread">): boolean =>
  unread.some((part) => part !== "product");

interface RuleSubjects {
  scenariosData?: ScenarioRecord[];
  orderProperties?: object;
  creator?: object;
}

/** The topics whose rules hold, without those below them whose rules do not. */
export async function filterScenariosByRules(subjects: RuleSubjects): Promise<ScenarioRecord[]> {
  const { scenariosData, orderProperties = {}, creator = {} } = subjects;
  const properties = { userProperties: creator, orderProperties };
  const visible: ScenarioRecord[] = [];
  if (!Array.isArray(scenariosData)) return visible;
  for (const topic of scenariosData) {
    const { children, advancedVisibilitySettings: rule } = topic;
    const below =
      children?.length && (await filterScenariosByRules({ ...subjects, scenariosData: children }));
    const isVisible =
      !rule?.matchPredicate ||
      !rule.predicates?.length ||
      // A rule that cannot be understood hides its topic.
      (await getValidScenarios({ rules: [rule], properties }).catch(() => null));
    if (isVisible) visible.push(below ? { ...topic, children: below } : topic);
  }
  return visible;
}

export function getVisibleAgentFavourites(
  topics: ScenarioRecord[],
  favourites: string[] | undefined,
): ScenarioRecord[] {
  if (!Array.isArray(favourites)) return [];
  return favourites.flatMap((id) => topics.find((topic) => topic.scenarioId === id) ?? []);
}

/** The general topics that are about a tag of the conversation, or about one above it. */
export function getSuggestedScenarios(
  topics: ScenarioRecord[],
  tags: TagNode[],
  conversationTags: string[],
): ScenarioRecord[] {
  if (!conversationTags.length) return [];
  return topics.filter(
    ({ blockType, tagIds }) =>
      blockType === GENERAL_BLOCK &&
      getListOfAllRelativeTags(tags, tagIds ?? []).some((id) => conversationTags.includes(id)),
  );
}

export function getIfSuggestedScenario(
  suggested: ScenarioRecord[] = [],
  topic: Partial<ScenarioRecord> = {},
): boolean {
  return suggested.some(({ scenarioId }) => scenarioId === topic.scenarioId);
}

/** Without a kind, topics of every kind. */
export function filterTopics(
  topics: ScenarioRecord[] = [],
  query = "",
  blockType = "",
): ScenarioRecord[] {
  return topics.filter(
    (topic) => (!blockType || topic.blockType === blockType) && contains(topic.scenarioName, query),
  );
}

export const filterScenarios = (topics: ScenarioRecord[] | undefined, query: string) =>
  filterTopics(topics, query);
