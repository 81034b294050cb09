/*
 * Checks which view is selected after createNewView when the agent chooses another meanwhile, the
 * answer is lost or the service refuses.
 */
import { beforeEach, expect, test } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

const { store } = await signInToDemo();
const { selectView } = await import("./actions");
const { createNewView } = await import("./createNewView");
const { WHATSAPP_CHANNEL_VIEW } = await import("../views/builtInViews");

const view = {
  ...{ name: "Lamps", emoji: "😃", filters: [] },
  sharing: { type: "PUBLIC", sharedWith: [] },
};
const selected = () => store.getState().filters.selectedView.name;
beforeEach(() => demo.commands.calm());

test("a view that is saved late does not take the place of one that was chosen since", async () => {
  const saving = store.dispatch(createNewView(view));
  // Chosen while the save is still under way: the selected id is then neither the earlier one nor
  // that of the saved view, so the selection stays.
  store.dispatch(selectView(WHATSAPP_CHANNEL_VIEW));
  await saving;
  expect(selected()).toBe("Whatsapp");

  await store.dispatch(createNewView(view));
  expect(selected()).toBe("Lamps");
});

test("a view whose answer got lost is there once, and shown", async () => {
  const { views } = demo.state.workspaces[0];
  // Only the answer is dropped. The action reloads the custom views and finds one that was not
  // known before and has the same contents.
  demo.commands.fault({ method: "POST", path: "tenant/views/", drop: "answer" });
  await store.dispatch(createNewView({ ...view, name: "Vases" }));
  expect(selected()).toBe("Vases");
  expect(views.filter(({ name }) => name === "Vases")).toHaveLength(1);

  demo.commands.fault({ method: "POST", path: "tenant/views/", status: 400 });
  // Here the reload finds no such view, so the failure is passed on.
  const refused = await store.dispatch(createNewView({ ...view, name: "Bowls" }));
  expect(refused.type).toBe("filters/createNewView/rejected");
  expect(selected()).toBe("Vases");
});
