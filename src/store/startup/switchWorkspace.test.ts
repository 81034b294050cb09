/*
 * Runs workspace switches through the store against the demo backend, with navigation and toasts
 * mocked. A fresh sign-in before each test puts the session in the home workspace, and a fault on
 * the switch request decides how that request ends. What counts is the promised result, the token,
 * the loader and the mocked calls together.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

vi.mock("@/foundation/navigation/navigationRef", () => ({ returnToTabs: vi.fn() }));
vi.mock("@/foundation/toasts");

const { store } = await signInToDemo();
const { returnToTabs } = await import("@/foundation/navigation/navigationRef");
const { renderErrorToast } = await import("@/foundation/toasts");
const { signOut } = await import("../session/session");
const { enterWorkspace, releaseTabs } = await import("./switchWorkspace");

const HOME = demo.state.workspaces[0].id;
const OTHER = "tenant-nettle";
const path = "auth/switchtenant";
/**
 * Gives the token object itself, so that comparing with toBe shows whether it was replaced, not
 * just whether it looks alike.
 */
const session = () => store.getState().auth.token || undefined;

beforeEach(async () => {
  await signInToDemo();
  vi.clearAllMocks();
});

test("the loader stays until the other workspace is loaded", async () => {
  const entering = store.dispatch(enterWorkspace(OTHER));
  // enterWorkspace gets as far as its request without a pause, so a switch is already registered
  // here and releaseTabs must leave the loader on.
  store.dispatch(releaseTabs());
  expect(store.getState().system.loading).toBe(true);

  expect(await entering).toBe(true);
  expect(store.getState().auth.currentTenant.brandName).toBe("Nettle & Finch");
  expect(store.getState().system.loading).toBe(false);
  expect(returnToTabs).toHaveBeenCalledOnce();
});

test("a way back that is asked for during a switch is taken after it", async () => {
  // The second call waits for the first and only then compares: the token says OTHER by then, so
  // HOME needs a switch. Compared at once, HOME would have matched and the session would have
  // ended in OTHER.
  await Promise.all([OTHER, HOME].map((tenantId) => store.dispatch(enterWorkspace(tenantId))));
  expect(session()?.tenantId).toBe(HOME);
});

// The faults are functions because session() has to be read after the sign-in of the test. The
// last row answers a request for OTHER with the session of HOME, which moveSession must turn down
// before storing it.
test.each([
  ["a refusal", () => ({ status: 403, answer: { data: { message: "Not yours" } } }), "Not yours"],
  ["a lost answer", () => ({ drop: "answer" as const }), "Error switching tenant"],
  ["no session", () => ({ status: 200, answer: { status: false } }), "Error switching tenant"],
  [
    "a session of the wrong workspace",
    () => ({ status: 200, answer: { data: session() } }),
    "Error switching tenant",
  ],
])("%s leaves the agent where she is, and she is told", async (_, fault, description) => {
  const before = session();
  demo.commands.fault({ path, ...fault() });
  expect(await store.dispatch(enterWorkspace(OTHER))).toBe(false);
  expect(renderErrorToast).toHaveBeenCalledExactlyOnceWith({ description });
  expect(session()).toBe(before);
  expect(store.getState().system.loading).toBe(false);
  expect(returnToTabs).not.toHaveBeenCalled();
});

test("an answer that comes after a sign-out signs nobody in", async () => {
  const answer = Promise.withResolvers<void>();
  demo.commands.fault({ path, until: answer.promise });
  const entering = store.dispatch(enterWorkspace(OTHER));
  // The sign-out ends while the answer is still held back. The session that began the switch is
  // then gone, so moveSession returns before it dispatches switchTenant.
  await store.dispatch(signOut());
  answer.resolve();
  expect(await entering).toBe(false);
  expect(session()).toBeUndefined();
});
