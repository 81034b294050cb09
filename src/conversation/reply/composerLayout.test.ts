/*
 * Checks the limits of both layout rules: text in use gets 50 to 180 points and idle text 50,
 * while the bar adds to an Android keyboard but is covered by one on iOS.
 */
import { expect, test } from "vitest";
import { editorViewHeight, roomBelow } from "./composerLayout";

test.each([
  [47, true, 50],
  [92, true, 92],
  [600, true, 180],
  [600, false, 50],
])("text of %i points, in use: %s, gets %i", (editorHeight, isExpanded, height) => {
  expect(editorViewHeight(editorHeight, isExpanded)).toBe(height);
});

test.each([
  ["ios", 0, 34],
  ["ios", 336, 336],
  ["android", 0, 34],
  ["android", 280, 314],
])("on %s a keyboard of %i and a bar of 34 take %i", (system, keyboardHeight, room) => {
  expect(roomBelow(keyboardHeight, 34, system)).toBe(room);
});
