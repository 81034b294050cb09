/*
 * Sends typing and viewing events through the real store and checks which agents it then lists for
 * a conversation. The typing cases move fake time to find the moment an agent drops out; the
 * others follow agents from one conversation to the next. The tests share one store, so what one
 * leaves behind is there for the next.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

vi.stubGlobal("localStorage", { getItem: () => null, setItem: () => {} });
const { store } = await import("../store");
const { handleTypingStatus, handleViewingStatus } = await import("./presence");

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// The last column is the second at which typing ends, counted from the start: news at 0 and 20
// gives 20 + 30 = 50.
test.each<[string, [second: number, isTyping: boolean][], leaves: number]>([
  ["30 seconds after the last news", [[0, true]], 30],
  [
    "30 seconds after the repeated news",
    [
      [0, true],
      [20, true],
    ],
    50,
  ],
  [
    "with the news",
    [
      [0, true],
      [5, false],
    ],
    5,
  ],
  [
    "30 seconds after another start",
    [
      [0, true],
      [5, false],
      [10, true],
    ],
    40,
  ],
])("an agent stops typing %s", (conversationId, events, leaves) => {
  // The case's title serves as the conversation id, so the cases do not meet in the shared store.
  const isTyping = () =>
    store.getState().operatorTyping.typingOperators[conversationId]?.includes("ben");
  let now = 0;
  for (const [second, isTyping] of events) {
    vi.advanceTimersByTime((second - now) * 1000);
    now = second;
    store.dispatch(handleTypingStatus({ conversationId, operatorId: "ben", isTyping }));
  }
  if (leaves > now) {
    // With the last news at 20 and the end at 50 this is 29,999 ms: still typing, and gone one
    // millisecond later.
    vi.advanceTimersByTime((leaves - now) * 1000 - 1);
    expect(isTyping()).toBe(true);
    vi.advanceTimersByTime(1);
  }
  expect(isTyping()).toBe(false);
});

test("an agent is seen in one conversation at a time", () => {
  const view = (operatorId: string, current: string, previous?: string) => {
    const places = { currentConversationId: current, previousConversationId: previous };
    store.dispatch(handleViewingStatus({ operatorId, ...places }));
    const { conversations } = store.getState().operatorViewing;
    return ["x", "y"].map((id) => `${id}: ${conversations[id] ?? ""}`).join("; ");
  };
  expect(view("ben", "x")).toBe("x: ben; y: ");
  expect(view("mia", "x")).toBe("x: ben,mia; y: ");
  expect(view("ben", "x", "x")).toBe("x: ben,mia; y: ");
  expect(view("ben", "y", "x")).toBe("x: mia; y: ben");
  expect(view("mia", "", "x")).toBe("x: ; y: ben");
  // No previous conversation is given, so the place kept in the store is what takes ben out of y.
  expect(view("ben", "no-conversationv-viewing")).toBe("x: ; y: ");
});

test("whoever leaves a conversation no longer types there", () => {
  const typing = { conversationId: "x", operatorId: "ben", isTyping: true };
  store.dispatch(handleViewingStatus({ operatorId: "ben", currentConversationId: "x" }));
  store.dispatch(handleTypingStatus(typing));
  // Repeated news of the same conversation must not end the typing.
  store.dispatch(handleViewingStatus({ operatorId: "ben", currentConversationId: "x" }));
  expect(store.getState().operatorTyping.typingOperators.x).toEqual(["ben"]);
  store.dispatch(handleViewingStatus({ operatorId: "ben", currentConversationId: "y" }));
  expect(store.getState().operatorTyping.typingOperators.x).toEqual([]);
});
