/*
 * Checks how a late answer is merged with local changes, first for records and then for lists.
 * Each row holds three states, followed by the merge expected of them: as it was when asked for,
 * as it is here, and as the service has it.
 */
import { expect, it, test } from "vitest";
import { takeNewer, takeNewerList } from "./takeNewer";

type Fields = Record<string, unknown>;

// Without an older form each local field counts as changed, which is why the last row keeps 1 over
// 2.
it.each<[string, Fields | undefined, Fields, Fields, Fields]>([
  ["takes what is newer", { a: 1, b: 1 }, { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 2, b: 1 }],
  ["keeps what has changed here", { a: 1, b: 1 }, { a: 5, b: 1 }, { a: 2, b: 2 }, { a: 5, b: 2 }],
  ["keeps what has come here", { a: 1 }, { a: 1, b: 3 }, { a: 2 }, { a: 2, b: 3 }],
  ["keeps away what has gone here", { a: 1, b: 1 }, { a: 1 }, { a: 2, b: 1 }, { a: 2 }],
  ["drops what the service has dropped", { a: 1, b: 1 }, { a: 1, b: 1 }, { a: 1 }, { a: 1 }],
  ["knows a list by its parts", { a: [{ x: 1 }] }, { a: [{ x: 1 }] }, { a: [] }, { a: [] }],
  ["keeps all that stands here without an older form", undefined, { a: 1 }, { a: 2 }, { a: 1 }],
])("%s", (_, before, now, newer, expected) => {
  expect(takeNewer(before, now, newer)).toEqual(expected);
});

test.each([
  ["what has come on both sides", "ab", "abc", "abd", "abcd"],
  ["what has gone on either side", "abc", "bc", "ab", "b"],
  ["the order of here", "abc", "cab", "abcd", "cabd"],
])("a list takes %s", (_, before, now, newer, expected) => {
  // Each letter is one item. With "abc", "bc" and "ab", a has gone here and c has gone at the
  // service, so b is left.
  expect(takeNewerList([...before], [...now], [...newer]).join("")).toBe(expected);
});
