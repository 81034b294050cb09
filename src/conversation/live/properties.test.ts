/*
 * Checks that loading the last order notes it on the conversation and leaves token values alone
 * that were fetched earlier.
 */
import { expect, test } from "vitest";
import { open, store, workspace } from "@/testing/demoConversation";

const { fetchOrderTokens, getCreatorProperties } = await import(
  "@/store/properties/propertyCaches"
);
const { namedLastOrder } = await import("@/store/properties/creator");
const { loadLastOrder } = await import("./properties");

test("the last order is kept, and does not replace token values that came before it", async () => {
  // The customer's first order must belong to the conversation's own appClientId, by which
  // loadLastOrder asks.
  const buyer = [...workspace.conversations.values()].find(
    ({ creatorId = "", appClientId }) =>
      appClientId && workspace.customers.get(creatorId)?.orders[0]?.appClientId === appClientId,
  );
  const conversation = open({ id: buyer?.id });
  await store.dispatch(getCreatorProperties({ id: buyer?.creatorId ?? "", type: "user" }));
  const { orderId = "", appClientId = "" } =
    namedLastOrder(conversation.get().conversationDetails, store.getState()) ?? {};
  // Must come first: loadLastOrder skips setOrderData when the named order is the last one, and so
  // keeps the fuller values.
  await store.dispatch(fetchOrderTokens({ id: orderId, appClientId }));

  await loadLastOrder(conversation);
  expect(conversation.get().lastShopifyOrder).toEqual({ orderId, appClientId });
  expect(store.getState().orderTokenAttributes[appClientId]?.[orderId]?.data).toHaveProperty(
    "orderShippingSummary",
  );
});
