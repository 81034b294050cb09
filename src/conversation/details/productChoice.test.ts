/*
 * Checks which store comes first for a conversation, and that toggling a product adds it or takes
 * it out.
 */
import { expect, test } from "vitest";
import { SHOPIFY_CONNECTOR_ID } from "@/foundation/constants";
import { firstStore, toggleProduct } from "./productChoice";

const store = (appClientId: string, isActive = false, connectorId = SHOPIFY_CONNECTOR_ID) => ({
  appClientId,
  isActive,
  connectorId,
});
const stores = [store("woo", true, "woo"), store("old"), store("home", true), store("kids", true)];

// The conversation's store goes before the order's, which counts even when inactive. With neither
// usable, the first active Shopify store wins: "home", not "woo". With none active, "old" will do.
test.each<[string | undefined, string | undefined, typeof stores, string | undefined]>([
  ["kids", "old", stores, "kids"],
  ["woo", "old", stores, "old"],
  [undefined, "gone", stores, "home"],
  [undefined, undefined, stores.slice(0, 2), "old"],
  ["woo", "woo", stores.slice(0, 1), undefined],
])("a conversation of %s with an order of %s", (appClientId, ofOrder, connectors, first) => {
  const hints = {
    conversationDetails: { appClientId },
    linkedOrder: ofOrder ? { appClientId: ofOrder } : undefined,
  };
  expect(firstStore(connectors, hints)?.appClientId).toBe(first);
});

// The number 7 under `id` and the string "7" under `itemId` must match in both directions, or a
// second toggle would add a duplicate.
test("a product is in the list once, under whatever name its id comes", () => {
  const vase = { id: 7, name: "Vase" };
  const saved = { itemId: "7", itemLabel: "Vase" };
  const rug = { id: "8", name: "Rug" };
  expect(toggleProduct(toggleProduct([], vase), rug)).toEqual([vase, rug]);
  expect(toggleProduct([saved, rug], vase)).toEqual([rug]);
  expect(toggleProduct([vase, rug], saved)).toEqual([rug]);
});
