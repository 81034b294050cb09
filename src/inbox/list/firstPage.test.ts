import { expect, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";

const { store } = await signInToDemo();
const { Socket } = await import("@/store/live/socket");
const { init } = await import("@/store/startup/startup");
const { createConversationMap } = await import("../conversationMap");
const { askForFirstPage } = await import("./firstPage");
const { createPager } = await import("./pager");

test("what is written between the first page and the live connection is asked for", async () => {
  vi.stubGlobal("requestAnimationFrame", (frame: () => void) => frame());
  await store.dispatch(init());
  const once = vi.fn();
  Socket.socket = { connected: false, once } as never;
  const refreshes = () => store.getState().system.triggertRefresh;

  askForFirstPage(store);
  const { selectedFilters: filters, sortBy } = store.getState().filters;
  const map = createConversationMap();
  await createPager(map, () => {}).open({ status: "OPEN", tab: "all", filters, sortBy });
  expect(Object.keys(map.get())).not.toEqual([]);
  expect(demo.requests.filter(({ path }) => path.endsWith("views/conversations"))).toHaveLength(1);

  expect(refreshes()).toBe(0);
  const [event, connected] = once.mock.lastCall ?? [];
  connected();
  expect([event, refreshes()]).toEqual(["connect", 1]);
});
