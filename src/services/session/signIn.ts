import { Config } from "@/foundation/config";
import { FORCE_CHANGE_PASSWORD, GENERIC_ERROR_MESSAGE } from "@/foundation/constants";
import type { AuthToken } from "@/foundation/records/session";
import { setDataFromJWTToken } from "@/foundation/sessionClaims";
import { authClient, rejectWithErrorJson } from "../http/authClient";
import { type HttpResponse, path } from "../http/transport";

/** How the sign-in service answers: `status` true with the session's tokens, or false with a reason. */
export interface SignInAnswer {
  status?: boolean;
  data?: { code?: string; message?: string; token?: string; access?: string; refresh?: string };
}

export interface PasswordSignIn {
  userEmail: string;
  password: string;
  rememberMe: boolean;
  userAgent: string;
  shouldRemember: boolean;
}

export interface GoogleSignIn {
  fromGoogleSignIn: true;
  accessToken: string;
}

export interface CodeSignIn {
  username: string;
  code: string;
  sessionId: string;
  shouldRemember: boolean;
  password: string;
}

const { AUTH_MANAGER_URL: auth, USERS_URL: users } = Config;

export async function loginService(payload?: PasswordSignIn | GoogleSignIn): Promise<AuthToken> {
  if (!payload) return rejectWithErrorJson({ message: "payload is required" });
  const { data: answer } =
    "fromGoogleSignIn" in payload
      ? await authClient.get<SignInAnswer>(
          auth +
            path`/google-auth-callback?isOnboardingRoute=false&access_token=${payload.accessToken}`,
        )
      : await authClient.post<SignInAnswer>(auth, payload);
  const code = answer.data?.code;
  if (!answer.status || code === FORCE_CHANGE_PASSWORD) throw JSON.stringify(code);
  return sessionFrom(answer.data);
}

export async function verifyCodeService(payload?: CodeSignIn): Promise<AuthToken> {
  if (!payload) return rejectWithErrorJson({ message: "payload is required" });
  const { data: answer } = await authClient.post<SignInAnswer>(`${auth}/validate-code`, payload);
  if (!answer.status) {
    return rejectWithErrorJson({ message: answer.data?.message ?? GENERIC_ERROR_MESSAGE });
  }
  return sessionFrom(answer.data);
}

/** The answer's record with the claims of its tokens over it. */
export function sessionFrom(data: SignInAnswer["data"]): AuthToken {
  const { token = "", access = "", refresh = "" } = data ?? {};
  return { ...data, token, access, refresh, ...setDataFromJWTToken(token, access) };
}

export interface ForgotPasswordAnswer {
  status?: boolean;
  data?: { code?: string; username?: string; data?: { id?: string } };
}

export interface StatusAnswer {
  status?: boolean;
}

export const forgotPasswordService = ({ email }: { email: string }) =>
  bodyOf(authClient.put<ForgotPasswordAnswer>(`${auth}/forgot-password`, { email }));

export const forgotPasswordConfirmService = (payload: {
  email: string;
  id: string;
  otp: string;
  password: string;
  confirmPassword: string;
}) => bodyOf(authClient.post<StatusAnswer>(`${auth}/forgot-password`, payload));

export const resetPasswordService = (payload: {
  firstName: string;
  lastName: string;
  newPassword: string;
  confirmPassword: string;
  password: string;
  userId: string;
}) => bodyOf(authClient.post<StatusAnswer>(`${auth}/setpassword`, payload));

export const submitNewPasswordService = (payload: Record<string, unknown>) =>
  bodyOf(authClient.post<StatusAnswer>(`${auth}/setpassword`, payload));

export const resendVerificationEmailService = ({ userId }: { userId: string }) =>
  bodyOf(authClient.post<StatusAnswer>(`${auth}/resendVerificationEmail`, { userId }));

export const getUserDetailsService = ({ id, tenantId = "" }: { id: string; tenantId?: string }) =>
  bodyOf(
    authClient.get<{ data?: { firstName?: string; lastName?: string } }>(
      users + path`/user/${id}/${tenantId}`,
    ),
  );

async function bodyOf<T>(answer: Promise<HttpResponse<T>>): Promise<T> {
  return (await answer).data;
}
