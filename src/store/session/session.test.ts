/*
 * Drives the store against a fake backend to check how a session is opened, refreshed and ended.
 * An agent signs in before each test and the request log is then emptied, so a test counts only
 * what it causes; the sign-out after each test matters because the tests share one store. Tests
 * steer the refresh through refreshAnswer or install another backend in the middle.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { renderToast, shownToasts, showToast } from "@/foundation/toasts";
import { fakeBackend, type SentRequest, SILENCE } from "@/testing/fakeBackend";

const values = new Map<string, string>();
vi.stubGlobal("localStorage", {
  getItem: (key: string) => values.get(key) ?? null,
  setItem: (key: string, text: string) => values.set(key, text),
});
/**
 * These imports are dynamic so that they run after the stub above. Static ones are hoisted, and a
 * module that reads localStorage while it loads would miss the stub.
 */
const { store } = await import("../store");
const { login } = await import("./signIn");
const { refreshSession, signOut } = await import("./session");
const { addToPreviousSearch } = await import("../screens/searchSlice");
const { handleTypingStatus, handleViewingStatus, updateTypingEvent } = await import(
  "../live/presence"
);
const { axiosGetter } = await import("@/services/http/sessionClient");

/**
 * Only the middle part carries data, so this serves code that decodes the claims without checking
 * a signature.
 */
const jwt = (claims: object) => `h.${Buffer.from(JSON.stringify(claims)).toString("base64url")}.s`;
const identity = (name: string) =>
  jwt({
    "cognito:username": "agent-1",
    "custom:tenantId": "t1",
    given_name: name,
    family_name: "X",
  });
const access = jwt({ device_key: "d1" });

const signIn = () =>
  store.dispatch(
    login({
      userEmail: "ann@demo.test",
      password: " secret ",
      rememberMe: true,
      userAgent: "",
      shouldRemember: true,
    }),
  );

let refreshAnswer: () => unknown;
let requests: SentRequest[];

beforeEach(async () => {
  // The backend looks this variable up at each refresh request, so a test can change the answer
  // after the backend is in place.
  refreshAnswer = () => ({ data: { idToken: identity("Ann B."), accessToken: access } });
  requests = fakeBackend(({ path }) => {
    if (path === "/auth") {
      return { status: true, data: { token: identity("Ann"), access, refresh: "r1" } };
    }
    return path.endsWith("/refresh") ? refreshAnswer() : { status: true };
  });
  await signIn();
  // Emptied in place, because the backend goes on recording into this same array.
  requests.length = 0;
});
afterEach(() => store.dispatch(signOut()));

const token = () => store.getState().auth.token as AuthToken;
const removals = () => requests.filter(({ path }) => path.startsWith("/users/set-fcm-token/"));

test("what was offered ends with the session, and what was said can still be read", async () => {
  showToast({ render: () => null });
  renderToast("The tag could not be added.");
  await store.dispatch(signOut());
  // The sign-out calls closeOffers, which sets the toast with a render function leaving and lets
  // the plain text stand.
  expect(shownToasts.get().map(({ leaving }) => leaving)).toEqual([true, false]);
});

test("a refresh replaces the tokens and claims and keeps the rest", async () => {
  const before = token();
  // Both dispatches get the promise that oneAtATime holds, hence the single request.
  await Promise.all([store.dispatch(refreshSession()), store.dispatch(refreshSession())]);
  expect(token()).toEqual({ ...before, token: identity("Ann B."), operatorName: "Ann B. X" });
  expect(requests).toHaveLength(1);
});

test("a refused refresh ends the session once, with the removal of the push token", async () => {
  // 400 is not among the gateway statuses, so it counts as the service's own decision and ends the
  // session.
  refreshAnswer = () => Response.json({ data: { message: "revoked" } }, { status: 400 });
  await store.dispatch(refreshSession());
  expect(store.getState().auth.refresh.error).toEqual({ data: { message: "revoked" } });
  // The refresh starts the sign-out without awaiting it, so the token is still there when the
  // refresh has failed.
  expect(token()).not.toBe("");
  // Joins the sign-out that is already running, so the push token is removed once and not twice.
  await store.dispatch(signOut());
  expect(token()).toBe("");
  expect(store.getState().auth.isSessionRefused).toBe(true);
  expect(removals().map(({ path, body }) => [path, body])).toEqual([
    [
      "/users/set-fcm-token/agent-1",
      { fcmToken: "signingOut", deviceId: expect.any(String), action: "remove" },
    ],
  ]);
  await signIn();
  await store.dispatch(signOut());
  expect(store.getState().auth.isSessionRefused).toBe(false);
});

test.each([
  ["hangs", () => SILENCE],
  ["finds no network", () => new TypeError("offline")],
  ["gets no further than the gateway", () => new Response("", { status: 504 })],
])("a refresh that %s lets the held requests go and keeps the session", async (_, answer) => {
  // Set before the refresh starts, so that its time limit runs on the fake clock.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const before = token();
  fakeBackend(({ path }) => {
    if (path.endsWith("/refresh")) return answer();
    return path === "/expired" ? new Response("", { status: 401 }) : {};
  });
  const outcomes: string[] = [];
  const client = axiosGetter();
  client.get("expired").catch(() => outcomes.push("refused"));
  await vi.waitFor(() => expect(store.getState().auth.refresh.loading).toBe(true));
  // Sent while the refresh is under way, so it has to wait for the outcome. It is then answered
  // although no new token has come.
  client.get("held").then(() => outcomes.push("answered"));

  await vi.advanceTimersByTimeAsync(30_000);
  expect(outcomes.sort()).toEqual(["answered", "refused"]);
  expect(token()).toBe(before);
});

test("a sign-out without a network ends all the same, and remembers the address alone", async () => {
  fakeBackend(() => new TypeError("offline"));
  await store.dispatch(signOut());
  const { auth, startup, user } = store.getState();
  expect([auth.token, auth.config, auth.users, startup.isAppLoaded]).toEqual([
    "",
    undefined,
    {},
    false,
  ]);
  // The sign-in in beforeEach runs for every test with the same address, yet it is listed once.
  expect(auth.savedCredentials).toEqual([{ email: "ann@demo.test" }]);
  expect(user.setFCMToken.error).toBeTruthy();
});

test("the next agent finds nothing of what the last one did and saw", async () => {
  const presence = () => {
    const { operatorViewing, operatorTyping, customerTyping, search } = store.getState();
    return { operatorViewing, operatorTyping, customerTyping, search };
  };
  const before = presence();
  store.dispatch(addToPreviousSearch({ query: "Rosa Diaz", type: "CONVERSATIONS" }));
  store.dispatch(handleViewingStatus({ operatorId: "ben", currentConversationId: "c1" }));
  store.dispatch(handleTypingStatus({ operatorId: "ben", conversationId: "c1", isTyping: true }));
  store.dispatch(updateTypingEvent({ conversationId: "c1", text: "My card is" }));
  await store.dispatch(signOut());
  await signIn();
  expect(presence()).toEqual(before);
});

test("a refresh that ends after the sign-out does not bring the session back", async () => {
  // Does nothing until the refresh request arrives and puts its resolve here. Without the wait for
  // that request below, the answer would be lost and the refresh would never end.
  let answer = (_: unknown) => {};
  refreshAnswer = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  const refreshing = store.dispatch(refreshSession());
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  await store.dispatch(signOut());
  answer({ data: { idToken: identity("Ann"), accessToken: access } });
  await refreshing;
  // The session id has changed by now, so the refresh returns the token found in the state instead
  // of the one it was sent.
  expect(token()).toBe("");
});
