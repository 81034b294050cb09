import { createAction, type Reducer, type Store } from "@reduxjs/toolkit";
import { nameConversations } from "./editor/editorContent";
import { recordsIn, soundConfig } from "./workspace/soundConfig";

interface Storage {
  get(key: string): Promise<string | undefined>;
  set(key: string, text: string): Promise<void>;
}

type Fields = Record<string, unknown>;
type State = Record<string, Fields>;

/** What survives a restart, entry by entry: whole slices, or some fields of one slice. */
const ENTRIES: Record<string, { slices: string[] } | { slice: string; fields: string[] }> = {
  root: { slices: ["theme", "user", "search", "editor", "startup"] },
  auth: {
    slice: "auth",
    fields: [
      "token",
      "isSessionRefused",
      "config",
      "users",
      "tenants",
      "assignees",
      "currentTenant",
      "savedCredentials",
      "currentUser",
      "httpTargets",
      "helpCenterStatus",
    ],
  },
  filters: { slice: "filters", fields: ["customViews"] },
};

/** Changes within this time are written together. */
const WRITE_DELAY = 200;

/**
 * A change of this is written at once. After a crash, a message that had left the editor would stand
 * there again, to be sent a second time.
 */
const urgentOf = (state: State) => state.editor?.unsentMessages;

const restored = createAction<Record<string, Fields>>("persistence/restored");

/** An older version may have stored a refusal where its screens expect a list. */
const isOfKind = (initial: unknown, stored: unknown) =>
  !(initial instanceof Object) ||
  (stored instanceof Object && Array.isArray(stored) === Array.isArray(initial));

/** Puts what was stored in place of the initial values, field by field. */
export function restorable<S extends object>(reducer: Reducer<S>): Reducer<S> {
  return (state, action) => {
    if (!state || !restored.match(action)) return reducer(state, action);
    const next = { ...state } as Record<string, object>;
    for (const [slice, fields] of Object.entries(action.payload)) {
      const initial = next[slice] as Fields | undefined;
      if (!initial) continue;
      const kept = Object.entries(fields).filter(([name, value]) => isOfKind(initial[name], value));
      next[slice] = { ...initial, ...Object.fromEntries(kept) };
    }
    return next as S;
  };
}

export interface Persistor {
  /** Settles when the state holds what was stored, or what could be read of it. */
  restoring: Promise<void>;
  /** Writes what is still waiting. */
  flush(): void;
}

export function createPersistor(store: Store, storage: Storage): Persistor {
  let done = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const written: Record<string, unknown[]> = {};

  async function read(entry: string): Promise<Fields> {
    try {
      const text = await storage.get(entry);
      return text ? JSON.parse(text) : {};
    } catch (failure) {
      console.log("Failed to get the data from storage", failure);
      return {};
    }
  }

  async function restore() {
    const names = Object.keys(ENTRIES);
    const found = await Promise.all(names.map(read));
    const slices: Record<string, Fields> = {};
    names.forEach((name, i) => {
      const entry = ENTRIES[name];
      if (entry && "slice" in entry) slices[entry.slice] = found[i] ?? {};
      else Object.assign(slices, found[i]);
    });
    const { auth, editor } = slices;
    if (auth?.config) auth.config = soundConfig(Object(auth.config));
    if (auth?.users) auth.users = recordsIn(Object(auth.users));
    nameConversations(Object(editor?.savedEditorContent));
    store.dispatch(restored(slices));
    for (const name of names) written[name] = Object.values(valuesOf(name, store.getState()));
    done = true;
    let urgent = urgentOf(store.getState());
    store.subscribe(() => {
      const before = urgent;
      urgent = urgentOf(store.getState());
      if (urgent === before) timer ??= setTimeout(flush, WRITE_DELAY);
      else {
        clearTimeout(timer);
        // The editor lets go of the message in the same turn.
        timer = setTimeout(flush);
      }
    });
  }

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    if (!done) return;
    for (const name of Object.keys(ENTRIES)) {
      const values = valuesOf(name, store.getState());
      const now = Object.values(values);
      if (now.every((value, i) => value === written[name]?.[i])) continue;
      written[name] = now;
      storage.set(name, JSON.stringify(values)).catch((failure) => {
        console.log("Failed to save the data to storage", failure);
      });
    }
  }

  return { restoring: restore(), flush };
}

/** The persisted values of an entry, always in the same order. */
function valuesOf(name: string, state: State): Fields {
  const entry = ENTRIES[name];
  if (!entry) return {};
  const [from, keys] =
    "slice" in entry ? [state[entry.slice], entry.fields] : [state, entry.slices];
  return Object.fromEntries(keys.map((key) => [key, from?.[key]]));
}
