import { beforeEach, expect, test } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

const { store } = await signInToDemo();
const { shownToasts } = await import("@/foundation/toasts");
const { saveDetails } = await import("@/services/session/account");
const { getCurrentUser } = await import("@/store/session/workspaceData");
const { saveSettings } = await import("./saveSettings");

const save = (undoMessage: boolean) =>
  store.dispatch(
    saveSettings((id, { email, role }) => [
      saveDetails(id, { userEmail: email, role, activeTabFilterType: "all", undoMessage, id }),
    ]),
  );
const stored = () => demo.state.workspaces[0].users["agent-ann"]?.undoMessage;
const known = () => store.getState().auth.currentUser.undoMessage;
const lastToast = () => shownToasts.get().at(-1)?.description;

beforeEach(() => demo.commands.calm());

test("without the agent's record nothing is written over it", async () => {
  expect(await save(false)).toBe(false);
  expect(stored()).toBe(true);
  await store.dispatch(getCurrentUser());
});

test("a refused write changes nothing and says so", async () => {
  demo.commands.fault({ path: "users/agent-ann", method: "PUT", status: 400 });
  expect(await save(false)).toBe(false);
  expect([stored(), known()]).toEqual([true, true]);
  expect(lastToast()).toContain("Something went wrong");
});

test("a second press does nothing, and the record is read back where it can be", async () => {
  expect(await Promise.all([save(false), save(true)])).toEqual([true, false]);
  expect([stored(), known()]).toEqual([false, false]);

  demo.commands.fault({ path: "users/agent-ann", method: "GET", status: 400, times: 9 });
  expect(await save(true)).toBe(true);
  expect([stored(), known()]).toEqual([true, false]);
  expect(lastToast()).toBe("Settings updated successfully.");
});
