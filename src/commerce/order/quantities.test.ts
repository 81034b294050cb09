/*
 * Runs the stepper logic on copies that start at zero, feeding each result into the next step.
 */
import { expect, test } from "vitest";
import { setInitialQuantity, updateProductQuantity } from "./quantities";

// Two lines of one variant, and a product that is not in the order yet.
const lines = setInitialQuantity([
  { id: "v1", lineItemId: "l1", quantity: 1 },
  { id: "v1", lineItemId: "l2", quantity: 2 },
  { id: "v3", quantity: 1 },
]);

// Each row names a line by its place, the steps to take, whether the upper limit is lifted, and
// the counts expected of all three lines.
test.each<[string, place: number, steps: string, isFree: boolean, chosen: number[]]>([
  ["no further than the order has of it", 0, "++", false, [1, 0, 0]],
  ["its own line alone", 1, "++", false, [0, 2, 0]],
  ["not below none", 1, "+--", false, [0, 0, 0]],
  ["beyond that where more can be added", 2, "+++", true, [0, 0, 3]],
])("a stepper moves %s", (_, place, steps, isFree, chosen) => {
  // The store callback replaces items before the next step, so "+--" goes 1, 0 and then stays at
  // 0.
  let items = lines;
  for (const step of steps) {
    const item = { ...lines[place], id: lines[place]?.id ?? "" };
    updateProductQuantity(items, item, step as "+", (next) => (items = next), isFree);
  }
  expect(items.map(({ updatedQuantity }) => updatedQuantity)).toEqual(chosen);
});

test("an edit starts from what the order has", () => {
  expect(setInitialQuantity([{ id: "v1", quantity: 2 }], false)).toEqual([
    { id: "v1", quantity: 2, updatedQuantity: 2 },
  ]);
});
