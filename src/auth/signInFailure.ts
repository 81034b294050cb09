import {
  ACCESS_TOKEN_EXPIRED,
  FORCE_CHANGE_PASSWORD,
  GENERIC_ERROR_MESSAGE,
  GOOGLE_AUTHORIZATION_CODE,
  MFA_CODE_REQUIRED,
  MFA_INVALID_CODE,
  MFA_INVALID_CODE_FORMATTED,
  MFA_INVALID_SESSION,
  MFA_INVALID_SESSION_FORMATTED,
  MFA_LIMIT_EXCEED,
  MFA_LIMIT_EXCEED_FORMATTED,
} from "@/foundation/constants";
import { parseJson } from "@/foundation/json";
import { RequestFailure } from "@/services/http/transport";

const FRIENDLY_TEXTS: Record<string, string> = {
  [MFA_INVALID_CODE]: MFA_INVALID_CODE_FORMATTED,
  [MFA_LIMIT_EXCEED]: MFA_LIMIT_EXCEED_FORMATTED,
  [MFA_INVALID_SESSION]: MFA_INVALID_SESSION_FORMATTED,
  [ACCESS_TOKEN_EXPIRED]: MFA_INVALID_SESSION_FORMATTED,
};

export type SignInFailure =
  | { next: "nothing" }
  | { next: "changePassword" }
  | { next: "verifyCode"; phone: string; sessionId: string }
  | { next: "message"; text: string };

/** What a failed sign-in asks for. `error` is JSON text: a bare code, or `{message, data, status}`. */
export function readSignInFailure(error: unknown): SignInFailure {
  if (error === null) return { next: "nothing" };
  const failure = parseJson(error);
  if (failure === FORCE_CHANGE_PASSWORD) return { next: "changePassword" };
  if (failure === GOOGLE_AUTHORIZATION_CODE.NEW_USER_CREATED) {
    return {
      next: "message",
      text: "This gmail id is not associated with your Velmarion account. Please use the correct one",
    };
  }
  const { message, phone, sessionId } = detailsOf(failure);
  if (message === MFA_CODE_REQUIRED) {
    return { next: "verifyCode", phone: phone ?? "", sessionId: sessionId ?? "" };
  }
  if (!message) return { next: "message", text: GENERIC_ERROR_MESSAGE };
  return { next: "message", text: FRIENDLY_TEXTS[message] ?? message };
}

/** The server's own text in a failure of the session client. */
export function serverTextOf(failure: unknown): string | undefined {
  return failure instanceof RequestFailure ? detailsOf(failure.response).message : undefined;
}

/** What the two-step settings say about a failed request. */
export function twoStepFailureText(failure: unknown): string {
  const text = serverTextOf(failure);
  if (text === ACCESS_TOKEN_EXPIRED) return MFA_INVALID_SESSION_FORMATTED;
  return text || GENERIC_ERROR_MESSAGE;
}

/** What the password reset says about a failed request; `error` is JSON text as above. */
export function passwordFailureText(error: unknown): string {
  const failure = parseJson(error) as { data?: { message?: string } } | undefined;
  return failure?.data?.message || detailsOf(failure).message || GENERIC_ERROR_MESSAGE;
}

/** The server's own record, where the service answered with one. */
function detailsOf(failure: unknown): { message?: string; phone?: string; sessionId?: string } {
  const answer = failure as { data?: { data?: object } } | undefined;
  return answer?.data?.data ?? {};
}
