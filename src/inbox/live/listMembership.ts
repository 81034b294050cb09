import { ALL, type InboxTab, LIMITED_ACCESS_ROLES, UNASSIGNED } from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import { getTransformedOtherFiltersForConvo } from "@/foundation/filters/inboxTabs";
import { checkifUserBelongstoTeam, getPermissionFilters } from "@/foundation/filters/permissions";
import { transformFilters } from "@/foundation/filters/transformFilters";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { DateRangeValue, FilterCondition } from "@/foundation/records/view";

const DAY = 86_400_000;

/** What a record says about a property: nothing where it does not name it. */
const ANSWERS: Readonly<Record<string, (conversation: ConversationRecord) => unknown>> = {
  id: ({ id }) => id,
  type: ({ type }) => type,
  appClientId: ({ appClientId }) => appClientId || undefined,
  email: ({ email }) => email || undefined,
  tags: ({ tags }) => tags,
  mentions: ({ mentions }) => mentions,
  assignee: ({ assignee }) => assignee || UNASSIGNED,
  priority: ({ priority }) => priority,
  status: ({ status }) => status,
  isArchived: ({ isArchived }) => Boolean(isArchived),
  lastMessageSenderType: ({ lastMessageSenderType }) => lastMessageSenderType,
  lastMessageSenderId: ({ lastMessageSenderId }) => lastMessageSenderId,
  "scenarioId.keyword": ({ scenarioId }) => scenarioId,
  // Left out where nobody has a draft, and where a conversation has been looked up by itself.
  "draftSenderIds.keyword": ({ draftSenderIds = [] }) => draftSenderIds,
  "creatorInfo.userType": ({ creator }) =>
    ({ lead: "visitor", user: "customer" })[creator?.type ?? ""],
  createdAt: ({ createdAt }) => createdAt,
};

/** The service asks for one of these, not for all: a brand by its stores or its addresses. */
const ALTERNATIVES = [
  ["appClientId", "email"],
  ["lastMessageSenderType", "lastMessageSenderId"],
];

/** Whether a conversation's record rules it out. What the record does not say counts as met. */
export function contradicts(
  conversation: ConversationRecord,
  conditions: readonly FilterCondition[],
): boolean {
  return conditions.some((condition) => {
    if (meets(conversation, condition) !== false) return false;
    const names = ALTERNATIVES.find((group) => group.includes(condition.property));
    const others = conditions.filter(({ property }) => names?.includes(property));
    return !others.some((other) => meets(conversation, other));
  });
}

/** Nothing where the record does not say. */
function meets(
  conversation: ConversationRecord,
  { property, values, operator, valueType }: FilterCondition,
): boolean | undefined {
  const answer = ANSWERS[property]?.(conversation);
  const wanted: unknown[] = [values ?? []].flat();
  if (property === "assignee" && wanted.includes(ALL)) return true;
  if (answer === undefined) return undefined;
  if (valueType === "range")
    return !isOutside(readTime(String(answer)), wanted[0] as Partial<DateRangeValue>);
  const isFound = wanted.some((one) =>
    Array.isArray(answer) ? answer.includes(one) : answer === one,
  );
  return operator === "not_equal" ? !isFound : isFound;
}

function isOutside(time: number, { operator, values = [] }: Partial<DateRangeValue>): boolean {
  const [first = 0, second = 0] = values;
  // Where the service lets a day begin is its own affair: a day more is always within.
  const since = (days: number) => time < Date.now() - (days + 1) * DAY;
  switch (operator) {
    case "today":
      return since(1);
    case "last-7-days":
      return since(7);
    case "last-30-days":
      return since(30);
    case "before":
      return time >= first;
    case "after":
      return time < first;
    case "between":
      return time < first || time > second;
    default:
      return false;
  }
}

/** The part of the selected view that a list shows. */
export interface ShownList {
  status: string;
  tab: InboxTab;
  /** As the agent has chosen them. */
  filters: FilterCondition[];
}

/**
 * What decides, after every change, whether a conversation has a place in the list: the same that the
 * service is asked for. It holds for the agent's rights as they are now.
 */
export function placeIn({ status, tab, filters }: ShownList) {
  const conditions = getTransformedOtherFiltersForConvo(tab, transformFilters(filters));
  const showsArchived = asksForArchived(conditions);
  const isVisible = visibleToAgent();
  return (conversation: ConversationRecord): boolean =>
    conversation.status === status &&
    (showsArchived || !conversation.isArchived) &&
    isVisible(conversation) &&
    !contradicts(conversation, conditions);
}

/** What is archived shows only where it is asked for. */
export const asksForArchived = (conditions: readonly FilterCondition[]): boolean =>
  conditions.some(({ property }) => property === "isArchived");

/** Whether what a property is now may bring a conversation into a list: that asks for it, and for this. */
export function mayBring(
  filters: FilterCondition[],
  property: string,
  now: Partial<ConversationRecord>,
): boolean {
  const conditions = transformFilters(filters).filter((one) => one.property === property);
  return conditions.length > 0 && !contradicts({ id: "", ...now }, conditions);
}

/** Whether the service would show a conversation to the signed-in agent. */
export function visibleToAgent(): (conversation: ConversationRecord) => boolean {
  const { agentIds, agentRole } = getPermissionFilters();
  const isLimited = [agentRole].flat().some((role) => LIMITED_ACCESS_ROLES.includes(role ?? ""));
  if (!isLimited) return () => true;
  const [agentId, ...others] = [agentIds].flat();
  return ({ assignee }) => {
    const owner = assignee || UNASSIGNED;
    return [agentId, ...others].includes(owner) || checkifUserBelongstoTeam(agentId, owner);
  };
}
