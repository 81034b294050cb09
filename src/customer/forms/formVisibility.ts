import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { TagNode } from "@/store/tags/tagTree";
import { getListOfAllRelativeTags } from "./tagFamily";

/** Whether a form's conditions fit a conversation. One whose conditions cannot be read fits none. */
export function checkFormVisibility(
  form: ConversationForm,
  teamId = "",
  assigneeId = "",
  conversationTagIds: string[] = [],
  isBusinessHour = false,
  tags: TagNode[] = [],
  topicId = "",
): boolean {
  const read = readConditions(form);
  if (!read) return false;
  const { conditions, isAnyEnough } = read;

  const tests: Record<string, (wanted: string) => boolean> = {
    team: (ids) => ids.split(",").includes(teamId),
    assignee: (ids) => ids.split(",").includes(assigneeId),
    tags: (ids) => {
      const fitting = getListOfAllRelativeTags(tags, ids.split(","));
      return conversationTagIds.some((id) => fitting.includes(id));
    },
    topic: (ids) => ids.includes(topicId),
  };
  const outcomes: boolean[] = [];
  for (const [name, wanted] of conditions) {
    const test = tests[name];
    if (name === "isBusinessHour") outcomes.push(wanted === isBusinessHour);
    else if (test) {
      if (typeof wanted !== "string") return false;
      outcomes.push(test(wanted));
    }
  }
  return isAnyEnough ? outcomes.includes(true) : !outcomes.includes(false);
}

/**
 * One group that asks for any makes the whole form ask for any; of two conditions on the same thing
 * the later one counts. Yields nothing where a list is missing or holds something else.
 */
function readConditions(form: ConversationForm) {
  const groups = form.visibility?.allPredicates?.predicateGroups;
  if (!groups) return undefined;
  let isAnyEnough = false;
  const conditions = new Map<string, unknown>();
  try {
    for (const { allPredicates } of groups) {
      if (!allPredicates?.predicateGroups) return undefined;
      if (allPredicates.matchGroupPredicate === "MATCH_ANY") isAnyEnough = true;
      for (const { predicates } of allPredicates.predicateGroups) {
        if (!predicates) return undefined;
        for (const { attributeName, attributeOperator, attributeValue } of predicates)
          if (attributeOperator !== "is-any") conditions.set(attributeName, attributeValue);
      }
    }
  } catch {
    return undefined;
  }
  return { conditions, isAnyEnough };
}
