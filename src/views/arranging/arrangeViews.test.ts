/*
 * Runs the thunks that pin, reorder and delete views against a demo service whose answers can be
 * made to fail or wait. The tests share one signed-in store and one service state, so they run in
 * order and what one pins or deletes is still there for the next. Some change the service's
 * records directly, which stands for another phone or a colleague.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * The modules below are imported dynamically, as static imports would be evaluated before the
 * sign-in.
 */
const { store } = await signInToDemo();
const { getUsers } = await import("@/store/session/workspaceData");
const { getCustomViews } = await import("@/store/filters/customViews");
const { selectView } = await import("@/store/filters/actions");
const { selectViewGroups } = await import("../groups/selectViewGroups");
const { deleteView, saveViewsOrder, toggleFavourite } = await import("./arrangeViews");
await Promise.all([store.dispatch(getUsers()), store.dispatch(getCustomViews())]);

const favourites = () => selectViewGroups(store.getState()).preferredViews.map(({ id }) => id);
const pin = (id: string) => store.dispatch(toggleFavourite({ id, isFavourite: false }));

beforeEach(() => demo.commands.calm());

test("a pin that could not be read back is not lost to the next one", async () => {
  // The agent's own record can be read, and the list of all agents cannot.
  demo.commands.fault({ path: "users/agent-ann", method: "GET", times: 9 });
  // Reading the list back fails, so the favourites expected below can come only from the change
  // made in the store after each save.
  demo.commands.fault({ path: "users", method: "GET", status: 400, times: 9 });
  await pin("sms_view");
  await pin("all-open");
  expect(favourites()).toEqual(["sms_view", "all-open"]);
  expect(demo.state.workspaces[0].users["agent-ann"]?.viewOrder).toEqual(favourites());

  // A refused save throws before the store is changed, so the third pin leaves no trace.
  demo.commands.fault({ path: "tenant/views/set-all-orders", status: 400 });
  await expect(pin("trash")).rejects.toThrow();
  expect(favourites()).toEqual(["sms_view", "all-open"]);
});

test("a pin waits for no list of agents, and not for long for the agent's own record", async () => {
  const { promise: answered, resolve: answer } = Promise.withResolvers<void>();
  onTestFinished(() => answer());
  demo.commands.fault({ path: "users/agent-ann", method: "GET" });
  // This request stays open while the pin is awaited: the thunk starts it without waiting for it.
  demo.commands.fault({ path: "users", method: "GET", until: answered });
  await pin("emails_view");
  expect(favourites()).toContain("emails_view");

  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  demo.commands.fault({ path: "users/agent-ann", method: "GET", until: answered });
  // The expectation is attached before the clock moves, so the rejection finds a handler when it
  // comes.
  const pinning = expect(pin("trash")).rejects.toThrow("too slow");
  await vi.advanceTimersByTimeAsync(5000);
  await pinning;
  expect(favourites()).not.toContain("trash");
});

test("a pin and a drag keep what another phone has pinned since", async () => {
  const inService = demo.state.workspaces[0].users["agent-ann"] ?? { id: "" };
  inService.viewOrder = ["sms_view", "all-open", "emails_view"];
  await pin("trash");
  expect(inService.viewOrder).toEqual(["sms_view", "all-open", "emails_view", "trash"]);

  // Compared with the store, the service has lost sms_view and gained unassigned. The drag must
  // not bring the first back, and must keep the second, after the dragged ones.
  inService.viewOrder = ["all-open", "emails_view", "trash", "unassigned"];
  const dragged = ["trash", "sms_view", "all-open", "emails_view"];
  await store.dispatch(saveViewsOrder("viewOrder", dragged));
  expect(inService.viewOrder).toEqual(["trash", "all-open", "emails_view", "unassigned"]);

  // The ids lack trash, so it does not count as known to the drag and is not taken for a removed
  // pin.
  await store.dispatch(saveViewsOrder("viewOrder", ["unassigned", "all-open", "emails_view"]));
  expect(inService.viewOrder, "a pin that was not shown").toContain("trash");

  demo.commands.fault({ path: "users/agent-ann", method: "GET", status: 400 });
  await expect(pin("sms_view")).rejects.toThrow();
});

test("the inbox leaves a deleted view, also when the others cannot be listed", async () => {
  const [view = { id: "" }] = store.getState().filters.customViews;
  store.dispatch(selectView(view));
  const selected = () => store.getState().filters.selectedView.id;
  // The reload still works here and lists the view, so the failure is thrown and the selection
  // stays.
  demo.commands.fault({ method: "DELETE", path: "tenant/views", status: 400 });
  await expect(store.dispatch(deleteView(view))).rejects.toThrow();
  expect(selected()).toBe(view.id);

  // Now the deletion succeeds and the reload fails: the inbox moves on first, then the thunk
  // throws.
  demo.commands.fault({ method: "GET", path: "tenant/views", status: 400, times: 9 });
  await expect(store.dispatch(deleteView(view))).rejects.toThrow();
  expect(selected()).toBe("all-open");
});

test("a view that a colleague has deleted is deleted", async () => {
  const [view = { id: "" }] = store.getState().filters.customViews;
  demo.state.workspaces[0].views = demo.state.workspaces[0].views.filter(
    ({ id }) => id !== view.id,
  );
  // The reloaded list no longer holds the view, which outweighs the 404.
  demo.commands.fault({ method: "DELETE", path: "tenant/views", status: 404 });
  await store.dispatch(deleteView(view));
  expect(store.getState().filters.customViews.map(({ id }) => id)).not.toContain(view.id);
});
