import { createReducer } from "@reduxjs/toolkit";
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

/** Has the agent's pushes sent to this phone, unless they are already, and nobody else's. */
export const registerPushToken = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const agentId = () => (getState().auth.token || undefined)?.operatorId;
  const id = agentId();
  if (!id) return;
  const { fcmToken, registeredFor } = getState().user;
  const isOwn = registeredFor === id;
  // The service has not heard of the last agent's sign-out, and only that agent could tell it.
  if (!isOwn && fcmToken && fcmToken !== SIGNING_OUT) await discardPushToken();

  const token = (await askForNotifications()) && (await readPushToken());
  if (!token || (isOwn && token === fcmToken)) return;
  const deviceId = await readDeviceId().catch(() => "");
  if (agentId() === id) await dispatch(setFCMToken({ id, token, deviceId }));
};

interface UserState {
  /** The push token last registered, or "signingOut" after a sign-out. */
  fcmToken: string;
  /** The agent whom it was registered for. */
  registeredFor: string;
  setFCMToken: LoadState;
}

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
  builder.addMatcher(setFCMToken.fulfilled.match, (state, { meta }) => {
    state.registeredFor = meta.arg.id;
  });
});
