/*
 * Runs the app's order, person and timeline models against a demo server and checks their answers
 * as well as the state that the demo holds. The tests share one server; before each of them the
 * demo is reset and a fresh session of agent-ann goes into the store. findOrder and open collect
 * what a request about an order needs, refund sends one, and limitOf and reload read back the
 * result. After each test the demo's problems must be empty, so a test that causes one on purpose
 * has to remove it.
 */
import { afterAll, afterEach, beforeEach, expect, test } from "vitest";
import type { OrderRecord } from "@/foundation/records/order";
import type { AuthToken } from "@/foundation/records/session";
import { type SharedState, setStore } from "@/foundation/storeAccess";
import { amountsOf } from "./data/orders.ts";
import { serve } from "./serve.ts";
import { createDemo } from "./server.ts";
import { clientOf } from "./sessions.ts";

const demo = createDemo();
const { origin, close } = await serve(demo);

// The app's own models talk to the demo, so that each checks the other.
process.env.EXPO_PUBLIC_WS_ORIGIN = origin;
process.env.EXPO_PUBLIC_API_ORIGIN = origin;
/**
 * These imports are dynamic because static ones are evaluated before the assignments above, and a
 * module that reads the addresses while loading would miss them.
 */
const { Order } = await import("@/services/models/order");
const { SourcePerson } = await import("@/services/models/sourcePerson");
const { Timeline } = await import("@/services/models/timeline");

beforeEach(() => {
  // The reset has to come first: it replaces demo.state, from which the agent and the session are
  // then taken.
  demo.commands.reset();
  const [workspace] = demo.state.workspaces;
  const agent = demo.state.agentOf({ userId: "agent-ann", tenantId: workspace.id });
  const session = demo.state.sessions.open(agent, workspace.id, "");
  const token = { ...session, tenantId: workspace.id, operatorId: agent.id } as AuthToken;
  const state = { auth: { token } } as SharedState;
  // dispatch does nothing, so the token stays the same throughout a test.
  setStore({ getState: () => state, dispatch: () => {} });
});
// Plain refusals do not show up here, so a test may provoke those freely.
afterEach(() => expect(demo.problems).toEqual([]));
afterAll(close);

/** A customer with an order of several products in this state. */
async function findOrder(status: string) {
  const [{ customers }] = demo.state.workspaces;
  // Customers are tried in the order of the map and the first match wins, so an unchanged seed
  // yields the same order again.
  for (const uid of customers.keys()) {
    for (const order of await Order.getAll({ uid })) {
      if (order.status === status && Number(order.itemsCount) > 1) return open(uid, order);
    }
  }
  throw new Error(`No order is ${status}`);
}

async function open(uid: string, order: OrderRecord) {
  const [{ connectors }] = demo.state.workspaces;
  const products = await Order.getProductsInOrder(order);
  const store = connectors.find(({ appClientId }) => appClientId === order.appClientId);
  const shop = { connectorName: "shopify", name: String(store?.name) };
  // The id is the order's database key, which differs in use from order.id: refunds send both, and
  // reload looks the order up by order.id.
  return { uid, order, products, shop, id: order.orderDbKey ?? "" };
}

const reload = async ({ id, appClientId = "" }: OrderRecord) => {
  const order = await Order.getOne(id, appClientId);
  if (!order) throw new Error("The order is gone");
  const payments: { kind: string; amount: string }[] = JSON.parse(order.transactions ?? "");
  // Sums in hundredths and rounds at the end, so that floating-point noise does not reach the
  // comparison. A payment of "50.00" and a refund of "10.10" give 5000 - 1010 = 3990, so kept is
  // 39.9. A third decimal would be lost.
  const cents = payments.map(
    ({ kind, amount }) => (kind === "refund" ? -100 : 100) * Number(amount),
  );
  return { ...order, kept: Math.round(cents.reduce((sum, each) => sum + each, 0)) / 100 };
};

type Found = Awaited<ReturnType<typeof findOrder>>;

/** Sends a refund as the app does: every line is in it, `units` of the first are chosen. */
async function refund({ order, products, shop, id }: Found, asked: Asked) {
  // What is left in rest, such as refundShipping or currency, is spread last into the request and
  // so overrides the defaults there.
  const { amount, units = 0, locationId, ...rest } = asked;
  const items = products.map((item, index) => ({
    ...item,
    updatedQuantity: index ? 0 : units,
    ...(locationId && { locationId }),
  }));
  // Restocking follows from the location: with a locationId it is on and the items carry that id,
  // without one it is off.
  const request = {
    ...{ restock: !!locationId, refundShipping: false, notify: true, reason: "Damaged" },
    fulfilledLineItems: items.filter((one) => one.fulfillmentStatus === "fulfilled"),
    unfulfilledLineItems: items.filter((one) => one.fulfillmentStatus !== "fulfilled"),
    id,
    amount,
    currency: order.presentmentCurrency,
    ...rest,
  };
  const REFUND_TYPE = "REFUND_WITH_LINEITEMS";
  return (await Order.refundOrder({ ...shop, id, orderId: order.id, refund: request, REFUND_TYPE }))
    .data;
}
interface Asked {
  amount: string;
  units?: number;
  locationId?: number;
  refundShipping?: boolean;
  currency?: string;
}

async function limitOf({ order, shop, id }: Found) {
  const currency = order.presentmentCurrency;
  const answer = await Order.fetchMaximumRefundableAmount({ ...shop, id, currency });
  // An answer without an amount gives NaN, which fails the comparisons in the tests.
  return Number(answer.data?.response?.amount);
}

test("refunds add up, change the order and stop at what was paid", async () => {
  const found = await findOrder("unfulfilled");
  const { order, products } = found;
  const paid = Number(order.amount);
  expect(await limitOf(found)).toBe(paid);

  const [first] = products;
  const units = first?.quantity ?? 0;
  // Takes all units of the first line at once, so that none is left for the later attempt.
  expect(await refund(found, { amount: "10.10", units })).toMatchObject({ status: true });
  expect(await limitOf(found)).toBeCloseTo(paid - 10.1);
  const partly = await reload(order);
  expect(partly).toMatchObject({
    paymentStatus: "partially_refunded",
    totalRefundedAmount: "10.10",
  });
  expect(partly.kept).toBeCloseTo(paid - 10.1);
  expect(JSON.parse(partly.refunds ?? "")).toMatchObject([
    { refundLineItems: [{ variantId: Number(first?.id), quantity: units }] },
  ]);
  expect((await Order.getProductsInOrder(order))[0]?.quantity).toBe(0);

  // Asks again for units that the first refund has used up.
  expect(await refund(found, { amount: "1", units })).toMatchObject({ status: false });
  // The full price no longer fits once 10.10 has been returned.
  expect(await refund(found, { amount: String(paid) })).toMatchObject({ status: false });
  // Formatted to two decimals because the amount is sent as text and the rest has to be hit
  // exactly; after it, even 0.01 is too much.
  const rest = (await limitOf(found)).toFixed(2);
  expect(await refund(found, { amount: rest, refundShipping: true })).toMatchObject({
    status: true,
  });
  expect(await refund(found, { amount: "0.01" })).toMatchObject({ status: false });
  expect(await reload(order)).toMatchObject({ paymentStatus: "refunded", kept: 0 });
});

test("shipping is refunded once, and goods return to the location that is named", async () => {
  const found = await findOrder("fulfilled");
  const [{ stock }] = demo.state.workspaces;
  const variant = found.products[0]?.id ?? "";
  const before = stock.of(variant, 71002);
  const asked = { amount: "5", units: 1, locationId: 71002, refundShipping: true };
  expect(await refund(found, asked)).toMatchObject({ status: true });
  expect(stock.of(variant, 71002)).toBe(before + 1);
  // No units are asked for here, and the message shows that shipping is the reason for the
  // refusal.
  expect(await refund(found, { ...asked, units: 0 })).toMatchObject({
    status: false,
    message: "Shipping has been refunded already.",
  });
  // Shipping is switched off so that the 99 units are what gets refused. The stock check below
  // shows that neither refused refund returned goods.
  expect(await refund(found, { ...asked, units: 99, refundShipping: false })).toMatchObject({
    status: false,
  });
  expect(stock.of(variant, 71002)).toBe(before + 1);
});

test("a customer's own currency is refunded to its last decimal, and no other", async () => {
  const uid = "customer-191";
  // The test depends on this customer's seeded orders and their sequence: rupees and dinars lead
  // the first page, yen the second.
  const [rupees, dinars] = await Order.getAll({ uid });
  const [yen] = await Order.getAll({ uid, page: 2 });
  for (const [listed, currency, decimals] of [
    [rupees, "INR", 2],
    [dinars, "KWD", 3],
    [yen, "JPY", 0],
  ] as const) {
    const found = await open(uid, listed as OrderRecord);
    const order = await Order.getOne(found.order.id, found.order.appClientId ?? "");
    expect(order?.presentmentCurrency).toBe(currency);

    // What the customer sees on the order adds up to what can be refunded.
    const items = found.products.map((one) => Number(one.presentmentPrice) * Number(one.quantity));
    // Tax is added once per line, whereas the price above is multiplied by the quantity.
    const taxes = found.products.map((one) => Number(one.presentmentTaxPrice));
    const total =
      [...items, ...taxes].reduce((sum, each) => sum + each, 0) +
      Number(order?.presentmentShippingAmount) +
      Number(order?.presentmentTaxOnShippingAmount) -
      Number(order?.presentmentDiscountAmount);
    const limit = await limitOf(found);
    expect(total).toBeCloseTo(limit, 5);

    // The smallest step of the currency: 0.01 for INR, 0.001 for KWD and 1 for JPY. With a limit
    // of 12.5 KWD, "12.501" is refused and "12.499" accepted, which leaves 0.001.
    const last = 10 ** -decimals;
    const above = (limit + last).toFixed(decimals);
    expect(await refund(found, { amount: above })).toMatchObject({ status: false });
    expect(await refund(found, { amount: (limit - last).toFixed(decimals) })).toMatchObject({
      status: true,
    });
    expect(await limitOf(found)).toBeCloseTo(last, 5);
  }
  // One hundredth of a rupee is still refundable on this order, so the amount would fit and the
  // currency is what is wrong.
  const found = await open(uid, rupees as OrderRecord);
  await expect(refund(found, { amount: "0.01", currency: "USD" })).rejects.toThrow();
  // splice empties the shared array while returning its content; without that the check after each
  // test would fail on this expected problem.
  expect(demo.problems.splice(0)).toEqual([expect.stringMatching(/not paid in USD/)]);
});

test("stores of other platforms have no refund limit, and to ask for it is no mistake", async () => {
  const uid = "customer-185";
  const listed = [...(await Order.getAll({ uid })), ...(await Order.getAll({ uid, page: 2 }))];
  expect(listed).toHaveLength(3);
  for (const { orderDbKey = "", presentmentCurrency: currency, transactions } of listed) {
    const asked = Order.fetchMaximumRefundableAmount({ name: "", id: orderDbKey, currency });
    // The call rejects, yet nothing may be recorded as a problem, which the check after each test
    // confirms.
    await expect(asked).rejects.toThrow();
    expect(transactions).toBe("[]");
  }
});

test("an order is cancelled once, with its refund, and not after shipping", async () => {
  const cancel = async ({ shop, id, uid, products }: Found) => {
    const options = { reason: "customer", refund: true, restock: true, products };
    const request = { ...shop, id, cancelOrder: { options }, customerId: uid };
    return (await Order.cancelOrder(request)).data?.status;
  };
  const waiting = await findOrder("unfulfilled");
  const [{ stock }] = demo.state.workspaces;
  const [first] = waiting.products;
  const before = stock.of(first?.id ?? "");
  expect(await cancel(waiting)).toBe(true);
  expect(await reload(waiting.order)).toMatchObject({ status: "cancelled", kept: 0 });
  // A repeated cancellation is answered with status false and does not throw.
  expect(await cancel(waiting)).toBe(false);
  expect(await cancel(await findOrder("fulfilled"))).toBe(false);
  // Read after the refused attempts, so it also shows that the second cancellation did not return
  // the goods again.
  expect(stock.of(first?.id ?? "")).toBe(before + Number(first?.quantity));
});

test("an order goes to another address, in a province of its country", async () => {
  const { order, shop, id } = await findOrder("unfulfilled");
  const to = { first_name: "Ida", last_name: "Moss", address1: "1 Quay", address2: null };
  const send = async (province: string, country: string) => {
    const shipping_address = { ...to, city: "", province, country, zip: "1" };
    const asked = { ...shop, id, order: { id: Number(id), shipping_address } };
    return (await Order.updateShopifyOrder(asked)).data?.status;
  };
  // Maine is no province of Canada. The two calls differ in nothing but the province, so that
  // alone decides.
  expect(await send("Maine", "Canada")).toBe(false);
  expect(await send("Ontario", "Canada")).toBe(true);
  expect(await reload(order)).toMatchObject({
    shippingFirstName: "Ida",
    shippingState: "Ontario",
  });
});

test("an edited order takes from stock, or is refused", async () => {
  const { uid, order, products, shop, id } = await findOrder("unfulfilled");
  const [{ stock, products: sold }] = demo.state.workspaces;
  const { id: variant = "" } = sold[0]?.variants.at(-1) ?? {};
  const add = async (quantity: number) => {
    // Sets each line already on the order to 3 units, next to the product that is added.
    const updatedProducts = products.map(({ lineItemId }) => ({ lineItemId, quantity: 3 }));
    const title = "Marlow floor lamp Smoked glass";
    const addedProducts = [{ id: variant, title, quantity, updatedQuantity: quantity }];
    const data = { notifyCustomer: true, staffNote: "", addedProducts, updatedProducts };
    const appClientId = order.appClientId;
    const request = { ...shop, orderDbKey: id, appClientId, customerId: uid, data };
    return (await Order.editOrder(request)).data;
  };
  // Pins the seeded stock that the quantities below are chosen around: 4 is one too many, while 2
  // fits and leaves 1.
  expect(stock.of(variant)).toBe(3);
  expect(await add(4)).toMatchObject({ status: false, message: expect.stringMatching(/^Only 3/) });
  // A refused edit changes nothing, not even the lines that could have been changed.
  expect(await reload(order)).toMatchObject({ itemsCount: order.itemsCount });
  expect(await add(2)).toMatchObject({ status: true });
  expect(stock.of(variant)).toBe(1);
  // itemsCount counts units, not lines: an order of two products ends at 2 * 3 + 2 = 8.
  expect(await reload(order)).toMatchObject({ itemsCount: products.length * 3 + 2 });
});

test("customers are found, and keep what agents change and note", async () => {
  const { uid } = await findOrder("fulfilled");
  await SourcePerson.updateProperty({
    id: uid,
    property: { name: "lastName", value: "Moss-Vale" },
  });
  await SourcePerson.updateProperty({ id: uid, property: { name: "birthday", value: 5 } });
  // The search ignores case and accepts part of a name, and it must find this customer alone.
  expect(await SourcePerson.searchByName("moss-v")).toMatchObject([{ id: uid }]);
  // The birthday has to come back as the number 5, not as text.
  expect(await SourcePerson.getPersonProperties(uid, "user", ["lastName", "birthday"])).toEqual({
    lastName: "Moss-Vale",
    birthday: 5,
  });

  const tenantId = demo.state.workspaces[0].id;
  const note = { text: "Likes blue", operatorId: "agent-ann", noteType: "note" } as const;
  // If no note comes back, id falls back to an empty string and the checks below do not find the
  // note.
  const { id = "" } =
    (await Timeline.createNote({
      ...note,
      ...{ date: 0, time: 0, subject: "", personId: uid, velmarionAppId: clientOf(tenantId) },
    })) ?? {};
  await Timeline.updateNote({ ...note, id, text: "Likes green" });
  // Other notes may exist for this person, so the list has to contain the edited one but need not
  // equal it.
  expect(await Timeline.getNotesByPerson(uid, tenantId)).toContainEqual(
    expect.objectContaining({ id, type: "note", text: "Likes green" }),
  );
  expect(await Timeline.deleteNote(id)).toBe(200);
});

test("what was paid for every order of the seed is its total", () => {
  const orders = demo.state.workspaces.flatMap(({ customers }) =>
    [...customers.values()].flatMap((customer) => customer.orders),
  );
  // Keeps the orders that do not match, so a failure prints them. The comparison is strict: a
  // rounding difference in the last digit would count.
  expect(orders.filter((order) => amountsOf(order).total !== order.paid)).toEqual([]);
});
