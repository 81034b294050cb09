/*
 * Runs the knowledge base of a demo conversation against a demo service. The tests change its data
 * in `workspace` and use `demo.commands` to make requests fail, lose their answer or wait.
 * `loaded` opens a conversation and waits for its first load; the tests then call operations and
 * look at the state, the requests and the messages. What is written straight to `workspace` plays
 * a colleague's change, which the open conversation does not learn of until it reads again.
 */
import { setTimeout } from "node:timers/promises";
import { expect, onTestFinished, test, vi } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { asked, open, told, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";
import type { KnowledgePart } from "./knowledgeState";

/** Its customer has four orders. */
const REGULAR = "conversation-9";

/**
 * `loading` can be checked before the wait because `load` runs synchronously up to its first
 * request.
 */
async function loaded(id: string, fields?: Partial<ConversationRecord>) {
  const conversation = open({ id, ...fields });
  const { knowledgeBase } = conversation;
  const loading = knowledgeBase.load();
  expect(knowledgeBase.get().loading).toBe(true);
  await loading;
  return { conversation, knowledgeBase, ...knowledgeBase.operations };
}

test("without a customer, and without orders, the general topics are there", async () => {
  workspace.customers.get("customer-2")?.orders.splice(0);
  for (const fields of [{}, { creator: undefined }]) {
    // Otherwise the second pass would still count the requests of the first.
    demo.requests.length = 0;
    const { knowledgeBase, conversation } = await loaded("conversation-2", fields);
    const { allScenarios, agentFavouritesScenarios } = knowledgeBase.get();
    expect(new Set(allScenarios.map(({ blockType }) => blockType))).toEqual(
      new Set(["HELPANDSUPPORT"]),
    );
    expect(agentFavouritesScenarios).toHaveLength(1);
    conversation.order.operations.loadMoreOrders();
    expect(told()).toContain("No more orders to load");
    // `in` looks for the key and not for its value, so this holds for the pass with `creator:
    // undefined`: without a customer there is nobody to ask orders for.
    if ("creator" in fields) expect(asked("orders")).toEqual([]);
  }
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
    const { knowledgeBase, conversation } = await loaded(REGULAR);
    expect(knowledgeBase.get().unread).toEqual([missed]);
    demo.commands.calm();
    await knowledgeBase.load();
    expect(knowledgeBase.get()).toMatchObject({ loading: false, unread: [] });
    expect(conversation.order.get()).toMatchObject({
      linkedOrder: { id: "order-1" },
      conversationProducts: [{ name: "Mug" }],
      allOrdersCount: 4,
    });
    expect(knowledgeBase.get().allScenarios).not.toEqual([]);
    // Nothing is unread by now, so a third `load` returns before it sends anything.
    const { length } = demo.requests;
    await knowledgeBase.load();
    expect(demo.requests).toHaveLength(length);
  },
);

test("a topic is set for the forms and the list too", async () => {
  const { knowledgeBase, conversation, ...operations } = await loaded(REGULAR);
  const { selectScenario, removeScenario, catchUpTopic } = operations;
  const topic = knowledgeBase.get().allScenarios.at(-1);
  if (!topic) throw new Error("There are no topics");
  const { scenarioId, scenarioName } = topic;
  await selectScenario(topic);
  expect(conversation.get().conversationDetails).toMatchObject({ scenarioId, scenarioName });
  // The save fails, and the stored topic, read again, is still the old one and not the empty one
  // asked for. So this counts as a failure.
  demo.commands.fault({ operation: "updateConversationScenario", status: 500 });
  expect(await removeScenario()).toBe(false);
  expect(conversation.get().conversationDetails).toMatchObject({ scenarioId, scenarioName });
  // A colleague sets another.
  const other = { scenarioId: "topic-care", scenarioName: "Care instructions" };
  Object.assign(workspace.conversations.get(REGULAR) ?? {}, other);
  await catchUpTopic();
  expect(conversation.get().conversationDetails).toMatchObject(other);
  // Here the service does remove the topic and just the answer is lost. Reading again finds an
  // empty `scenarioId`, the very one to be saved, so the removal succeeds.
  demo.commands.fault({ operation: "updateConversationScenario", drop: "answer" });
  expect(await removeScenario()).toBe(true);
  expect(conversation.get().conversationDetails).toMatchObject({ scenarioId: "" });
  expect(told()).toEqual([
    "Topic updated",
    "Something went wrong. Please try again later.",
    "Topic removed",
  ]);
});

test.each([false, true])(
  "nobody waits long for a colleague's topic, and it comes late unless one is chosen: %o",
  async (isChosen) => {
    const { knowledgeBase, conversation, selectScenario, catchUpTopic } = await loaded(REGULAR);
    const [topic] = knowledgeBase.get().allScenarios;
    if (!topic) throw new Error("There are no topics");
    await selectScenario(topic);
    const colleagues = { scenarioId: "topic-care", scenarioName: "Care instructions" };
    Object.assign(workspace.conversations.get(REGULAR) ?? {}, colleagues);
    const { promise: until, resolve: answer } = Promise.withResolvers<void>();
    demo.commands.fault({ operation: "getConversationById", until });

    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    onTestFinished(() => void vi.useRealTimers());
    const isOpen = catchUpTopic();
    // The read is still held back here, so `isOpen` can settle only if the catching up stops
    // waiting within these five seconds.
    await vi.advanceTimersByTimeAsync(5000);
    await isOpen;
    vi.useRealTimers();
    // The same again is a choice, too.
    if (isChosen) await selectScenario(topic);
    // Lets the held read come back with the colleague's topic. Where the same topic was chosen
    // again, its id is what it was when the read began, so the newer turn taken by `saveTopic` is
    // what keeps the late answer out.
    answer();
    // Long enough for an older state to come back.
    await setTimeout(100);
    const { scenarioId } = isChosen ? topic : colleagues;
    await expect.poll(() => conversation.get().conversationDetails.scenarioId).toBe(scenarioId);
  },
);
