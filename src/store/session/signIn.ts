import { createAction } from "@reduxjs/toolkit";
import { savePassword } from "@/platform/credentials";
import {
  type CodeSignIn,
  type GoogleSignIn,
  loginService,
  type PasswordSignIn,
  verifyCodeService,
} from "@/services/session/signIn";
import { asyncAction } from "../asyncAction";
import type { StoreApi } from "../store";
import { setFromLoginFlow } from "./systemSlice";

export const addToSaveCredentials = createAction<{ email: string }>("auth/addToSaveCredentials");

export const login = asyncAction(
  "auth/login",
  async ({ dispatch }, request: PasswordSignIn | GoogleSignIn) => {
    const token = await loginService(request);
    if ("shouldRemember" in request && request.shouldRemember) {
      await remember(request.userEmail, request.password, dispatch);
    }
    dispatch(setFromLoginFlow({ fromLoginFlow: true }));
    return token;
  },
);

/** The second step of a sign-in. It bears the same type, so its outcome is handled alike. */
export const loginWithVerificationCode = asyncAction(
  "auth/login",
  async ({ dispatch }, request: CodeSignIn) => {
    const token = await verifyCodeService(request);
    if (request.shouldRemember) await remember(request.username, request.password, dispatch);
    return token;
  },
);

/** The password rests in the secure store; the state keeps only whose it is. */
async function remember(email: string, password: string, dispatch: StoreApi["dispatch"]) {
  try {
    await savePassword(email, password);
    dispatch(addToSaveCredentials({ email }));
  } catch {
    // A phone that refuses to keep it does not stop anybody from signing in.
  }
}
