import { createReducer } from "@reduxjs/toolkit";
import type { AssigneeEntry } from "@/foundation/assignees";
import type { AuthToken } from "@/foundation/records/session";
import type {
  BrandRecord,
  HelpCenterStatus,
  UserRecord,
  WorkspaceConfig,
} from "@/foundation/records/workspace";
import type { WorkspaceEntry } from "@/services/session/session";
import { idle, type LoadState, trackLoad } from "../asyncAction";
import { refresh, signout, switchTenant } from "./session";
import { addToSaveCredentials, login } from "./signIn";
import {
  getConfig,
  getCurrentUser,
  getTenants,
  getUsers,
  modifyCurrentUser,
  setAssignees,
  setCurrentTenant,
} from "./workspaceData";

interface AuthState {
  /** The empty text while nobody is signed in. */
  token: AuthToken | "";
  config?: WorkspaceConfig;
  users: Record<string, UserRecord>;
  tenants: WorkspaceEntry[];
  assignees: AssigneeEntry[];
  currentTenant: Partial<BrandRecord>;
  savedCredentials: { email: string }[];
  currentUser: Partial<UserRecord>;
  helpCenterStatus: HelpCenterStatus[];
  login: LoadState;
  signout: LoadState;
  refresh: LoadState;
  getconfig: LoadState;
  getusers: LoadState;
  getTenants: LoadState;
  switchTenant: LoadState;
  getCurrentUser: LoadState;
}

const initialState: AuthState = {
  token: "",
  users: {},
  tenants: [],
  assignees: [],
  currentTenant: {},
  savedCredentials: [],
  currentUser: {},
  helpCenterStatus: [],
  login: idle,
  signout: idle,
  refresh: idle,
  getconfig: idle,
  getusers: idle,
  getTenants: idle,
  switchTenant: idle,
  getCurrentUser: idle,
};

export const authReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(addToSaveCredentials, ({ savedCredentials }, { payload }) => {
      const known = savedCredentials.findIndex(({ email }) => email === payload.email);
      if (known < 0) savedCredentials.push(payload);
      else savedCredentials[known] = payload;
    })
    .addCase(modifyCurrentUser, (state, { payload }) => {
      Object.assign(state.currentUser, payload);
    })
    .addCase(getCurrentUser.fulfilled, (state, { payload }) => {
      state.users[payload.operatorId] = payload;
      state.currentUser = payload;
    })
    .addCase(setCurrentTenant, (state, { payload }) => {
      state.currentTenant = payload ?? {};
    })
    .addCase(setAssignees, (state, { payload }) => {
      state.assignees = payload;
    });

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
  trackLoad(
    builder,
    getConfig,
    (state) => state.getconfig,
    (state, config) => {
      state.config = config;
    },
  );
  trackLoad(
    builder,
    getUsers,
    (state) => state.getusers,
    (state, users) => {
      state.users = users ?? {};
    },
  );
  trackLoad(
    builder,
    getTenants,
    (state) => state.getTenants,
    (state, tenants) => {
      state.tenants = tenants ?? [];
    },
  );
});
