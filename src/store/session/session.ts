import { createAction } from "@reduxjs/toolkit";
import { closeOffers } from "@/foundation/toasts";
import { leaveGoogle } from "@/platform/googleSignIn";
import { dismissNotifications } from "@/platform/notifications";
import { Axios } from "@/services/http/sessionClient";
import { type HttpResponse, RequestFailure } from "@/services/http/transport";
import { refreshTokenService } from "@/services/session/session";
import { type SignInAnswer, sessionFrom } from "@/services/session/signIn";
import { asyncAction, sessionId } from "../asyncAction";
import { clearCounts } from "../filters/actions";
import { setAppLoaded } from "../startup/actions";
import type { AppDispatch } from "../store";
import { removePushToken } from "./pushToken";

/** The service takes the session for over: the agent has not asked to leave. */
export const sessionRefused = createAction("auth/sessionRefused");

export const refresh = asyncAction("auth/refresh", async ({ dispatch, getState }) => {
  const began = sessionId(getState());
  const isCurrent = () => sessionId(getState()) === began;
  try {
    const token = await refreshTokenService();
    return isCurrent() ? token : getState().auth.token;
  } catch (failure) {
    if (isCurrent() && !isUnanswered(failure)) {
      dispatch(sessionRefused());
      dispatch(signOut());
    }
    throw failure instanceof RequestFailure ? failure.response?.data : undefined;
  }
});

/** What stands before the service says these in its place. */
const GATEWAY_STATUSES = [408, 429, 502, 503, 504];

/** A refresh that the service has not decided on costs no session: the next 401 brings another. */
function isUnanswered(failure: unknown): boolean {
  if (!(failure instanceof RequestFailure)) return false;
  return !failure.response || GATEWAY_STATUSES.includes(failure.response.status);
}

export const signout = asyncAction("auth/signout", async ({ dispatch, getState }) => {
  const began = sessionId(getState());
  const { token } = getState().auth;
  if (token) await dispatch(removePushToken(token.operatorId));
  await leaveGoogle().catch(() => {});
  if (sessionId(getState()) !== began) throw new Error("Another session has begun meanwhile");
  // They quote customers, and would open their conversations for whoever signs in next.
  await dismissNotifications().catch(() => {});
  leaveSession();
  dispatch(clearCounts());
  dispatch(setAppLoaded(false));
});

function leaveSession(): void {
  Axios.resetAxios();
  closeOffers();
}

/** Two clients may meet a 401 at once, and a sign-out may meet one itself: each runs once. */
export const refreshSession = oneAtATime((dispatch) => dispatch(refresh()));
export const signOut = oneAtATime((dispatch) => dispatch(signout()));

function oneAtATime(start: (dispatch: AppDispatch) => Promise<unknown>) {
  let running: Promise<unknown> | undefined;
  return () => (dispatch: AppDispatch) => {
    running ??= start(dispatch).finally(() => {
      running = undefined;
    });
    return running;
  };
}

/** Takes the session that the service has opened in another workspace. */
export const switchTenant = asyncAction(
  "auth/switchTenant",
  async (_, answer: HttpResponse<SignInAnswer>) => {
    const token = sessionFrom(answer.data.data);
    leaveSession();
    return token;
  },
);
