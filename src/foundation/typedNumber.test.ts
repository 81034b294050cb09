/*
 * Feeds the same texts to the number field twice, key by key and as one paste, and compares what
 * the field holds, written with a point. Further cases cover texts that are refused, and digits
 * added to a stored number.
 */
import { expect, test } from "vitest";
import { asTyped, typedNumber, withPoint } from "./typedNumber";

/** What a field holds after each of the keys. */
const typing = (keys: string, decimals: number | undefined, hasDecimalComma: boolean) =>
  [...keys].reduce((text, key) => typedNumber(text + key, decimals, hasDecimalComma) ?? text, "");

test.each<[string, string, number | undefined, boolean]>([
  ["12,000", "12000", 0, false],
  ["12,000", "12000", 0, true],
  ["12.000", "12000", 0, true],
  ["12.5", "12.", 0, false],
  ["1,000", "1000", 2, false],
  ["1,234,567.89", "1234567.89", 2, false],
  ["1.234,56", "1234.56", 2, true],
  ["1,000", "1.00", 2, true],
  ["12,5", "12.5", 2, false],
  ["12.345", "12.34", 2, false],
  ["1.250", "1.250", 3, false],
  ["1,500", "1500", undefined, false],
  ["-1,5", "-1.5", undefined, false],
  [",5", "0.5", 2, true],
  ["0,500", "0.500", 3, false],
  ["-0.125", "-0.125", undefined, true],
  [",500", "0.500", 3, false],
])(
  "%s, typed or pasted, is %s with %s decimals, where 1,5 is a half more: %s",
  (text, value, decimals, hasDecimalComma) => {
    // A refused key leaves the text as it was. "1,000" with two decimals passes through "1,00" and
    // loses its comma only at the last zero, when three digits follow.
    expect(withPoint(typing(text, decimals, hasDecimalComma))).toBe(value);
    const pasted = typedNumber(text, decimals, hasDecimalComma);
    // A paste may be refused as a whole where typing keeps the first part: "12.345" with two
    // decimals is typed as "12.34" but pastes as nothing.
    if (pasted !== undefined) expect(withPoint(pasted)).toBe(value);
  },
);

test.each(["$5", "1e5", "0x10", "1.5.2", "5a", "5-"])("%s is no number", (text) => {
  expect(typedNumber(text, 2, false)).toBeUndefined();
});

test("digits behind a stored number stay behind its point", () => {
  // The stored "2.5" becomes "2,5" first. With its point kept, "2.575" would be read as 2575 where
  // the comma marks decimals.
  expect(typedNumber(`${asTyped("2.5", true)}75`, undefined, true)).toBe("2,575");
  expect(asTyped("12.5 kg", true)).toBe("12.5 kg");
});
