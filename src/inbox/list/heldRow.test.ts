/*
 * Takes lists of single letters through `followRows` and checks by the keys where the list will
 * stand. Each letter is one object in all lists, since a held row is looked up by identity.
 */
import { expect, test } from "vitest";
import { followRows, type KeyedRows, keyOf } from "./heldRow";

const letters = new Map([..."abcdefghnC"].map((id) => [id, { id, lastMessageTime: 1 }]));
const rowsOf = (ids: string) => [...ids].flatMap((id) => letters.get(id) ?? []);
const keysOf = (list: KeyedRows) => list.rows.map((row) => keyOf(list, row));

// The list shows "cdefg", and e is under the thumb. Capitals have another message.
test.each([
  ["others come in above", "nabcdefgh", "e"],
  ["the one at the upper edge moves up as others come in", "Cnabdefgh", "e"],
  ["one between edge and thumb moves up", "nabcefgh", "e"],
  ["one far below moves up", "habcdefg", "e"],
  ["the ones above leave", "bdefgh", "e"],
  ["the one under the thumb leaves", "nabcdfgh", "f"],
])("%s, and the thumb keeps its place", (_, next, thumb) => {
  const before: KeyedRows = { rows: rowsOf("abcdefgh") };
  const after = followRows(before, rowsOf(next), 2, 6);
  // In "Cnabdefgh" the e, once 2 below the edge, is at 5, so the old edge key must be at 3, where
  // b carries it.
  const distance = "abcdefgh".indexOf(thumb) - 2;
  const held = keysOf(after).indexOf(keysOf(before)[2] ?? "");
  expect(held).toBe(next.indexOf(thumb) - distance);
});

test("a row that comes back has a key of its own", () => {
  const before: KeyedRows = { rows: rowsOf("abcdefgh") };
  const without = followRows(before, rowsOf("nabdefgh"), 2, 6);
  // Here b still has c's key. No row is at place 20, so the swap is kept, and the returning c gets
  // b's key.
  const keys = keysOf(followRows(without, before.rows, 20, 20));
  expect(new Set(keys).size).toBe(8);
});
