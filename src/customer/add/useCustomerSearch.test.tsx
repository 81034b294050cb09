// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { beforeEach, expect, test, vi } from "vitest";
import type { PersonRecord } from "@/foundation/records/person";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { SourcePerson } from "@/services/models/sourcePerson";
import { useCustomerSearch } from "./useCustomerSearch";

// Without this flag React warns that the environment does not support act.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
// The wait of 600 ms then passes only when a test advances the clock.
vi.useFakeTimers();

/**
 * The pending promise of each query, so that a test can settle them in an order of its choice. A
 * repeated query replaces its entry, and the answer goes to the latest search.
 */
let answers: Record<string, PromiseWithResolvers<PersonRecord[]>>;
const search = vi.spyOn(SourcePerson, "searchByName").mockImplementation((query) => {
  answers[query] = Promise.withResolvers();
  return answers[query].promise;
});

/**
 * What the hook has returned in the latest render.
 */
let shown: ReturnType<typeof useCustomerSearch>;
function Field({ value }: { value: string }) {
  shown = useCustomerSearch(value, true);
  return null;
}

let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  answers = {};
  // Forgets the calls but keeps the implementation.
  search.mockClear();
  root = createRoot(document.createElement("div"));
});

/**
 * Typing the same value again just lets time pass: the effect's dependencies are unchanged, so its
 * timer runs on.
 */
async function type(value: string, rest: number) {
  act(() => root.render(<Field value={value} />));
  await act(() => vi.advanceTimersByTimeAsync(rest));
}
const answer = (query: string) => act(async () => answers[query]?.resolve([{ id: query }]));
const searches = () => search.mock.calls.map(([query]) => query);

// The last value has rested for 200 ms after the loop and for 599 after 399 more, so nothing is
// searched yet; one more makes 600.
test("a search waits until the value has rested, and that counts as searching", async () => {
  for (const value of ["5", "55", "555"]) await type(value, 200);
  expect(shown).toMatchObject({ isSearching: true, found: [] });
  await type("555", 399);
  expect(searches()).toEqual([]);
  await type("555", 1);
  expect(searches()).toEqual(["555"]);
  await answer("555");
  expect(shown).toMatchObject({ isSearching: false, found: [{ id: "555" }] });
});

// The older search answers last, the order in which it would overwrite the newer hits if the
// effect's cleanup did not drop it.
test("an answer for a value that is no longer typed is dropped", async () => {
  await type("555", 600);
  await type("5551", 600);
  await answer("5551");
  await answer("555");
  expect(shown.found).toEqual([{ id: "5551" }]);
});

// Both times 500 ms have passed, so the timer is still pending when the cleanup clears it.
test("an emptied field and a closed sheet call the waiting search off", async () => {
  await type("555", 500);
  await type("", 1000);
  expect(shown).toMatchObject({ isSearching: false, found: [] });
  await type("555", 500);
  act(() => root.unmount());
  await vi.advanceTimersByTimeAsync(1000);
  expect(searches()).toEqual([]);
});

// A retry changes the attempt, so the failed answer no longer counts and the field is searching
// again before the next 600 ms are over.
test("a failed search does not say that there is nobody, and can be repeated", async () => {
  await type("555", 600);
  await act(async () => answers["555"]?.reject(new Error("No connection")));
  expect(shown).toMatchObject({ isSearching: false, found: [], hasFailed: true });
  await act(async () => retryFailedWidgets());
  expect(shown).toMatchObject({ isSearching: true, hasFailed: false });
  await type("555", 600);
  await answer("555");
  expect(shown.found).toEqual([{ id: "555" }]);
});
