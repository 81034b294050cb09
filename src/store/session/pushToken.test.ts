/*
 * Plays signing in, registering and signing out against the demo service, with a phone whose
 * token, permission and network the tests switch. Pushes arrive only where the service holds the
 * phone's present token, so they end either when the service forgets it or when the phone gets
 * another.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * The mock factories run before the module's ordinary constants exist, so the object they share
 * has to be hoisted with them.
 */
const phone = vi.hoisted(() => ({ token: 1, isAllowed: true, isOnline: true }));
vi.mock("@/platform/notifications", () => ({ askForNotifications: async () => phone.isAllowed }));
vi.mock("@/platform/push", () => ({
  readPushToken: async () => `token-${phone.token}`,
  async discardPushToken() {
    if (!phone.isOnline) throw new Error("No network");
    // The service may go on holding token-1, but the phone is token-2 from here on, and
    // receivers() no longer finds the agent.
    phone.token += 1;
  },
}));

const { store } = await signInToDemo();
const { discardLeftToken, registerPushToken } = await import("./pushToken");
const { signOut } = await import("./session");

const register = () => store.dispatch(registerPushToken());
/** The agents whose pushes arrive on this phone. */
const receivers = () =>
  [...demo.state.pushTokens]
    .filter(([, devices]) => [...devices.values()].includes(`token-${phone.token}`))
    .map(([agent]) => agent);

beforeEach(async () => {
  Object.assign(phone, { token: 1, isAllowed: true, isOnline: true });
  await store.dispatch(signOut());
  demo.commands.reset();
  await signInToDemo();
});

test("a token is registered once, and a new one again", async () => {
  const registrations = () => demo.requests.filter(({ body }) => body.action === "add");
  await register();
  await register();
  expect(registrations()).toHaveLength(1);
  phone.token += 1;
  demo.commands.fault({ path: "users/set-fcm-token", status: 500 });
  // Only a success stores the token, so token-1 is still the known one after this failure and the
  // next call tries token-2 again.
  await expect(register(), "there is something left to do").rejects.toBeDefined();
  await register();
  expect(receivers()).toEqual(["agent-ann"]);
});

test("without the permission nothing is registered", async () => {
  phone.isAllowed = false;
  await register();
  expect(receivers()).toEqual([]);
});

test("a sign-out that the service refuses still ends the pushes", async () => {
  await register();
  demo.commands.fault({ path: "users/set-fcm-token", status: 500 });
  await store.dispatch(signOut());
  // The service still has the old token for the agent; it is the phone that has changed its own.
  expect(receivers()).toEqual([]);
});

/**
 * With "request" the service never hears of the sign-out, with "answer" it does but the phone
 * cannot know. Both leave the agent marked as signing out.
 */
async function leaveOffline(drop: "request" | "answer" = "request") {
  await register();
  phone.isOnline = false;
  demo.commands.fault({ path: "users/set-fcm-token", drop });
  await store.dispatch(signOut());
  phone.isOnline = true;
}

test("after a sign-out without a network the next agent gets only his own pushes", async () => {
  await leaveOffline();
  expect(receivers()).toEqual(["agent-ann"]);
  await signInToDemo("ben");
  await register();
  // The mark names another agent, so the old token is discarded before Ben's registration, which
  // then carries token-2.
  expect(receivers()).toEqual(["agent-ben"]);
});

test("they end as soon as there is a network, and the service forgets the phone with the agent's help", async () => {
  await leaveOffline();
  await store.dispatch(discardLeftToken());
  expect(receivers()).toEqual([]);
  expect(phone.token).toBe(2);
  // The first call has cleared the mark, so this one returns without using up another token.
  await store.dispatch(discardLeftToken());
  expect(phone.token).toBe(2);

  // Without permission there is no new token to register, but the old one is still remembered, and
  // the agent, signed in again, can have it removed.
  phone.isAllowed = false;
  await signInToDemo();
  await register();
  expect(demo.state.pushTokens.get("agent-ann")?.size).toBe(0);
});

test.each(["request", "answer"] as const)(
  "an agent who comes back after the %s of her sign-out got lost has her pushes again",
  async (drop) => {
    await leaveOffline(drop);
    await signInToDemo();
    await register();
    expect(receivers()).toEqual(["agent-ann"]);
  },
);

test("whoever comes between ends only their own pushes: those of the agent before them end later", async () => {
  await leaveOffline();
  // The service is back, and Firebase is not.
  phone.isOnline = false;
  await signInToDemo("ben");
  // Discarding fails before Ben is registered, so the mark still names Ann. His own sign-out must
  // not clear it, or the last call would find nothing to discard.
  await register().catch(() => {});
  await store.dispatch(signOut());
  phone.isOnline = true;
  await store.dispatch(discardLeftToken());
  expect(receivers()).toEqual([]);
});
