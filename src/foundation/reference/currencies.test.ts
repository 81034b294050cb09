/*
 * Pins which currencies share a symbol, and in which order the table lists them.
 */
import { expect, test } from "vitest";
import { CURRENCIES } from "./currencies";

test.each([
  ["$", "BMD BSD CKD KID PND TVD USD XCD"],
  ["£", "GBP GGP GIP IMP JEP SHP"],
  ["kr", "FOK ISK NOK SEK"],
  ["L", "ALL HNL LSL MDL RON SZL"],
  ["Rs.", "INR LKR MUR NPR PKR SCR"],
  ["", "ZWB Abkhazia"],
])("the symbol %o stands for %s and no other", (symbol, codes) => {
  const entries = Object.entries(CURRENCIES);
  expect(entries).toHaveLength(172);
  // Searches the whole table, so a further currency with the same symbol fails the test too.
  expect(entries.filter(([, currency]) => currency.symbol === symbol).map(([key]) => key)).toEqual(
    codes.split(" "),
  );
});
