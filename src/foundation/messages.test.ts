/*
 * Checks the pure helpers around a conversation's timeline: the copied-in recipients of a reply,
 * the joining of lists and the short label of tags.
 */
import { expect, test } from "vitest";
import {
  appendMessages,
  getRequiredEmailsFromLastMessage,
  getTextforTag,
  prependMessages,
} from "./messages";
import type { ConversationMessage } from "./records/message";

/**
 * The conversation's own address is "A", which the customer's sender address is compared with.
 */
const item = (message: Partial<ConversationMessage>, type = "text") => ({
  type,
  _id: "m",
  user: { _id: 2 as const },
  otherDetails: { id: "m", conversationId: "c", type, ...message },
  conversationDetails: { id: "c", from: "A" },
});
const copies = { ccEmails: ["A", "C"], bccEmails: ["D"] };

// In the first case the note is skipped, "A" leaves the copies because the reply goes there
// anyway, and "B" joins at the end: A, C becomes C, B.
test.each([
  [
    "a customer who writes from a second address",
    [item({}, "note"), item({ ...copies, senderType: "customer", actualFromEmail: "B" })],
    { ccEmails: ["C", "B"], bccEmails: ["D"] },
  ],
  [
    "a customer who writes from the known address",
    [item({ ...copies, senderType: "customer", actualFromEmail: "A" })],
    { ccEmails: [], bccEmails: [] },
  ],
  ["an agent", [item({ ...copies, senderType: "operator" }), item({})], copies],
  [
    "nobody",
    [item({ ...copies, senderType: "operator" }, "note")],
    { ccEmails: [], bccEmails: [] },
  ],
])("a reply copies in those of the last message: %s", (_, timeline, expected) => {
  expect(getRequiredEmailsFromLastMessage(timeline)).toEqual(expected);
});

// The last check holds that the given list itself is never changed.
test("one item or several go to either end of a new list", () => {
  const list = [2, 1];
  expect(appendMessages(list, 3)).toEqual([3, 2, 1]);
  expect(appendMessages(list, [0], false)).toEqual([2, 1, 0]);
  expect(prependMessages(list, [0, -1])).toEqual([2, 1, 0, -1]);
  expect(prependMessages(list, 3, false)).toEqual([3, 2, 1]);
  expect(list).toEqual([2, 1]);
});

// An unknown first tag gives way to the second, but still counts: two ids read "Late+1". A third
// is not tried.
test.each([
  [["x", "y", "z"], "Refund req...+2"],
  [["gone", "y"], "Late+1"],
  [["y"], "Late"],
  [["gone"], ""],
  [[], ""],
])("label of the tags %o", (ids, label) => {
  const tags = [
    { tagId: "x", label: "Refund request" },
    { tagId: "y", label: "Late" },
  ];
  expect(getTextforTag(tags, ids)).toBe(label);
});
