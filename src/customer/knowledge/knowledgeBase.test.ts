import { expect, test } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { OrderRecord } from "@/foundation/records/order";
import { asked, open, told, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";
import type { KnowledgePart } from "./knowledgeState";

const GENERIC_ERROR = "Something went wrong. Please try again later.";
const REGULAR = "conversation-9";
const WITHOUT_ORDERS = "conversation-2";

const ordersOf = (conversationId: string) => {
  const creatorId = workspace.conversations.get(conversationId)?.creator?.id;
  const customer = [...workspace.customers.values()].find(({ id }) => id === creatorId);
  if (!customer) throw new Error(`Nobody has written ${conversationId}`);
  return customer.orders;
};
const placed = [...workspace.customers.values()].flatMap(({ orders }) => orders);
ordersOf(REGULAR).splice(0, Infinity, ...placed.slice(0, 5));
ordersOf(WITHOUT_ORDERS).length = 0;

async function loaded(id: string, fields?: Partial<ConversationRecord>) {
  const conversation = open({ id, ...fields });
  const { knowledgeBase } = conversation;
  const loading = knowledgeBase.load();
  expect(knowledgeBase.get().loading).toBe(true);
  await loading;
  return { conversation, knowledgeBase, ...knowledgeBase.operations };
}

const names = (orders: OrderRecord[]) => orders.map(({ id }) => id);
const savedOrders = () =>
  asked("updateOrderInConversation").map((sent) => JSON.parse(Reflect.get(sent, "orderData")));
const linked = (id: string) => workspace.details.get(id);

test("a customer's first order is read for the topics, and is no linked one", async () => {
  const { knowledgeBase } = await loaded(REGULAR);
  const { conversationOrderDetails, allOrdersDetails, ...state } = knowledgeBase.get();
  expect(state).toMatchObject({ loading: false, allOrdersCount: 5 });
  expect(state.linkedOrder).toBeUndefined();
  expect(conversationOrderDetails).toBe(allOrdersDetails[0]);
  expect(state.allScenarios.map(({ blockType }) => blockType)).toContain("ORDER");
  expect(state.agentFavouritesScenarios).toHaveLength(2);
});

test("without a customer, and without orders, the general topics are there", async () => {
  for (const fields of [{}, { creator: undefined }]) {
    demo.requests.length = 0;
    const { knowledgeBase, loadMoreOrders } = await loaded(WITHOUT_ORDERS, fields);
    const { allScenarios, conversationOrderDetails } = knowledgeBase.get();
    expect(new Set(allScenarios.map(({ blockType }) => blockType))).toEqual(
      new Set(["HELPANDSUPPORT"]),
    );
    expect(conversationOrderDetails).toBe("");
    loadMoreOrders();
    expect(told()).toContain("No more orders to load");
    if ("creator" in fields) expect(asked("orders")).toEqual([]);
  }
});

test("an order and its products are linked, read again at the next opening, and unlinked", async () => {
  const first = await loaded(REGULAR);
  const [, order] = first.knowledgeBase.get().allOrdersDetails;
  if (!order) throw new Error("The customer has one order only");
  expect(await first.changeConversationOrder(order)).toBe(true);
  expect(first.knowledgeBase.get()).toMatchObject({
    linkedOrder: { id: order.id },
    conversationOrderDetails: { id: order.id },
    orderValues: { orderNumber: expect.anything() },
    updatingOrder: false,
  });
  const products = [
    { id: 7, name: "Mug", price: "4.50", imageURL: ["mug.png"], productId: "p7" },
    { itemId: "8", itemLabel: "Vase", price: 3 },
  ];
  expect(await first.updateConversationProducts(products)).toBe(true);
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

  const again = await loaded(REGULAR);
  expect(again.knowledgeBase.get()).toMatchObject({
    linkedOrder: { id: order.id },
    conversationProducts: [
      { id: "7", name: "Mug" },
      { id: "8", name: "Vase" },
    ],
  });
  await again.removeConversationOrder();
  const { linkedOrder, conversationOrderDetails, orderValues } = again.knowledgeBase.get();
  expect([linkedOrder, conversationOrderDetails, orderValues]).toEqual([undefined, "", undefined]);
  expect(savedOrders().at(-1)).toEqual({
    orderId: "",
    orderDbId: "",
    appClientId: "",
    selectedItems: "",
    updateFields: "deleteOrder",
  });
});

test("after a change of its order, a topic names the new address", async () => {
  const { knowledgeBase } = await loaded(REGULAR);
  const [order] = ordersOf(REGULAR);
  const address = () => knowledgeBase.get().orderValues?.orderShippingAddress1;
  const before = address();
  const shipTo = { firstName: "", lastName: "", extra: "", city: "", state: "", country: "" };
  Object.assign(order ?? {}, { shipTo: { ...shipTo, street: "7 Harbour Steps", postcode: "" } });
  const refreshing = knowledgeBase.refreshOrder();
  expect([before, address()]).toEqual([expect.stringMatching(/./), undefined]);
  await refreshing;
  expect(address()).toBe("7 Harbour Steps");
});

test("a conversation that goes to another customer keeps none of the first one's orders", async () => {
  const { conversation, knowledgeBase } = await loaded(REGULAR);
  const { creator } = workspace.conversations.get(WITHOUT_ORDERS) ?? {};
  conversation.patch({ creator });
  const changing = knowledgeBase.changeCustomer();
  const nothing = { conversationOrderDetails: "", orderValues: undefined, allOrdersDetails: [] };
  expect(knowledgeBase.get()).toMatchObject(nothing);
  await changing;
  expect(knowledgeBase.get()).toMatchObject({ ...nothing, loading: false });
});

test("linked products that could not be loaded stay when others are chosen", async () => {
  const mug = { itemId: "7", itemLabel: "Mug" };
  workspace.details.set(REGULAR, { products: [mug] });
  demo.commands.fault({ operation: "getProductsInforOfConversation", status: 400 });
  const { knowledgeBase, updateConversationProducts } = await loaded(REGULAR);
  expect(knowledgeBase.get().conversationProducts).toEqual([]);
  expect(await updateConversationProducts([{ id: "8", name: "Vase" }])).toBe(true);
  expect(knowledgeBase.get().conversationProducts.map(({ name }) => name)).toEqual(["Vase", "Mug"]);
  expect(await updateConversationProducts([{ id: "8", name: "Vase" }])).toBe(true);
  expect(linked(REGULAR)?.products).toHaveLength(1);
});

test("products that a colleague has linked meanwhile stay, and those unlinked stay away", async () => {
  const [mug, vase] = [
    { itemId: "7", itemLabel: "Mug" },
    { itemId: "8", itemLabel: "Vase" },
  ];
  workspace.details.set(REGULAR, { products: [mug] });
  const { knowledgeBase, updateConversationProducts } = await loaded(REGULAR);
  workspace.details.set(REGULAR, { products: [mug, vase] });
  await updateConversationProducts([{ id: "9", name: "Rug" }]);
  const names = () => knowledgeBase.get().conversationProducts.map(({ name }) => name);
  expect(names()).toEqual(["Rug", "Vase"]);

  const opened = knowledgeBase.get().conversationProducts;
  workspace.details.set(REGULAR, { products: [vase] });
  await updateConversationProducts([...opened, { id: "7", name: "Mug" }], opened);
  expect(names()).toEqual(["Vase", "Mug"]);
});

test("products are saved with the order that is linked by then, also where it was not seen", async () => {
  const link = (id: string) =>
    workspace.details.set(REGULAR, { order: { orderDbId: id, orderId: 1, appClientId: "store" } });
  link("order-1");
  demo.commands.fault({ operation: "getOrderInfoOfConversation", status: 400 });
  const { updateConversationProducts } = await loaded(REGULAR);
  await updateConversationProducts([{ id: "8", name: "Vase" }]);
  expect(savedOrders().at(-1)).toMatchObject({ orderId: 1, orderDbId: "order-1" });
  link("order-2");
  await updateConversationProducts([{ id: "9", name: "Rug" }]);
  expect(savedOrders().at(-1)).toMatchObject({ orderDbId: "order-2" });

  const { length } = savedOrders();
  demo.commands.fault({ operation: "getOrderInfoOfConversation", status: 400 });
  expect(await updateConversationProducts([{ id: "7", name: "Mug" }])).toBe(false);
  expect(savedOrders()).toHaveLength(length);
});

test("products chosen from an order do not link it", async () => {
  workspace.details.set(REGULAR, {});
  const { knowledgeBase, updateConversationProducts } = await loaded(REGULAR);
  expect(knowledgeBase.get().conversationOrderDetails).not.toBe("");
  await updateConversationProducts([{ id: "8", name: "Vase" }]);
  expect(savedOrders().at(-1)).toMatchObject({ orderId: "", orderDbId: "" });
});

test("a second press sends nothing, and products wait for the order that is being linked", async () => {
  workspace.details.set(REGULAR, {});
  const { knowledgeBase, ...operations } = await loaded(REGULAR);
  const [order] = knowledgeBase.get().allOrdersDetails;
  if (!order) throw new Error("There are no orders");
  const before = savedOrders().length;
  const outcomes = await Promise.all([
    operations.changeConversationOrder(order),
    operations.changeConversationOrder(order),
    operations.updateConversationProducts([{ id: "8", name: "Vase" }]),
  ]);
  expect(outcomes).toEqual([true, true, true]);
  const sent = savedOrders().slice(before);
  expect(sent.map(({ orderDbId }) => orderDbId)).toEqual([order.id, order.id]);
  expect(sent.at(-1)).toMatchObject({ updateFields: "products" });
});

test.each<[Parameters<typeof demo.commands.fault>[0], missed: KnowledgePart]>([
  [{ path: "helpdesk-agent/scenarios" }, "topics"],
  [{ path: "helpdesk-agent/customerportal" }, "topics"],
  [{ operation: "getOrderInfoOfConversation" }, "order"],
  [{ operation: "orders" }, "orders"],
  [{ operation: "ordersCountByUID" }, "orders"],
  [{ operation: "getProductsInforOfConversation" }, "product"],
])(
  "what is kept away by a failure of %o is told, comes with the next call, and is asked for no more",
  async (asked, missed) => {
    const order = { orderDbId: "order-1", orderId: 1, appClientId: "store-tidewick" };
    workspace.details.set(REGULAR, { order, products: [{ itemId: "7", itemLabel: "Mug" }] });
    demo.commands.fault({ ...asked, times: Infinity, status: 400 });
    const { knowledgeBase } = await loaded(REGULAR);
    expect(knowledgeBase.get().unread).toEqual([missed]);
    demo.commands.calm();
    await knowledgeBase.load();
    expect(knowledgeBase.get()).toMatchObject({
      loading: false,
      unread: [],
      linkedOrder: { id: "order-1" },
      conversationProducts: [{ name: "Mug" }],
      allOrdersCount: 5,
    });
    expect(knowledgeBase.get().allScenarios).not.toEqual([]);
    const { length } = demo.requests;
    await knowledgeBase.load();
    expect(demo.requests).toHaveLength(length);
  },
);

test("a refused change is told, and leaves everything as it was", async () => {
  const { knowledgeBase, conversation, ...operations } = await loaded(REGULAR);
  const before = knowledgeBase.get();
  const [order] = before.allOrdersDetails;
  const [topic] = before.allScenarios;
  if (!order || !topic) throw new Error("Nothing to link");
  demo.commands.fault({ operation: "updateOrderInConversation", times: 3, status: 500 });
  demo.commands.fault({ operation: "updateConversationScenario", times: 2, status: 500 });
  const { scenarioId } = conversation.get().conversationDetails;
  expect([
    await operations.changeConversationOrder(order),
    await operations.removeConversationOrder(),
    await operations.updateConversationProducts([{ id: "1" }]),
    await operations.selectScenario(topic),
    await operations.removeScenario(),
  ]).toEqual([false, false, false, false, false]);
  expect(knowledgeBase.get()).toEqual(before);
  expect(conversation.get().conversationDetails.scenarioId).toBe(scenarioId);
  expect(told()).toEqual([GENERIC_ERROR]);
});

test("a linked order that cannot be read is still the linked one", async () => {
  const order = { orderDbId: "order-1", orderId: 1, appClientId: "store-tidewick" };
  workspace.details.set(REGULAR, { ...linked(REGULAR), order });
  demo.commands.fault({ operation: "orders", status: 500, times: 1 });
  const { knowledgeBase } = await loaded(REGULAR);
  const { linkedOrder, conversationOrderDetails, allScenarios } = knowledgeBase.get();
  expect(linkedOrder).toMatchObject({ id: "order-1", orderNumber: 1 });
  expect(conversationOrderDetails).toBe("");
  expect(allScenarios.every(({ blockType }) => blockType !== "ORDER")).toBe(true);
});

test("a topic is set for the forms and the list too", async () => {
  const { knowledgeBase, conversation, selectScenario, removeScenario } = await loaded(REGULAR);
  const topic = knowledgeBase.get().allScenarios.at(-1);
  if (!topic) throw new Error("There are no topics");
  const { scenarioId, scenarioName } = topic;
  await selectScenario(topic);
  expect(conversation.get().conversationDetails).toMatchObject({ scenarioId, scenarioName });
  await removeScenario();
  expect(conversation.get().conversationDetails).toMatchObject({ scenarioId: "" });
  expect(told()).toEqual(["Topic updated", "Topic removed"]);
});

test("pages of orders come one at a time, and again after a failure", async () => {
  const { knowledgeBase, loadMoreOrders } = await loaded(REGULAR);
  const first = names(knowledgeBase.get().allOrdersDetails);
  const settled = async () => {
    loadMoreOrders();
    loadMoreOrders();
    await expect.poll(() => knowledgeBase.get().isFetchingOrders).toBe(false);
    return names(knowledgeBase.get().allOrdersDetails).length;
  };
  demo.commands.fault({ operation: "orders", status: 403, times: 1 });
  expect(await settled()).toBe(first.length);
  expect(await settled()).toBeGreaterThan(first.length);
  const pages = asked("orders").flatMap((sent) => Reflect.get(sent, "page") ?? []);
  expect(pages).toEqual([1, 2, 2]);
});
