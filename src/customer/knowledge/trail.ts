/*
 * Builds the trail of pages that leads to a topic found by a search, and holds the trail of a
 * single first page.
 */
import { HOME_SCENARIO, INITIAL_PAGE, POPULAR_TOPICS_SCENARIO } from "@/foundation/constants";
import type { ScenarioRecord } from "@/foundation/records/topic";
import type { TrailEntry } from "./knowledgeState";
import { findScenario } from "./topics";

export const FIRST_TRAIL: TrailEntry[] = [
  { scenarioName: "Initial Page", scenarioId: INITIAL_PAGE, children: [] },
];

const KEPT_PAGES = [INITIAL_PAGE, POPULAR_TOPICS_SCENARIO, HOME_SCENARIO];

/** The way to a topic that a search has found. */
export function trailTo(
  trail: TrailEntry[],
  topics: ScenarioRecord[],
  scenarioId: string,
): TrailEntry[] {
  // Topics opened earlier are dropped, because the found path starts again from the top. With E
  // below B below A, a trail of first page, home and C becomes first page, home, A, B, E.
  const pages = trail.filter((entry) => KEPT_PAGES.includes(entry.scenarioId));
  const found = findScenario(topics, scenarioId);
  return found ? [...pages, ...found.path, found.scenario] : pages;
}
