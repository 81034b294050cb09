import type { TeamMembership, WorkspaceConfig } from "./records/workspace";

export function teamMemberships(config: WorkspaceConfig | undefined): TeamMembership[] {
  return config?.["get/teams"]?.teamsAndUsers ?? [];
}

/** An agent in several teams counts for the first one. */
export function getTeamIdFromOperatorId(
  operatorId: string | undefined,
  memberships: TeamMembership[],
): string {
  return memberships.find(({ userId }) => userId === operatorId)?.teamId ?? "";
}
