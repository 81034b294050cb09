/*
 * Checks the order of the profile's attributes and the text that each type of value is shown as.
 * The table runs one value at a time through getFormattedValue without configuration or fallback;
 * money and the fallback to the record have a test of their own.
 */
import { expect, test } from "vitest";
import { getAllAttributes } from "./attributeLists";
import { getFormattedValue, readFileList } from "./attributeValue";

// "hidden" has the lowest sortOrder and would come first, but lacks showInUCP.
test("attributes with a place come first, the others by age; hidden global ones are left out", () => {
  const attributes = getAllAttributes(
    [
      { propertyName: "young", createdAt: 20, showInUCP: true },
      { propertyName: "second", sortOrder: 2, createdAt: 1, showInUCP: true },
      { propertyName: "hidden", sortOrder: 0 },
    ],
    [
      { propertyName: "old", createdAt: 10 },
      { propertyName: "first", sortOrder: 1, createdAt: 30 },
    ],
  );
  expect(attributes.map((it) => it.propertyName)).toEqual(["first", "second", "old", "young"]);
});

/**
 * The third file has no name and must still be counted.
 */
const files = JSON.stringify([{ name: "a.pdf", url: "1" }, { name: "b.pdf" }, { url: "3" }]);
const noon = new Date(2024, 0, 5, 12).getTime();

// Numbers are rounded to cents by way of a multiplication: 12.345 becomes 1234.5, then 1235, then
// 12.35. 1.005 times 100 is slightly less than 100.5 in floating point, so it ends as 1. Text that
// cannot be read as the type asks, such as "a few" or "soon", is shown as it is, except for files,
// which give "-".
test.each([
  ["text", "blue", "blue"],
  ["text", undefined, "-"],
  ["multiSelect", ["a", "b"], "a, b"],
  ["multiSelect", '["a","b"]', "a, b"],
  ["radioSelect", "a, maybe b", "a, maybe b"],
  ["file", files, "3 files"],
  ["file", '[{"name":"a.pdf"}]', "a.pdf"],
  ["file", "null", "-"],
  ["file", "a.pdf", "-"],
  ["number", "12.345", 12.35],
  ["number", "1.005", 1],
  ["number", 0, 0],
  ["number", undefined, ""],
  ["number", "a few", "a few"],
  ["date", noon, "Jan 05, 2024"],
  ["date", String(noon), "Jan 05, 2024"],
  ["date", "soon", "soon"],
  ["yesOrNo", true, "Yes"],
  ["yesOrNo", false, "No"],
  ["yesOrNo", "No", "No"],
  ["date", undefined, "-"],
])("a %s attribute of %o", (type, value, shown) => {
  // Frozen, so that formatting which wrote to the definition would throw.
  const definition = Object.freeze({ propertyName: "size", type });
  expect(getFormattedValue("size", value, definition)).toBe(shown);
});

test("money carries the workspace's currency, and an absent value falls back to the record", () => {
  const config = { "get/localization": { currency: { symbol: "€" } } };
  const revenue = { propertyName: "revenue", type: "number" };
  expect(getFormattedValue("revenue", 12.5, revenue, config)).toBe("€12.5");
  // Missing money is shown as 0, where any other missing number is an empty text.
  expect(getFormattedValue("revenue", undefined, revenue, config)).toBe("€0");
  const phone = { propertyName: "phone", type: "text" };
  expect(getFormattedValue("phone", null, phone, config, { phone: "123" })).toBe("123");
});

test("a stored file keeps its entry even without a name", () => {
  expect(readFileList(files)).toHaveLength(3);
});
