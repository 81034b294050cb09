/*
 * Pins down the limit of 12 characters: "Snoozed (12)" just fits, while one title of 13 splits all
 * the tabs.
 */
import { expect, test } from "vitest";
import { splitTabTitles } from "./tabTitles";

test.each([
  [
    ["Open", "Snoozed (12)"],
    [["Open"], ["Snoozed (12)"]],
  ],
  [
    ["Open", "Snoozed (123)", "All my closed"],
    [
      ["Open", ""],
      ["Snoozed", "(123)"],
      ["All", "my"],
    ],
  ],
  [[], []],
])("%j", (titles, lines) => {
  expect(splitTabTitles(titles)).toEqual(lines);
});
