/*
 * Plays merges of conversations against the demo service and checks where unsent drafts and failed
 * replies end up. Conversations of one customer are opened, one of them is merged by live event,
 * during an outage or without any notice, and the test waits for the store's successors entry of
 * the one that is gone. That entry is the id of the conversation that took over, an empty string
 * where there is none, and undefined while nothing has been found out. The tests share one store
 * and one workspace, so visit() makes up a new customer at each call.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { asked, drained, open, store, type, workspace, written } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { askAfterUnsent, customerOf, mergeConversations } = await import(
  "@/store/conversations/merging"
);
const { conversationOpened } = await import("@/store/editor/drafts");
const { ownerOf } = await import("@/store/editor/owner");
const { unsentByConversation } = await import("@/store/editor/unsent");
const { refreshData } = await import("@/store/session/systemSlice");
const { sendConversationMessage } = await import("../sending/sendConversationMessage");
const { beginVisit } = await import("./visit");

const merging = (master: string, ...others: string[]) =>
  demo.commands.colleagueMerges({ conversationId: master, others });
const successor = (id: string) => store.getState().conversations.successors[id];

/** Conversations of one customer who has no others. */
function visit(count: number) {
  // The random id keeps conversations of other tests from counting as this customer's: a search
  // for the successor may find only those opened here.
  const customer = { creatorId: `customer-${Math.random()}`, cookieId: "", type: "email" };
  const creator = { id: customer.creatorId, type: "user", firstName: "Nell" };
  return Array.from({ length: count }, () => {
    const conversation = open({ ...customer, creator });
    const { id, get } = conversation;
    const owner = ownerOf(store.getState());
    store.dispatch(
      conversationOpened({ owner, id, customer: customerOf(get().conversationDetails) }),
    );
    return conversation;
  });
}

/** A text in the composer and a reply that has failed. */
async function write(conversation: ReturnType<typeof open>) {
  // The fault has to be set before sending: the refused request is what turns the reply into a
  // failed message. The draft is typed once the queue has drained, so both kinds of unsent text
  // exist when the caller goes on.
  demo.commands.fault({ operation: "createMessage", status: 400 });
  await sendConversationMessage(conversation, written("Failed"));
  await drained(conversation.id);
  type(conversation.id, "Begun");
}

/**
 * Drafts come before messages, so after write() this gives ["Begun", "Failed"], although "Failed"
 * was written first. A conversation with nothing unsent gives an empty list.
 */
function textsIn({ id }: { id: string }) {
  const { drafts = [], messages = [] } = unsentByConversation(store.getState()).get(id) ?? {};
  return [
    ...drafts.map(([, { htmlValue }]) => htmlValue),
    ...messages.map(({ messageDetails }) => Reflect.get(messageDetails, "mediaValue")),
  ];
}

beforeEach(async () => {
  // Callbacks handed to this stub never run, so work put off to the next frame stays undone unless
  // a test installs another stub.
  vi.stubGlobal("requestAnimationFrame", () => {});
  // After an outage.
  await vi.waitFor(() => expect(demo.commands.listeners()).toBe(1));
});

// The two functions of a row run right before and right after the merge. With the network down the
// event cannot be heard, so the second row has to ask the service once it is back.
test.each([
  ["that a colleague has made is heard", () => {}, () => {}],
  [
    "during an outage is found out afterwards",
    () => demo.commands.network({ up: false }),
    () => {
      demo.commands.network({ up: true });
      store.dispatch(askAfterUnsent());
    },
  ],
])(
  "a merge %s, and the texts are the customer's other conversation's",
  async (_, before, after) => {
    const [kept, left, closed] = visit(3) as [
      ReturnType<typeof open>,
      ...ReturnType<typeof open>[],
    ];
    if (!left || !closed) throw new Error("There are too few conversations");
    // Closed at the service only. It belongs to the same customer and is still not to be picked as
    // the successor in place of the open one.
    Object.assign(workspace.conversations.get(closed.id) ?? {}, { status: "CLOSED" });
    await write(left);
    before();
    merging(kept.id, left.id);
    after();
    await vi.waitFor(() => expect(successor(left.id)).toBe(kept.id));
    // Both sides are compared, so a text that was copied and not moved would fail here too.
    expect([textsIn(left), textsIn(kept)]).toEqual([[], ["Begun", "Failed"]]);
  },
);

test.each<[string, (left: ReturnType<typeof open>) => unknown]>([
  ["it is opened", () => {}],
  [
    "the connection is back",
    async ({ get }) => {
      await vi.waitFor(() => expect(get().isSettled).toBe(true));
      store.dispatch(refreshData());
    },
  ],
  ["a reply fails", (left) => sendConversationMessage(left, written("Hi"))],
])("a merge that nobody has heard of is found out when %s", async (when, act) => {
  // For the failing reply no frame callback runs, so nothing that the visit puts off to a frame
  // can find the merge first. The other cases let such callbacks run.
  vi.stubGlobal("requestAnimationFrame", when === "a reply fails" ? () => {} : setImmediate);
  const [left, kept] = visit(2);
  if (!left || !kept) throw new Error("There are too few conversations");
  // Deleting the record straight from the workspace sends no event, unlike merging().
  const merge = () => workspace.conversations.delete(left.id);
  if (when !== "the connection is back") merge();
  const leave = beginVisit(left, store.subscribe);
  if (when === "the connection is back") {
    // The conversation must still be there when opening it asks for the record. Deleted sooner, it
    // would be found out by the opening and not by the refresh.
    await vi.waitFor(() => expect(asked("getConversationById")).toHaveLength(1));
    merge();
  }
  await act(left);
  await vi.waitFor(() => expect(successor(left.id)).toBe(kept.id));
  leave();
});

test("a merge that nobody has heard of is told from the customer's next conversation", async () => {
  const [left, kept] = visit(2);
  if (!left || !kept) throw new Error("There are too few conversations");
  type(left.id, "Begun");
  demo.commands.network({ up: false });
  merging(kept.id, left.id);
  const { creatorId, cookieId, creator } = kept.get().conversationDetails;
  // Opened after the merge and left open, while the true successor is closed below. Being open is
  // therefore not enough to receive the texts.
  const next = Array.from({ length: 5 }, () => open({ creatorId, cookieId, creator }));
  Object.assign(workspace.conversations.get(kept.id) ?? {}, { status: "CLOSED" });
  demo.commands.network({ up: true });
  await store.dispatch(askAfterUnsent());
  await vi.waitFor(() => expect(successor(left.id)).toBeDefined());
  expect([textsIn(kept), next.flatMap(textsIn)]).toEqual([["Begun"], []]);
});

test("where the customer has no other conversation, the texts stay until the agent has them", async () => {
  const [left] = visit(1);
  if (!left) throw new Error("There is no conversation");
  await write(left);
  workspace.conversations.delete(left.id);
  await store.dispatch(askAfterUnsent());
  // The empty string says that the look-up is done and no successor exists. The texts stay in the
  // store, as nothing else holds them.
  await vi.waitFor(() => expect(successor(left.id)).toBe(""));
  expect(textsIn(left)).toEqual(["Begun", "Failed"]);
});

test("a failed look changes nothing", async () => {
  const [left] = visit(2);
  if (!left) throw new Error("There is no conversation");
  type(left.id, "Begun");
  // A refused request does not prove that the conversation is gone, so no successor may be noted,
  // not even an empty one.
  demo.commands.fault({ operation: "getConversationById", status: 400 });
  await store.dispatch(askAfterUnsent());
  expect([successor(left.id), textsIn(left)]).toEqual([undefined, ["Begun"]]);
});

test("a colleague's merge is heard during one's own, and found out where it was faster", async () => {
  const [master, left, kept] = visit(3);
  const [other, successorOfOther] = visit(2);
  if (!master || !left || !kept || !other || !successorOfOther)
    throw new Error("There are too few");
  type(left.id, "Begun");
  const answer = Promise.withResolvers<void>();
  // The agent's own merge hangs until the promise is resolved and is then refused, which leaves
  // time for a colleague's merges in between.
  demo.commands.fault({ operation: "mergeConversations", until: answer.promise, status: 400 });
  const merge = store.dispatch(mergeConversations(master.get().conversationDetails, [left.id]));
  // The handler is attached at once, because the rejection comes before the test awaits it and
  // would otherwise count as unhandled.
  const failure = merge.catch((reason: unknown) => reason);
  await vi.waitFor(() => expect(asked("mergeConversations")).toHaveLength(1));
  merging(successorOfOther.id, other.id);
  await vi.waitFor(() => expect(successor(other.id)).toBe(successorOfOther.id));
  // Takes both conversations of the pending merge into a third one, so the text has to follow to
  // that one and not to the master the agent chose.
  merging(kept.id, left.id, master.id);
  answer.resolve();
  expect(await failure).toBeDefined();
  await vi.waitFor(() => expect(textsIn(kept)).toEqual(["Begun"]));
});

test("an own merge takes along what is unsent, and leaves out what a colleague has closed", async () => {
  const [master, left, closed] = visit(3);
  if (!master || !left || !closed) throw new Error("There are too few conversations");
  await write(left);
  type(closed.id, "Stays");
  demo.commands.colleagueChanges({ conversationId: closed.id, status: "CLOSED" });
  // The service carries out the merge, but its answer is lost. The merge must still resolve with
  // the master, and the check below allows one request only.
  demo.commands.fault({ operation: "mergeConversations", drop: "answer" });
  const merge = () =>
    store.dispatch(mergeConversations(master.get().conversationDetails, [left.id, closed.id]));
  expect(await merge()).toMatchObject({ id: master.id });
  expect(asked("mergeConversations")).toMatchObject([{ mergeableConversationIds: [left.id] }]);
  expect([textsIn(master), textsIn(closed)]).toEqual([["Begun", "Failed"], ["Stays"]]);
  // Nothing is left to be merged.
  await expect(merge()).rejects.toBeDefined();
});

test("texts for a visitor who has signed in since follow to the customer's conversation", async () => {
  const [kept] = visit(1);
  const creator = { id: "lead-1", type: "lead" };
  const chat = open({ type: "messenger", creatorId: creator.id, cookieId: "cookie-1", creator });
  const owner = ownerOf(store.getState());
  const customer = customerOf(chat.get().conversationDetails);
  // visit() is not used for this chat, so the store has to be told of its customer here.
  store.dispatch(conversationOpened({ owner, id: chat.id, customer }));
  await write(chat);
  const newCreator = kept?.get().conversationDetails.creator;
  const data = { cookieId: "cookie-1", newCreator };
  // The chat still belongs to a lead known by a cookie. This event gives it the customer of the
  // other conversation, and only then are the two merged.
  demo.commands.emit({ event: "CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID", data });
  merging(kept?.id ?? "", chat.id);
  await expect.poll(() => successor(chat.id)).toBe(kept?.id);
  expect(textsIn({ id: kept?.id ?? "" })).toEqual(["Begun", "Failed"]);
});
