// @vitest-environment jsdom
import { act, useState } from "react";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { shownToasts } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { Socket } from "@/store/live/socket";
import { store } from "@/store/store";
import { createRoot } from "@/testing/createRoot";
import { useConversationTags } from "./useConversationTags";

// Vitest lifts this call above the imports, so the store already loads with the fake storage.
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));
// Tells React that updates are wrapped in act; it would warn otherwise.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

// Just the two timer functions are faked, so other ways of scheduling work keep running by
// themselves.
vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
const emit = vi.spyOn(Socket, "emit").mockImplementation(() => {});
/**
 * Plays the tags held by the service; both fakes below change it, and only after their wait.
 */
let kept: string[] = [];
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
// Adding takes 20 ms and removing 1 ms. If "b" were added and removed in requests that ran side by
// side, the removal would finish first and "b" would remain, so the delays reveal a wrong order.
vi.spyOn(Conversation, "updateTags").mockImplementation(async (_, tagId) => {
  await wait(20);
  if (tagId === "refused") throw new Error("No");
  kept = [...kept, tagId];
  return { tags: kept, newTag: { tagId, label: tagId.toUpperCase() } };
});
vi.spyOn(Conversation, "removeTagFromConversation").mockImplementation(async (_, tagId) => {
  await wait(1);
  kept = kept.filter((id) => id !== tagId);
  return { tags: kept };
});

/**
 * The component writes these on each render, which lets a test read the latest result and call the
 * latest functions from outside.
 */
let shown: string[] = [];
let record: ConversationRecord;
let change: (update: (latest: ConversationRecord) => ConversationRecord) => void;
let toggle: (tagId: string) => void;

function Picker({ tags }: { tags: string[] }) {
  const [conversation, setConversation] = useState<ConversationRecord>({ id: "c1", tags });
  const { tagIds, toggleTag } = useConversationTags(conversation, setConversation);
  record = conversation;
  change = setConversation;
  shown = tagIds;
  toggle = (tagId) => toggleTag({ tagId, name: tagId, label: tagId.toUpperCase(), subTags: [] });
  return null;
}

let root: ReturnType<typeof createRoot> | undefined;
/**
 * The former picker is unmounted before the next one mounts, so that two never show the same
 * conversation at once.
 */
async function open(...tags: string[]) {
  kept = tags;
  emit.mockClear();
  await act(() => root?.render(null));
  const next = createRoot();
  root = next;
  await act(() =>
    next.render(
      <Provider store={store}>
        <Picker tags={tags} />
      </Provider>,
    ),
  );
}
/** Each tap sees what the one before it has changed, but no answer yet. */
const tap = (...tagIds: string[]) => {
  // One act for each tap, so the render in between replaces toggle; in a shared act all taps would
  // call the same old function.
  for (const tagId of tagIds) act(() => toggle(tagId));
};
/**
 * Long enough for the first test's five requests in a row: 1 + 20 + 20 + 20 + 1 = 62 ms.
 */
const settle = () => act(() => vi.advanceTimersByTimeAsync(100));

test("quick taps show at once, and the last one counts", async () => {
  await open("a");
  tap("a", "a", "b", "c", "b");
  expect(shown).toEqual(["a", "c"]);
  // Another change arrives while requests are open. The status must survive, so the saved tags
  // have to be merged into the latest record.
  await act(async () => change((latest) => ({ ...latest, status: "CLOSED" })));
  await settle();
  expect(kept).toEqual(["a", "c"]);
  expect(record).toEqual({ id: "c1", tags: ["a", "c"], status: "CLOSED" });
  const announced = emit.mock.calls.map(([, event]) => Object.values(event).join(" "));
  // Taps that cancel each other out are still saved and announced one by one.
  expect(announced).toEqual([
    "c1 TAG_REMOVE A",
    "c1 TAG_ADD A",
    "c1 TAG_ADD B",
    "c1 TAG_ADD C",
    "c1 TAG_REMOVE B",
  ]);
});

test("a tag that could not be added does not stay, and the agent learns it", async () => {
  await open("a");
  tap("refused", "b");
  expect(shown).toEqual(["a", "refused", "b"]);
  await settle();
  expect(shown).toEqual(["a", "b"]);
  // The refused request throws before anything is emitted, so only "b" is announced.
  expect(emit).toHaveBeenCalledTimes(1);
  expect(shownToasts.get().map(({ status }) => status)).toEqual(["error"]);
});
