/*
 * Checks which installed versions `mustUpdate` stops, given the store's version file.
 */
import { expect, test } from "vitest";
import { mustUpdate } from "./versionCheck";

// Parts compare as numbers, so 2.10.0 is newer than 2.9.0. Only the text "true" counts as
// mandatory, and "1.9" is unreadable for want of a third number.
test.each([
  ["2.4.1", "2.4.2", "true", true],
  ["2.9.0", "2.10.0", "true", true],
  ["2.4.2-beta.1", "2.4.2", "true", true],
  ["2.4.2", "2.4.2", "true", false],
  ["2.5.0", "2.4.2", "true", false],
  ["2.4.1", "2.4.2", "false", false],
  ["2.4.1", "2.4.2", true, false],
  ["1.0.0", "1.9", "true", false],
  ["", "2.4.2", "true", false],
])("installed %j, in the store %j, mandatory %j: %j", (installed, version, isMandatory, stops) => {
  expect(mustUpdate({ ios: { version, isMandatory } }, "ios", installed)).toBe(stops);
});

// The file has no entry for android.
test("another platform's version stops nobody", () => {
  const file = { ios: { version: "9.0.0", isMandatory: "true" } };
  expect(mustUpdate(file, "android", "1.0.0")).toBe(false);
});
