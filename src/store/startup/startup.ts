import { createReducer, isRejected } from "@reduxjs/toolkit";
import { Assignees } from "@/foundation/assignees";
import { unlessRunning } from "@/foundation/unlessRunning";
import { Axios } from "@/services/http/sessionClient";
import { idle, type LoadApi, loadAction, sessionId, trackLoad } from "../asyncAction";
import {
  fetchAllForms,
  fetchAllTopics,
  fetchInitialOnlineCookies,
  fetchMacros,
  getOrderProperties,
  getPersonsProperties,
} from "../catalogue/catalogue";
import { clearCounts } from "../filters/actions";
import { getCustomViews } from "../filters/customViews";
import { signout } from "../session/session";
import {
  getAllHttpTargets,
  getConfig,
  getCurrentUser,
  getHelpCenterStatus,
  getTenants,
  getUsers,
  setAssignees,
  setCurrentTenant,
} from "../session/workspaceData";
import type { AppDispatch, RootState, StoreApi, Thunk } from "../store";
import { getConversationTags } from "../tags/tagsSlice";
import { channelLoads } from "../workspace/channelsSlice";
import { setAppLoaded } from "./actions";

type Load = () => (
  dispatch: AppDispatch,
  getState: () => RootState,
  extra: unknown,
) => Promise<unknown>;

/** What the screens cannot do without; a cached copy serves until they arrive. */
const FIRST_LOADS: Load[] = [
  getConfig,
  getUsers,
  getCustomViews,
  getCurrentUser,
  getHelpCenterStatus,
];

/** What they need besides. Some of it is read with the help of the configuration. */
const SECOND_LOADS: Load[] = [
  ...channelLoads,
  getAllHttpTargets,
  getTenants,
  getOrderProperties,
  getConversationTags,
  fetchInitialOnlineCookies,
  fetchAllTopics,
  fetchAllForms,
  getPersonsProperties,
  fetchMacros,
];

const HEAD_START_MS = 500;
export const LONGEST_HEAD_START_MS = 2000;

let isInboxEmpty = false;

/** The answer to the inbox's first request: without rows in it, nobody waits for any. */
export function noteFirstPage(page: readonly unknown[] | null): void {
  isInboxEmpty = !page?.length;
}

/**
 * With a cached workspace the tabs are open already, and what the agent waits for is the first
 * conversations: they have the line and the phone for themselves.
 */
async function letFirstRowsCome({ getState }: StoreApi): Promise<void> {
  const isOver = () =>
    isInboxEmpty || Object.values(getState().inbox).some((rows) => rows.length > 0);
  let waited = 0;
  // Rows that are loaded already are still to be drawn.
  do {
    await new Promise((resolve) => setTimeout(resolve, HEAD_START_MS));
    waited += HEAD_START_MS;
  } while (waited < LONGEST_HEAD_START_MS && !isOver());
}

/** How each load ended when it ran last, or will end. */
const outcomes = new Map<Load, Promise<unknown>>();

const loadAll = ({ dispatch }: StoreApi, loads: Load[]) =>
  Promise.all(
    loads.map((load) => {
      const outcome = dispatch(load());
      outcomes.set(load, outcome);
      return outcome;
    }),
  );

const FIRST_PAUSE_MS = 15_000;
const LONGEST_PAUSE_MS = 5 * 60_000;

/** A service that was in trouble during the start must not be missed for the whole day. */
const watchLoads = (api: LoadApi) =>
  unlessRunning(`repeat the failed loads of ${sessionId(api.getState())}`, async () => {
    for (let pause = FIRST_PAUSE_MS; ; pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
      const ended = await Promise.all(outcomes.values());
      if (!ended.some((outcome) => isRejected(outcome))) return;
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (!api.isCurrent()) return;
      await api.dispatch(repeatFailedLoads());
    }
  });

/** The brand and the assignees follow from the first loads. */
function takeWorkspace({ dispatch, getState }: StoreApi): void {
  const { config } = getState().auth;
  if (!config) throw new Error("The workspace's configuration could not be loaded");
  dispatch(setCurrentTenant(config["get/brand/single"]));
  dispatch(fillAssignees());
}

/** For when the records of agents or teams have changed. */
export const fillAssignees = (): Thunk => (dispatch, getState) => {
  const { users, config, token } = getState().auth;
  const teams = config?.["get/teams"]?.teams;
  const operatorId = token ? token.operatorId : "";
  dispatch(setAssignees(Assignees.load({ users, teams, operatorId })));
};

interface StartOptions {
  switchingTenant?: boolean;
}

export const init = loadAction("startup/init", (api, options: StartOptions | undefined) =>
  start(api, options).finally(() => void watchLoads(api)),
);

const OLD_MS = 60 * 60_000;

let lastStart = 0;

async function start(api: LoadApi, options: StartOptions | undefined): Promise<boolean> {
  lastStart = Date.now();
  const { getState, isCurrent } = api;
  const isCached = getState().auth.config !== undefined && !options?.switchingTenant;
  if (!isCached) await loadAll(api, FIRST_LOADS);
  // The next session has a load of its own; this one's outcome is dropped.
  if (!isCurrent()) return false;

  takeWorkspace(api);

  if (isCached) {
    await letFirstRowsCome(api);
    if (!isCurrent()) return false;
    // Or a new colleague would be missing until the start after this one.
    loadAll(api, FIRST_LOADS).then(() => isCurrent() && takeWorkspace(api));
  }
  await loadAll(api, SECOND_LOADS);
  return true;
}

/**
 * For when the connection is back, or somebody opens what needs them. A load that is still trying is
 * waited for: it may yet fail. None waits for another.
 */
export const repeatFailedLoads = loadAction("startup/repeatFailedLoads", async (api) => {
  const { dispatch, getState, isCurrent } = api;
  const firstLoads = FIRST_LOADS.map(async (load) => {
    const isRepeated = await repeatIfFailed(api, load);
    if (isRepeated && isCurrent() && getState().auth.config) takeWorkspace(api);
  });
  // A start without a configuration has not come as far as the second loads.
  if (getState().startup.error) {
    await Promise.all(firstLoads);
    const { auth, startup } = getState();
    if (isCurrent() && auth.config && startup.error) await dispatch(init());
    return;
  }
  await Promise.all([...firstLoads, ...SECOND_LOADS.map((load) => repeatIfFailed(api, load))]);
});

async function repeatIfFailed(api: LoadApi, load: Load): Promise<boolean> {
  const outcome = outcomes.get(load);
  if (!isRejected(await outcome) || !api.isCurrent()) return false;
  // Somebody else may have started it again meanwhile.
  if (outcomes.get(load) === outcome) loadAll(api, [load]);
  await outcomes.get(load);
  return true;
}

/**
 * For when live events may have been missed. A phone can keep an app for days, and nobody tells of new
 * colleagues, macros and tags.
 */
export const loadMissed = (): Thunk => (dispatch) => {
  if (Date.now() - lastStart > OLD_MS) dispatch(init());
  else dispatch(repeatFailedLoads());
};

/** Loads everything again for the workspace that the session has moved to. */
export const runOnSwitchingTenant = loadAction(
  "startup/runOnSwitchingTenant",
  async ({ dispatch }) => {
    dispatch(setAppLoaded(false));
    Axios.reinitializeAxios();
    dispatch(clearCounts());
    await dispatch(init({ switchingTenant: true }));
    return true;
  },
);

const initialState = { isAppLoaded: false, ...idle };

export const startupReducer = createReducer(initialState, (builder) => {
  const keepOutcome = (state: { isAppLoaded: boolean }, isLoaded: boolean) => {
    state.isAppLoaded = isLoaded;
  };
  trackLoad(builder, init, (state) => state, keepOutcome);
  builder
    .addCase(setAppLoaded, (state, { payload }) => {
      state.isAppLoaded = payload;
    })
    // The load inside has told how it went. After a failure the tabs wait for the next one.
    .addCase(runOnSwitchingTenant.fulfilled, (state) => {
      state.isAppLoaded = !state.error;
    })
    .addCase(signout.fulfilled, () => initialState);
});
