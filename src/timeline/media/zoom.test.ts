/*
 * Checks the arithmetic of the viewer with worked numbers: zooming around a point, and how far a
 * picture may move.
 */
import { expect, test } from "vitest";
import { keepInside, WHOLE, zoomAt } from "./zoom";

test("what lies under the fingers stays there, also at the limits", () => {
  for (const factor of [0.1, 2, 100]) {
    const { scale, x } = zoomAt({ scale: 2, x: 10, y: 0 }, factor, 50, 0);
    // The point 50 lies (50 - 10) / 2 = 20 picture units out. Factor 2 gives x = -30, and -30 + 20
    // * 4 is 50.
    expect(x + 20 * scale).toBe(50);
    expect(scale).toBe({ 0.1: 1, 2: 4, 100: 6 }[factor]);
  }
});

test("a wide picture moves sideways to its edge, and up only once it is higher than the screen", () => {
  const moved = (scale: number) =>
    keepInside(
      { scale, x: 9999, y: 9999 },
      { width: 1000, height: 500 },
      { width: 400, height: 800 },
    );
  expect(moved(1)).toEqual(WHOLE);
  expect(moved(2)).toEqual({ scale: 2, x: 200, y: 0 });
  // At 5 the picture measures 2000 by 1000, so half of what juts out is 800 and 100.
  expect(moved(5)).toEqual({ scale: 5, x: 800, y: 100 });
});
