/*
 * Pins down the composer's layout arithmetic at its limits, with plain numbers and without
 * rendering anything.
 */
import { expect, test } from "vitest";
import { editorViewHeight, popoverPlace, roomBelow } from "./composerLayout";

// 47 is raised to the collapsed 50, and 600 is cut to 180 in use.
test.each([
  [47, true, 50],
  [92, true, 92],
  [600, true, 180],
  [600, false, 50],
])("text of %i points, in use: %s, gets %i", (editorHeight, isExpanded, height) => {
  expect(editorViewHeight(editorHeight, isExpanded)).toBe(height);
});

// Android adds the two, 280 + 34 = 314; elsewhere the larger one counts.
test.each([
  ["ios", 0, 34],
  ["ios", 336, 336],
  ["android", 0, 34],
  ["android", 280, 314],
])("on %s a keyboard of %i and a bar of 34 take %i", (system, keyboardHeight, room) => {
  expect(roomBelow(keyboardHeight, 34, system)).toBe(room);
});

// The turning point is a quarter of the window, here 200: 0 lies below it, 300 above.
test("on the full screen the popover opens away from the nearer edge", () => {
  const screen = { isFull: true, isReply: false, windowHeight: 800 };
  expect(popoverPlace({ ...screen, editorTopBound: 0 })).toEqual({ top: 94, opensUpwards: false });
  expect(popoverPlace({ ...screen, editorTopBound: 300 })).toEqual({
    top: 350,
    opensUpwards: true,
  });
});
