/*
 * Runs the connector's reads against a fake backend, to check the addresses they build and what
 * they give when a store refuses, answers without a result or can't be asked.
 */
import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { HubspotConnector } from "./hubspotConnector";

const connector = "/v2/velmarion-shopify-connector";

test("a search text reaches the store as it was typed", async () => {
  const requests = fakeBackend([{ data: [{ id: 1 }] }, { data: [] }]);
  expect(await HubspotConnector.fetchProducts("a.test", "mug & cup=2")).toEqual([{ id: 1 }]);
  await HubspotConnector.fetchProductsInCollection("c 1", "a.test");
  // Cutting at "/v2" keeps the comparison free of the configured origin.
  expect(requests.map(({ path }) => path.slice(path.indexOf("/v2")))).toEqual([
    `${connector}/HD-products/search?name=a.test&query=mug%20%26%20cup%3D2&limit=20`,
    `${connector}/HD-collections/products?name=a.test&collectionId=c%201`,
  ]);
});

test("what fails or can't be asked gives nothing", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const refusal = () => new Response("", { status: 403 });
  // Five calls follow but only three answers are needed: the last two lack an id or a store name
  // and return before sending.
  const requests = fakeBackend([
    refusal(),
    refusal(),
    Response.json({ error: "busy" }, { status: 202 }),
  ]);
  expect(await HubspotConnector.fetchProducts("a.test", "mug")).toBe(false);
  expect(await HubspotConnector.fetchAllCollections("a.test")).toEqual([]);
  // 202 is no failure to axios, but it isn't 200 either, so the answer's `error` is given.
  expect(await HubspotConnector.fetchSpecificProducts("7", "a.test")).toBe("busy");
  expect(await HubspotConnector.fetchSpecificProducts("", "a.test")).toBe(false);
  expect(await HubspotConnector.fetchAllCollections("")).toEqual([]);
  expect(requests).toHaveLength(3);
});
