/*
 * Checks the conversation map from outside, through its own methods: each test changes it with
 * update, then reads get, latest or what a listener was told. Animation frames are queued by a
 * stub and run by hand, so a test decides when listeners hear. The timers are real, so what is
 * expected of latest holds only within LIST_LAG_MS of the changes.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { createConversationMap, type InboxConversation } from "./conversationMap";

let frames: (() => void)[];

beforeEach(() => {
  frames = [];
  vi.stubGlobal("requestAnimationFrame", (frame: () => void) => frames.push(frame));
});

const creator = { id: "lena", lastSeen: 1 };

function mapOf(...ids: string[]) {
  const map = createConversationMap();
  map.update((conversations) => {
    for (const id of ids) conversations[id] = { id, status: "OPEN", creator };
  });
  return map;
}

test("a change is there at once and gives new identity to what it touches alone", () => {
  const map = mapOf("a", "b", "c");
  const { a, b, c } = map.get();
  map.update((conversations) => {
    const { a, b } = conversations;
    // The creator is one object for all three conversations: a write in place would show in b and
    // c as well.
    if (a?.creator) a.creator.lastSeen = 2;
    // Read, but not changed.
    if (b?.status === "CLOSED") b.status = "OPEN";
    delete conversations.c;
  });
  expect(map.get().a).toEqual({ ...a, creator: { ...creator, lastSeen: 2 } });
  expect(a?.creator?.lastSeen).toBe(1);
  expect(map.get().b).toBe(b);
  expect(c).toBeDefined();
  expect(Object.keys(map.get())).toEqual(["a", "b"]);
});

test("a record may be made from the conversation that it replaces", () => {
  const map = mapOf("a");
  map.update((conversations) => {
    const { a } = conversations;
    // The spread copies a draft of creator into the new record. The map swaps it for the plain
    // object, which the last check finds to be the very same one.
    if (a) conversations.a = { ...a, status: "CLOSED" };
  });
  expect(map.get().a).toEqual({ id: "a", status: "CLOSED", creator });
  expect(map.get().a?.creator).toBe(creator);
});

test("listeners hear of many changes once, in the next frame", () => {
  const map = mapOf("a", "b", "c");
  const heard: string[][] = [];
  const stop = map.subscribe((changed) => heard.push([...changed]));
  for (const id of ["a", "b", "a"]) {
    map.update((conversations) => {
      const conversation = conversations[id];
      if (conversation) conversation.agentUnReadMessagesCount = heard.length + 1;
    });
  }
  expect(heard).toEqual([]);
  // splice(0) empties the queue as it hands the frames out, so a frame asked for after stop would
  // show in the last check.
  for (const frame of frames.splice(0)) frame();
  expect(heard).toEqual([["a", "b"]]);

  stop();
  map.update((conversations) => {
    delete conversations.a;
  });
  expect(frames).toEqual([]);
});

test("what a list still has as it was is older than the changes since", () => {
  const map = mapOf("a");
  const set = (status?: string) =>
    map.update((conversations) => {
      if (status) conversations.a = { id: "a", status };
      else delete conversations.a;
    });
  // Every step replays all changes so far on the same OPEN page. OPEN is what stood before the
  // first step, so it becomes CLOSED; that stood before the second, so it becomes SNOOZED. A
  // deletion leaves no conversation, and the record set after it is taken whole.
  const steps = ["CLOSED", "SNOOZED", "OPEN", "CLOSED", undefined, "OPEN"].map((status) => {
    set(status);
    return map.latest([{ id: "a", status: "OPEN" }])[0]?.status;
  });
  expect(steps).toEqual(["CLOSED", "SNOOZED", "OPEN", "CLOSED", undefined, "OPEN"]);
});

test("a conversation that has been looked up is as new as the service says", () => {
  const map = createConversationMap();
  map.update((conversations) => {
    conversations.a = { id: "a", assignee: "ben", updatedAt: 5 };
  });
  // At 4 the list is older than the map's 5, so ben stays; at 5 the times are equal and the list
  // wins.
  const assigneeAt = (updatedAt: number) =>
    map.latest([{ id: "a", assignee: "unassigned", updatedAt }])[0]?.assignee;
  expect([4, 5, 6].map(assigneeAt)).toEqual(["ben", "unassigned", "unassigned"]);
});

test("what the helpdesk dates is as new as its change; a mark of this phone is not", () => {
  const map = createConversationMap();
  const updatedAfter = (change: Partial<InboxConversation>) => {
    map.update((conversations) => {
      conversations.a = { id: "a", status: "CLOSED", tags: ["vip"], updatedAt: 5 };
    });
    map.update(({ a }) => void (a && Object.assign(a, change)));
    return Number(map.get().a?.updatedAt);
  };
  const now = Date.now();
  expect(updatedAfter({ status: "OPEN" })).toBeGreaterThanOrEqual(now);
  expect(updatedAfter({ isArchived: false, tags: ["vip", "late"] })).toBeGreaterThanOrEqual(now);
  expect(updatedAfter({ status: "OPEN", updatedAt: 7 })).toBe(7);
  // The unread count is not among the dated fields and the tags are equal in content, so the old
  // time of 5 stays.
  expect(updatedAfter({ agentUnReadMessagesCount: 0, tags: ["vip"] })).toBe(5);
});
