/*
 * Checks the search of a pick list: "GER" finds "Germany" and "Niger", and an item without a
 * heading is left out even by the empty query.
 */
import { expect, test } from "vitest";
import { findItems } from "./pickList";

test("the search looks for the query in the headings, whatever the letter case", () => {
  const items = ["Germany", "Niger", "Ghana", undefined].map((heading, id) => ({ id, heading }));
  const found = (query: string) => findItems(items, query).map(({ heading }) => heading);
  expect(found("GER")).toEqual(["Germany", "Niger"]);
  expect(found("")).toEqual(["Germany", "Niger", "Ghana"]);
  expect(findItems(undefined, "")).toEqual([]);
});
