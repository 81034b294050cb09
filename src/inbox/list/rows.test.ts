/*
 * Checks row order and the cut at the edge with plain in-memory records. One arranging function is
 * called again and again with the inbox and the ids that changed, and must give what a full sort
 * would give. The edge tests build an edge from pages first and then ask which rows still show up
 * to it.
 */
import { expect, test } from "vitest";
import type { SortingType } from "@/foundation/constants";
import type { InboxConversation } from "../conversationMap";
import { createRows, edgeAfter, rowsUpTo } from "./rows";

const HOUR = 3_600_000;
const base = Date.parse("2026-03-02T08:00:00Z");

/**
 * The times differ per field, so that orders give different results: `waiting` has the latest
 * `updatedAt` but not the latest message. `silent` has no times at all and is expected last in all
 * five orders, even in "oldest".
 */
const conversations: Record<string, InboxConversation> = {
  waiting: {
    id: "waiting",
    lastMessageTime: base + 2 * HOUR,
    lastUserMessageTime: base + 2 * HOUR,
    lastMessageSenderType: "customer",
    updatedAt: base + 9 * HOUR,
    priority: "LOW",
  },
  // Services and events write times in several ways.
  waitingLonger: {
    id: "waitingLonger",
    lastMessageTime: String(base + HOUR),
    lastUserMessageTime: "2026-03-02T09:00:00Z",
    lastMessageSenderType: "customer",
    updatedAt: base + HOUR,
    priority: "LOW",
  },
  answered: {
    id: "answered",
    lastMessageTime: base + 3 * HOUR,
    lastUserMessageTime: base,
    lastMessageSenderType: "operator",
    updatedAt: base + 3 * HOUR,
    priority: "HIGH",
  },
  // Just begun.
  silent: { id: "silent", priority: "LOW" },
};

// In "waiting_longest" the sender decides first: `answered` has the earliest customer message, at
// 08:00, yet stands behind the 09:00 and 10:00 ones because an operator wrote last.
test.each<[SortingType, string]>([
  ["newest", "answered waiting waitingLonger silent"],
  ["oldest", "waitingLonger waiting answered silent"],
  ["updated", "waiting answered waitingLonger silent"],
  ["waiting_longest", "waitingLonger waiting answered silent"],
  ["priority_first", "answered waiting waitingLonger silent"],
])("%s", (order, expected) => {
  const arrange = createRows(order, () => true);
  const rows = arrange(conversations, Object.keys(conversations));
  expect(rows.map(({ id }) => id).join(" ")).toBe(expected);
});

/**
 * Equal times give 0, so the id decides. It compares as text: "conversation-10" comes before
 * "conversation-2".
 */
const newestFirst = (a: InboxConversation, b: InboxConversation) =>
  Number(b.lastMessageTime) - Number(a.lastMessageTime) || (a.id < b.id ? -1 : 1);

test("after any changes the rows stand as if they had been sorted anew", () => {
  const inbox: Record<string, InboxConversation> = {};
  const isShown = ({ status }: InboxConversation) => status === "OPEN";
  const arrange = createRows("newest", isShown);
  // A fixed seed makes each run the same, so a failing round can be repeated. It must not be 0,
  // which would stay 0.
  let random = 7;
  const pick = (count: number) => {
    random = (random * 48_271) % 2_147_483_647;
    return random % count;
  };
  for (let round = 0; round < 300; round++) {
    // An id may come twice, or be deleted without ever having been there.
    const changed = Array.from({ length: 1 + pick(6) }, () => `conversation-${pick(40)}`);
    for (const id of changed) {
      if (pick(5) === 0) delete inbox[id];
      // Few different times, so that many are equal.
      else inbox[id] = { id, status: pick(4) ? "OPEN" : "CLOSED", lastMessageTime: pick(12) };
    }
    const rows = arrange(inbox, changed);
    const anew = Object.values(inbox).filter(isShown).sort(newestFirst);
    expect(rows).toEqual(anew);
  }
});

test("what is not shown changes no row", () => {
  const inbox: Record<string, InboxConversation> = { a: { id: "a", status: "OPEN" } };
  const arrange = createRows("newest", ({ status }) => status === "OPEN");
  const rows = arrange(inbox, ["a"]);
  inbox.b = { id: "b", status: "CLOSED" };
  // `toBe` asks for the very same array, not an equal one.
  expect(arrange(inbox, ["a", "b", "gone"])).toBe(rows);
});

test("rows end where the service's list has been read to, whatever has become of the last one", () => {
  const at = (id: string, lastMessageTime: number) => ({ id, lastMessageTime });
  const edge = edgeAfter(
    edgeAfter(undefined, [at("a", 1), at("c", 3)], "oldest"),
    [at("b", 2)],
    "oldest",
  );
  const shown = (...rows: InboxConversation[]) =>
    rowsUpTo(edge, rows)
      .map(({ id }) => id)
      .join("");
  expect(shown(at("a", 1), at("b", 2), at("c", 3), at("new", 9))).toBe("abc");
  expect(shown(at("a", 1), at("b", 2), at("new", 9))).toBe("ab");
  // `c` has moved from 3 to 10, so a cut at its present position would let `new` in.
  expect(shown(at("a", 1), at("b", 2), at("new", 9), at("c", 10))).toBe("ab");
});

test("a reply takes no row out of those that wait longest: the service leaves it in its place", () => {
  const read = ["a", "b"].map((id) => ({ id, lastMessageSenderType: "customer" }));
  const answered = { id: "a", lastMessageSenderType: "operator" };
  const edge = edgeAfter(undefined, read, "waiting_longest");
  expect(rowsUpTo(edge, [{ id: "b", lastMessageSenderType: "customer" }, answered])).toHaveLength(
    2,
  );
});
