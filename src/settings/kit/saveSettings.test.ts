/*
 * Runs saveSettings against the demo service and compares three things: what the service has
 * stored, what the store knows and which toast came last. Faults set on the agent's path make
 * single requests fail or wait. The tests share one store and one service and run in order, each
 * starting from what the one before has left.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * A static import would be hoisted and load the modules below before the sign-in has run; awaiting
 * them here keeps the order.
 */
const { store } = await signInToDemo();
const { shownToasts } = await import("@/foundation/toasts");
const { saveDetails } = await import("@/services/session/account");
const { getCurrentUser } = await import("@/store/session/workspaceData");
const { saveSettings } = await import("./saveSettings");

interface Values {
  undoMessage: boolean;
  activeTabFilterType: string;
}
const place = {
  firstValues: ({ undoMessage, activeTabFilterType = "all" }: Partial<Values>) => ({
    undoMessage: undoMessage === true,
    activeTabFilterType,
  }),
  write: (values: Values, id: string, { email, role }: { email?: string; role?: string }) => [
    saveDetails(id, { userEmail: email, role, ...values, id }),
  ],
};
/**
 * Only undoMessage counts as touched; activeTabFilterType must come from the record read during
 * the save.
 */
const save = (undoMessage: boolean) => store.dispatch(saveSettings(place, { undoMessage }));
const inService = () => demo.state.workspaces[0].users["agent-ann"] ?? { id: "" };
const stored = () => inService().undoMessage;
const known = () => store.getState().auth.currentUser.undoMessage;
const lastToast = () => shownToasts.get().at(-1)?.description;
const path = "users/agent-ann";

beforeEach(() => demo.commands.calm());

test("without the agent's record nothing is written over it", async () => {
  // The store has no operatorId yet, so the save stops before any request. The load below makes
  // the record known, and the second attempt then fails on its own fresh read instead.
  expect(await save(false)).toBe(false);
  expect(stored()).toBe(true);
  await store.dispatch(getCurrentUser());
  demo.commands.fault({ path, method: "GET", status: 400 });
  expect(await save(false)).toBe(false);
  expect(stored()).toBe(true);
});

test("a refused write changes nothing and says so", async () => {
  demo.commands.fault({ path, method: "PUT", status: 400 });
  expect(await save(false)).toBe(false);
  expect([stored(), known()]).toEqual([true, true]);
  expect(lastToast()).toContain("Something went wrong");
});

test("what the agent has not touched stays as another phone has left it", async () => {
  // Changed in the service alone, behind the store's back: the save must pick it up by reading the
  // record before it writes.
  inService().activeTabFilterType = "open+snoozed+closed";
  expect(await save(false)).toBe(true);
  expect(inService()).toMatchObject({
    undoMessage: false,
    activeTabFilterType: "open+snoozed+closed",
  });
  // Switches it on again, so that the save(false) of the next test has something to change.
  await save(true);
});

test("a second press does nothing, and the record is read back where it can be", async () => {
  // The second call finds the first still running and gives false without writing, so its true is
  // stored nowhere.
  expect(await Promise.all([save(false), save(true)])).toEqual([true, false]);
  expect([stored(), known()]).toEqual([false, false]);

  const { promise, resolve } = Promise.withResolvers<void>();
  // The write takes effect at once but its answer is held back. That leaves time to break the read
  // that follows, after the save's first read has already passed.
  demo.commands.fault({ path, method: "PUT", until: promise });
  const saving = save(true);
  await vi.waitFor(() => expect(stored()).toBe(true));
  demo.commands.fault({ path, method: "GET", status: 400, times: 9 });
  resolve();
  expect(await saving).toBe(true);
  // The write counts as a success though the store still has the old value, since the final read
  // is not unwrapped.
  expect([stored(), known()]).toEqual([true, false]);
  expect(lastToast()).toBe("Settings updated successfully.");
});
