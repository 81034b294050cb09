/*
 * Tests the order loader against a fake backend, with promises resolved by hand to fix which
 * answer comes late. The cases cover overlapping loads, parts that fail and recover, and when a
 * load waits for the refund limit. The setup registers a store whose config the loader reads;
 * serve then answers each request by what its body mentions, and the parts it returns can be
 * replaced between loads.
 */
import { expect, test, vi } from "vitest";
import { type SharedState, setStore } from "@/foundation/storeAccess";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { createOrderLoader } from "./orderLoader";

/**
 * An empty map already counts as known stores: the loader checks just that the key is there, so
 * the limit is asked for.
 */
const config = { "get/connector": {} };
/**
 * getState hands out this same object on each call, so a test can take the config away and put it
 * back.
 */
const auth: Pick<SharedState["auth"], "config"> = { config };
setStore({ getState: () => ({ auth }) as unknown as SharedState, dispatch: () => {} });

const isAbout = ({ body }: SentRequest, field: string) => JSON.stringify(body).includes(field);
const product = { id: "v1", quantity: 1 };

/** Answers the parts of an order: the whole order in turn, the others as they are now. */
function serve(orders: unknown[]) {
  // Read anew at each request, which is why assigning to the returned object changes the later
  // answers.
  const parts: Record<"products" | "limit", unknown> = {
    products: { data: { productsInOrder: [product] } },
    limit: { status: true, response: { amount: "5.00" } },
  };
  const requests = fakeBackend((request) => {
    // Each request for the whole order uses up one entry, so a test has to queue as many as it
    // starts loads.
    if (isAbout(request, "fullOrder")) return orders.shift();
    return isAbout(request, "productsInOrder") ? parts.products : parts.limit;
  });
  return { parts, requests };
}

const whole = (status: string) => ({ data: { fullOrder: { id: "o1", orderDbKey: "1", status } } });

test("of two loads the one that was asked for last holds", async () => {
  const late = Promise.withResolvers();
  serve([late.promise, whole("refunded")]);
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1", status: "listed" });
  const first = loader.load();
  await loader.load();
  // The second load is through, but the first still counts as running, so the state stays at
  // loading.
  expect(loader.loaded.get()).toMatchObject({
    loadState: "loading",
    refundAmount: { amount: "5.00" },
  });
  // The outdated answer lets the first load end but is not stored, since the order's turn has
  // passed to the second.
  late.resolve(whole("paid"));
  await first;
  expect(loader.loaded.get()).toMatchObject({
    loadState: "complete",
    fullOrderDetails: { status: "refunded" },
  });
});

test("what has failed keeps its value, but no limit outlives its order", async () => {
  const { parts } = serve([whole("paid"), whole("paid"), whole("paid")]);
  const { products, limit } = parts;
  const unknown = { status: true, response: { amount: null } };
  Object.assign(parts, { products: new Response("", { status: 403 }), limit: unknown });
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1" });
  // The products alone make this incomplete: a limit that fails becomes an empty answer and does
  // not count towards isComplete.
  expect(await loader.load()).toMatchObject({
    isComplete: false,
    fullOrderDetails: { status: "paid" },
  });
  // toEqual is needed, because toMatchObject would accept a leftover sum against an empty object.
  expect(loader.loaded.get().refundAmount).toEqual({});
  expect(loader.loaded.get()).toMatchObject({ loadState: "incomplete", productDetails: [] });

  Object.assign(parts, { products, limit });
  expect(await loader.load()).toMatchObject({
    isComplete: true,
    productDetails: [product],
    refundAmount: { amount: "5.00" },
  });

  // The 5.00 of the load before must be wiped and not kept, yet the order still counts as
  // complete.
  Object.assign(parts, { limit: new Response("", { status: 403 }) });
  await loader.load();
  expect(loader.loaded.get()).toMatchObject({ loadState: "complete", productDetails: [product] });
  expect(loader.loaded.get().refundAmount).toEqual({});
});

test("a limit that could not be had is not waited for again, and taken when it comes", async () => {
  const { parts } = serve([whole("paid"), whole("paid")]);
  const late = Promise.withResolvers();
  Object.assign(parts, { limit: new Response("", { status: 403 }) });
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1" });
  await loader.load();
  Object.assign(parts, { limit: late.promise });
  // This would hang if the loader waited, as the promise is still open. The failed first answer is
  // what stops it from waiting.
  expect(await loader.load()).toMatchObject({ isComplete: true, refundAmount: {} });
  late.resolve({ status: true, response: { amount: "5.00" } });
  await vi.waitFor(() => expect(loader.loaded.get().refundAmount).toEqual({ amount: "5.00" }));
});

test("who does not need the limit does not wait for it, and sees it when it comes", async () => {
  const { parts } = serve([whole("paid")]);
  const late = Promise.withResolvers();
  Object.assign(parts, { limit: late.promise });
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1" });
  expect(await loader.load(false)).toMatchObject({ isComplete: true });
  // The empty object matches as a subset here: the mark that the limit is coming is still set.
  expect(loader.loaded.get()).toMatchObject({ loadState: "complete", refundAmount: {} });
  late.resolve({ status: true, response: { amount: "5.00" } });
  await vi.waitFor(() => expect(loader.loaded.get().refundAmount).toEqual({ amount: "5.00" }));
});

test("a limit that nobody could ask for yet is waited for once the stores are known", async () => {
  const { parts } = serve([whole("paid"), whole("paid")]);
  const late = Promise.withResolvers();
  Object.assign(parts, { limit: late.promise });
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1" });
  // Without connectors no limit is requested and it stays marked as coming. That is not a refusal,
  // so the next load waits for it.
  auth.config = {};
  await loader.load();
  auth.config = config;
  const loading = loader.load();
  // The published state turns complete without the limit, while the promise of the load stays open
  // until the limit is there.
  await vi.waitFor(() => expect(loader.loaded.get().loadState).toBe("complete"));
  late.resolve({ status: true, response: { amount: "5.00" } });
  expect(await loading).toMatchObject({ refundAmount: { amount: "5.00" } });
});
