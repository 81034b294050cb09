/*
 * Stores how views and customer profiles are arranged, for one agent or for a whole workspace. A
 * request for one agent passes through ownRecord, which yields the session's own record, and one
 * for the workspace through saveForAll, which picks the first brand. Both end in save, which
 * merges the changes into that record in place.
 */
import type { UserRecord } from "../../src/foundation/records/workspace";
import { done, Refusal } from "../answers.ts";
import type { Body, Call, Row } from "../rows.ts";

const ADMINS = ["TENANT_ADMIN", "TENANT_OWNER", "SYSTEM_ADMIN"];

/** How an agent, or a whole workspace, has arranged views and customer profiles. */
export const preferenceRows: Row[] = [
  {
    method: "PUT",
    path: "tenant/ucp-widgets/attributes/:userId",
    body: ["attributes"],
    answer: (call) => save(ownRecord(call), call.body),
  },
  {
    method: "PUT",
    path: "tenant/ucp-widgets/widgets/:userId",
    body: ["widgets"],
    answer: (call) => save(ownRecord(call), call.body),
  },
  {
    method: "PUT",
    path: "tenant/ucp-widgets/set-agent-attribute/:userId",
    body: ["fieldName", "fieldValue"],
    // The body names the field to set: a fieldName of "city" with a fieldValue of 1 merges { city:
    // 1 } into the record.
    answer: (call) =>
      save(ownRecord(call), { [String(call.body.fieldName)]: call.body.fieldValue }),
  },
  {
    method: "PUT",
    path: "tenant/ucp-widgets/globalTenantAttributes",
    body: ["attributes"],
    answer: saveForAll,
  },
  {
    method: "PUT",
    path: "tenant/ucp-widgets/globalTenantWidgets",
    body: ["widgets"],
    answer: saveForAll,
  },
  {
    method: "POST",
    path: "tenant/views/set-all-orders/:userId",
    body: ["orders"],
    // The keys inside orders become fields of the agent's record; no field named orders is made.
    answer: (call) => save(ownRecord(call), call.body.orders as Body),
  },
  {
    method: "DELETE",
    path: "tenant/views/:id",
    query: ["assignConversationsTo?"],
    // An unknown id removes nothing and is still answered as done.
    answer({ workspace, params }) {
      workspace.views = workspace.views.filter(({ id }) => id !== params.id);
      return done();
    },
  },
];

function ownRecord({ agent, params }: Call): UserRecord {
  if (params.userId !== agent.id) throw new Refusal("You may arrange only your own profile.", 403);
  return agent;
}

function saveForAll({ agent, workspace, body }: Call) {
  if (!ADMINS.includes(agent.role ?? "")) throw new Refusal("Only an administrator may.", 403);
  return save(workspace.brands[0] ?? {}, body);
}

/**
 * Merges at the top level: a nested object in changes replaces the old one whole.
 */
function save(record: object, changes: Body) {
  Object.assign(record, changes);
  return done();
}
