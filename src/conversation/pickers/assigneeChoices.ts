import { type AssigneeEntry, Assignees } from "@/foundation/assignees";
import { ASSIGNMENT_TYPE_TEAMS, ASSIGNMENT_TYPE_USERS } from "@/foundation/constants";
import { filterVelmarionUsers } from "@/foundation/internalWorkspaces";
import type { AuthToken } from "@/foundation/records/session";

export interface AssigneeChoice {
  label: string;
  /** The id of an agent or team, or "unassigned". */
  value: string;
}

function entriesOf(assignmentType: string): AssigneeEntry[] {
  if (assignmentType === ASSIGNMENT_TYPE_USERS) return Assignees.getTeamMates();
  if (assignmentType === ASSIGNMENT_TYPE_TEAMS) return Assignees.getTeams();
  return Assignees.getTeamsAndTeammates();
}

/** The lowest rank first; within a rank the order stays. */
function sortByRank<Item>(items: Item[], rank: (item: Item) => number): Item[] {
  return [...items].sort((a, b) => rank(a) - rank(b));
}

/** Whom the agent can assign: first who has the conversation now, then the agent. */
export function assigneeChoices(
  agent: Partial<AuthToken>,
  assignmentType = "",
  currentAssignee?: string,
): AssigneeChoice[] {
  const { operatorId, operatorName, tenantId, operatorEmail } = agent;
  const choices = filterVelmarionUsers(entriesOf(assignmentType), tenantId, operatorEmail).map(
    ({ id, name }) => ({ value: id, label: id === operatorId ? `${operatorName} (Me)` : name }),
  );
  return sortByRank(choices, ({ value }) => {
    if (value === currentAssignee) return 0;
    return value === operatorId ? 1 : 2;
  });
}

/** The choices whose label holds the query: the same label first, then those that start with it. */
export function findChoices(choices: AssigneeChoice[], query: string): AssigneeChoice[] {
  const wanted = query.toLowerCase();
  if (!wanted) return choices;
  const found = choices.filter(({ label }) => label.toLowerCase().includes(wanted));
  return sortByRank(found, ({ label }) => {
    const text = label.toLowerCase();
    if (text === wanted) return 0;
    return text.startsWith(wanted) ? 1 : 2;
  });
}
