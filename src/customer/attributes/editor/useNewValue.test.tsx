// @vitest-environment jsdom
import { act } from "react";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { getCreatorProperties, updateCreatorProperty } from "@/store/properties/propertyCaches";
import { store } from "@/store/store";
import { createRoot } from "@/testing/createRoot";
import { type AttributeEdit, useNewValue } from "./useNewValue";

vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

const creator = { id: "noor", type: "user" };
const load = { ...creator, data: { notes: "Ring once" } };
store.dispatch(getCreatorProperties.fulfilled(load, "", creator));

let edit: AttributeEdit;
function Editor({ originalValue }: { originalValue: string }) {
  const selectedProperty = { propertyName: "notes", type: "text", originalValue };
  edit = useNewValue({ modalVisible: true, closeModal() {}, selectedProperty, creator });
  return null;
}

async function open(originalValue: string) {
  const editor = <Editor originalValue={originalValue} />;
  const root = createRoot();
  await act(() => root.render(<Provider store={store}>{editor}</Provider>));
}

test("an editor that is only looked at keeps no value that a colleague has changed meanwhile", async () => {
  await open("Ring once");
  const change = { creatorId: creator.id, name: "notes", value: "Ring twice" };
  await act(() => store.dispatch(updateCreatorProperty(change)));
  edit.dismiss();
  await open("Ring twice");
  expect([edit.newValue, edit.changedTo]).toEqual(["Ring twice", undefined]);
});
