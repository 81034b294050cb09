import { createReducer } from "@reduxjs/toolkit";
import { Assignees } from "@/foundation/assignees";
import { Axios } from "@/services/http/sessionClient";
import { type ActionApi, asyncAction, idle, trackLoad } from "../asyncAction";
import { clearCounts } from "../filters/actions";
import {
  getConfig,
  getCurrentUser,
  getTenants,
  getUsers,
  setAssignees,
  setCurrentTenant,
} from "../session/workspaceData";
import { setAppLoaded } from "./actions";

type Load = () => (
  dispatch: ActionApi["dispatch"],
  getState: ActionApi["getState"],
  extra: unknown,
) => Promise<unknown>;

/** Who is here and what the workspace is made of; a cached copy serves until they arrive. */
const FIRST_LOADS: Load[] = [getConfig, getUsers, getCurrentUser];

/** What the screens need besides. */
const SECOND_LOADS: Load[] = [getTenants];

export const init = asyncAction(
  "startup/init",
  async ({ dispatch, getState }, options: { switchingTenant?: boolean } | undefined) => {
    const first = Promise.all(FIRST_LOADS.map((load) => dispatch(load())));
    if (!getState().auth.config || options?.switchingTenant) await first;

    const { users, config, token } = getState().auth;
    if (!config) throw new Error("The workspace's configuration could not be loaded");
    dispatch(setCurrentTenant(config["get/brand/single"]));
    dispatch(
      setAssignees(
        Assignees.load({
          users,
          teams: config["get/teams"]?.teams,
          operatorId: token ? token.operatorId : "",
        }),
      ),
    );

    await Promise.all(SECOND_LOADS.map((load) => dispatch(load())));
    return true;
  },
);

/** Loads everything again for the workspace that the session has moved to. */
export const runOnSwitchingTenant = asyncAction(
  "startup/runOnSwitchingTenant",
  async ({ dispatch }) => {
    dispatch(setAppLoaded(false));
    Axios.reinitializeAxios();
    dispatch(clearCounts());
    await dispatch(init({ switchingTenant: true }));
    return true;
  },
);

export const startupReducer = createReducer({ isAppLoaded: false, ...idle }, (builder) => {
  builder.addCase(setAppLoaded, (state, { payload }) => {
    state.isAppLoaded = payload;
  });
  const keepOutcome = (state: { isAppLoaded: boolean }, isLoaded: boolean) => {
    state.isAppLoaded = isLoaded;
  };
  trackLoad(builder, init, (state) => state, keepOutcome);
  trackLoad(builder, runOnSwitchingTenant, (state) => state, keepOutcome);
});
