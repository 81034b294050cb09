/*
 * Checks how history pages are added to a timeline and how messages missed during a lost
 * connection are found. Messages are reduced to ids written as words, so that "a b c" stands for a
 * history with the oldest first. Page results and the screen list run the other way, the newest
 * first.
 */
import { expect, test } from "vitest";
import type { ConversationMessage } from "@/foundation/records/message";
import { HISTORY_START, missedMessages, takeHistoryPage } from "./messageHistory";

const text = (id: string, createdAt = 0): ConversationMessage => ({
  id,
  conversationId: "c",
  createdAt,
  type: "text",
});
const closed = (id: string): ConversationMessage => ({
  ...text(id),
  type: "activity",
  actor: "ann",
  activityType: "status",
  activityValue: "CLOSED",
});
const ids = (messages: ConversationMessage[]) => messages.map(({ id }) => id).join(" ");

test("pages lead backwards from the oldest message to the end of the history", () => {
  const known = new Set(["live"]);
  const first = takeHistoryPage(
    HISTORY_START,
    { messages: [text("b", 2), text("b", 2), text("c", 3), text("live", 4)] },
    known,
  );
  // Read from the newest, the page is live, c, b, b: "live" is known already and the second b is a
  // duplicate, which leaves "c b".
  expect(ids(first.added)).toBe("c b");
  expect(first.position).toEqual({
    cursor: '{"createdAt":2,"conversationId":"c"}',
    isComplete: false,
  });

  // Without the end mark, but there is no way on.
  for (const messages of [[], [text("b", 2)]]) {
    // An empty page keeps the old cursor, and a page with only b builds the same one again. Either
    // way the next request would repeat this one, so the history counts as complete.
    const stuck = takeHistoryPage(first.position, { messages, message: "" }, new Set(["b"]));
    expect(stuck).toEqual({ position: { ...first.position, isComplete: true }, added: [] });
  }

  const last = { messages: [text("a", 1)], message: "No more messages to load" };
  const end = takeHistoryPage(first.position, last, known);
  // The page that brings the end mark still adds its message.
  expect(ids(end.added)).toBe("a");
  expect(end.position.isComplete).toBe(true);
});

test.each<[string, string, string, string, string]>([
  // case, history, on screen, known by now, missed
  ["follows the newest shown message", "a b c d", "b a", "", "c d"],
  ["finds nothing new", "a b", "b a", "", ""],
  ["passes over a reply under the device's own id", "a S b", "own a", "S", "b"],
  ["keeps what came before that reply", "a b S", "own a", "S", "b"],
  ["keeps what came before a message that is live again", "a b c", "a", "c", "b"],
  ["finds a message among those on screen", "a b c", "c a", "", "b"],
  ["adds nothing where the history is not loaded yet", "a b", "own", "", ""],
])("catching up %s", (_, history, onScreen, known, missed) => {
  const messages = (list: string) => list.split(" ").map((id) => text(id));
  expect(
    ids(missedMessages(messages(history), messages(onScreen), new Set(known.split(" ")))),
  ).toBe(missed);
});

test("catching up shows a change once that this device has made a row for", () => {
  const history = [closed("x"), text("a"), closed("y"), text("b"), closed("z")];
  const onScreen = [closed("local"), text("a")];
  // The search starts at a, the oldest shown message, so x is left out. The local row uses up y,
  // the first equal activity after that, and z, though equal too, finds no row left and is
  // returned along with b.
  expect(ids(missedMessages(history, onScreen, new Set()))).toBe("b z");
});
