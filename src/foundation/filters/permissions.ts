/*
 * Decides which assignees an agent may query and which views the agent may see. Each rule exists
 * as a function of plain arguments, permissionFiltersOf and isViewSharedWith, and as a wrapper
 * that supplies the signed-in agent and the current workspace. Team membership comes from the
 * workspace configuration, and Assignees tells which ids are teams.
 */
import { Assignees } from "../assignees";
import {
  LIMITED_ACCESS_ROLES_WITH_UNASSIGNED,
  SHARING_TYPE_PRIVATE,
  SHARING_TYPE_SHARED,
  UNASSIGNED,
} from "../constants";
import type { PermissionFilters, ViewRecord } from "../records/view";
import type { UserRecord, WorkspaceConfig } from "../records/workspace";
import { getSession, getStore, getWorkspaceConfig } from "../storeAccess";
import { getTeamIdFromOperatorId, teamMemberships } from "../teams";

export function IsLimitedAccessWithUnassigned(role: string | undefined): boolean {
  return role !== undefined && LIMITED_ACCESS_ROLES_WITH_UNASSIGNED.includes(role);
}

export function permissionFiltersOf(
  operatorId: string,
  users: Record<string, UserRecord> | undefined,
  config: WorkspaceConfig | undefined,
): PermissionFilters {
  // Read before the check below, because the early result carries the role too, undefined if there
  // is none.
  const agentRole = users?.[operatorId]?.role;
  // Before the workspace is loaded and after sign-out.
  if (!users || !config) return { agentIds: operatorId, agentRole: [agentRole] };

  // One team id at most gets in, also for an agent in several teams; an agent in none gets an
  // empty string in its place.
  const agentIds = [operatorId, getTeamIdFromOperatorId(operatorId, teamMemberships(config))];
  // For "me" in T1 with the role TENANT_AGENT this gives "me", "T1", "unassigned";
  // TENANT_AGENT_LIMITED stays at the first two.
  if (IsLimitedAccessWithUnassigned(agentRole)) agentIds.push(UNASSIGNED);
  return { agentIds, agentRole };
}

export function getPermissionFilters(): PermissionFilters {
  const operatorId = getSession()?.operatorId ?? "";
  return permissionFiltersOf(operatorId, getStore()?.getState().auth.users, getWorkspaceConfig());
}

/**
 * Looks at memberships only: a team that no longer exists can still match, so isViewShared checks
 * the team itself as well.
 */
export function checkifUserBelongstoTeam(userId: string | undefined, teamId: string): boolean {
  return teamMemberships(getWorkspaceConfig()).some(
    (membership) => membership.teamId === teamId && membership.userId === userId,
  );
}

/** `isOwnTeam` says whether an id is that of a team to which the agent belongs. */
export function isViewSharedWith(
  view: ViewRecord | undefined,
  agentId: string | undefined,
  isOwnTeam: (id: string) => boolean,
): boolean {
  if (!view) return false;
  // Built-in views are open whatever their sharing says, so this has to come before the list is
  // looked at.
  if (view.system || !view.sharing) return true;

  const { type, sharedWith } = view.sharing;
  if (type !== SHARING_TYPE_PRIVATE && type !== SHARING_TYPE_SHARED) return true;
  // From here on the view is private or shared, and without a list nobody is named who could see
  // it.
  if (!Array.isArray(sharedWith)) return false;
  // Being named personally is enough for both kinds; being in a named team counts for shared views
  // alone.
  return (
    sharedWith.some((id) => id === agentId) ||
    (type === SHARING_TYPE_SHARED && sharedWith.some(isOwnTeam))
  );
}

/** Whether the signed-in agent may see the view. */
export function isViewShared(view: ViewRecord | undefined): boolean {
  const agentId = Assignees.MY_ID;
  return isViewSharedWith(
    view,
    agentId,
    (id) => Assignees.isTeamAssignee(id) && checkifUserBelongstoTeam(agentId, id),
  );
}
