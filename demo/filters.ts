/*
 * Finds the conversations that an agent may see and that fit a list of conditions. Each condition
 * becomes a test before any conversation is read, with the help of a table of readers by property
 * name, so an unknown property or time span throws a Problem even in an empty workspace. The
 * agent's role and teams give one more test, and findConversations applies them all in a single
 * pass. The result holds the stored records themselves, in the map's order.
 */
import type { FilterCondition } from "../src/foundation/records/view";
import type { UserRecord } from "../src/foundation/records/workspace";
import { Problem } from "./answers.ts";
import type { StoredConversation } from "./data/conversations.ts";
import type { Workspace } from "./data/workspace.ts";

/** What a condition's property means in a conversation. */
const PROPERTIES: Record<string, (conversation: StoredConversation) => unknown> = {
  id: ({ id }) => id,
  type: ({ type }) => type,
  appClientId: ({ appClientId }) => appClientId,
  email: ({ email }) => email,
  tags: ({ tags }) => tags,
  mentions: ({ mentions }) => mentions,
  assignee: ({ assignee }) => assignee,
  priority: ({ priority }) => priority,
  status: ({ status }) => status,
  isArchived: ({ isArchived }) => isArchived,
  agentUnReadMessagesCount: ({ agentUnReadMessagesCount }) => agentUnReadMessagesCount,
  lastMessageSenderType: ({ lastMessageSenderType }) => lastMessageSenderType,
  // "operator" is the bot: what it wrote last still waits for a person, like a customer's message.
  lastMessageSenderId: ({ lastMessageSenderId, lastMessageSenderType }) =>
    lastMessageSenderType === "customer" ? "operator" : lastMessageSenderId,
  "scenarioId.keyword": ({ scenarioId }) => scenarioId,
  "draftSenderIds.keyword": ({ draftSenderIds }) => draftSenderIds,
  "creatorInfo.userType": ({ creator }) => (creator?.type === "lead" ? "visitor" : "customer"),
  createdAt: ({ createdAt }) => createdAt,
  firstClosedAt: ({ firstClosedAt }) => firstClosedAt,
  // Joining with spaces lets one search run across fields, such as a first and a last name; join
  // turns absent fields into nothing.
  search: ({ creator, subject, lastMessageText }) =>
    [
      creator?.firstName,
      creator?.lastName,
      creator?.email,
      creator?.phone,
      subject,
      lastMessageText,
    ].join(" "),
};

/** What views may filter by. Two of these the app spells out when it asks for conversations. */
export const STORED_PROPERTIES = [
  ...Object.keys(PROPERTIES).filter((property) => !["id", "search"].includes(property)),
  "excludeTags",
  "fbInstaPage",
];

/** Roles that see only what is theirs, and those that also see what is nobody's. */
const OWN_ONLY = ["TENANT_AGENT_LIMITED", "TENANT_COLLABORATOR_LIMITED"];
const OWN_AND_UNASSIGNED = ["TENANT_AGENT", "TENANT_COLLABORATOR"];

const DAY = 86_400_000;

/** The conversations that an agent may see and that meet every condition. */
export function findConversations(
  workspace: Workspace,
  agent: UserRecord,
  conditions: FilterCondition[],
  now: number,
): StoredConversation[] {
  const tests = conditions.map((condition) => testOf(condition, now));
  const isBrand = ({ property }: FilterCondition) => ["appClientId", "email"].includes(property);
  // A brand is known by its store or by its addresses, so one of the two is enough.
  const brand = tests.filter((_, index) => isBrand(conditions[index] ?? { property: "" }));
  // Compares by identity, which works because testOf returns a new function for every condition.
  // With two brand conditions and one on tags, brand holds two tests and others holds one.
  const others = tests.filter((test) => !brand.includes(test));
  // Archived conversations are left out unless a condition names isArchived; then that condition
  // decides.
  const wantsArchived = conditions.some(({ property }) => property === "isArchived");
  const maySee = permissionTest(workspace, agent);

  return [...workspace.conversations.values()].filter(
    (conversation) =>
      (wantsArchived || !conversation.isArchived) &&
      maySee(conversation) &&
      others.every((test) => test(conversation)) &&
      (!brand.length || brand.some((test) => test(conversation))),
  );
}

type Test = (conversation: StoredConversation) => boolean;

function testOf({ property, values, operator, valueType }: FilterCondition, now: number): Test {
  const read = PROPERTIES[property];
  // excludeTags and fbInstaPage are in STORED_PROPERTIES but have no reader, so a condition that
  // names them ends here.
  if (!read) throw new Problem(`Conversations have no "${property}" to filter by`);
  if (property === "search") {
    const text = String(values).toLowerCase();
    return (conversation) => String(read(conversation)).toLowerCase().includes(text);
  }
  const wanted = [values].flat();
  // Comes before the operator is looked at, so "all" lets every assignee through, even with
  // not_equal.
  if (property === "assignee" && wanted.includes("all")) return () => true;
  if (valueType === "range") {
    const [from, to] = rangeOf(wanted[0], now);
    return (conversation) => {
      // An absent time becomes NaN, which fails both comparisons, so the conversation is in no
      // range. The start of a range counts, its end does not.
      const time = Number(read(conversation) ?? Number.NaN);
      return time >= from && time < to;
    };
  }
  const isWanted: Test = (conversation) => {
    const value = read(conversation);
    return Array.isArray(value)
      ? value.some((one) => wanted.includes(one))
      : wanted.includes(value);
  };
  // For a list such as tags one shared value is enough to be wanted, so not_equal means that none
  // is shared.
  return operator === "not_equal" ? (conversation) => !isWanted(conversation) : isWanted;
}

function rangeOf(value: unknown, now: number): [number, number] {
  const { operator, values: [first = 0, second = 0] = [] } = value as {
    operator: string;
    values?: number[];
  };
  // Spans are in milliseconds, and today begins at midnight in the time zone of the process. With
  // now at 1,000,000,000, last-7-days runs from 395,200,000 up to now.
  const ranges: Record<string, [number, number]> = {
    today: [new Date(now).setHours(0, 0, 0, 0), now],
    "last-7-days": [now - 7 * DAY, now],
    "last-30-days": [now - 30 * DAY, now],
    before: [0, first],
    after: [first, Infinity],
    between: [first, second],
  };
  const range = ranges[operator];
  if (!range) throw new Problem(`Nobody knows the time span "${operator}"`);
  return range;
}

function permissionTest({ teams }: Workspace, { id, role = "" }: UserRecord): Test {
  const isLimited = [...OWN_ONLY, ...OWN_AND_UNASSIGNED].includes(role);
  if (!isLimited) return () => true;
  const own = teams.filter(({ members }) => members.includes(id)).map(({ teamId }) => teamId);
  // An assignee may be an agent or a team, so both kinds of id are listed. In the Tidewick shop,
  // agent-ben with the role TENANT_AGENT would get agent-ben, team-orders and unassigned.
  const visible = [id, ...own, ...(OWN_AND_UNASSIGNED.includes(role) ? ["unassigned"] : [])];
  return ({ assignee = "" }) => visible.includes(assignee);
}
