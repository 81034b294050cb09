import { expect, test, vi } from "vitest";
import type { ConversationStatus } from "@/foundation/constants";
import type { RootState } from "@/store/store";

const getCountsByStatus = vi.fn(({ status }: { status: ConversationStatus }) => status);
vi.doMock("@/store/filters/counts", () => ({ getCountsByStatus, myLiveUnreadCounts: () => {} }));
vi.doMock("@/foundation/filters/permissions", () => ({ getPermissionFilters: () => {} }));
const { refreshViewCounts } = await import("./viewCounts");

vi.useFakeTimers();
const state = { auth: { token: {} }, filters: { selectedFilters: [] } } as unknown as RootState;

test.each<[string, Parameters<typeof refreshViewCounts>[], string[]]>([
  ["a tab is opened", [["OPEN"]], ["OPEN"]],
  ["something has changed", [["OPEN", true]], ["OPEN", "OPEN"]],
  [
    "another tab is opened after a change",
    [["OPEN", true], ["CLOSED"]],
    ["OPEN", "CLOSED", "CLOSED"],
  ],
])("when %s, the numbers are asked for %j", (_, calls, asked) => {
  getCountsByStatus.mockClear();
  for (const call of calls) {
    refreshViewCounts(...call)(vi.fn(), () => state);
    vi.advanceTimersByTime(1000);
  }
  vi.advanceTimersByTime(20_000);
  expect(getCountsByStatus.mock.results.map(({ value }) => value)).toEqual(asked);
});
