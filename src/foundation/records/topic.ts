export interface VisibilityPredicate {
  /** "people", also when absent, or "order". */
  attributeUnder?: string;
  attributeType?: string;
  attributeKey?: string;
  attributeOperator?: string;
  attributeValue?: unknown;
}

export interface VisibilityRule {
  /** "MATCH_ALL", also when absent, or "MATCH_ANY". */
  matchPredicate?: string;
  predicates?: VisibilityPredicate[];
}

/** A topic of the knowledge base. One without children is a leaf that can be chosen. */
export interface ScenarioRecord {
  scenarioId: string;
  scenarioName?: string;
  /** "ORDER" or "HELPANDSUPPORT". */
  blockType?: string;
  children?: ScenarioRecord[];
  /** HTML, possibly with property tokens. */
  responseText?: string;
  internalNotes?: string;
  tagIds?: string[];
  advancedVisibilitySettings?: VisibilityRule;
}

export interface ScenarioGroups {
  ORDER?: ScenarioRecord[];
  HELPANDSUPPORT?: ScenarioRecord[];
}

export interface ScenarioCatalogue {
  data?: { LIVE?: ScenarioGroups; ALL?: ScenarioGroups };
}
