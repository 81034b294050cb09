/*
 * Checks the order in which firstStore falls back: the conversation's store, the order's store, an
 * active one, then the first.
 */
import { expect, test } from "vitest";
import { SHOPIFY_CONNECTOR_ID } from "@/foundation/constants";
import { firstStore } from "./firstStore";

const store = (appClientId: string, isActive = false, connectorId = SHOPIFY_CONNECTOR_ID) => ({
  appClientId,
  isActive,
  connectorId,
});
/**
 * "woo" is active and comes first but has another connector id, so every row shows it being passed
 * over; "old" is inactive, yet an order's hint still selects it.
 */
const stores = [store("woo", true, "woo"), store("old"), store("home", true), store("kids", true)];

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
