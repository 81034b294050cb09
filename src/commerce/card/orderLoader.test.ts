import { expect, test } from "vitest";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { createOrderLoader } from "./orderLoader";

const isAbout = ({ body }: SentRequest, field: string) => JSON.stringify(body).includes(field);
const product = { id: "v1", quantity: 1 };

/** Answers each part of an order; `order` holds those of the whole order, in turn. */
function serve(
  orders: unknown[],
  products: () => unknown = () => ({ data: { productsInOrder: [product] } }),
) {
  return fakeBackend((request) => {
    if (isAbout(request, "fullOrder")) return orders.shift();
    return isAbout(request, "productsInOrder")
      ? products()
      : { status: true, response: { amount: "5.00" } };
  });
}

const whole = (status: string) => ({ data: { fullOrder: { id: "o1", orderDbKey: "1", status } } });

test("of two loads the one that was asked for last holds", async () => {
  const late = Promise.withResolvers();
  serve([late.promise, whole("refunded")]);
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1", status: "listed" });
  const first = loader.load();
  await loader.load();
  expect(loader.loaded.get()).toMatchObject({
    loadState: "loading",
    refundAmount: { amount: "5.00" },
  });
  late.resolve(whole("paid"));
  await first;
  expect(loader.loaded.get()).toMatchObject({
    loadState: "complete",
    fullOrderDetails: { status: "refunded" },
  });
});

test("what has failed keeps its value and is asked for again, alone", async () => {
  let answer: unknown = new Response("", { status: 403 });
  const requests = serve([whole("paid")], () => answer);
  const loader = createOrderLoader({ id: "o1", orderDbKey: "1" });
  expect(await loader.load()).toMatchObject({
    isComplete: false,
    fullOrderDetails: { status: "paid" },
    refundAmount: { amount: "5.00" },
  });
  expect(loader.loaded.get()).toMatchObject({ loadState: "incomplete", productDetails: [] });

  answer = { data: { productsInOrder: [product] } };
  requests.length = 0;
  loader.loadMissing();
  expect(loader.loaded.get().loadState).toBe("loading");
  await expect.poll(() => loader.loaded.get().loadState).toBe("complete");
  expect(loader.loaded.get().productDetails).toEqual([product]);
  loader.loadMissing();
  expect(requests).toHaveLength(1);
});
