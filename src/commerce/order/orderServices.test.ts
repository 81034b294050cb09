/*
 * Checks what the order services make of the backend's answers. An answer without content has to
 * become an empty value, whereas a refusal or a failed search has to reject, so that a caller can
 * tell the two apart. Each test hands its answers to `fakeBackend` first and then calls the
 * service, with no model mocked in between.
 */
import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import {
  fetchAllOrdersCount,
  fetchOrderProducts,
  getAllOrdersPaginated,
  getConversationOrderData,
  getConversationProductsData,
  getFullOrderDetails,
  searchProducts,
} from "./orderServices";

const search = () => searchProducts({ name: "a.test", queryString: "mug", limit: 20 });
/**
 * The flag is `isAvaialble` on an order and `isAvailable` on products. The answers must spell each
 * as the service reads it, or a linked order would pass for an unlinked one.
 */
const order = (fields: object) => ({ data: { getOrderInfoOfConversation: fields } });
const products = (fields: object) => ({ data: { getProductsInforOfConversation: fields } });

// Nothing is "" for a single order but [] for products and searches. The unlinked products do
// carry "[1]", so only their flag can lead to the empty list.
test.each<[string, unknown, () => Promise<unknown>, unknown]>([
  [
    "a linked order",
    order({ isAvaialble: true, orderData: '{"orderDbId":"o1"}' }),
    () => getConversationOrderData("c1"),
    { orderDbId: "o1" },
  ],
  ["an unlinked one", order({ orderData: "{}" }), () => getConversationOrderData("c1"), ""],
  [
    "a broken one",
    order({ isAvaialble: true, orderData: "{" }),
    () => getConversationOrderData("c1"),
    "",
  ],
  [
    "unlinked products",
    products({ isAvailable: false, productsData: "[1]" }),
    () => getConversationProductsData("c1"),
    [],
  ],
  ["an unknown order", { data: { fullOrder: null } }, () => getFullOrderDetails("o1", "a"), ""],
  ["a search without a result", {}, search, []],
])("%s", async (_, answer, call, expected) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  fakeBackend([answer]);
  expect(await call()).toEqual(expected);
});

/**
 * The field is null here just as for the unknown order above; only the error beside it makes the
 * difference between a refusal and nothing.
 */
const refused = (field: string) => ({ data: { [field]: null }, errors: [{ message: "No." }] });

test.each<[string, () => Promise<unknown>]>([
  ["getOrderInfoOfConversation", () => getConversationOrderData("c1")],
  ["getProductsInforOfConversation", () => getConversationProductsData("c1")],
  ["ordersByUID", () => getAllOrdersPaginated("p1", 1)],
  ["ordersCountByUID", () => fetchAllOrdersCount("p1")],
  ["fullOrder", () => getFullOrderDetails("o1", "a")],
  ["productsInOrder", () => fetchOrderProducts({ id: "o1" })],
])("a refused %s says nothing about what there is", async (field, call) => {
  fakeBackend([refused(field)]);
  await expect(call()).rejects.toThrow("No.");
});

// The second answer has a status of success, so only its body, an object where a list belongs, can
// give the failure away.
test.each([new Response("", { status: 403 }), Response.json({ error: {} }, { status: 202 })])(
  "a search that fails has not found nothing",
  async (answer) => {
    vi.spyOn(console, "error").mockImplementation(() => {});
    fakeBackend([answer]);
    await expect(search()).rejects.toThrow("could not be searched");
  },
);

test("nobody's orders are not counted", async () => {
  const requests = fakeBackend([]);
  expect(await fetchAllOrdersCount("")).toBe(0);
  // An empty uid ends the call before the model is asked, so no request goes out.
  expect(requests).toEqual([]);
});
