/*
 * Pins down how far a swiped row can be drawn and where it rests once released. The numbers hold
 * for a friction of 1, as on platforms other than Android.
 */
import { expect, test } from "vitest";
import { drawnPlace, LEFT_ACTIONS, RIGHT_ACTIONS, restingPlace } from "./swipedPlaces";

test("a row moves no further than its actions are wide", () => {
  expect([drawnPlace(0, 300), drawnPlace(0, -50), drawnPlace(-RIGHT_ACTIONS, -5)]).toEqual([
    LEFT_ACTIONS,
    -50,
    -RIGHT_ACTIONS,
  ]);
});

// The toss adds 0.05 × -800 = -40 to the -15 drawn, and -55 is past the threshold of -40.
test.each([
  ["barely drawn", 0, 25, 0, 0],
  ["drawn to the right", 0, 35, 0, LEFT_ACTIONS],
  ["drawn to the left", 0, -45, 0, -RIGHT_ACTIONS],
  ["tossed to the left", 0, -15, -800, -RIGHT_ACTIONS],
  ["open and barely moved", -RIGHT_ACTIONS, 30, 0, -RIGHT_ACTIONS],
  ["open and drawn back", -RIGHT_ACTIONS, 60, 0, 0],
  ["open at the left and drawn back", LEFT_ACTIONS, -40, 0, 0],
])("a row that is %s comes to rest", (_, start, drawn, velocity, place) => {
  expect(restingPlace(start, drawn, velocity)).toBe(place);
});
