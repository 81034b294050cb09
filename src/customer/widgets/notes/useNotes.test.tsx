// @vitest-environment jsdom
import { act } from "react";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { type NoteRecord, Timeline } from "@/services/models/timeline";
import { store } from "@/store/store";
import { createRoot } from "@/testing/createRoot";
import { useNotes } from "./useNotes";

// The agent here has no operatorId, and neither have the notes below, so findSent takes each of
// them for the agent's own. Words, ids and age alone tell them apart.
vi.mock("@/store/session/agent", () => ({ agentOf: () => ({ tenantId: "t1" }) }));
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

let shown: ReturnType<typeof useNotes>;
function Widget() {
  shown = useNotes("ada");
  return null;
}

test("a note that is added to notes that could not be loaded does not pass for the only one", async () => {
  // A createdAt of 1 lies far outside the ten minutes that clocks may differ by, so this note
  // cannot count as the one just sent.
  const stored: NoteRecord[] = [{ id: "n1", text: "Likes blue", createdAt: 1 }];
  const load = vi.spyOn(Timeline, "getNotesByPerson").mockImplementation(async () => [...stored]);
  // Only the first load fails. Later ones read what is stored at that time.
  load.mockRejectedValueOnce(new Error("Too busy"));
  const create = vi.spyOn(Timeline, "createNote").mockImplementation(async ({ text }) => {
    stored.unshift({ id: "n2", text });
    return stored[0] ?? null;
  });
  await act(async () =>
    createRoot().render(
      <Provider store={store}>
        <Widget />
      </Provider>,
    ),
  );
  expect(shown.pages).toMatchObject({ isMissing: true, count: 0 });
  const place = { owner: "", key: "ada" };
  // An old one of the same words does not pass for it, either.
  create.mockRejectedValueOnce(new Error("Too busy"));
  // The refused create is followed by a fresh load, which finds n1 with the same words. It is too
  // old to match, so the refusal reaches the caller.
  await expect(shown.saveNote({}, "Likes blue", place)).rejects.toThrow("Too busy");
  await act(() => shown.saveNote({}, "Has a dog", place));
  // Both notes come from the reload. Putting the new one before the empty list would have shown it
  // alone.
  expect(shown.pages.data.map(({ text }) => text)).toEqual(["Has a dog", "Likes blue"]);
  expect(shown.pages).toMatchObject({ isMissing: false, count: 2 });
});
