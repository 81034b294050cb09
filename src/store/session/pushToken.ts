import { createReducer } from "@reduxjs/toolkit";
import { axiosGetter } from "@/services/http/sessionClient";
import { path } from "@/services/http/transport";
import { asyncAction, idle, type LoadState, trackLoad } from "../asyncAction";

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

interface UserState {
  /** The push token last registered, or "signingOut" after a sign-out. */
  fcmToken: string;
  setFCMToken: LoadState;
}

const initialState: UserState = { fcmToken: "", setFCMToken: idle };

export const userReducer = createReducer(initialState, (builder) => {
  trackLoad(
    builder,
    setFCMToken,
    (state) => state.setFCMToken,
    (state, token) => {
      state.fcmToken = token;
    },
  );
});
