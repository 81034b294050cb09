/*
 * Pins down where draft order and shop data requests go and how often they are sent. The GET rows
 * check the exact address, with the store's name escaped; the later tests cover a platform that is
 * turned away and the difference between a read, which is repeated after a 503, and a change,
 * which is not.
 */
import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { DraftOrder } from "./draftOrder";
import { AbstractGraphQL } from "./graphql";

// Tells the two services apart.
vi.hoisted(() => {
  // Hoisted above the imports, so that modules which read the environment while loading already
  // find it.
  process.env.EXPO_PUBLIC_API_ORIGIN = "https://velmarion.test/api";
});

const connector = "/api/v2/velmarion-shopify-connector";
/**
 * Left unescaped, the `&` in this name would end the `name` parameter early.
 */
const store = { connectorName: "shopify", name: "https://a&b.test/é" };
const name = "https%3A%2F%2Fa%26b.test%2F%C3%A9";
const shop = { name: "store", tenantId: "t1", appClientId: "a" };

test.each<[request: string, run: () => Promise<unknown>]>([
  [
    `/HD-draftOrders/7%2F8?name=${name}`,
    () => DraftOrder.fetchSignleDraftOrder({ ...store, id: "7/8" }),
  ],
  [`/HD-draftOrders?limit=10&name=${name}`, () => DraftOrder.fetchAllDraftOrders(store)],
  [
    `/HD-draftOrders?limit=5&name=${name}&sinceId=9&page=2`,
    () => DraftOrder.fetchAllDraftOrders({ ...store, options: { limit: 5, sinceId: 9, page: 2 } }),
  ],
  [
    `/HD-draftOrders/count?limit=10&name=${name}&sinceId=9`,
    () => DraftOrder.fullAllDraftOrdersCount({ ...store, options: { sinceId: 9 } }),
  ],
])("GET %s goes to the API service, whatever the switch says", async (request, run) => {
  // Sets the general switch to "ws", so that the checks below show both that the calls do not
  // follow it and that they leave it alone.
  await AbstractGraphQL.setAxiosBaseUrl("ws");
  const log = vi.spyOn(console, "log");
  const requests = fakeBackend([{ data: [] }]);
  await run();
  expect(requests).toMatchObject([{ method: "GET", path: connector + request }]);
  expect(AbstractGraphQL.selectBaseUrl).toBe("ws");
  expect(log).not.toHaveBeenCalled();
});

test("another platform has no draft orders: nothing is sent, and an error comes back", async () => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  const requests = fakeBackend([]);
  const answer = await DraftOrder.fetchSignleDraftOrder({
    ...store,
    connectorName: "magento",
    id: 7,
  });
  // The error is the resolved value and not a rejection, so a caller has to look at the answer to
  // notice it.
  expect(answer).toEqual(new Error("Draft Order creation is not present for magento"));
  expect(requests).toEqual([]);
});

test("the shop's data is asked for again, its discounts are brought up to date once", async () => {
  const busy = new Response("", { status: 503 });
  // The read takes the first two answers and the change the third. The last 503 is a clone because
  // the body of a `Response` can be read only once.
  const requests = fakeBackend([busy, {}, busy.clone()]);
  await DraftOrder.getCollectByProductId({ ...shop, productId: "p1" });
  await expect(DraftOrder.syncDiscountRulesForDravonel({ name: "store" })).rejects.toThrow("503");
  const body = {
    actionName: "getCollectionFromProductId",
    identificationDetails: { tenantId: "t1", appClientId: "a", name: "store" },
    data: { productId: "p1" },
  };
  const read = { path: `${connector}/call-shopify-for-data`, body };
  const change = { path: "/api/shopify/dravonel/syncdiscount", body: { name: "store" } };
  expect(requests).toMatchObject([read, read, change]);
});
