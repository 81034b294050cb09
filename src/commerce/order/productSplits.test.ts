/*
 * Checks splitProducts against one shared list of three lines: first what waits and what is under
 * way, compared by id and count, then what was refunded.
 */
import { expect, test } from "vitest";
import type { OrderLineItem } from "@/foundation/records/order";
import { splitProducts } from "./productSplits";

const products: OrderLineItem[] = [
  { id: "7", quantity: 3, fulfillableQuantity: 1, imageURL: ["mug.png"] },
  { id: "8", quantity: 2, fulfillableQuantity: 0 },
  { id: "9", quantity: 1 },
];
const counts = (lines: OrderLineItem[]) => lines.map(({ id, quantity }) => [id, quantity]);

test("a line that is shipped in part is both fulfilled and unfulfilled", () => {
  const { unfulfilledProducts, fulfilledProducts } = splitProducts({}, products);
  expect(counts(unfulfilledProducts)).toEqual([["7", 1]]);
  expect(counts(fulfilledProducts)).toEqual([
    ["7", 2],
    ["8", 2],
  ]);
});

test("what was refunded keeps the picture that its variant has", () => {
  // Number 7 finds the product with the id "7".
  const refunds = JSON.stringify([
    { refundLineItems: [{ variantId: 7, title: "Mug" }, null, { variantId: 70, name: "Cup" }] },
    { refundLineItems: null },
  ]);
  expect(splitProducts({ refunds }, products).removedProducts).toMatchObject([
    { title: "Mug", imageURL: ["mug.png"] },
    { name: "Cup", imageURL: undefined },
  ]);
  expect(splitProducts({ refunds: "[{" }, products).removedProducts).toEqual([]);
});
