import { SYSTEM_ADMIN, SYSTEM_USER, TENANT_OWNER } from "./constants";
import { setting } from "./settings";

/** The maker's own workspace. */
export const VELMARION_TENANT = "velmarion724";
export const VELMARION_DEMO = "zeriziv745";
/** A customer's workspace in which the maker's people work too. */
export const LUMEK_ID = "lumek650";

const makersMailDomain = setting("EXPO_PUBLIC_MAKER_MAIL_DOMAIN");

/** Leaves the maker's own people out of a customer's lists of agents. */
export function filterVelmarionUsers<User extends { role?: string; email?: string }>(
  users: User[] = [],
  tenantId = "",
  operatorEmail = "",
): User[] {
  const isInternal =
    [VELMARION_TENANT, VELMARION_DEMO, LUMEK_ID].includes(tenantId) ||
    (makersMailDomain && operatorEmail.includes(`@${makersMailDomain}`));
  if (isInternal) return users;
  return users.filter(
    ({ role, email }) =>
      role !== SYSTEM_ADMIN &&
      role !== SYSTEM_USER &&
      (role === TENANT_OWNER || !email?.includes("velmarion")),
  );
}

/** Whether others see that the agent views or writes: the maker's support works unseen elsewhere. */
export function shouldEmitAgentActivityEvents(tenantId?: string, role?: string): boolean {
  return tenantId === VELMARION_TENANT || tenantId === VELMARION_DEMO || role !== SYSTEM_ADMIN;
}
