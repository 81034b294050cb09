/*
 * Checks how stored values of uncertain form are read for the editor's inputs, and what they fall
 * back to.
 */
import { expect, test } from "vitest";
import { readChosen, readStartDate } from "./typedValues";

test.each([
  [
    ["b", "a"],
    ["b", "a"],
  ],
  ['["b","a"]', ["b", "a"]],
  ["a", ["a"]],
  ["", []],
  [undefined, []],
])("the options in %o", (value, options) => {
  expect(readChosen(value)).toEqual(options);
});

test.each([0, 1_700_000_000_000, "1700000000000"])("a picker starts at %o", (value) => {
  expect(readStartDate(value).getTime()).toBe(Number(value));
});

// 1e20 is a number, but beyond the 8.64e15 milliseconds that a Date can hold.
test.each([undefined, null, "", "soon", 1e20])("for %o a picker starts today", (value) => {
  expect(Math.abs(readStartDate(value).getTime() - Date.now())).toBeLessThan(60_000);
});
