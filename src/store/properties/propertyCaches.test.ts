/*
 * Runs the load actions against a faked backend and checks what ends up in the cached values of
 * conversations, customers and orders. A load goes from the dispatch through the fake answer into
 * the reducer, and the tests look at the entry before, during and after it. All tests share one
 * store that nothing resets here, so they keep apart by using different ids.
 */
import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { store } from "../store";
import {
  areUnseen,
  fetchCurrentConversationProperties,
  fetchOrderTokens,
  getCreatorProperties,
  setOrderData,
  updateConversationProperty,
  updateCreatorProperty,
} from "./propertyCaches";

// Vitest lifts this call above the imports, so the store already meets this storage when it is
// first loaded.
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

const conversations = () => store.getState().conversationAttributes;
const refused = () => new Response("", { status: 400 });
const set = (id: string, value: string) =>
  store.dispatch(updateConversationProperty({ id, name: "size", value }));

test("each conversation has its own progress, and old values stay until new ones come", async () => {
  // The answer is picked by the request's body, because two loads run at once and neither should
  // depend on which asks first.
  fakeBackend(({ body }) => (JSON.stringify(body).includes("c2") ? refused() : [{ size: "S" }]));
  const first = store.dispatch(fetchCurrentConversationProperties({ id: "c1" }));
  const second = store.dispatch(fetchCurrentConversationProperties({ id: "c2" }));
  expect([conversations().c1?.loading, conversations().c2?.loading]).toEqual([true, true]);
  expect((await first).payload).toEqual({ id: "c1", attributes: { size: "S" } });
  const error = "Request failed with status code 400";
  expect((await second).payload).toEqual({ id: "c2", error });
  // Only a success writes attributes, so the entry of c2 has no such key at all.
  expect(conversations()).toEqual({
    c1: { attributes: { size: "S" }, loading: false, error: null },
    c2: { loading: false, error },
  });

  // c1 has values and takes the change. c3 has no entry, and a change alone must not make one, or
  // a single property would pass for the whole set.
  set("c1", "M");
  set("c3", "M");
  const again = store.dispatch(fetchCurrentConversationProperties({ id: "c1" }));
  expect(conversations().c1).toEqual({ attributes: { size: "M" }, loading: true, error: null });
  expect(conversations().c3).toBeUndefined();
  await again;
  expect(conversations().c1?.attributes).toEqual({ size: "S" });
});

// The change to Oslo falls between the two loads. The older answer may bring size M but not its
// Melbourne, as the city was saved after that load began. The newer load began after the change,
// so its Bergen counts, and an older answer that comes later no longer replaces it.
test.each([
  ["in turn", ["older", "newer"], { size: "L", city: "Bergen" }],
  ["the older last", ["newer", "older"], { size: "L", city: "Bergen" }],
  ["the newer not at all", ["none", "older"], { size: "M", city: "Oslo" }],
])(
  "what is saved while it loads stays, and the latest load holds: answers come %s",
  async (...row) => {
    const [, order, expected] = row;
    fakeBackend([[{ size: "S", city: "Melbourne" }]]);
    const load = () => store.dispatch(fetchCurrentConversationProperties({ id: "c4" }));
    // Gives the entry values, without which the change to the city below would be dropped. It also
    // overwrites what the row before left in c4.
    await load();
    const answers = [Promise.withResolvers<unknown>(), Promise.withResolvers<unknown>()];
    let asked = 0;
    fakeBackend(() => answers[asked++]?.promise);
    const loads = [load()];
    store.dispatch(updateConversationProperty({ id: "c4", name: "city", value: "Oslo" }));
    loads.push(load());
    // Both requests have to be out before an answer is given: they take their promises in the
    // order of asking, which ties answers[0] to the older load.
    await vi.waitFor(() => expect(asked).toBe(2));
    for (const answer of order) {
      if (answer === "older") answers[0]?.resolve([{ size: "M", city: "Melbourne" }]);
      else answers[1]?.resolve(answer === "none" ? refused() : [{ size: "L", city: "Bergen" }]);
      // Waits until this answer is in the store, so that the next one really comes after it.
      await loads[answer === "older" ? 0 : 1];
    }
    expect(conversations().c4?.attributes).toEqual(expected);
  },
);

test("values that are refused with success are not seen", async () => {
  fakeBackend([{ status: false }]);
  await store.dispatch(fetchCurrentConversationProperties({ id: "refused" }));
  // An entry with even an empty set of values would count as seen. Here there are none, and the
  // refusal has left an error.
  expect(areUnseen(conversations().refused)).toBe(true);
});

test("a conversation without values takes none", async () => {
  fakeBackend([[]]);
  await store.dispatch(fetchCurrentConversationProperties({ id: "bare" }));
  set("bare", "M");
  // The first item of an empty list is undefined, so the change finds nothing to write to. Without
  // an error this still counts as loaded.
  expect(conversations().bare).toEqual({ attributes: undefined, loading: false, error: null });
});

test("a customer is asked for all that the workspace has defined, also before a start has come to it", async () => {
  const people = {
    globalAttributes: [{ propertyName: "ltv" }],
    customAttributes: [{ propertyName: "size" }],
  };
  // The first load takes two answers, the workspace's definitions and then the customer's values.
  // The second already has the definitions, so the error goes to its request for values, and the
  // values from before stay beside it.
  const requests = fakeBackend([people, { ltv: 12 }, { errors: [{ message: "Too busy" }] }]);
  await store.dispatch(getCreatorProperties({ id: "ada", type: "user" }));
  expect(requests[1]?.body).toEqual({ id: "ada", type: "user", properties: ["ltv", "size"] });
  store.dispatch(updateCreatorProperty({ creatorId: "ada", name: "size", value: "M" }));
  await store.dispatch(getCreatorProperties({ id: "ada", type: "user" }));
  expect(store.getState().creatorProperties).toEqual({
    ada: { data: { ltv: 12, size: "M" }, loading: false, error: "Too busy" },
  });
});

test("orders of two shops may share a number, and old values go before new ones come", async () => {
  const orders = () => store.getState().orderTokenAttributes;
  const order = (appClientId: string) => ({ id: 1001, appClientId });
  const orderDetails = { id: "o1", orderNumber: 1001 };
  store.dispatch(setOrderData({ orderId: 1001, appClientId: "shop-1", orderDetails }));
  fakeBackend([{ data: { getOrderObjectData: { orderStatus: "open" } } }, refused()]);

  await store.dispatch(fetchOrderTokens(order("shop-2")));
  expect(orders()["shop-1"]?.[1001]?.data).toEqual(orderDetails);
  expect(orders()["shop-2"]?.[1001]?.data).toEqual({ orderStatus: "open" });

  const again = store.dispatch(fetchOrderTokens(order("shop-2")));
  // Unlike a conversation, an order loses its value as soon as a load starts, and the refusal
  // below does not bring it back.
  expect(orders()["shop-2"]?.[1001]).toEqual({ data: undefined, loading: true, error: null });
  await again;
  expect(orders()["shop-2"]?.[1001]).toMatchObject({ data: undefined, loading: false });
});
