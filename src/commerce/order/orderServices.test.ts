import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import {
  fetchAllOrdersCount,
  getConversationOrderData,
  getConversationProductsData,
  getFullOrderDetails,
  searchProducts,
} from "./orderServices";

const search = () => searchProducts({ name: "a.test", queryString: "mug", limit: 20 });
const order = (fields: object) => ({ data: { getOrderInfoOfConversation: fields } });
const products = (fields: object) => ({ data: { getProductsInforOfConversation: fields } });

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
  ["a refused count", new Response("", { status: 403 }), () => fetchAllOrdersCount("p1"), 0],
  ["a search that fails", new Response("", { status: 403 }), search, []],
  [
    "a search with an error for its result",
    Response.json({ error: {} }, { status: 202 }),
    search,
    [],
  ],
])("%s", async (_, answer, call, expected) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  fakeBackend([answer]);
  expect(await call()).toEqual(expected);
});

test("nobody's orders are not counted", async () => {
  const requests = fakeBackend([]);
  expect(await fetchAllOrdersCount("")).toBe(0);
  expect(requests).toEqual([]);
});
