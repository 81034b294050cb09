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
  const groups = form.visibility?.allPredicates?.predicateGroups;
  if (!groups) return false;

  // One group that asks for any makes the whole form ask for any; of two conditions on the same
  // thing the later one counts.
  let isAnyEnough = false;
  const conditions = new Map<string, unknown>();
  for (const { allPredicates } of groups) {
    if (!allPredicates?.predicateGroups) return false;
    if (allPredicates.matchGroupPredicate === "MATCH_ANY") isAnyEnough = true;
    for (const { predicates } of allPredicates.predicateGroups) {
      if (!predicates) return false;
      for (const { attributeName, attributeOperator, attributeValue } of predicates)
        if (attributeOperator !== "is-any") conditions.set(attributeName, attributeValue);
    }
  }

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
