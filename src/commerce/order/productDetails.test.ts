/*
 * Checks which rows Product Info gets from the JSON text of a product, and that text without
 * usable details gives an empty list instead of an error.
 */
import { expect, test } from "vitest";
import { completeProductOf, getProductProperties } from "./productDetails";

test("Product Info lists what is known of a product", () => {
  const text =
    '{"productId":9,"id":"91","sku":"MUG","optionName":"Blue","price":"4.50","quantity":0}';
  // The quantity of 0 gets no row.
  expect(getProductProperties(completeProductOf({ completeProduct: text }), "€")).toEqual([
    { name: "Id", value: "9" },
    { name: "Variant Id", value: "91" },
    { name: "SKU", value: "Blue" },
    { name: "Price", value: "4.50", prefix: "€" },
  ]);
});

// The last text is valid JSON, but its price is an object and not listed.
test.each([undefined, "", "{", "null", '"text"', '{"optionSku":"A","price":{"amount":1}}'])(
  "%s has nothing to list",
  (completeProduct) => {
    expect(getProductProperties(completeProductOf({ completeProduct }), "€")).toEqual([]);
  },
);
