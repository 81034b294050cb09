/*
 * Runs the live connection against the demo backend and the real store, and reads its effect from
 * refresh counters, presence state and the number of dispatches. Some tests cut the demo's
 * network; others call the socket's listeners directly to play many drops in no time. `Socket` is
 * shared by all the tests, so what it remembers of the last agent and tenant decides whether a new
 * connection catches up.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * Static imports would be hoisted above this await; the dynamic ones below load their modules once
 * the demo session stands.
 */
const { store } = await signInToDemo();
const { connectLiveEvents } = await import("./connection");
const { Socket } = await import("./socket");

const conversationId = "conversation-1";
const refreshes = () => store.getState().system.triggertRefresh;
/**
 * The spy still passes calls on to the store, and `connect` hands it to the connection, so relayed
 * events can be counted.
 */
const dispatch = vi.spyOn(store, "dispatch");
const connect = () => connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch);
/** As the connection itself tells it. */
const tell = (event: string) => {
  // Calls the listeners without touching the socket, which stays connected; catching up depends on
  // that.
  for (const handler of Socket.socket?.listeners(event) ?? []) handler();
};
const connected = () => vi.waitFor(() => expect(Socket.socket?.connected).toBe(true));

beforeEach(() => {
  vi.spyOn(console, "log").mockImplementation(() => {});
});

test("a renewed session relays every event once and loads what came between", async () => {
  const disconnect = connect();
  await connected();
  expect(refreshes()).toBe(0);
  // Same agent and tenant as the connection before, so events may have been lost in between and
  // one refresh follows.
  connect();
  await connected();
  expect(refreshes()).toBe(1);

  dispatch.mockClear();
  demo.commands.emit({ event: "VIEWS_COUNT_CHANGED", data: {} });
  // No listener is registered for this event, so of the three sent here two lead to a dispatch.
  demo.commands.emit({ event: "CONVERSATION_ACTION_OCCURRED", data: {} });
  // Sent last: once it shows in the store, the events before it have arrived too.
  demo.commands.visitor({ cookieId: "visitor-1", online: true });
  await vi.waitFor(() =>
    expect(store.getState().cookieOnlineStatus.onlineStatus).toHaveProperty("visitor-1", true),
  );
  expect(dispatch).toHaveBeenCalledTimes(2);
  expect(store.getState().webhookEvent.eventType).toBe("VIEWS_COUNT_CHANGED");
  disconnect();
  expect(Socket.socket).toBeUndefined();
});

test("the lists load again once the connection is back, and seldom while it stays away", async () => {
  // Makes the next connection look like one to a new workspace, which has nothing to catch up with
  // at the start.
  Socket.tenantId = "another";
  const disconnect = connect();
  await connected();
  const before = refreshes();
  const attempt = vi.fn();
  Socket.addListener("reconnecting", attempt);
  demo.commands.network({ up: false });
  await vi.waitFor(() => expect(attempt).toHaveBeenCalled());
  expect(refreshes()).toBe(before);

  // 31 seconds pass the limit of 30. The first of the nine attempts refreshes and notes the time;
  // the other eight find no time gone by.
  const now = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 31_000);
  for (let times = 0; times < 9; times++) tell("reconnecting");
  expect(refreshes()).toBe(before + 1);
  now.mockRestore();
  demo.commands.network({ up: true });
  await connected();
  // The second refresh is the catching up after the return, which doesn't wait for the 30 seconds.
  expect(refreshes()).toBe(before + 2);
  disconnect();
});

test("a connection that is dropped at once has what was missed loaded ever less often, and at its end", async () => {
  Socket.tenantId = "another";
  const disconnect = connect();
  await connected();
  const before = refreshes();
  const inFront = () => store.getState().system.frontRefresh;
  const inFrontBefore = inFront();
  const pauses: { time?: number; end: () => void }[] = [];
  // Taken before the stub goes in, which needs the real one for the timers it lets through.
  const { setTimeout } = globalThis;
  // Holds back timers of 5 to 30 seconds, the range of the pauses, and lets the others run. `push`
  // returns the new length, at least 1, so the connection reads the pause as running.
  vi.stubGlobal("setTimeout", (end: () => void, time?: number) =>
    Number(time) >= 5000 && Number(time) <= 30_000
      ? pauses.push({ time, end })
      : setTimeout(end, time),
  );
  const comeAndGo = () => {
    for (let times = 0; times < 9; times++) {
      tell("reconnecting");
      tell("connect");
    }
  };
  for (let loads = 1; loads <= 5; loads++) {
    comeAndGo();
    // The nine returns of a round add no full load while a pause runs. It is the end of a pause
    // that starts the next load and a longer pause.
    expect([refreshes() - before, pauses.length]).toEqual([loads, loads]);
    pauses.at(-1)?.end();
  }
  // The last load is for what the connection has missed since the one before.
  pauses.at(-1)?.end();
  // Nothing was missed during this pause, so its end loads nothing and puts the next one back to 5
  // seconds.
  expect(refreshes() - before).toBe(6);
  comeAndGo();
  expect(refreshes() - before).toBe(7);
  // Doubles from 5 and stops at 30, where 40 would follow.
  expect(pauses.map(({ time }) => Number(time) / 1000)).toEqual([5, 10, 20, 30, 30, 30, 5]);
  // What the agent looks at has never waited.
  expect(refreshes() + inFront() - before - inFrontBefore).toBeGreaterThanOrEqual(6 * 9);

  // One that has stood for a while is no such connection.
  const now = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 3000);
  // Three seconds after the last connect is beyond the two that count as steady, so the running
  // pause is dropped and the next return loads at once.
  tell("disconnect");
  now.mockRestore();
  comeAndGo();
  expect(refreshes() - before).toBe(8);
  disconnect();
  vi.unstubAllGlobals();
});

test("colleagues are seen where they are, the agent is not", async () => {
  const disconnect = connect();
  await connected();
  Socket.emit("operator_viewing", { conversationId });
  demo.commands.colleagueOpens({ conversationId });
  // Opening twice must still list the colleague once.
  demo.commands.colleagueOpens({ conversationId });
  demo.commands.colleagueTypes({ conversationId });
  // Sent last, so waiting for its text covers the presence events before it.
  demo.commands.customerTypes({ conversationId, text: "Where is" });
  await vi.waitFor(() =>
    expect(store.getState().customerTyping.currentEvent).toEqual({
      conversationId,
      text: "Where is",
    }),
  );
  expect(store.getState().operatorViewing.conversations).toEqual({
    [conversationId]: ["agent-ben"],
  });
  expect(store.getState().operatorTyping.typingOperators).toEqual({
    [conversationId]: ["agent-ben"],
  });
  disconnect();
  expect(demo.problems).toEqual([]);
});
