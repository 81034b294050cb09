/*
 * Runs placePopover over a table of cases. A row gives the anchor's corner, its changes to the
 * shared wish and the part of the result to compare; toMatchObject ignores fields that the row
 * leaves out.
 */
import { expect, test } from "vitest";
import { type PopoverWish, placePopover } from "./popoverPlace";

/**
 * The right edge is at 310 and the bottom at 520, so a card 100 wide starts at 210 at most.
 */
const area = { x: 10, y: 20, width: 300, height: 500 };
const wish: PopoverWish = { side: "below", align: "center", offset: 10, width: 100, height: 80 };

test.each<[string, { x: number; y: number }, Partial<PopoverWish>, object]>([
  ["as wished", { x: 150, y: 100 }, {}, { side: "below", x: 110, y: 130, height: 80 }],
  ["above, at the end", { x: 150, y: 200 }, { side: "above", align: "end" }, { x: 70, y: 110 }],
  ["on the side that has room", { x: 150, y: 450 }, {}, { side: "above", y: 360 }],
  ["away from the left edge", { x: 0, y: 100 }, {}, { x: 10 }],
  ["away from the right edge", { x: 295, y: 100 }, {}, { x: 210 }],
  ["no wider than the area", { x: 150, y: 100 }, { width: 900 }, { x: 10, width: 300 }],
  ["shrunk on the larger side", { x: 150, y: 400 }, { height: 900 }, { y: 20, height: 370 }],
])("a popover lies %s", (_, corner, change, place) => {
  const anchor = { ...corner, width: 20, height: 20 };
  expect(placePopover(anchor, area, { ...wish, ...change })).toMatchObject(place);
});
