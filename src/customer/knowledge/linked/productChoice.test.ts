/*
 * Pins down how a product is matched by id, and how the agent's taps are merged with a list that a
 * colleague has changed.
 */
import { expect, test } from "vitest";
import { takeNewerProducts, tapProduct, toggleProduct } from "./productChoice";

test("a product is in the list once, under whatever name its id comes", () => {
  const vase = { id: 7, name: "Vase" };
  const saved = { itemId: "7", itemLabel: "Vase" };
  const rug = { id: "8", name: "Rug" };
  expect(toggleProduct(toggleProduct([], vase), rug)).toEqual([vase, rug]);
  expect(toggleProduct([saved, rug], vase)).toEqual([rug]);
  expect(toggleProduct([vase, rug], saved)).toEqual([rug]);
});

test("what the agent takes out and puts back stays, though a colleague has unlinked it", () => {
  const vase = { id: 7, name: "Vase" };
  const rug = { id: 8, name: "Rug" };
  const mug = { id: 9, name: "Mug" };
  const linked = [vase, rug];
  const taps = [vase, vase, mug, mug];
  const { opened, chosen } = taps.reduce(tapProduct, { opened: linked, chosen: linked });
  // The taps leave `opened` as [rug, mug] and `chosen` as [rug, vase]: the vase counts as added,
  // the mug as removed, and the rug is gone from the latest list.
  expect(takeNewerProducts(opened, chosen, [mug])).toEqual([vase]);
});
