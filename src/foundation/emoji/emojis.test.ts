/*
 * Checks name lookup, category lists and word search against the emoji table, with the names in
 * gemoji and the usual reactions as the reference.
 */
import { gemoji } from "gemoji";
import { expect, test } from "vitest";
import { MESSAGE_REACTIONS } from "../constants";
import { emojiNamed, emojisIn, searchEmojis } from "./emojis";

test("every name of the common set has its emoji, and the usual reactions agree with it", () => {
  const named = gemoji.flatMap(({ names, emoji }) => names.map((name) => [name, emoji] as const));
  const all = [...named, ...Object.entries(MESSAGE_REACTIONS)];
  expect(all.filter(([name, emoji]) => emojiNamed(name) !== emoji)).toEqual([]);
  // Names are looked up in a Map, so a property that plain objects inherit is not taken for an
  // emoji.
  expect(emojiNamed("constructor")).toBeUndefined();
});

test("an emoji is offered under its first name", () => {
  expect(emojisIn("People & Body").find(({ character }) => character === "👍")?.name).toBe("+1");
});

// "humbsup" finds nothing because a query word has to match from the beginning of a word.
test.each([
  ["Party pop", ["🎉"]],
  [":ok_hand: ", ["👌"]],
  ["thumbsup", ["👍"]],
  ["🎉", ["🎉"]],
  ["humbsup", []],
])("the search for %j", (query, found) => {
  expect(searchEmojis(query).map(({ character }) => character)).toEqual(found);
});
