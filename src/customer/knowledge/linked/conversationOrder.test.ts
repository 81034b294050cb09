/*
 * Checks how the order and the products of a conversation are read, linked, changed and unlinked,
 * and what that does to the topics. `loaded` opens the same conversation anew each time, while
 * `workspace` holds what the service has stored, so a second opening shows what really was saved.
 * The tests write to `workspace.details` to play a colleague, use faults for outages, lost answers
 * and slow ones, and compare the state with the requests in `savedOrders`. Two orders are kept
 * apart throughout: the linked one, and the one that the topics are read for.
 */
import { expect, onTestFinished, test } from "vitest";
import type { OrderRecord } from "@/foundation/records/order";
import { asked, open, told, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

/** Its customer has four orders. */
const REGULAR = "conversation-9";

/**
 * The order is loaded by the knowledge base's `load`, so nothing has to be asked for separately
 * before its operations are used.
 */
async function loaded() {
  const conversation = open({ id: REGULAR });
  const { order, knowledgeBase } = conversation;
  await knowledgeBase.load();
  return { conversation, knowledgeBase, order, ...order.operations };
}

/**
 * What each update sent, oldest first. The order travels as JSON text in `orderData`, so it is
 * parsed before it is compared.
 */
const savedOrders = () =>
  asked("updateOrderInConversation").map((sent) => JSON.parse(Reflect.get(sent, "orderData")));

test("a customer's first order is read for the topics, and is no linked one", async () => {
  const { order, knowledgeBase } = await loaded();
  const { linkedOrder, topicsOrder, allOrdersDetails, allOrdersCount } = order.get();
  expect([linkedOrder, allOrdersCount]).toEqual([undefined, 4]);
  // `toBe` asks for the very entry of the list and not for an equal copy.
  expect(topicsOrder?.order).toBe(allOrdersDetails[0]);
  const { allScenarios } = knowledgeBase.get();
  expect(allScenarios.map(({ blockType }) => blockType)).toContain("ORDER");
});

test("an order and its products are linked, read again at the next opening, and unlinked", async () => {
  const first = await loaded();
  // The second order, because the topics are read for the first one anyway and linking that would
  // not show a change.
  const [, order] = first.order.get().allOrdersDetails;
  if (!order) throw new Error("The customer has one order only");
  expect(await first.changeConversationOrder(order)).toBe(true);
  expect(first.order.get()).toMatchObject({
    linkedOrder: { id: order.id },
    topicsOrder: { order: { id: order.id }, values: { orderNumber: expect.anything() } },
    updatingOrder: false,
  });
  // One product in each of the two shapes: `id` and `name`, or `itemId` and `itemLabel`. Both are
  // saved in the second, with the id as text, the price as given and a number beside it: "4.50"
  // stays and gives 4.5.
  const products = [
    { id: 7, name: "Mug", price: "4.50", imageURL: ["mug.png"], productId: "p7" },
    { itemId: "8", itemLabel: "Vase", price: 3 },
  ];
  expect(await first.updateConversationProducts(products)).toBe(true);
  // Two saves are expected: linking the order sends an empty list of products, and choosing
  // products sends the list together with that same order.
  expect(savedOrders()).toEqual([
    expect.objectContaining({
      orderDbId: order.id,
      selectedItems: { header: "Selected items", items: [] },
    }),
    {
      appClientId: first.conversation.get().conversationDetails.appClientId,
      selectedItems: {
        header: "Selected items",
        items: [
          {
            itemId: "7",
            imageURL: ["mug.png"],
            itemLabel: "Mug",
            price: "4.50",
            calculatedPrice: 4.5,
            selectedCount: 1,
            productId: "p7",
          },
          { itemId: "8", itemLabel: "Vase", price: 3, calculatedPrice: 3, selectedCount: 1 },
        ],
      },
      updateFields: "products",
      orderId: order.orderNumber,
      orderDbId: order.id,
    },
  ]);

  // A new conversation has nothing of the first in memory, so the order and the products must come
  // from the service.
  const again = await loaded();
  expect(again.order.get()).toMatchObject({
    linkedOrder: { id: order.id },
    conversationProducts: [
      { id: "7", name: "Mug" },
      { id: "8", name: "Vase" },
    ],
  });
  // After unlinking, the topics do not fall back to the customer's first order at once:
  // `topicsOrder` is empty as well.
  await again.removeConversationOrder();
  const { linkedOrder, topicsOrder } = again.order.get();
  expect([linkedOrder, topicsOrder]).toEqual([undefined, undefined]);
  expect(savedOrders().at(-1)).toEqual({
    orderId: "",
    orderDbId: "",
    appClientId: "",
    selectedItems: "",
    updateFields: "deleteOrder",
  });
});

test("topics do not speak of the newest order while the linked one could not be read", async () => {
  const [, older] = (await loaded()).order.get().allOrdersDetails;
  workspace.details.set(REGULAR, { order: { ...older, orderDbId: older?.id } });
  // The stored link would otherwise outlast this test and change what later ones load.
  onTestFinished(() => void workspace.details.delete(REGULAR));
  const operation = "getOrderInfoOfConversation";
  demo.commands.fault({ operation, times: Infinity, status: 400 });
  const { order, knowledgeBase } = await loaded();
  const blocks = () => knowledgeBase.get().allScenarios.map(({ blockType }) => blockType);
  // While it is unknown which order is linked, the customer's first order must not take its place,
  // although the list of orders was read. Without `topicsOrder` the order topics are left out.
  expect(order.get().topicsOrder).toBeUndefined();
  expect(blocks()).not.toContain("ORDER");

  demo.commands.calm();
  await knowledgeBase.load();
  expect(order.get().topicsOrder?.order.id).toBe(older?.id);
  expect(blocks()).toContain("ORDER");
});

test("after a change of its order, a topic names the new address", async () => {
  const { order, knowledgeBase } = await loaded();
  const address = () => order.get().topicsOrder?.values?.orderShippingAddress1;
  const before = address();
  const shipTo = { firstName: "", lastName: "", extra: "", city: "", state: "", country: "" };
  // Changes each order of each customer, so it does not matter which one the topics are read for.
  for (const one of [...workspace.customers.values()].flatMap(({ orders }) => orders)) {
    Object.assign(one, { shipTo: { ...shipTo, street: "7 Harbour Steps", postcode: "" } });
  }
  const refreshing = knowledgeBase.refreshOrder();
  // Looks before the refresh has ended: the old address must be gone by then, so that no topic can
  // name it during the wait.
  expect([before, address()]).toEqual([expect.stringMatching(/./), undefined]);
  await refreshing;
  expect(address()).toBe("7 Harbour Steps");
});

test("an order that could not be read once it was linked, or changed, is read by the next load", async () => {
  const { order, knowledgeBase, changeConversationOrder } = await loaded();
  const [, second] = order.get().allOrdersDetails;
  onTestFinished(() => void workspace.details.delete(REGULAR));
  // Both ways to the same state, one after the other on one conversation: the second starts from
  // the order that the first has linked.
  for (const change of [
    () => changeConversationOrder(second as OrderRecord),
    () => knowledgeBase.refreshOrder(),
  ]) {
    demo.commands.fault({ operation: "getOrderObjectData", times: Infinity, status: 400 });
    await change();
    expect(order.get()).toMatchObject({ linkedOrder: { id: second?.id }, isOrderUnread: true });
    demo.commands.calm();
    // The first load was complete, so it is `isOrderUnread` that lets this call past the guard in
    // `load`.
    await knowledgeBase.load();
    expect(order.get()).toMatchObject({
      topicsOrder: { order: { id: second?.id }, values: { orderNumber: expect.anything() } },
      isOrderUnread: false,
    });
  }
});

test("a conversation that goes to another customer takes no orders along, also after an outage", async () => {
  // Leaves the first load with unread topics. `changeCustomer` then finds `isAskedFor` false, as
  // before a first load, and has to go on because `loading` is false too.
  demo.commands.fault({ path: "helpdesk-agent/scenarios", status: 400 });
  const { conversation, knowledgeBase, order, loadMoreOrders } = await loaded();
  const { creator } = workspace.conversations.get("conversation-2") ?? {};
  const changed = Promise.withResolvers<void>();
  // Holds back the next page of the old customer's orders until the new customer's have been
  // loaded, so that it arrives last. It must not be added to them.
  demo.commands.fault({ operation: "orders", until: changed.promise });
  loadMoreOrders();
  await expect.poll(() => asked("orders")).toHaveLength(2);
  // Has to come before `changeCustomer`, whose load reads the customer from the conversation.
  conversation.patch({ creator });
  const changing = knowledgeBase.changeCustomer();
  expect(order.get()).toMatchObject({ topicsOrder: undefined, allOrdersDetails: [] });
  await changing;
  changed.resolve();
  await expect.poll(() => order.get().isFetchingOrders).toBe(false);
  const own = workspace.customers.get("customer-2")?.orders.map(({ number }) => `order-${number}`);
  expect(order.get().allOrdersDetails.map(({ id }) => id)).toEqual(own);
});

test("linked products that could not be loaded stay when others are chosen", async () => {
  const mug = { itemId: "7", itemLabel: "Mug" };
  workspace.details.set(REGULAR, { products: [mug] });
  demo.commands.fault({ operation: "getProductsInforOfConversation", status: 400 });
  const { order, updateConversationProducts } = await loaded();
  expect(order.get().conversationProducts).toEqual([]);
  // The mug was not on screen, so its absence from the new list is no wish to unlink it, and it is
  // kept behind the vase.
  expect(await updateConversationProducts([{ id: "8", name: "Vase" }])).toBe(true);
  expect(order.get().conversationProducts.map(({ name }) => name)).toEqual(["Vase", "Mug"]);
  // The same list means something else now: the mug was shown and has been left out, so one
  // product remains stored.
  expect(await updateConversationProducts([{ id: "8", name: "Vase" }])).toBe(true);
  expect(workspace.details.get(REGULAR)?.products).toHaveLength(1);
});

test("products that a colleague has linked meanwhile stay, and those unlinked stay away", async () => {
  const [mug, vase] = [
    { itemId: "7", itemLabel: "Mug" },
    { itemId: "8", itemLabel: "Vase" },
  ];
  workspace.details.set(REGULAR, { products: [mug] });
  const { order, updateConversationProducts } = await loaded();
  workspace.details.set(REGULAR, { products: [mug, vase] });
  // Shown was the mug, stored are mug and vase, chosen is the rug. The mug was seen and left out,
  // so it goes; the vase was not seen, so it stays. That makes rug and vase.
  await updateConversationProducts([{ id: "9", name: "Rug" }]);
  const names = () => order.get().conversationProducts.map(({ name }) => name);
  expect(names()).toEqual(["Rug", "Vase"]);

  const opened = order.get().conversationProducts;
  workspace.details.set(REGULAR, { products: [vase] });
  // When the choosing began there were rug and vase, and the rug has been unlinked since. Though
  // it is still in the new list, it was not newly chosen and stays away. The mug is new and is
  // added.
  await updateConversationProducts([...opened, { id: "7", name: "Mug" }], opened);
  expect(names()).toEqual(["Vase", "Mug"]);
});

test("products are saved with the order that is linked by then, also where it was not seen", async () => {
  const link = (id: string) =>
    workspace.details.set(REGULAR, { order: { orderDbId: id, orderId: 1, appClientId: "store" } });
  link("order-1");
  demo.commands.fault({ operation: "getOrderInfoOfConversation", status: 400 });
  const { updateConversationProducts } = await loaded();
  // The load missed the link, yet the save names `order-1`: the linked order is read again before
  // products are saved.
  await updateConversationProducts([{ id: "8", name: "Vase" }]);
  expect(savedOrders().at(-1)).toMatchObject({ orderId: 1, orderDbId: "order-1" });
  link("order-2");
  await updateConversationProducts([{ id: "9", name: "Rug" }]);
  expect(savedOrders().at(-1)).toMatchObject({ orderDbId: "order-2" });

  const { length } = savedOrders();
  // If that read fails, nothing may be sent, since the products could be saved with the wrong
  // order.
  demo.commands.fault({ operation: "getOrderInfoOfConversation", status: 400 });
  expect(await updateConversationProducts([{ id: "7", name: "Mug" }])).toBe(false);
  expect(savedOrders()).toHaveLength(length);
});

test("products chosen from an order do not link it", async () => {
  workspace.details.set(REGULAR, {});
  const { order, updateConversationProducts } = await loaded();
  // The topics are read for the customer's first order here, but the save must carry empty order
  // ids, or choosing products would link it.
  expect(order.get().topicsOrder).toBeDefined();
  await updateConversationProducts([{ id: "8", name: "Vase" }]);
  expect(savedOrders().at(-1)).toMatchObject({ orderId: "", orderDbId: "" });
});

test("a second press sends nothing, and products wait for the order that is being linked", async () => {
  workspace.details.set(REGULAR, {});
  const { order, ...operations } = await loaded();
  const [first] = order.get().allOrdersDetails;
  if (!first) throw new Error("There are no orders");
  const before = savedOrders().length;
  // All three start without waiting. The second press yields true although it sends nothing, and
  // the products are sent after the link, with the id of the new order. So there are two requests,
  // not three.
  const outcomes = await Promise.all([
    operations.changeConversationOrder(first),
    operations.changeConversationOrder(first),
    operations.updateConversationProducts([{ id: "8", name: "Vase" }]),
  ]);
  expect(outcomes).toEqual([true, true, true]);
  const sent = savedOrders().slice(before);
  expect(sent.map(({ orderDbId }) => orderDbId)).toEqual([first.id, first.id]);
  expect(sent.at(-1)).toMatchObject({ updateFields: "products" });
});

test("a refused change is told, and leaves everything as it was", async () => {
  const { order, ...operations } = await loaded();
  const before = order.get();
  const other = before.allOrdersDetails.find(({ id }) => id !== before.linkedOrder?.id);
  if (!other) throw new Error("There are no orders");
  // One refusal for each of the three changes below. They leave a single message, and the state
  // equals the one from before.
  demo.commands.fault({ operation: "updateOrderInConversation", times: 3, status: 500 });
  expect([
    await operations.changeConversationOrder(other),
    await operations.removeConversationOrder(),
    await operations.updateConversationProducts([{ id: "1" }]),
  ]).toEqual([false, false, false]);
  expect(order.get()).toEqual(before);
  expect(told()).toEqual(["Something went wrong. Please try again later."]);
});

test("a colleague's link is seen before the next change, and a lost answer is no failure", async () => {
  workspace.details.set(REGULAR, {});
  const { order, ...operations } = await loaded();
  const [first, second] = order.get().allOrdersDetails;
  if (!first || !second) throw new Error("There are too few orders");
  const stored = { orderDbId: second.id, appClientId: second.appClientId };
  workspace.details.set(REGULAR, { order: stored });
  await operations.catchUpOrder();
  const linked = { linkedOrder: { id: second.id }, topicsOrder: { order: { id: second.id } } };
  expect(order.get()).toMatchObject(linked);
  // A failed read says nothing about the link, so the order shown before stays.
  demo.commands.fault({ operation: "getOrderInfoOfConversation", status: 400 });
  await operations.catchUpOrder();
  expect(order.get()).toMatchObject(linked);

  // The service carries out each change, but its answer is lost. The changes still yield true, and
  // no message of failure is told.
  demo.commands.fault({ operation: "updateOrderInConversation", times: 3, drop: "answer" });
  expect(await operations.changeConversationOrder(first)).toBe(true);
  expect(order.get().linkedOrder?.id).toBe(first.id);
  expect(await operations.updateConversationProducts([{ id: "8", name: "Vase" }])).toBe(true);
  expect(await operations.removeConversationOrder()).toBe(true);
  expect(order.get().linkedOrder).toBeUndefined();
  expect(told()).toEqual([]);
});

test("a linked order that cannot be read is still the linked one", async () => {
  const stored = { orderDbId: "order-1", orderId: 1, appClientId: "store-tidewick" };
  workspace.details.set(REGULAR, { order: stored });
  demo.commands.fault({ operation: "orders", status: 500, times: 1 });
  const { order, knowledgeBase } = await loaded();
  const { linkedOrder, topicsOrder } = order.get();
  // Made from what is stored with the conversation: `orderDbId` becomes `id` and `orderId` becomes
  // `orderNumber`. It has no values for topics, so `topicsOrder` stays empty and the order topics
  // are left out.
  expect(linkedOrder).toMatchObject({ id: "order-1", orderNumber: 1 });
  expect(topicsOrder).toBeUndefined();
  const { allScenarios } = knowledgeBase.get();
  expect(allScenarios.every(({ blockType }) => blockType !== "ORDER")).toBe(true);
});

test("pages of orders come one at a time, and again after a failure", async () => {
  const { order, loadMoreOrders } = await loaded();
  // Presses twice, where the second press falls into the running request and must not send
  // another. Yields the number of orders once the fetching has ended.
  const settled = async () => {
    loadMoreOrders();
    loadMoreOrders();
    await expect.poll(() => order.get().isFetchingOrders).toBe(false);
    return order.get().allOrdersDetails.length;
  };
  demo.commands.fault({ operation: "orders", status: 403, times: 1 });
  // A page holds two orders. The refused request leaves the two from the load, and the next one
  // brings the count to four.
  expect([await settled(), await settled()]).toEqual([2, 4]);
  const pages = asked("orders").flatMap((sent) => Reflect.get(sent, "page") ?? []);
  // Page 1 comes from the load, the first 2 was refused, and the second 2 asks for the same page
  // again. A failure must not move the count on, or two orders would be skipped.
  expect(pages).toEqual([1, 2, 2]);
  loadMoreOrders();
  expect(told()).toContain("No more orders to load");
});
