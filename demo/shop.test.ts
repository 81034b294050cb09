import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, afterEach, beforeEach, expect, test } from "vitest";
import type { OrderLineItem, OrderRecord } from "@/foundation/records/order";
import type { AuthToken } from "@/foundation/records/session";
import { type SharedState, setStore } from "@/foundation/storeAccess";
import { amountsOf } from "./data/orders.ts";
import { createDemo } from "./server.ts";
import { clientOf } from "./sessions.ts";

const demo = createDemo({ conversations: 60 });
const server = createServer((request, response) => {
  demo.handle(request, response);
});
await new Promise<void>((resolve) => server.listen(0, resolve));
const origin = `http://localhost:${(server.address() as AddressInfo).port}`;

// The app's own models talk to the demo, so that each checks the other.
process.env.EXPO_PUBLIC_WS_ORIGIN = origin;
process.env.EXPO_PUBLIC_API_ORIGIN = origin;
const { Order } = await import("@/services/models/order");
const { SourcePerson } = await import("@/services/models/sourcePerson");
const { Timeline } = await import("@/services/models/timeline");

beforeEach(() => {
  demo.commands.reset();
  const [workspace] = demo.state.workspaces;
  const agent = demo.state.agentOf({ userId: "agent-ann", tenantId: workspace.id });
  const session = demo.state.sessions.open(agent, workspace.id, "");
  const token = { ...session, tenantId: workspace.id, operatorId: agent.id } as AuthToken;
  const state = { auth: { token } } as SharedState;
  setStore({ getState: () => state, dispatch: () => {} });
});
afterEach(() => expect(demo.problems).toEqual([]));
afterAll(() => {
  server.close();
});

/** A customer with an order of several products in this state. */
async function findOrder(status: string) {
  const [{ customers, connectors }] = demo.state.workspaces;
  for (const { id: uid } of customers.values()) {
    for (const order of await Order.getAll({ uid })) {
      if (order.status !== status || Number(order.itemsCount) < 2) continue;
      const products = await Order.getProductsInOrder(order);
      const store = connectors.find(({ appClientId }) => appClientId === order.appClientId);
      const shop = { connectorName: "shopify", name: String(store?.name) };
      return { uid, order, products, shop, id: order.orderDbKey ?? "" };
    }
  }
  throw new Error(`No order is ${status}`);
}

const reload = async ({ id, appClientId = "" }: OrderRecord) => {
  const order = await Order.getOne(id, appClientId);
  if (!order) throw new Error("The order is gone");
  const payments: { kind: string; amount: string }[] = JSON.parse(order.transactions ?? "");
  const cents = payments.map(
    ({ kind, amount }) => (kind === "refund" ? -100 : 100) * Number(amount),
  );
  return { ...order, kept: Math.round(cents.reduce((sum, each) => sum + each, 0)) / 100 };
};

test("refunds add up, change the order and stop at what was paid", async () => {
  const { order, products, shop, id } = await findOrder("unfulfilled");
  const limit = async () => {
    const answer = await Order.fetchMaximumRefundableAmount({ ...shop, id, currency: "USD" });
    return Number(answer.data?.response?.amount);
  };
  const refund = async (amount: string, unfulfilled: OrderLineItem[] = []) => {
    const items = unfulfilled.map((item) => ({ ...item, updatedQuantity: item.quantity }));
    const asked = {
      fulfilledLineItems: [],
      unfulfilledLineItems: items,
      amount,
      reason: "Damaged",
    };
    const request = { ...shop, id, orderId: order.id, refund: asked, REFUND_TYPE: "X" };
    return (await Order.refundOrder(request)).data;
  };
  const paid = Number(order.amount);
  expect(await limit()).toBe(paid);

  const [first] = products;
  expect(await refund("10.10", first && [first])).toMatchObject({ status: true });
  expect(await limit()).toBeCloseTo(paid - 10.1);
  const partly = await reload(order);
  expect(partly).toMatchObject({
    paymentStatus: "partially_refunded",
    totalRefundedAmount: "10.10",
  });
  expect(partly.kept).toBeCloseTo(paid - 10.1);
  expect(JSON.parse(partly.refunds ?? "")).toMatchObject([
    { refundLineItems: [{ variantId: Number(first?.id), quantity: first?.quantity }] },
  ]);
  expect((await Order.getProductsInOrder(order))[0]?.quantity).toBe(0);

  expect(await refund("1", first && [first])).toMatchObject({ status: false });
  expect(await refund(String(paid))).toMatchObject({ status: false });
  expect(await refund((await limit()).toFixed(2))).toMatchObject({ status: true });
  expect(await refund("0.01")).toMatchObject({ status: false });
  expect(await reload(order)).toMatchObject({ paymentStatus: "refunded", kept: 0 });
});

test("an order is cancelled once, with its refund, and not after shipping", async () => {
  const cancel = async ({ shop, id }: Awaited<ReturnType<typeof findOrder>>) => {
    const options = { reason: "customer", refund: true, restock: false, products: [] };
    return (await Order.cancelOrder({ ...shop, id, cancelOrder: { options } })).data?.status;
  };
  const waiting = await findOrder("unfulfilled");
  expect(await cancel(waiting)).toBe(true);
  expect(await reload(waiting.order)).toMatchObject({ status: "cancelled", kept: 0 });
  expect(await cancel(waiting)).toBe(false);
  expect(await cancel(await findOrder("fulfilled"))).toBe(false);
});

test("an order gets a new address and other products", async () => {
  const { order, products, shop, id } = await findOrder("unfulfilled");
  const to = { first_name: "Ida", last_name: "Moss", address1: "1 Quay", zip: "1" };
  const shipping_address = { ...to, province: "Maine", country: "United States" };
  await Order.updateShopifyOrder({ ...shop, id, order: { id: Number(id), shipping_address } });

  const updatedProducts = products.map(({ lineItemId }) => ({ lineItemId, quantity: 3 }));
  const data = { notifyCustomer: true, staffNote: "", addedProducts: [], updatedProducts };
  const appClientId = order.appClientId;
  await Order.editOrder({ ...shop, orderDbKey: id, appClientId, data });
  expect(await reload(order)).toMatchObject({
    shippingFirstName: "Ida",
    shippingState: "Maine",
    itemsCount: products.length * 3,
  });
});

test("customers are found, and keep what agents change and note", async () => {
  const { uid } = await findOrder("fulfilled");
  await SourcePerson.updateProperty({
    id: uid,
    property: { name: "lastName", value: "Moss-Vale" },
  });
  await SourcePerson.updateProperty({ id: uid, property: { name: "birthday", value: 5 } });
  expect(await SourcePerson.searchByName("moss-v")).toMatchObject([{ id: uid }]);
  expect(await SourcePerson.getPersonProperties(uid, "user", ["lastName", "birthday"])).toEqual({
    lastName: "Moss-Vale",
    birthday: 5,
  });

  const tenantId = demo.state.workspaces[0].id;
  const note = { text: "Likes blue", operatorId: "agent-ann", noteType: "note" } as const;
  const { id = "" } =
    (await Timeline.createNote({
      ...note,
      ...{ date: 0, time: 0, subject: "", personId: uid, velmarionAppId: clientOf(tenantId) },
    })) ?? {};
  await Timeline.updateNote({ ...note, id, text: "Likes green" });
  expect(await Timeline.getNotesByPerson(uid, tenantId)).toContainEqual(
    expect.objectContaining({ id, type: "note", text: "Likes green" }),
  );
  expect(await Timeline.deleteNote(id)).toBe(200);
});

test("what was paid for every order of the seed is its total", () => {
  const orders = demo.state.workspaces.flatMap(({ customers }) =>
    [...customers.values()].flatMap((customer) => customer.orders),
  );
  expect(orders.filter((order) => amountsOf(order).total !== order.paid)).toEqual([]);
});
