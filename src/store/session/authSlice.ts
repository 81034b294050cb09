import { createReducer } from "@reduxjs/toolkit";
import type { AssigneeEntry } from "@/foundation/assignees";
import type { AuthToken } from "@/foundation/records/session";
import type {
  BrandRecord,
  HelpCenterStatus,
  HttpTargetRecord,
  UserRecord,
  WorkspaceConfig,
} from "@/foundation/records/workspace";
import type { WorkspaceEntry } from "@/services/session/session";
import { idle, type LoadState, trackLoad, trackLoads } from "../asyncAction";
import { keepUnchanged } from "../keepUnchanged";
import { beginsSession } from "../screens/newSession";
import type { RootState, Thunk } from "../store";
import { refresh, sessionRefused, signout, switchTenant } from "./session";
import { addToSaveCredentials, login } from "./signIn";
import {
  getAllHttpTargets,
  getConfig,
  getCurrentUser,
  getHelpCenterStatus,
  getTenants,
  getUsers,
  modifyCurrentUser,
  modifyUser,
  setAssignees,
  setCurrentTenant,
  takeConfig,
} from "./workspaceData";

interface AuthState {
  /** The empty text while nobody is signed in. */
  token: AuthToken | "";
  /** The last session has ended without the agent's doing. */
  isSessionRefused: boolean;
  config?: WorkspaceConfig;
  users: Record<string, UserRecord>;
  tenants: WorkspaceEntry[];
  assignees: AssigneeEntry[];
  currentTenant: Partial<BrandRecord>;
  savedCredentials: { email: string }[];
  currentUser: Partial<UserRecord>;
  httpTargets: HttpTargetRecord[];
  helpCenterStatus: HelpCenterStatus[];
  login: LoadState;
  signout: LoadState;
  refresh: LoadState;
  getconfig: LoadState;
  getusers: LoadState;
  getTenants: LoadState;
  switchTenant: LoadState;
  getCurrentUser: LoadState;
  getAllHttpTargets: LoadState;
  getHelpCenterStatus: LoadState;
}

/** A session never starts with the data of another agent or workspace. */
const noWorkspace = {
  config: undefined,
  users: {},
  tenants: [],
  assignees: [],
  currentTenant: {},
  currentUser: {},
  httpTargets: [],
  helpCenterStatus: [],
} satisfies Partial<AuthState>;

const initialState: AuthState = {
  ...noWorkspace,
  token: "",
  isSessionRefused: false,
  savedCredentials: [],
  login: idle,
  signout: idle,
  refresh: idle,
  getconfig: idle,
  getusers: idle,
  getTenants: idle,
  switchTenant: idle,
  getCurrentUser: idle,
  getAllHttpTargets: idle,
  getHelpCenterStatus: idle,
};

export const authReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(addToSaveCredentials, ({ savedCredentials }, { payload }) => {
      const known = savedCredentials.findIndex(({ email }) => email === payload.email);
      if (known < 0) savedCredentials.push(payload);
      else savedCredentials[known] = payload;
    })
    .addCase(sessionRefused, (state) => {
      state.isSessionRefused = true;
    })
    .addCase(modifyCurrentUser, (state, { payload }) => {
      Object.assign(state.currentUser, payload);
    })
    .addCase(modifyUser, ({ users }, { payload }) => {
      Object.assign(users[payload.id] ?? {}, payload);
    })
    .addCase(takeConfig, (state, { payload }) => {
      state.config = keepUnchanged(state.config, payload);
    })
    .addCase(setCurrentTenant, (state, { payload }) => {
      state.currentTenant = keepUnchanged(state.currentTenant, payload ?? {});
    })
    .addCase(setAssignees, (state, { payload }) => {
      state.assignees = keepUnchanged(state.assignees, payload);
    });

  trackLoads(builder, {
    config: getConfig,
    users: getUsers,
    tenants: getTenants,
    httpTargets: getAllHttpTargets,
    helpCenterStatus: getHelpCenterStatus,
  });
  trackLoad(
    builder,
    getCurrentUser,
    (state) => state.getCurrentUser,
    (state, agent) => {
      state.currentUser = keepUnchanged(state.currentUser, agent);
      state.users[agent.operatorId] = keepUnchanged(state.users[agent.operatorId], agent);
    },
  );
  const storeToken = (state: AuthState, token: AuthToken | "") => {
    state.token = token;
  };
  trackLoad(builder, login, (state) => state.login, storeToken);
  trackLoad(builder, refresh, (state) => state.refresh, storeToken);
  trackLoad(builder, switchTenant, (state) => state.switchTenant, storeToken);
  trackLoad(
    builder,
    signout,
    (state) => state.signout,
    (state) => {
      state.token = "";
      state.config = undefined;
      state.users = {};
    },
  );
  builder.addMatcher(getUsers.fulfilled.match, ({ currentUser, users }) => {
    const { id, operatorId } = currentUser;
    // The list may lack the signed-in agent, who has no rights without a record.
    if (id && operatorId) users[String(operatorId)] ??= { ...currentUser, id };
  });
  builder.addMatcher(beginsSession, (state) => {
    Object.assign(state, noWorkspace, { isSessionRefused: false });
  });
});

/** How an entry of the configuration is coming, as long as it is not there. */
export const configLoad =
  (entry: string) =>
  ({ auth }: RootState): LoadState =>
    auth.config?.[entry] ? idle : auth.getconfig;

/** Several widgets ask in the same moment. */
let asking: Promise<unknown> | undefined;

/** Before a read that rests on an entry, which would find nothing without it. Fails where it is refused. */
export const requireConfig =
  (entry: string): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isMissing = () => {
      const { loading, error } = configLoad(entry)(getState());
      return loading || Boolean(error);
    };
    if (!isMissing()) return;
    asking ??= dispatch(getConfig()).finally(() => {
      asking = undefined;
    });
    await asking;
    if (isMissing()) throw new Error(`There is no ${entry} yet`);
  };

const teamsLoad = configLoad("get/teams");

/**
 * How the agents and their teams are coming, as long as there is no agent but the signed-in one, whose
 * record comes by itself, or no list of teams.
 */
export function agentsLoad(state: RootState): LoadState {
  const { token, users, getusers } = state.auth;
  const own = token ? token.operatorId : "";
  return Object.keys(users).some((id) => id !== own) ? teamsLoad(state) : getusers;
}
