// @vitest-environment jsdom
import { act } from "react";
import { Provider } from "react-redux";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getCreatorProperties } from "@/store/properties/propertyCaches";
import { store } from "@/store/store";
import { createRoot } from "@/testing/createRoot";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { type AttributeEdit, useNewValue } from "./useNewValue";

vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

const creator = { id: "noor", type: "visitor" };
type Edited = { propertyName: string; type: string; originalValue: unknown };
const closeModal = vi.fn();
/** As the service has it. */
let stored: Record<string, unknown>;
let requests: SentRequest[];
/**
 * The bodies of the saves alone: the loads that each editor starts are requests too, but have no
 * "update" in their path.
 */
const saves = () => requests.filter(({ path }) => /update/i.test(path)).map(({ body }) => body);

beforeEach(async () => {
  closeModal.mockClear();
  stored = { notes: "Ring once", rooms: ["Hall", "Loft"] };
  // Reads the variable anew at each request, so a test changes the service's answer by assigning
  // to stored.
  requests = fakeBackend(({ path }) => (path.includes("getPersonProperties") ? stored : {}));
  await store.dispatch(getCreatorProperties(creator));
});

/**
 * Holds what the hook returned at the latest render. Read it again after each act: a function
 * taken earlier still sees the values of its own render.
 */
let edit: AttributeEdit;
function Editor({ of = creator, ...attribute }: Edited & { of?: typeof creator }) {
  edit = useNewValue({ modalVisible: true, closeModal, selectedProperty: attribute, creator: of });
  return null;
}

const root = createRoot();
const close = () => act(() => root.render(null));
afterEach(close);

/** As the row shows it, while a colleague has changed it since. */
async function open(propertyName: string, type: string, change?: unknown) {
  // Read before the change below, so the editor starts from the older value, and its load at
  // mounting finds the newer one.
  const originalValue = stored[propertyName];
  if (change) stored = { ...stored, [propertyName]: change };
  const editor = <Editor propertyName={propertyName} type={type} originalValue={originalValue} />;
  // Without unmounting first, React would keep the hook's state, and the text kept for the next
  // opening would not be looked up.
  await close();
  await act(() => root.render(<Provider store={store}>{editor}</Provider>));
  const known = () => store.getState().creatorProperties.noor?.data?.[propertyName];
  await act(() => vi.waitFor(() => expect(known()).toEqual(stored[propertyName])));
}

test("an editor that is only looked at keeps no value that a colleague has changed meanwhile", async () => {
  await open("notes", "text", "Ring twice");
  // Nothing was touched, so dismissing keeps no text, and the second opening starts from the row's
  // value.
  edit.dismiss();
  await open("notes", "text");
  expect([edit.newValue, edit.changedTo]).toEqual(["Ring twice", undefined]);
});

test("Save stores what the agent has touched, and says what a colleague has made of it", async () => {
  await open("notes", "text", "Ring twice");
  expect(edit.changedTo).toBe("Ring twice");
  await act(() => edit.submit());
  expect(closeModal).toHaveBeenCalledOnce();
  expect(saves()).toEqual([]);

  await open("notes", "text", "Knock");
  await act(() => edit.setNewValue("Ring once more"));
  // As it was at the opening.
  await act(() => edit.setNewValue("Ring twice"));
  // The text equals the value at the opening, but the agent has touched it and the latest is
  // "Knock", so it is written.
  await act(() => edit.submit());
  expect(saves()).toMatchObject([{ properties: { notes: "Ring twice" } }]);
});

test("what is typed while a save runs stays, also where a link takes the editor away", async () => {
  await open("notes", "text");
  await act(() => edit.setNewValue("Knock"));
  await act(async () => {
    const saving = edit.submit();
    // Typed after the save has begun: this marks the save as behind, so its end makes "Knock" the
    // new starting value and leaves the editor open.
    edit.setNewValue("Knock twice");
    await saving;
  });
  expect(saves()).toMatchObject([{ properties: { notes: "Knock" } }]);
  expect(closeModal).not.toHaveBeenCalled();
  expect([edit.newValue, edit.changedTo]).toEqual(["Knock twice", undefined]);
  await open("notes", "text");
  expect(edit.newValue).toBe("Knock twice");
  // The kept texts live outside the component and would outlast this test. Closing drops "Knock
  // twice", which a later opening of the same notes would show.
  edit.closeModal();
});

test.each([
  ["outlives the agent's", [["Hall", "Loft", "Attic"]], ["Loft", "Attic", "Porch"]],
  [
    "gives way to what the agent puts back",
    [["Loft"], ["Loft", "Hall"]],
    ["Loft", "Hall", "Porch"],
  ],
])("a colleague's choice among several %s", async (_, choices, expected) => {
  await open("rooms", "multiSelect", ["Loft", "Porch"]);
  // One act for each choice, since setOptions compares with the choice of the last render. In the
  // second row "Hall" is taken away and put back, so it stays although the colleague has removed
  // it.
  for (const chosen of choices) await act(() => edit.setOptions(chosen));
  await act(() => edit.submit());
  expect(saves()).toMatchObject([{ properties: { rooms: expected } }]);
});

test("what is typed about a visitor waits for the values of whom they turn out to be", async () => {
  const somebody = { id: "ina", type: "visitor" };
  await open("notes", "text");
  await act(() => edit.setNewValue("Ring once more"));
  const attribute = { propertyName: "notes", type: "text", originalValue: "Ring once" };
  const editor = <Editor {...attribute} of={somebody} />;
  // Rendered without closing, so the typed text stays while the owner changes from "noor" to
  // "ina", whose values are not loaded yet.
  await act(() => root.render(<Provider store={store}>{editor}</Provider>));
  expect([edit.newValue, edit.loading]).toEqual(["Ring once more", true]);
  // Refused while her values are unseen: the save would replace something that nobody has looked
  // at.
  await act(() => edit.submit());
  expect(saves()).toEqual([]);

  stored = { notes: "Knock" };
  await act(() => store.dispatch(getCreatorProperties(somebody)));
  expect([edit.changedTo, edit.loading]).toEqual(["Knock", false]);
  await act(() => edit.submit());
  expect(saves()).toMatchObject([{ properties: { notes: "Ring once more" } }]);
  // The save must go to the person the visitor turned out to be, not to the one the editor was
  // opened for.
  expect(requests.findLast(({ method }) => method === "POST")?.path).toMatch(/ina$/);
});
