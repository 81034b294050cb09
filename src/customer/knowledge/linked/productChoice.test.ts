import { expect, test } from "vitest";
import { toggleProduct } from "./productChoice";

test("a product is in the list once, under whatever name its id comes", () => {
  const vase = { id: 7, name: "Vase" };
  const saved = { itemId: "7", itemLabel: "Vase" };
  const rug = { id: "8", name: "Rug" };
  expect(toggleProduct(toggleProduct([], vase), rug)).toEqual([vase, rug]);
  expect(toggleProduct([saved, rug], vase)).toEqual([rug]);
  expect(toggleProduct([vase, rug], saved)).toEqual([rug]);
});
