/**
 * Defines the role names, groups those with limited access, and names the actions and assignment
 * kinds that go with them. The lists are typed as plain strings, so a role can be looked up
 * without narrowing it first.
 */
export const SYSTEM_ADMIN = "SYSTEM_ADMIN";
export const SYSTEM_USER = "SYSTEM_USER";
export const TENANT_ADMIN = "TENANT_ADMIN";
export const TENANT_OWNER = "TENANT_OWNER";
export const TENANT_SUPERVISOR = "TENANT_SUPERVISOR";
export const TENANT_AGENT_FULL = "TENANT_AGENT_FULL";
export const TENANT_USER = "TENANT_USER";
export const TENANT_AGENT = "TENANT_AGENT";
export const TENANT_AGENT_LIMITED = "TENANT_AGENT_LIMITED";
export const TENANT_COLLABORATOR = "TENANT_COLLABORATOR";
export const TENANT_COLLABORATOR_LIMITED = "TENANT_COLLABORATOR_LIMITED";

/**
 * A new role needs both its constant and a member here; the lists below would not report its
 * absence.
 */
export type UserRole =
  | typeof SYSTEM_ADMIN
  | typeof SYSTEM_USER
  | typeof TENANT_ADMIN
  | typeof TENANT_OWNER
  | typeof TENANT_SUPERVISOR
  | typeof TENANT_AGENT_FULL
  | typeof TENANT_USER
  | typeof TENANT_AGENT
  | typeof TENANT_AGENT_LIMITED
  | typeof TENANT_COLLABORATOR
  | typeof TENANT_COLLABORATOR_LIMITED;

/** Roles that see their own conversations and the unassigned ones. */
export const LIMITED_ACCESS_ROLES_WITH_UNASSIGNED: readonly string[] = [
  TENANT_AGENT,
  TENANT_COLLABORATOR,
];
/**
 * Contains both roles of the list above, so membership here alone doesn't tell whether unassigned
 * conversations are included.
 */
export const LIMITED_ACCESS_ROLES: readonly string[] = [
  TENANT_AGENT,
  TENANT_COLLABORATOR,
  TENANT_AGENT_LIMITED,
  TENANT_COLLABORATOR_LIMITED,
];

/** The assignee id of unassigned conversations. */
export const UNASSIGNED = "unassigned";

/** Actions of the ability rules; the first stands for every action. */
export const MANAGE = "manage";
export const VIEW = "view";
export const SEND = "send";
export const REPLY = "reply";

export const ASSIGNMENT_TYPE_USERS = "users";
export const ASSIGNMENT_TYPE_TEAMS = "teams";
