/*
 * Answers the requests for signing in, refreshing and switching sessions, resetting passwords and
 * turning the phone check on or off. Handlers find an account first, by email or by user id, then
 * check the password or code, and only then change the account or open a session. Two maps in the
 * state, both keyed by user id, link the requests: sentCodes holds the current verification
 * session, and wrongCodes counts failed codes. Because of that key, wrong codes at sign-in, at a
 * password reset and at a phone change add up to one count. Rows marked open do without a session,
 * while the others read the signed-in user from it.
 */
import { randomUUID } from "node:crypto";
import { type Account, CODE, GOOGLE_ACCOUNTS } from "../accounts.ts";
import { done, Refusal } from "../answers.ts";
import { SYSTEM_ADMIN } from "../data/agents.ts";
import type { Row } from "../rows.ts";
import type { DemoState } from "../state.ts";

const WRONG_CODE = "Invalid code or auth state for the user.";
const LOCKED =
  "Too many invalid credentials attempts. User temporarily locked. Please try again after few seconds.";
const SESSION_OVER = "Invalid session for the user, session is expired.";

/**
 * Four wrong codes get the ordinary refusal, and the fifth brings the lock.
 */
const WRONG_CODES_ALLOWED = 4;
/**
 * In milliseconds. It is both how long a lock lasts and how long a wrong code is remembered.
 */
const LOCK = 20_000;

/** Signing in, and the agent's own password and two-step verification. */
export const authRows: Row[] = [
  {
    method: "POST",
    path: "auth",
    open: true,
    body: ["userEmail", "password", "rememberMe", "userAgent", "shouldRemember"],
    answer({ state, body }) {
      const account = checkPassword(state, body.userEmail, body.password);
      // Comes before the phone check, so an account that must change its password gets neither a
      // code nor a session here.
      if (account.mustChangePassword) return done({ code: "FORCE_CHANGE_PASSWORD" });
      if (account.phone) {
        const challenge = { phone: account.phone, sessionId: sendCode(state, account) };
        // The second step is announced as a refusal. The client needs the sessionId in it to call
        // auth/validate-code.
        throw new Refusal("MFA Code Required", 400, challenge);
      }
      return done(openSession(state, account));
    },
  },
  {
    method: "GET",
    path: "auth/google-auth-callback",
    open: true,
    query: ["isOnboardingRoute", "access_token"],
    answer({ state, query }) {
      const email = GOOGLE_ACCOUNTS[query.access_token ?? ""];
      const account = state.accounts.find((one) => one.email === email);
      // A token that leads to no account is an ordinary answer with status false, not a Refusal.
      if (!account) return { status: false, data: { code: "NEW_USER_CREATED" } };
      return done(openSession(state, account));
    },
  },
  {
    method: "POST",
    path: "auth/validate-code",
    open: true,
    body: ["username", "code", "sessionId", "shouldRemember", "password"],
    answer({ state, body }) {
      // The first step opened no session, so the password is checked again here.
      const account = checkPassword(state, body.username, body.password);
      // Checked before the code, so a request with an outdated session id does not add to the
      // wrong codes.
      if (state.sentCodes.get(account.userId) !== body.sessionId) {
        throw new Refusal(SESSION_OVER);
      }
      checkCode(state, account, body.code);
      // Makes the session id good for one sign-in. After a wrong code this line is not reached,
      // and the same id can be tried again.
      state.sentCodes.delete(account.userId);
      return done(openSession(state, account));
    },
  },
  {
    method: "POST",
    path: "auth/resend",
    open: true,
    body: ["username", "password"],
    answer({ state, body }) {
      const account = checkPassword(state, body.username, body.password);
      return done({ sessionId: sendCode(state, account) });
    },
  },
  {
    method: "POST",
    path: "v1/velmarion-authpy-service/refresh",
    open: true,
    body: ["userAgent", "deviceKey"],
    answer({ state, headers }) {
      // The new tokens keep the tenant and device of the session that the refresh token belongs
      // to, while the agent is looked up afresh.
      const from = state.sessions.fromRefreshToken(headers["x-refresh"]);
      const agent = state.agentOf(from);
      const { token, access } = state.sessions.tokensFor(agent, from.tenantId, from.deviceKey);
      return done({ idToken: token, accessToken: access });
    },
  },
  {
    method: "POST",
    path: "auth/switchtenant",
    body: ["rememberMe", "deviceKey", "tenantId"],
    answer({ state, session, agent: present, body }) {
      const tenantId = String(body.tenantId);
      // A guest's record goes on naming the workspace at home.
      if (present.role === SYSTEM_ADMIN) {
        // Gives a system admin a user record in the workspace before agentOf looks for one there.
        // An existing record stays as it is. The copy is shallow, so nested objects are shared
        // with the record it came from.
        state.workspace(tenantId).users[session.userId] ??= { ...present };
      }
      const agent = state.agentOf({ userId: session.userId, tenantId });
      return done(state.sessions.open(agent, tenantId, String(body.deviceKey)));
    },
  },
  {
    method: "PUT",
    path: "auth/forgot-password",
    open: true,
    body: ["email"],
    answer({ state, body }) {
      const account = findAccount(state, body.email);
      if (account.mustChangePassword) {
        // The username is the user id, by which auth/setpassword finds the account.
        return done({ code: "FORCE_CHANGE_PASSWORD", username: account.userId });
      }
      return done({ data: { id: sendCode(state, account) } });
    },
  },
  {
    method: "POST",
    path: "auth/forgot-password",
    open: true,
    body: ["email", "id", "otp", "password", "confirmPassword"],
    answer({ state, body }) {
      const account = findAccount(state, body.email);
      if (state.sentCodes.get(account.userId) !== body.id) throw new Refusal(SESSION_OVER);
      return setPassword(state, account, body.otp, body.password, body.confirmPassword);
    },
  },
  {
    method: "POST",
    path: "auth/resendVerificationEmail",
    open: true,
    body: ["userId"],
    answer({ state, body }) {
      sendCode(state, findAccountById(state, body.userId));
      return done();
    },
  },
  {
    method: "POST",
    path: "auth/setpassword",
    open: true,
    body: ["firstName", "lastName", "newPassword", "confirmPassword", "password", "userId"],
    answer({ state, body }) {
      const account = findAccountById(state, body.userId);
      // In this request "password" carries the code and "newPassword" the password to be set.
      return setPassword(state, account, body.password, body.newPassword, body.confirmPassword);
    },
  },
  {
    method: "GET",
    path: "auth/mfa-status",
    answer({ state, session }) {
      const { phone = "" } = findAccountById(state, session.userId);
      // There is no separate flag: having a phone number is what turns the second step on.
      return { isMFAenabled: phone !== "", phone };
    },
  },
  ...["auth/get-verification-code", "auth/get-disable-code"].map(
    (path): Row => ({
      method: "POST",
      path,
      body: ["accessToken", "AttributeName", "newNumber"],
      answer({ state, session, body }) {
        state.sessions.checkAccessToken(body.accessToken, session);
        sendCode(state, findAccountById(state, session.userId));
        return done();
      },
    }),
  ),
  {
    method: "POST",
    path: "auth/verify-phone",
    body: ["accessToken", "AttributeName", "newNumber", "Code", "action"],
    answer({ state, session, body }) {
      state.sessions.checkAccessToken(body.accessToken, session);
      const account = findAccountById(state, session.userId);
      checkCode(state, account, body.Code);
      // The number comes from this request, not from the one that asked for the code. An action
      // other than "enable" removes the phone, and with it the second step at sign-in.
      account.phone = body.action === "enable" ? String(body.newNumber) : undefined;
      return done();
    },
  },
];

/**
 * Signs in to the first of the user's workspaces. The device key is derived from the user id, so
 * it is the same at each sign-in.
 */
function openSession(state: DemoState, account: Account) {
  const { userId } = account;
  const tenantId = state.workspacesOf(userId)[0]?.id ?? "";
  const agent = state.agentOf({ userId, tenantId });
  return state.sessions.open(agent, tenantId, `device-of-${userId}`);
}

function findAccount(state: DemoState, email: unknown): Account {
  const account = state.accounts.find((one) => one.email === email);
  if (!account) throw new Refusal("User does not exist.");
  return account;
}

function findAccountById(state: DemoState, userId: unknown): Account {
  const account = state.accounts.find((one) => one.userId === userId);
  if (!account) throw new Refusal("User does not exist.");
  return account;
}

/**
 * An unknown email and a wrong password give the same message, so the answer does not tell which
 * was wrong.
 */
function checkPassword(state: DemoState, email: unknown, password: unknown): Account {
  const account = state.accounts.find((one) => one.email === email);
  if (!account || account.password !== password)
    throw new Refusal("Incorrect username or password.");
  return account;
}

/** A new verification session; an earlier one of the same agent is over. */
function sendCode(state: DemoState, { userId }: Account): string {
  // Nothing is sent out: the code that checkCode accepts is the constant CODE. What changes is the
  // id that callers must bring back.
  const sessionId = randomUUID();
  state.sentCodes.set(userId, sessionId);
  return sessionId;
}

/**
 * Returns quietly for the right code and throws otherwise. During a lock even the right code is
 * refused.
 */
function checkCode(state: DemoState, { userId }: Account, code: unknown): void {
  const { wrong = 0, at = 0 } = state.wrongCodes.get(userId) ?? {};
  // Counts from the last wrong code. With four wrong ones, a fifth after 19 seconds locks, but
  // after 20 seconds it counts as the first again.
  const recent = state.clock.now() - at < LOCK ? wrong : 0;
  // Throws without storing a new time, so attempts during a lock do not prolong it.
  if (recent > WRONG_CODES_ALLOWED) throw new Refusal(LOCKED);
  if (code === CODE) {
    state.wrongCodes.delete(userId);
    return;
  }
  state.wrongCodes.set(userId, { wrong: recent + 1, at: state.clock.now() });
  throw new Refusal(recent === WRONG_CODES_ALLOWED ? LOCKED : WRONG_CODE);
}

function setPassword(
  state: DemoState,
  account: Account,
  code: unknown,
  password: unknown,
  confirmation: unknown,
) {
  // The code comes first, so differing passwords are reported only to someone with the right code.
  // That refusal leaves sentCodes alone, and the reset can be repeated with the same id.
  checkCode(state, account, code);
  if (password !== confirmation) throw new Refusal("The passwords differ.");
  account.password = String(password);
  account.mustChangePassword = false;
  state.sentCodes.delete(account.userId);
  return done();
}
