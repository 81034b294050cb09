import { expect, test } from "vitest";
import { readChosen, readStartDate, readTypedNumber } from "./typedValues";

test.each([
  ["", 0],
  ["1.", 1],
  ["1.5", 1.5],
  ["1,5", 1.5],
  // On their way to ".5" and "-5".
  [".", 0],
  ["-", 0],
  ["-5", -5],
  ["5a", undefined],
  ["1e5", undefined],
  ["1.5.2", undefined],
])("%o reads as %o", (text, number) => {
  expect(readTypedNumber(text)).toBe(number);
});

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

test.each([undefined, null, "", "soon", 1e20])("for %o a picker starts today", (value) => {
  expect(Math.abs(readStartDate(value).getTime() - Date.now())).toBeLessThan(60_000);
});
