/*
 * Checks that the page asked for ahead of time reaches the list without a second request, whether
 * it arrives before the list opens or after. `open` plays both orders in the demo session. A fake
 * socket that is not connected makes each such page one that needs catching up on. The tests share
 * one store, so refreshes are compared with the count just before.
 */
import { expect, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * The modules below load after the sign-in; static imports would be evaluated before it.
 */
const { store } = await signInToDemo();
const { Socket } = await import("@/store/live/socket");
const { init } = await import("@/store/startup/startup");
const { createConversationMap } = await import("../conversationMap");
const { askForFirstPage } = await import("./firstPage");
const { createPager } = await import("./pager");

vi.stubGlobal("requestAnimationFrame", (frame: () => void) => frame());
await store.dispatch(init());

const once = vi.fn();
const isConnected = vi.fn(() => false);
Socket.socket = {
  once,
  // A getter, so that each look at the connection is a call that `open` can wait for.
  get connected() {
    return isConnected();
  },
} as never;

const refreshes = () => store.getState().system.triggertRefresh;

/** Asks ahead of time, and then opens the list. */
async function open({ late = false }) {
  vi.clearAllMocks();
  demo.requests.length = 0;
  askForFirstPage(store);
  // The answer looks whether somebody watches.
  if (late) await vi.waitFor(() => expect(isConnected).toHaveBeenCalled());
  const { selectedFilters: filters, sortBy } = store.getState().filters;
  const map = createConversationMap();
  const opening = createPager(map, () => {}).open({ status: "OPEN", tab: "all", filters, sortBy });
  const rowsAtOnce = Object.keys(map.get()).length;
  // The rows were counted before this wait, so only a page taken synchronously is in that number.
  await opening;
  expect(Object.keys(map.get())).not.toEqual([]);
  expect(demo.requests.filter(({ path }) => path.endsWith("views/conversations"))).toHaveLength(1);
  return rowsAtOnce;
}

test("a first page that has come before its list is in the list's first drawing", async () => {
  expect(await open({ late: false })).toBe(0);
  expect(await open({ late: true })).toBeGreaterThan(0);
});

test.each([false, true])(
  "what is written between the first page and the live connection is asked for (late list: %s)",
  async (late) => {
    await open({ late });
    const before = refreshes();
    // `once` was handed the catch-up; calling it plays the connection coming up.
    const [event, connected] = once.mock.lastCall ?? [];
    connected();
    expect([event, refreshes()]).toEqual(["connect", before + 1]);
  },
);
