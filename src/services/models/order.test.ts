/*
 * Runs order, draft order and subscription operations against a fake backend and checks their
 * addresses, bodies and outcomes. Requests go to one of two services, told apart by the "/api"
 * prefix, and GraphQL reads follow a shared switch that actions can move. A shop's refusal of a
 * refund comes back as an answer, while a refused read rejects.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { fakeBackend, SILENCE } from "@/testing/fakeBackend";
import { DraftOrder } from "./draftOrder";
import { AbstractGraphQL } from "./graphql";
import { Order } from "./order";
import { SourcePerson } from "./sourcePerson";

// Tells the two services apart.
vi.hoisted(() => {
  // Hoisted code runs before the imports, so modules that read the origin while loading already
  // find it.
  process.env.EXPO_PUBLIC_API_ORIGIN = "https://velmarion.test/api";
});

const shop = { connectorName: "shopify", name: "store" };
/**
 * The leading zeros show that the id is turned into a number: it goes out as 123.
 */
const refund = { ...shop, id: "00123", orderId: "o1", refund: { amount: "5" }, REFUND_TYPE: "X" };

// The base address outlives a test, and `updateShopifyOrder`, for one, moves it, so each test
// starts from the same setting.
beforeEach(() => AbstractGraphQL.setAxiosBaseUrl("ws"));

const connector = "/api/v2/velmarion-shopify-connector";

// The rows also pin what changes on the way: `cookieId` "v1" goes out as `did` and an empty one
// not at all, a draft's id moves into the address, and `paymentPendingStatus: false` is left out.
test.each<[request: string, run: () => Promise<unknown>, body?: unknown]>([
  [
    `POST ${connector}/HD-draftOrders`,
    () => Order.createDraftOrder({ ...shop, order: { note: "" }, cookieId: "" }),
    { name: "store", draftOrder: { note: "" } },
  ],
  [
    `POST ${connector}/HD-draftOrders/D7`,
    () => Order.createDraftOrder({ ...shop, order: {}, id: "D7", cookieId: "v1" }),
    { name: "store", draftOrder: {}, did: "v1" },
  ],
  [
    `PUT ${connector}/HD-draftOrders/D7/complete`,
    () => Order.draftOrderComplete({ ...shop, id: "D7", paymentPendingStatus: false }),
    { name: "store" },
  ],
  [
    `GET ${connector}/HDWN-name?appclientid=a%26b`,
    () => Order.fetchOrderStoreName({ connectorName: "shopify", appClientId: "a&b" }),
  ],
  [
    "POST /shopify/refund",
    () => Order.refundOrder(refund),
    { id: 123, orderId: "o1", name: "store", refund: { amount: "5" }, REFUND_TYPE: "X" },
  ],
  [
    "POST /shopify/cancel-order/123",
    () => Order.cancelOrder({ ...shop, id: "00123", cancelOrder: {}, customerId: "p1" }),
    { name: "store", cancelOrder: {}, customerId: "p1" },
  ],
  [
    "POST /shopify/fetch-shopify-order/9",
    () => Order.duplicateOrderData({ name: "store", id: "o1", orderDbKey: "9" }),
    { id: "o1", name: "store", orderId: "9" },
  ],
  [
    "POST /shopify/maximum-refundable-amount/9",
    () => Order.fetchMaximumRefundableAmount({ name: "store", id: "9", currency: "USD" }),
    { id: "9", name: "store", currency: "USD" },
  ],
  [
    "POST /shopify/9/invoice",
    () => Order.sendDraftOrderEmailInvoice({ ...shop, id: 9, data: { to: "x" } }),
    { name: "store", invoice: { to: "x" } },
  ],
])("%s", async (request, run, body) => {
  const requests = fakeBackend([{ status: true }]);
  await run();
  expect(requests.map(({ method, path }) => `${method} ${path}`)).toEqual([request]);
  // Rows without a body are reads, for which nothing may be sent along.
  expect(requests[0]?.body).toEqual(body);
});

test("an action that the shop does not have sends nothing and does not look done", async () => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  const requests = fakeBackend([]);
  // Connector names are matched exactly, so "Shopify" finds no action where "shopify" does.
  const answer = await Order.refundOrder({ ...refund, connectorName: "Shopify" });
  // The error is the resolved value and not a rejection, so a caller has to look at the answer
  // itself.
  expect(answer).toEqual(new Error("Refund Order is not present for Shopify"));
  // Whoever only checks `data.status` finds undefined here, which can't pass for success.
  expect(answer.data?.status).toBeUndefined();
  expect(requests).toEqual([]);
});

test("a refund whose answer is lost is not repeated", async () => {
  // The second answer would let a repeated request succeed, so a retry would show both as a
  // missing rejection and in the count. Repeating could refund twice if the first request had
  // arrived.
  const requests = fakeBackend([new Error("Connection lost"), { status: true }]);
  await expect(Order.refundOrder(refund)).rejects.toThrow("Network Error");
  expect(requests).toHaveLength(1);
});

test("a shop's refusal reaches whoever asked, with its reason", async () => {
  const refusal = { status: false, message: "Too much." };
  fakeBackend([refusal]);
  // The refusal resolves, with `status: false` and the shop's message untouched, so callers must
  // check the status before they report success.
  expect((await Order.refundOrder(refund)).data).toEqual(refusal);
});

test("a read that a shop refuses has failed", async () => {
  const refused = { status: false, data: { message: "Busy" } };
  // One refusal for each of the two reads; the same `status: false` that a refund hands on makes
  // these reject.
  fakeBackend([refused, refused]);
  const store = { connectorName: "shopify", name: "store" };
  await expect(DraftOrder.fetchSignleDraftOrder({ ...store, id: 5 })).rejects.toThrow("refused");
  await expect(Order.fetchShopifyStoreLocation(store)).rejects.toThrow("refused");
});

test("an id that a number cannot hold is not sent as its neighbour", async () => {
  const requests = fakeBackend([]);
  // The id lies above 9007199254740991, the largest integer up to which numbers are exact.
  // Converted, it would be rounded to a multiple of 16 and could name another order, so the call
  // rejects before anything is sent.
  await expect(Order.refundOrder({ ...refund, id: "90071992547409931" })).rejects.toThrow();
  expect(requests).toEqual([]);
});

test("actions at the same time go to their own service, and the last one keeps the switch", async () => {
  // Every request gets the same answer, which is enough for the actions and gives `getAll` its
  // empty list.
  const requests = fakeBackend(() => ({ data: { ordersByUID: [] } }));
  const edit = { name: "store", orderDbKey: 5, data: {} };
  // Started together, so neither request may pick up the address that the other one needs.
  await Promise.all([
    Order.refundOrder(refund),
    Order.fetchOrderStoreName({ connectorName: "shopify", appClientId: "a" }),
  ]);
  await Order.editOrder(edit);
  await Order.getAll({ uid: "p1" });
  await Order.updateShopifyOrder({ name: "store", id: 5, order: {} });
  await Order.getAll({ uid: "p1" });
  // The two `getAll` calls are alike but land on different services: after `editOrder` the read
  // goes to "/api/ucp", and after `updateShopifyOrder` to "/ucp".
  expect(requests.map(({ path }) => path)).toEqual([
    "/shopify/refund",
    `${connector}/HDWN-name?appclientid=a`,
    "/shopify/edit-order/5",
    "/api/ucp",
    "/shopify/update-order/5",
    "/ucp",
  ]);
});

test("reads name what they look for and leave out what is not given", async () => {
  // One answer holds the lists of both kinds of read, since the same one is given to each request.
  const requests = fakeBackend(() => ({ data: { productsInOrder: [], searchPersonsByName: [] } }));
  await Order.getAll({ uid: "p1" });
  // The empty `orderId` is passed over and `order_id` wins over `id`, so "o2" is sent.
  await Order.getProductsInOrder({ orderId: "", order_id: "o2", id: "o3", appClientId: "a" });
  await SourcePerson.fetchChargeSubscription({ subscriptionId: "s1" });
  expect(requests.map(({ body }) => (body as { variables: unknown }).variables)).toEqual([
    { uid: "p1" },
    { order: { id: "o2", appClientId: "a" } },
    { id: "s1" },
  ]);
});

test("the last order of a customer of no shop is not asked for", async () => {
  const requests = fakeBackend([]);
  // An empty list and an empty text both mean that there is no shop, and the call resolves to
  // undefined.
  expect(await Order.getLastShopifyOrder("p1", [])).toBeUndefined();
  expect(await Order.getLastShopifyOrder("p1", "")).toBeUndefined();
  expect(requests).toEqual([]);
});

test("a full order without data is a failure, and is asked for once", async () => {
  // The text reads like a lost connection, but it arrives inside a GraphQL answer. It must reject
  // with that reason and not be asked again.
  const requests = fakeBackend([{ errors: [{ message: "read ECONNRESET" }] }]);
  await expect(Order.getOne("o1", "a")).rejects.toThrow("read ECONNRESET");
  expect(requests).toHaveLength(1);
});

test.each([
  ["a refund", () => Order.refundOrder(refund)],
  ["a cancellation", () => Order.cancelOrder({ ...shop, id: 5, cancelOrder: {} })],
  ["an edit", () => Order.editOrder({ name: "store", orderDbKey: 5, data: {} })],
  ["a new address", () => Order.updateShopifyOrder({ name: "store", id: 5, order: {} })],
])("%s has a minute for its answer", async (_, run) => {
  // The fake clock has to be in place before the request starts, or its timeout would run on the
  // real one.
  vi.useFakeTimers();
  // Registered as a hook so that the real clock returns even when an expectation fails.
  onTestFinished(() => void vi.useRealTimers());
  fakeBackend([SILENCE]);
  // Not awaited yet, because the timeout can't pass until the clock is moved. Attaching the
  // expectation first also means that the rejection is handled as soon as it occurs.
  const outcome = expect(run()).rejects.toThrow("timeout of 60000ms");
  await vi.runAllTimersAsync();
  await outcome;
});
