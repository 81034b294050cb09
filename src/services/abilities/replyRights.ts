import { UNASSIGNED_ASSIGNEE } from "@/foundation/assignees";
import { REPLY, SEND, VIEW } from "@/foundation/constants";
import type { TeamMembership } from "@/foundation/records/workspace";
import { getTeamIdFromOperatorId } from "@/foundation/teams";
import type { AbilitySet } from "./roleRules";
import { ConversationSubject } from "./subjects";

/**
 * Whether an agent may send a reply in a conversation of this assignee: the agent's own, in some
 * roles an unassigned one, and one of a colleague in the colleague's first team.
 */
export function maySendReply(
  abilities: AbilitySet,
  assignee: string | undefined,
  memberships: TeamMembership[],
): boolean {
  const mayReplyFor = (id: string | undefined) =>
    abilities.can(REPLY, new ConversationSubject({ assignee: id }));

  if (!abilities.can(SEND, "Message")) return false;
  if (mayReplyFor(assignee)) return true;
  if (assignee === UNASSIGNED_ASSIGNEE.id)
    return abilities.can(VIEW, "AllConversationViews") || abilities.can(REPLY, "UnassginedView");

  const team = getTeamIdFromOperatorId(assignee, memberships);
  return team !== "" && memberships.some((it) => it.teamId === team && mayReplyFor(it.userId));
}
