/*
 * Checks three things on plain change operations, without an editor: when a typed character
 * becomes the active key, how later edits rewrite or end its search, and where a position moves
 * when the text around it changes. The first two tables go through followKey and the last through
 * movedBy.
 */
import { expect, test } from "vitest";
import { EMBED, movedBy } from "../richText/delta";
import type { Operation } from "../richText/protocol";
import { followKey, newKey } from "./specialKey";

test.each([
  ["", true],
  [" ", true],
  ["\n", true],
  ["0", false],
  [EMBED, false],
])("behind %j a typed key becomes active: %s", (before, isActive) => {
  // With nothing before it the change starts the text, so there is no retain. Otherwise the key
  // lands at 3 and its index is 4, the place right behind it.
  const change = { ops: [...(before ? [{ retain: 3 }] : []), { insert: "%" }] };
  const key = followKey(undefined, change, before);
  expect(key).toEqual(isActive ? newKey("%", before ? 4 : 1) : undefined);
});

test.each<[string, Operation[], string | undefined]>([
  ["a whole word", [{ retain: 7 }, { insert: "ie Lee" }], "annie Lee"],
  ["a key's character", [{ retain: 7 }, { insert: "@" }], "ann@"],
  ["a correction", [{ retain: 5 }, { insert: "my" }, { delete: 2 }], "amy"],
  ["the whole search deleted", [{ retain: 4 }, { delete: 3 }], ""],
  ["a format", [{ retain: 7, attributes: { bold: true } }], "ann"],
  ["the key deleted with its search", [{ retain: 3 }, { delete: 4 }], undefined],
  ["a new line", [{ retain: 7 }, { insert: "\n" }], undefined],
  ["a word before the key", [{ insert: "Oh, " }], undefined],
  ["a word further on", [{ retain: 11 }, { insert: "!" }], undefined],
  ["a deletion beyond the search", [{ retain: 6 }, { delete: 3 }], undefined],
])("the search in “Hi @ann bye” after %s", (_, ops, search) => {
  // The search covers 4 up to 7. Inserting “my” at 5 and deleting 2 keeps the “a” and gives “amy”,
  // while deleting 3 from 6 reaches past the end and drops the key.
  const active = { ...newKey("@", 4), searchQuery: "ann" };
  const key = followKey(active, { ops }, "n");
  expect(key?.searchQuery).toBe(search);
});

// Text put in front adds its length and deleted text takes its own away: 4 + 6 - 1 gives 9. A
// deletion that spans the place leaves it where the deletion began, here at 2.
test.each<[string, Operation[], number]>([
  ["a value in front of it", [{ retain: 1 }, { insert: "+1 555" }, { delete: 1 }], 9],
  ["a draft in front of all", [{ insert: "Dear Sam\n" }], 13],
  ["a value behind it", [{ retain: 6 }, { insert: "Sam" }, { delete: 1 }], 4],
  ["its search taken out", [{ retain: 4 }, { delete: 3 }], 4],
  ["all around it taken out", [{ retain: 2 }, { delete: 5 }], 2],
])("the place of a key after %s", (_, ops, place) => {
  expect(movedBy({ ops }, 4)).toBe(place);
});
