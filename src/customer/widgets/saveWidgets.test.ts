/*
 * Runs saveWidgets against the store of a demo session and makes single requests fail or wait, to
 * see when a save ends and whether it counts as failed. The store is shared by all tests, so its
 * state carries over from one to the next, while the faults are cleared before each. The store's
 * modules are imported dynamically because static imports would be evaluated before the sign-in.
 */
import { isRejected } from "@reduxjs/toolkit";
import { beforeEach, expect, test } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";
import { configOf } from "../../../demo/data/workspace";

const { store } = await signInToDemo();
const { getConfig, getCurrentUser } = await import("@/store/session/workspaceData");
const { saveWidgets } = await import("./saveWidgets");
// saveWidgets throws while the current user has no userId, so the records must be there before the
// first save.
await Promise.all([store.dispatch(getConfig()), store.dispatch(getCurrentUser())]);

const layout = { visibleWidgets: ["Orders"], hiddenWidgets: ["Notes"] };
/**
 * A failed save comes back as a rejected action, so true means failure here.
 */
const save = async () => isRejected(await store.dispatch(saveWidgets(layout)));
const shared = () => store.getState().auth.currentTenant.widgets;

beforeEach(() => demo.commands.calm());

test("a save has ended when both writes have, also when one was refused", async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  demo.commands.fault({ path: "tenant/ucp-widgets/widgets", status: 400 });
  demo.commands.fault({ path: "tenant/ucp-widgets/globalTenantWidgets", until: promise });
  let hasEnded = false;
  const saved = save().finally(() => (hasEnded = true));
  const refused = () =>
    demo.requests.some(({ path, status }) => /widgets\//.test(path) && status === 400);
  await expect.poll(refused).toBe(true);
  // Gives a save that wrongly ends at the first refusal the time to set hasEnded before it is
  // checked.
  await new Promise((settled) => setTimeout(settled, 50));
  expect(hasEnded).toBe(false);
  resolve();
  expect(await saved).toBe(true);
});

// With the user refused, the configuration still arrives and its layout is set before the save
// fails. With the configuration refused, the emptied tenant stays as it is.
test.each([
  ["users/agent-ann", layout],
  ["tenant/config", undefined],
])("a save fails when %s cannot be read again", async (path, expected) => {
  // Without this, a layout left by an earlier save could pass for one that was just read.
  store.dispatch({ type: "filter/setCurrentTenant", payload: {} });
  demo.commands.fault({ path, status: 400, times: 9 });
  expect(await save()).toBe(true);
  expect(shared()).toEqual(expected);
  demo.commands.calm();
  expect(await save()).toBe(false);
  expect(shared()).toEqual(layout);
});

test("a save has succeeded where another part of the configuration is refused", async () => {
  const answer = { data: { ...configOf(demo.state.workspaces[0]), "get/teams": { errors: [{}] } } };
  demo.commands.fault({ path: "tenant/config", status: 200, answer });
  expect(await save()).toBe(false);
});
