/*
 * Checks that a later request outdates the earlier ones of its own counter, while a second counter
 * changes nothing there.
 */
import { expect, test } from "vitest";
import { createTurns } from "./newestRequest";

test("only the newest request counts, in whatever order the answers come", () => {
  const begin = createTurns();
  const elsewhere = createTurns();
  const isFirst = begin();
  expect(isFirst()).toBe(true);
  const isSecond = begin();
  elsewhere();
  expect([isSecond(), isFirst(), isSecond()]).toEqual([true, false, true]);
});
