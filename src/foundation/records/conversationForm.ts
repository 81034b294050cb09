import type { PropertyDefinition } from "./workspace";

export interface FormPredicate {
  attributeName: string;
  attributeOperator?: string;
  attributeValue?: unknown;
}

export interface FormPredicateGroup {
  allPredicates?: {
    /** "MATCH_ALL" or "MATCH_ANY". */
    matchGroupPredicate?: string;
    predicateGroups?: { predicates?: FormPredicate[] }[];
  };
}

/** Properties that agents fill in, and for which conversations. */
export interface ConversationForm {
  formId: string;
  name?: string;
  label?: string;
  description?: string;
  /** A form without a true status is out of use. */
  status?: boolean;
  for?: string;
  integrations?: unknown[];
  createdAt?: string;
  updatedAt?: string;
  visibility?: {
    allPredicates?: { matchGroupPredicate?: string; predicateGroups?: FormPredicateGroup[] };
  };
  attributes?: PropertyDefinition[];
}
