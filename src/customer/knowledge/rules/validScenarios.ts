/*
 * Finds the first visibility rule that a set of user and order values satisfies. Rules are tried
 * in order; each combines its predicates by all or any, and each predicate fetches one value from
 * its group and runs the matcher listed for its type and operator. No state is kept between calls.
 * An error in one predicate rejects the whole search, so later rules are not tried.
 */
import type { VisibilityPredicate, VisibilityRule } from "@/foundation/records/topic";
import { AsyncEvery, AsyncSome } from "./matching";
import { OperatorsMap } from "./operators";

export const MATCH_PREDICATE_TYPE_MATCH_ALL = "MATCH_ALL";
export const MATCH_PREDICATE_TYPE_MATCH_ANY = "MATCH_ANY";
export const PREDICATE_PROPERTY_GROUP_TYPE_MESSAGE = "message";
export const PREDICATE_PROPERTY_GROUP_TYPE_ORDER = "order";
export const PREDICATE_PROPERTY_GROUP_TYPE_PEOPLE = "people";

/** Values by property name. */
export interface RuleProperties {
  userProperties?: object;
  orderProperties?: object;
}

interface Question {
  rules?: VisibilityRule[];
  properties?: RuleProperties;
}

/** The first rule that holds, null where none does. It fails where a rule cannot be understood. */
export async function getValidScenarios({ rules, properties }: Question) {
  // undefined means there was nothing to judge, while null means that no rule held.
  if (!rules || !properties) return undefined;
  // Rules are awaited one by one, so a rule that cannot be understood does no harm after one that
  // holds.
  for (const rule of rules) if (await holds(rule, properties)) return rule;
  return null;
}

function holds({ matchPredicate, predicates = [] }: VisibilityRule, properties: RuleProperties) {
  // Being async, it turns an error from fits into a rejection. AsyncSome waits for all answers, so
  // that rejection wins even where another predicate holds. Without predicates, all gives true and
  // any gives false.
  const test = async (predicate: VisibilityPredicate) => fits(predicate, properties);
  switch (matchPredicate || MATCH_PREDICATE_TYPE_MATCH_ALL) {
    case MATCH_PREDICATE_TYPE_MATCH_ALL:
      return AsyncEvery(predicates, test);
    case MATCH_PREDICATE_TYPE_MATCH_ANY:
      return AsyncSome(predicates, test);
    default:
      throw new Error("Match Predicate not found");
  }
}

const TYPES_WITHOUT_VALUE = ["list", "dropdownSelect", "multiSelect", "radioSelect", "yesOrNo"];

/** Of whatever type the property is. */
const OPERATORS_WITHOUT_VALUE = [
  "is_known_for_list",
  "is_unknown_for_list",
  "is_unknown_for_yes_or_no",
  "is_known_for_yes_or_no",
  "is_available",
  "is_not_available",
  "does_not_contains",
  "is_unknown",
  "is_not",
  "is_any_of_yes_or_no",
  "is_none_of_yes_or_no",
  "is_none_of",
  "less_than",
];

function fits(predicate: VisibilityPredicate, properties: RuleProperties): boolean {
  const { attributeType = "", attributeKey = "", attributeOperator = "" } = predicate;
  const values = groupOf(predicate, properties);
  // A group that was not supplied fails the predicate; Reflect.get would throw on undefined.
  if (!values) return false;
  const value: unknown = Reflect.get(values, attributeKey);
  // An empty value reaches the matcher only for the listed types or operators. A number 0 with
  // more_than "-1" is therefore false without being compared.
  const isCompared =
    value ||
    TYPES_WITHOUT_VALUE.includes(attributeType) ||
    OPERATORS_WITHOUT_VALUE.includes(attributeOperator);
  // An unknown type or operator ends as false, whereas an unknown group throws.
  const operator = OperatorsMap[attributeType]?.[attributeOperator];
  return Boolean(isCompared && operator?.matcher(value, predicate.attributeValue));
}

function groupOf({ attributeUnder }: VisibilityPredicate, properties: RuleProperties) {
  switch (attributeUnder || PREDICATE_PROPERTY_GROUP_TYPE_PEOPLE) {
    case PREDICATE_PROPERTY_GROUP_TYPE_PEOPLE:
      return properties.userProperties;
    case PREDICATE_PROPERTY_GROUP_TYPE_ORDER:
      return properties.orderProperties;
    default:
      throw new Error("Group type not found");
  }
}
