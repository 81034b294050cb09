import { createAction, createReducer } from "@reduxjs/toolkit";
import { deviceId as readDeviceId } from "@/platform/device";
import { askForNotifications } from "@/platform/notifications";
import { discardPushToken, readPushToken } from "@/platform/push";
import { axiosGetter } from "@/services/http/sessionClient";
import { path } from "@/services/http/transport";
import { asyncAction, idle, type LoadState, trackLoad } from "../asyncAction";
import type { Thunk } from "../store";

/** Stands for the push token in its removal, and in the state after it. */
export const SIGNING_OUT = "signingOut";

export interface PushTokenChange {
  id: string;
  token: string;
  deviceId: string;
  action?: "add" | "remove";
}

/** Tells the service which phone belongs to the agent. */
export const setFCMToken = asyncAction(
  "user/setFCMToken",
  async (_, { id, token, deviceId, action = "add" }: PushTokenChange) => {
    if (token) {
      const body = { fcmToken: token, deviceId, action };
      // Signing out waits for it, also on a network that swallows everything.
      await axiosGetter().put(path`users/set-fcm-token/${id}`, body, { timeout: 5000 });
    }
    return token;
  },
);

/** Ends the agent's pushes to this phone. */
export const removePushToken =
  (id: string): Thunk<Promise<void>> =>
  async (dispatch) => {
    const deviceId = await readDeviceId().catch(() => "");
    const removal = { id, token: SIGNING_OUT, deviceId, action: "remove" } as const;
    const outcome = await dispatch(setFCMToken(removal));
    if (setFCMToken.rejected.match(outcome)) dispatch(discardLeftToken()).catch(() => {});
  };

const discarded = createAction("user/pushTokenDiscarded");
let discarding: Promise<void> | undefined;

/**
 * Where the service has not heard of a sign-out, it goes on sending the agent's customers to this phone,
 * and only that agent could tell it: their token is made to lead nowhere.
 */
export const discardLeftToken = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  if (!getState().user.registeredFor) return;
  discarding ??= discardPushToken()
    .then(() => void dispatch(discarded()))
    .finally(() => {
      discarding = undefined;
    });
  await discarding;
};

/**
 * Has the agent's pushes sent to this phone, unless they are already, and nobody else's. Throws where that is
 * still to be done.
 */
export const registerPushToken = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const agentId = () => (getState().auth.token || undefined)?.operatorId;
  const id = agentId();
  if (!id) return;
  if (getState().user.registeredFor !== id) await dispatch(discardLeftToken());

  const token = (await askForNotifications()) && (await readPushToken());
  const { fcmToken, registeredFor } = getState().user;
  if (registeredFor === id && (!token || token === fcmToken)) return;
  const deviceId = await readDeviceId().catch(() => "");
  if (agentId() !== id) return;
  if (token) await dispatch(setFCMToken({ id, token, deviceId })).unwrap();
  // The service may still hold the discarded one, and this agent can speak for it now.
  else if (fcmToken && fcmToken !== SIGNING_OUT) await dispatch(removePushToken(id));
};

interface UserState {
  /** The push token last registered, or "signingOut" after a sign-out. */
  fcmToken: string;
  /**
   * The agent whose pushes may arrive on this phone, with "signingOut" before them where they have left and
   * the service may not know.
   */
  registeredFor: string;
  setFCMToken: LoadState;
}

const leaving = (id: string) => `${SIGNING_OUT} ${id}`;

const initialState: UserState = { fcmToken: "", registeredFor: "", setFCMToken: idle };

export const userReducer = createReducer(initialState, (builder) => {
  trackLoad(
    builder,
    setFCMToken,
    (state) => state.setFCMToken,
    (state, token) => {
      state.fcmToken = token;
    },
  );
  builder
    .addMatcher(setFCMToken.pending.match, (state, { meta: { arg } }) => {
      // The service may do it, and the answer get lost.
      if (arg.action !== "remove") state.registeredFor = arg.id;
      // Who has left before is still to be got rid of: a later agent cannot speak for them.
      else if (["", arg.id].includes(state.registeredFor)) state.registeredFor = leaving(arg.id);
    })
    .addMatcher(setFCMToken.fulfilled.match, (state, { meta: { arg } }) => {
      if (arg.action === "remove" && state.registeredFor === leaving(arg.id)) {
        state.registeredFor = "";
      }
    })
    .addMatcher(discarded.match, (state) => {
      state.registeredFor = "";
    });
});
