import { createAction } from "@reduxjs/toolkit";
import type { AssigneeEntry } from "@/foundation/assignees";
import type { BrandRecord, UserRecord, WorkspaceConfig } from "@/foundation/records/workspace";
import { BrandCustomerPortalSettings } from "@/services/models/customerPortal";
import { HttpTarget } from "@/services/models/httpTarget";
import { fetchDetails } from "@/services/session/account";
import { getConfigService, getTenantsService, getUsersService } from "@/services/session/session";
import { loadAction } from "../asyncAction";
import { loadNewer } from "../loadNewer";
import { listIn } from "../workspace/failures";
import { completeConfig, recordsIn, refusedEntries } from "../workspace/soundConfig";
import { agentOf } from "./agent";

/** A configuration of which a part is still missing. */
export const takeConfig = createAction<WorkspaceConfig>("auth/takeConfig");

/** Fails the load of a configuration whose other parts have come. */
export class PartlyRefused extends Error {}

export const getConfig = loadAction("auth/getconfig", async ({ dispatch, getState, isCurrent }) => {
  const config = (await getConfigService()) ?? {};
  // Everything goes by it: an empty answer must not take the cached one away.
  if (!Object.keys(config).length) throw new Error("The service sent no configuration");
  // What was known of these stays.
  const refused = refusedEntries(config);
  const known = getState().auth.config;
  const kept = Object.fromEntries(refused.map((name) => [name, known?.[name]]));
  const complete = completeConfig(config, kept, known);
  // The brand holds the workspace's rules, such as who may refund: nobody works without them.
  if (!complete["get/brand/single"]) throw new Error("The service refused the brand");
  if (refused.length === 0) return complete;

  if (isCurrent()) dispatch(takeConfig(complete));
  // As a failed load it is repeated, like any other.
  throw new PartlyRefused(`The service refused ${refused.join(", ")}`);
});
export const getUsers = loadAction("auth/getusers", async (api) => {
  const request = async () => recordsIn((await getUsersService()) ?? {});
  return (await loadNewer(api, "agents", ({ auth }) => auth.users, request)) ?? {};
});
export const getTenants = loadAction("auth/getTenants", async () =>
  listIn(await getTenantsService()),
);
export const getAllHttpTargets = loadAction("auth/getAllHttpTargets", async () =>
  listIn((await HttpTarget.fetchAllTargets()).data.data),
);
export const getHelpCenterStatus = loadAction("auth/getHelpCenterStatus", async () =>
  listIn(await BrandCustomerPortalSettings.getInfoForAll()),
);

export const getCurrentUser = loadAction("auth/getCurrentUser", async (api) => {
  const { operatorId } = agentOf(api.getState());
  const record = await loadNewer(
    api,
    "the agent",
    ({ auth }) => auth.currentUser,
    async () => (await fetchDetails(operatorId)).data.data,
  );
  if (!record) throw new Error("The service does not know the agent");
  return { ...record, operatorId };
});

/** Changes the agent's own record as the screens see it, before the service has answered. */
export const modifyCurrentUser = createAction<Partial<UserRecord>>("auth/modifyCurrentUser");
/** The same for an agent in the workspace's list. */
export const modifyUser = createAction<Partial<UserRecord> & { id: string }>("auth/modifyUser");
export const setCurrentTenant = createAction<BrandRecord | undefined>("filter/setCurrentTenant");
export const setAssignees = createAction<AssigneeEntry[]>("filter/setAssignees");
