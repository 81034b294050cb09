/*
 * Checks the text that formatTheValue gives for each pair of value and type, including values
 * stored as JSON texts and values that do not fit their type.
 */
import { expect, test } from "vitest";
import { getLocaleDateStringDateMed } from "../dates";
import { formatTheValue } from "./propertyValue";

/**
 * Months count from zero: this is 3 March 2024, local time.
 */
const noon = new Date(2024, 2, 3, 12).getTime();

// The comparison is strict, so a number has to stay the number 0, while 0 as a date gives an empty
// text.
test.each([
  [undefined, "text", ""],
  ["", "boolean", ""],
  ["Zoë", "text", "Zoë"],
  [0, "number", 0],
  ['[{"name":"a.pdf"}]', "file", "(Attached a.pdf)"],
  ['[{"name":"a.pdf"},{"name":"b.pdf"}]', "file", "(Attached 2 files)"],
  ["[]", "file", ""],
  ["a.pdf", "file", ""],
  [noon, "date", getLocaleDateStringDateMed(noon)],
  [String(noon), "date", getLocaleDateStringDateMed(noon)],
  [0, "date", ""],
  ["soon", "date", ""],
  [true, "boolean", "Yes"],
  ["true", "boolean", "Yes"],
  [false, "boolean", "No"],
  ["false", "boolean", "No"],
  [["a", "b"], "list", "a, b"],
  ['["Rugs","Ceramics"]', "list", "Rugs, Ceramics"],
  ['["Rugs","Ceramics"]', "multiSelect", "Rugs, Ceramics"],
  [["Rugs", "Ceramics"], "radioSelect", "Rugs, Ceramics"],
  ["Rugs", "list", "Rugs"],
  ["[]", "list", ""],
])("writes %j of type %s", (value, type, text) => {
  expect(formatTheValue(value, type)).toBe(text);
});
