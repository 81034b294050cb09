/*
 * Checks how the stored strings of form answers become labels, dates, file names and topic titles,
 * and what unreadable ones give.
 */
import { expect, test } from "vitest";
import { answeredFile, getFormattedDateValue, labelOf, returnJourney } from "./formValues";

const formatted = (formattedValue: unknown) => JSON.stringify({ formattedValue });
const noon = new Date(2024, 2, 5, 12).getTime();

test("a field's key becomes its label", () => {
  expect(["orderNumber", "email", "Name"].map(labelOf)).toEqual(["Order Number", "Email", "Name"]);
});

// A timestamp may be a number or a string of digits; anything else gives an empty text.
test.each([
  [formatted(noon), "March 5, 2024"],
  [formatted(String(noon)), "March 5, 2024"],
  [formatted(null), ""],
  [formatted("soon"), ""],
  ["null", ""],
  ["last week", ""],
])("the date %s", (value, shown) => {
  expect(getFormattedDateValue(value)).toBe(shown);
});

// Only the first file counts, and its name starts after the second slash. A long name keeps ten
// characters and its extension.
test.each([
  [formatted(["a/b/invoice-2024-march.pdf", "a/b/other.pdf"]), "invoice-20... .pdf"],
  [formatted(["a/b/ticket.pdf"]), "ticket.pdf"],
  [formatted(["a/ticket.pdf"]), ""],
  [formatted("a/b/ticket.pdf"), undefined],
  [formatted([]), undefined],
  ["a/b/ticket.pdf", undefined],
])("the file %s", (value, name) => {
  expect(answeredFile(value)?.name).toBe(name);
});

// Numbers become text, while null and objects are dropped.
test.each([
  ['["Orders", 2024, null, {}]', ["Orders", "2024"]],
  ['"Orders"', undefined],
  ['["Orders', undefined],
  [undefined, undefined],
])("the topics %s", (value, titles) => {
  expect(returnJourney([{ name: "topic", value }])).toEqual(titles);
});
