/*
 * Runs the persistor on a small store, with a map in place of the device's storage. Starting twice
 * on the same map stands for a restart: the store is new, the entries remain. The tests wait for
 * the restoring before they change or compare the state, because until then a flush writes nothing
 * and the store holds its initial values.
 */
import { combineReducers, configureStore, createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { expect, test, vi } from "vitest";
import { createPersistor, restorable } from "./persistence";

const slice = (name: string, initialState: Record<string, unknown>) =>
  createSlice({
    name,
    initialState,
    reducers: {
      set: (state, { payload }: PayloadAction<object>) => Object.assign(state, payload),
    },
  });
/**
 * The slice names have to match the persisted entries. Of these fields login is not among the kept
 * ones, and system belongs to no entry, so both begin afresh after a restart.
 */
const auth = slice("auth", { token: "", savedCredentials: [], login: { loading: false } });
const editor = slice("editor", { drafts: {} });
const system = slice("system", { loading: true });

function start(entries: Map<string, string>) {
  const storage = {
    get: async (key: string) => entries.get(key),
    // The map is changed as soon as this is called, so a restart can follow a flush without
    // waiting.
    set: async (key: string, text: string) => void entries.set(key, text),
  };
  const reducer = combineReducers({
    auth: auth.reducer,
    editor: editor.reducer,
    system: system.reducer,
  });
  // Without the wrapper the action that carries the stored values would change nothing.
  const store = configureStore({ reducer: restorable(reducer) });
  return { store, persistor: createPersistor(store, storage) };
}

test("what is kept survives a restart, field by field, and nothing else does", async () => {
  const entries = new Map<string, string>();
  const first = start(entries);
  await first.persistor.restoring;
  first.store.dispatch(auth.actions.set({ token: { access: "a" }, login: { loading: true } }));
  first.store.dispatch(editor.actions.set({ drafts: { c1: "Dear customer" } }));
  first.store.dispatch(system.actions.set({ loading: false }));
  // Writes now instead of after the usual delay of 200 ms.
  first.persistor.flush();

  const second = start(entries);
  expect(second.store.getState().auth.token).toBe("");
  await second.persistor.restoring;
  expect(second.store.getState()).toEqual({
    auth: { token: { access: "a" }, savedCredentials: [], login: { loading: false } },
    editor: { drafts: { c1: "Dear customer" } },
    system: { loading: true },
  });
});

test("an entry that cannot be read costs only itself", async () => {
  const log = vi.spyOn(console, "log").mockImplementation(() => {});
  // Entries are parsed one by one: the broken one counts as empty and leaves auth at its initial
  // values, while the other is restored.
  const entries = new Map([
    ["auth", "{broken"],
    ["root", '{"editor":{"drafts":{"c1":"kept"}}}'],
  ]);
  const { store, persistor } = start(entries);
  await persistor.restoring;
  expect(store.getState()).toMatchObject({
    auth: { token: "" },
    editor: { drafts: { c1: "kept" } },
  });
  expect(log).toHaveBeenCalledWith("Failed to get the data from storage", expect.anything());
});

test("what was stored in place of a list is not taken for one", async () => {
  const refusal = { status: false };
  // The two refusals are caught in different places. savedCredentials is compared with its initial
  // list and refused; config has no initial value here to compare with, and is put right by
  // soundConfig before the values reach the store.
  const stored = { token: "a", savedCredentials: refusal, config: { "get/brands": refusal } };
  const entries = new Map([["auth", JSON.stringify(stored)]]);
  const { store, persistor } = start(entries);
  await persistor.restoring;
  expect(store.getState().auth).toMatchObject({
    token: "a",
    savedCredentials: [],
    config: { "get/brands": [] },
  });
});

test("a draft that an older version has kept belongs to the conversation of its key", async () => {
  // The first draft lacks a conversationId and gets its key, c1. The second names c2 itself and
  // keeps it, although its key is "left".
  const savedEditorContent = { ann: { c1: { htmlValue: "a" }, left: { conversationId: "c2" } } };
  const entries = new Map([["root", JSON.stringify({ editor: { savedEditorContent } })]]);
  const { store, persistor } = start(entries);
  await persistor.restoring;
  expect(store.getState().editor.savedEditorContent).toEqual({
    ann: { c1: { htmlValue: "a", conversationId: "c1" }, left: { conversationId: "c2" } },
  });
});

test("changes are written by themselves, and what has not changed is not written again", async () => {
  vi.useFakeTimers();
  const entries = new Map<string, string>();
  const { store, persistor } = start(entries);
  await persistor.restoring;
  store.dispatch(editor.actions.set({ drafts: { c1: "D" } }));
  await vi.advanceTimersByTimeAsync(1000);
  // The auth entry is absent because its values are still the same objects that were noted at the
  // restoring.
  expect([...entries.keys()]).toEqual(["root"]);
  vi.useRealTimers();
});
