/*
 * Runs whole visits to a conversation against the demo workspace and the real store, and compares
 * the timeline and the record with what they should be. A test changes the stored conversation
 * through the demo's commands or directly, and separately hands the matching live event to the
 * visit's handlers, so it decides what is heard, missed or heard late. All tests share one store
 * and one workspace. Each therefore starts a fresh conversation, and the visits it opened are
 * ended after it.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import type { MessageSendRequest } from "@/store/conversations/messageRequest";
import type { LiveEventHandlers } from "@/store/live/liveEvents";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * Static imports would be evaluated before this call, so the app's own modules are imported
 * dynamically, after the sign-in.
 */
const { store } = await signInToDemo();
const { init } = await import("@/store/startup/startup");
const { addToMessageQueue, discardFailedMessage } = await import(
  "@/store/conversations/sendMessage"
);
const { refreshData } = await import("@/store/session/systemSlice");
const { connectLiveEvents } = await import("@/store/live/connection");
const { OpenConversation } = await import("../openConversation");
const { getBlockEditorData } = await import("@/composer/sending/replyWindow");
const { catchUpAfterReconnect } = await import("./catchUp");
const { handlersFor } = await import("./events");
const { fetchMessages } = await import("./history");
const { refreshProperties } = await import("./properties");
const { beginVisit } = await import("./visit");
const { askForNewestMessages } = await import("@/store/conversations/newestMessages");

await store.dispatch(init());
afterAll(connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch));

const [workspace] = demo.state.workspaces;
const ends: (() => void)[] = [];
let id = "";
let record: ConversationRecord;

beforeEach(() => {
  // A visit waits for an animation frame before it settles; here setImmediate provides it.
  vi.stubGlobal("requestAnimationFrame", setImmediate);
  vi.spyOn(console, "log").mockImplementation(() => {});
  vi.spyOn(console, "error").mockImplementation(() => {});
  id = demo.commands.customerStarts({ text: "1" }).conversationId;
  // A copy, so that a test can change the stored conversation while the visit still opens with the
  // older record.
  record = structuredClone(workspace.conversations.get(id)) ?? { id };
  // Emptied last, so that starting the conversation does not count among the requests of the test.
  demo.requests.length = 0;
});
afterEach(() => {
  // Taking the ends out of the list leaves nothing over for the next test. A visit that the test
  // has already left is no trouble, as leaving twice does nothing.
  for (const end of ends.splice(0)) end();
  demo.commands.calm();
});

/** The test hands the live events over itself, so that it can lose some. */
function open(firstPage?: ReturnType<typeof askForNewestMessages>) {
  const conversation = new OpenConversation(record, store);
  // This already asks for the first page, so a test that wants something to happen during the load
  // does it before awaiting loaded().
  const leave = beginVisit(conversation, store.subscribe, firstPage);
  ends.push(leave);
  const items = () => conversation.get().messages;
  return {
    conversation,
    leave,
    items,
    live: handlersFor(conversation) as Required<LiveEventHandlers>,
    /** The oldest first, without the times of activities. */
    texts: () =>
      items()
        .map(({ text }) => text?.replace(/ on \w+ \d.*/, ""))
        .reverse()
        .join("|"),
    loaded: () => vi.waitFor(() => expect(conversation.get().loadingMessages).toBe(false)),
  };
}

/**
 * This row heads the timeline once the oldest page is in, so its presence also tells that nothing
 * earlier is left to load.
 */
const START = "This is the beginning of the conversation";
const customerWrites = (text: string) => demo.commands.customerWrites({ conversationId: id, text });
/**
 * The parenthesis belongs to the search: "getAllMessages(" does not count requests for
 * "getAllMessagesPaginated(".
 */
const requested = (field: string) =>
  demo.requests.filter(({ body }) => JSON.stringify(body)?.includes(`${field}(`)).length;

function reply(text: string): MessageSendRequest & { isPrivate: false } {
  // The conversation's id keeps this unique across tests. Two replies with the same text in one
  // test would share an id.
  const messageId = `own ${text} ${id}`;
  const messageDetails = {
    ...{ id: messageId, conversationId: id, createdAt: Date.now() + 29_762 },
    ...{ senderId: "agent-ann", senderType: "operator", type: "text", mediaType: "text" },
    ...{ mediaValue: text, isPending: true, status: "pending" },
  };
  return { conversationId: id, messageId, messageDetails, isPrivate: false, macroAttachments: [] };
}

/**
 * Waits until the message has left the queue, which it does after a failure as well as after a
 * success. The outcome has to be read from the item's status.
 */
async function settled({ messageId }: MessageSendRequest) {
  await vi.waitFor(() =>
    expect(store.getState().conversations.messageQueue[id]?.[messageId]).toBeUndefined(),
  );
}

test("pages come one at a time back to the start, and a failed one is asked for again", async () => {
  const all = Array.from({ length: 25 }, (_, i) => String(i + 1));
  // The conversation already opens with "1", so only 2 to 25 are written here.
  all.slice(1).forEach(customerWrites);
  const { conversation, texts, loaded } = open();
  // The visit is still loading its first page. This call must join that load, not start another,
  // hence the single request below.
  await fetchMessages(conversation);
  await loaded();
  expect(requested("getAllMessagesPaginated")).toBe(1);
  const firstPage = texts();
  expect(firstPage).toMatch(/\|24\|25$/);
  expect(firstPage).not.toContain(START);

  demo.commands.fault({ operation: "messages", status: 400 });
  await fetchMessages(conversation);
  // A failed page leaves the timeline as it was and is only marked, so that the next call can ask
  // for the same page again.
  expect(conversation.get().hasFailed).toBe(true);
  expect(texts()).toBe(firstPage);

  // The first of these repeats the page that failed. Should the start be reached before the fifth,
  // the calls that remain must add nothing: the comparison is with the exact list.
  for (let i = 0; i < 5; i++) await fetchMessages(conversation);
  expect(texts()).toBe([START, ...all].join("|"));
});

test("what comes between the tap and the first drawing is in the timeline", async () => {
  const early = askForNewestMessages(id);
  // This page is complete before "2" is written, and so cannot contain it.
  await early();
  customerWrites("2");
  const heard = () => store.getState().webhookEvent.eventType;
  // Waits until the store has heard the live event that ends the news of "2". The visit opens only
  // then, too late to hear of it itself.
  await vi.waitFor(() => expect(heard()).toBe("VIEWS_COUNT_CHANGED"));
  const { texts, loaded } = open(early);
  await loaded();
  expect(texts()).toBe([START, "1", "2"].join("|"));

  const inTime = open(askForNewestMessages(id));
  await inTime.loaded();
  expect(inTime.texts()).toBe(texts());
  // Two requests belong to the first visit, since the early page was out of date and had to be
  // asked for again. The visit that opened in time makes do with one.
  expect(requested("getAllMessagesPaginated")).toBe(3);
});

test("a colleague's reply that comes live while the page loads is shown once", async () => {
  const stored = demo.commands.colleagueWrites({ conversationId: id, text: "Hello" });
  const { live, texts, items, loaded } = open();
  // The announcement carries the id given by the colleague's app, while the page brings the same
  // message under the service's id. The two have to be recognized as one.
  live.conversation_new_message_added({ ...stored, id: "of the colleague's app" });
  await loaded();
  expect(texts()).toBe(`${START}|1|Hello`);
  // The item that came live stays, and has learned the service's id from the page.
  expect(items()[0]?.otherDetails?.idFromServer).toBe(stored.id);
});

test("a colleague's reply that the page has brought is not added by its announcement", async () => {
  const stored = demo.commands.colleagueWrites({ conversationId: id, text: "Hello" });
  const { live, texts, loaded } = open();
  await loaded();
  // The same two ids in the opposite order: here the stored message is in the timeline before its
  // announcement.
  live.conversation_new_message_added({ ...stored, id: "of the colleague's app" });
  expect(texts()).toBe(`${START}|1|Hello`);
});

test("a change that came live is in the timeline once, also where the first page has failed", async () => {
  demo.commands.fault({ operation: "messages", status: 400 });
  const { conversation, live, texts, loaded } = open();
  await loaded();
  // The first and the last change read alike but are two events, so matching by text alone would
  // lose one of them.
  const changes = [
    ["HIGH", "raised"],
    ["LOW", "lowered"],
    ["HIGH", "raised"],
  ] as const;
  for (const [priority] of changes) {
    demo.commands.colleagueChanges({ conversationId: id, priority });
    live.conversation_priority_updated({ id, operatorId: "agent-ben", priority });
  }
  // The first call loads the page that failed, the second fetches what may have been missed. Both
  // bring the three changes that already came live, and neither may add them again.
  await fetchMessages(conversation);
  await catchUpAfterReconnect(conversation);
  const told = changes.map(([, done]) => `Ben Okafor ${done} the priority`);
  expect(texts()).toBe([START, "1", ...told].join("|"));
});

test("a change that was missed comes also behind what is live again", async () => {
  const { conversation, live, texts, loaded } = open();
  await loaded();
  // No live event is handed over for this change, while the later message gets one. Catching up
  // must therefore look behind the newest item it knows, and not stop there.
  demo.commands.colleagueChanges({ conversationId: id, priority: "HIGH" });
  live.conversation_new_message_added(customerWrites("2"));
  await catchUpAfterReconnect(conversation);
  expect(texts()).toContain("Ben Okafor raised the priority");
});

test("a bot's report whose answer got lost is there once after an outage, as sent", async () => {
  const { conversation, items, texts, loaded } = open();
  await loaded();
  const request = reply("{}");
  request.messageDetails.type = "bca";
  // The item stands in the timeline before the request is queued, under the same id.
  conversation.addNewMessage({ ...request.messageDetails, conversationId: id, type: "bca" });
  // The service stores the message, but the app never learns of it and has to take the sending for
  // failed.
  demo.commands.fault({ operation: "createMessage", drop: "answer" });
  await store.dispatch(addToMessageQueue(request));
  await settled(request);
  await catchUpAfterReconnect(conversation);
  expect(texts()).toBe(`${START}|1|{}`);
  // Finding the message among the stored ones corrects the item's status.
  expect(items()[0]?.status).toBe("success");
});

test("a failed reply is there again after leaving, follows its resend, and has no echo", async () => {
  const request = reply("Sorry");
  // Here the request itself is lost, so the service has nothing stored. What the visit shows after
  // opening can come only from the app's own store.
  demo.commands.fault({ operation: "createMessage", drop: "request" });
  await store.dispatch(addToMessageQueue(request));
  await settled(request);

  const { live, items, texts, loaded } = open();
  await loaded();
  expect(items()[0]).toMatchObject({ text: "Sorry", status: "error", isPending: false });

  await store.dispatch(addToMessageQueue(request));
  // Sending the same request again changes the item in place, first to pending and then to
  // success, and adds no second one.
  expect(items()[0]).toMatchObject({ status: "pending", isPending: true });
  await settled(request);
  expect(items()[0]).toMatchObject({ status: "success", isPending: false });

  const stored = workspace.messagesOf(id).at(-1);
  // The echo of an own reply may carry the app's id or the service's. After the resend both belong
  // to this item.
  for (const echo of [request.messageId, stored?.id ?? ""]) {
    live.conversation_new_message_added({ ...stored, type: "text", conversationId: id, id: echo });
  }
  expect(texts()).toBe(`${START}|1|Sorry`);
});

test("a failed reply that is deleted while a page loads does not come back with it", async () => {
  const request = reply("Never mind");
  demo.commands.fault({ operation: "createMessage", drop: "request" });
  await store.dispatch(addToMessageQueue(request));
  await settled(request);
  const { texts, loaded } = open();
  // The visit opened while the failed reply was still in the store, and its page is under way.
  // Adding failed replies from what was known at the opening would bring this one back.
  store.dispatch(discardFailedMessage(request));
  await loaded();
  expect(texts()).toBe(`${START}|1`);
});

test("a reply whose answer got lost is shown once, as sent", async () => {
  const request = reply("Arrived");
  // The page brings the reply as stored while the store still holds it as failed. The two must
  // become one item, and the service's word counts.
  demo.commands.fault({ operation: "createMessage", drop: "answer" });
  await store.dispatch(addToMessageQueue(request));
  await settled(request);
  const { items, texts, loaded } = open();
  await loaded();
  expect(texts()).toBe(`${START}|1|Arrived`);
  expect(items()[0]?.status).toBe("success");
});

test("the record follows a colleague's changes, each with its row; others' events change nothing", async () => {
  const { conversation, live, texts, loaded } = open();
  await loaded();
  const change = { id, operatorId: "agent-ben", updatedAt: 5 };
  live.conversation_assignee_updated({ ...change, assignee: "agent-ben" });
  live.conversation_priority_updated({ ...change, priority: "HIGH" });
  // The same priority again changes nothing and so gets no row.
  live.conversation_priority_updated({ ...change, priority: "HIGH" });
  // An event for another conversation must leave the status at "OPEN".
  live.conversation_status_updated({ ...change, id: "another", status: "CLOSED" });
  live.conversation_tag_action({ ...change, tagAction: "TAG_ADD", currentTagLabel: "A <b>" });
  // Without a label there is nothing to name in a row, so only the event before this one gives
  // one.
  live.conversation_tag_action({ ...change, tagAction: "TAG_ADD" });
  live.UPDATE_LEAD({ id: record.creator?.id ?? "", properties: { phone: "555" } });

  // Taking away Ben's name and the first two entries, the start row and "1", leaves three rows
  // from seven events. The label "A <b>" arrives escaped. The lead's phone number changes the
  // creator without a row.
  expect(
    texts()
      .replace(/Ben \w+ /g, "")
      .split("|")
      .slice(2),
  ).toEqual([
    "assigned this conversation to themselves",
    "raised the priority",
    "added the tag: A &lt;b&gt;",
  ]);
  expect(conversation.get().conversationDetails).toMatchObject({
    ...{ assignee: "agent-ben", priority: "HIGH", status: "OPEN" },
    creator: { ...record.creator, phone: "555" },
  });
});

test("a record that was found hours ago learns what colleagues have done since", async () => {
  const since = { status: "CLOSED", assignee: "agent-ben", tags: ["tag-gift"] };
  // Only the stored conversation changes. The visit opens with the copy made before, which still
  // says "unassigned".
  Object.assign(workspace.conversations.get(id) ?? {}, since, { isArchived: true });
  const { conversation, live } = open();
  const details = () => conversation.get().conversationDetails;
  expect(details().assignee).toBe("unassigned");
  // The record is asked for again only once the first messages are in or late, so the check allows
  // more than the usual second.
  await expect.poll(details, { timeout: 5000 }).toMatchObject(since);

  live.CONVERSATION_SNOOZE_EVENT({ conversationId: id, status: "SNOOZED", snoozedTill: "0" });
  expect(details()).toMatchObject({ status: "SNOOZED", snoozedTill: "0" });
  // Or "Delete" would bring back what a colleague has deleted.
  expect(details().isArchived).toBeFalsy();
  Object.assign(workspace.conversations.get(id) ?? {}, { tags: ["tag-gift", "tag-damaged"] });
  // The event gives just the tag's label, while the record keeps ids. The list therefore has to
  // come from the service, which must know of the tag first.
  live.conversation_tag_action({ id, tagAction: "TAG_ADD", currentTagLabel: "Damaged" });
  await expect.poll(() => details().tags).toEqual(["tag-gift", "tag-damaged"]);
});

test("a mail does not go to the customer whom the lists still know", async () => {
  const creator = { id: "customer-7", type: "user", email: "elena@example.com" };
  // The copy in the record keeps its former creator and address until the refreshed record
  // replaces both.
  Object.assign(workspace.conversations.get(id) ?? {}, { creator, from: creator.email });
  const { conversation } = open();
  const details = () => conversation.get().conversationDetails;
  await expect.poll(details, { timeout: 5000 }).toMatchObject({ creator, from: creator.email });
});

test("a conversation by mail follows its customer's address, but not from a typed one", async () => {
  const stored = workspace.conversations.get(id) ?? record;
  const { conversation, live, loaded } = open();
  await loaded();
  /** The service knows of a change before it tells. */
  const start = (from: string, email: string, newCreator: CreatorRecord) => {
    // The open conversation gets the customer's former address and the service the new one, which
    // is how things stand when the event arrives.
    const creator = { id: "customer-7", type: "user", email };
    conversation.patch({ from, creator, creatorId: creator.id });
    Object.assign(stored, { from, creator: newCreator, creatorId: newCreator.id });
  };
  const change = (from: string, email: string, next: string) => {
    start(from, email, { id: "customer-7", type: "user", email: next });
    live.UPDATE_LEAD({ id: "customer-7", properties: { email: next } });
  };
  change("work@example.com", "old@example.com", "new@example.com");
  change("new@example.com", "new@example.com", "newest@example.com");
  await expect.poll(() => conversation.get().conversationDetails.from).toBe("newest@example.com");
  expect(stored.from).toBe("newest@example.com");
  expect(requested("updateConversationProperty")).toBe(1);

  const elena = { id: "customer-8", type: "user", email: "elena@example.com" };
  start("newest@example.com", "newest@example.com", elena);
  const personIds = ["customer-7"];
  // The customer becomes another person here. As the conversation used the former person's
  // address, it takes over Elena's, also at the service.
  live.CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID({ personIds, newCreator: elena });
  await expect.poll(() => stored.from).toBe(elena.email);
});

test("tags that a colleague adds in quick succession all show", async () => {
  const { conversation, live } = open();
  const asked = () => requested("getConversationById");
  // The visit's own request for the record has to be out first, or it would use up the answer
  // prepared for the first tag.
  await vi.waitFor(() => expect(asked()).toBe(1));
  const [first, both] = [["tag-gift"], ["tag-gift", "tag-damaged"]];
  for (const [place, tags] of [first, both].entries()) {
    const answer = { data: { getConversationById: { ...record, tags } } };
    // The first answer takes 100 ms and the second 200 ms, so the second event comes while the
    // first request is under way. That first answer knows one tag only, and must not be the last
    // word.
    const delay = 100 + 100 * place;
    demo.commands.fault({ operation: "getConversationById", delay, status: 200, answer });
    live.conversation_tag_action({ id, tagAction: "TAG_ADD", currentTagLabel: "Damaged" });
    // The count goes to 2 and then to 3: each prepared answer is taken before the next one is set.
    await vi.waitFor(() => expect(asked()).toBe(place + 2));
  }
  await expect.poll(() => conversation.get().conversationDetails.tags).toEqual(both);
});

test("a visitor who turns out to be a customer is that customer from now on", async () => {
  const { conversation, live, loaded } = open();
  await loaded();
  // An order looked up for the visitor must not stay on display for the customer who takes the
  // visitor's place.
  conversation.set({ lastShopifyOrder: { orderId: "1", appClientId: "of-the-visitor" } });
  const buyer = { id: "customer-7", type: "user" };
  // Another visitor's cookie must leave this conversation's creator alone.
  live.CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID({ cookieId: "another", newCreator: buyer });
  expect(conversation.get().conversationDetails.creator?.id).toBe(record.creator?.id);

  const { cookieId = "" } = record;
  // The service has to agree with the event, or a refresh of the record would bring the visitor
  // back.
  Object.assign(workspace.conversations.get(id) ?? {}, { creator: buyer, creatorId: buyer.id });
  live.CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID({ cookieId, newCreator: buyer });
  expect(conversation.get()).toMatchObject({
    conversationDetails: { creator: buyer, creatorId: buyer.id },
    lastShopifyOrder: undefined,
  });
  const valuesOf = (id: string) => store.getState().creatorProperties[id]?.data;
  // The buyer's values are loaded because of the change of creator. Waiting for them makes sure
  // that the later event updates values that are there.
  await expect.poll(() => valuesOf(buyer.id)).toHaveProperty("email");
  live.UPDATE_LEAD({ id: buyer.id, properties: { email: "new@example.com" } });
  expect(valuesOf(buyer.id)?.email).toBe("new@example.com");
});

test("a customer who writes again can be answered again", async () => {
  const threeDaysAgo = Date.now() - 72 * 3_600_000;
  // WhatsApp allows free replies for 24 hours after the customer's last message, and 72 have
  // passed. Only the copy is changed, and the test awaits nothing, so no refreshed record can come
  // between its checks.
  Object.assign(record, { type: "whatsapp", lastUserMessageTime: threeDaysAgo });
  const { conversation, live } = open();
  const isBlocked = () =>
    getBlockEditorData(conversation.get().conversationDetails, "whatsapp").shouldBlockEditor;
  expect(isBlocked()).toBe(true);
  live.conversation_new_message_added(customerWrites("Still there?"));
  expect(isBlocked()).toBe(false);
});

test("a draft is removed wherever it stands", async () => {
  const { live, texts, loaded } = open();
  await loaded();
  const draft = { id: "draft", conversationId: id, type: "draft", text: "Dear" };
  live.DRAFT_MESSAGE_EVENT(draft);
  // With this message behind it the draft is no longer the newest item, so its removal has to go
  // by id and not by place.
  live.conversation_new_message_added(customerWrites("2"));
  expect(texts()).toBe(`${START}|1|Dear|2`);
  live.DRAFT_MESSAGE_EVENT({ ...draft, isRemove: true });
  expect(texts()).toBe(`${START}|1|2`);
});

test("after an outage what was missed is added once, and the record has its assignee", async () => {
  demo.commands.colleagueChanges({ conversationId: id, priority: "HIGH", status: "OPEN" });
  const { conversation, live, texts, loaded } = open();
  await loaded();
  const seen = demo.commands.colleagueWrites({ conversationId: id, text: "Seen" });
  // This message is known only under the id of the colleague's app, and the reply below under the
  // own one. Catching up receives both with the service's ids and must recognize them.
  live.conversation_new_message_added({ ...seen, id: "of the colleague's app" });
  const request = reply("Own");
  conversation.addNewMessage({ ...request.messageDetails, conversationId: id, type: "text" });
  await store.dispatch(addToMessageQueue(request));
  await settled(request);
  const before = texts();

  customerWrites("Missed");
  demo.commands.colleagueChanges({ conversationId: id, assignee: "agent-ben" });
  // The first of the five starts catching up, and the other four arrive while it runs. They lead
  // to one more round together, hence two requests and not five.
  for (let i = 0; i < 5; i++) store.dispatch(refreshData());
  await vi.waitFor(() => expect(requested("getAllMessages")).toBe(2));
  await vi.waitFor(() => expect(conversation.get().conversationDetails.assignee).toBe("agent-ben"));
  // What stood there before must be unchanged at the front. Only the missed message and the
  // assignment may follow it, each once.
  expect(texts().replace(before, "")).toMatch(/^\|Missed\|Ben \w+ assigned [^|]+$/);
});

test("the properties wait for the first messages, but not for late ones", async () => {
  workspace.details.set(id, { properties: { scenarioId: "returns" } });
  // The messages take a minute, far longer than the 700 ms after which the visit goes on without
  // them.
  demo.commands.fault({ operation: "messages", delay: 60_000 });
  const { conversation } = open();
  expect(conversation.get().isSettled).toBe(false);
  const hasProperties = () => conversation.get().conversationDetails.scenarioId === "returns";
  await vi.waitUntil(hasProperties, { timeout: 10_000 });
  // The visit counts as settled although its first page is still loading.
  expect(conversation.get()).toMatchObject({ isSettled: true, loadingMessages: true });
});

test("a change that was missed does not undo a later one that came live", async () => {
  const { conversation, live, texts, loaded } = open();
  await loaded();
  demo.commands.colleagueChanges({ conversationId: id, assignee: "agent-ben" });
  demo.commands.colleagueChanges({ conversationId: id, assignee: "agent-mia" });
  // Only the second assignment comes live; the first, to Ben, is left for catching up to find.
  live.conversation_assignee_updated({ id, operatorId: "agent-ben", assignee: "agent-mia" });

  store.dispatch(refreshData());
  // The missed assignment gets its row, but being older than the live one it must not reach the
  // record, which stays with Mia.
  await vi.waitFor(() => expect(texts()).toContain("themselves"));
  expect(conversation.get().conversationDetails.assignee).toBe("agent-mia");
});

test("the properties change neither the id, nor the customer's name, nor what is newer", async () => {
  const properties = { id: "row-7", assignee: "unassigned", scenarioId: "returns" };
  workspace.details.set(id, { properties: { ...properties, creator: { blocked: true } } });
  const conversation = new OpenConversation(record, store);
  // No visit is begun here, so this is the one request that can change the record.
  refreshProperties(conversation);
  // Set while the properties are under way, and so newer than the "unassigned" they bring.
  conversation.patch({ assignee: "agent-ann" });
  await vi.waitFor(() =>
    expect(conversation.get().conversationDetails).toEqual({
      ...record,
      ...{ assignee: "agent-ann", scenarioId: "returns" },
      creator: { ...record.creator, blocked: true },
    }),
  );
});

test("colleagues hear of a visit's end once, and so before the next one begins", async () => {
  const told = () =>
    demo.requests
      .filter(({ path }) => path === "operator_viewing")
      .map(({ body }) => Object(body).conversationId);
  const first = open();
  first.leave();
  open();
  // Had this second call told the colleagues anything, the list would not end with the
  // conversation that was just opened.
  first.leave();
  // The opening, its end and the next opening, in this order. An end told late would hide the
  // second visit from the colleagues.
  await vi.waitFor(() => expect(told().slice(-3)).toEqual([id, "no-conversationv-viewing", id]));
});

test("comments whose post could not be loaded say so, until it comes with the connection", async () => {
  const about = [...workspace.conversations.values()].find((one) => one.facebookPostId);
  record = structuredClone(about) ?? record;
  demo.commands.fault({ path: "channel/facebook/post", status: 400 });
  const { conversation, items, texts } = open();
  const missing = "The post could not be loaded";
  // The post heads the timeline, so its row shows only when all pages back to the start are
  // loaded. Each try asks for one more.
  await vi.waitFor(async () => {
    await fetchMessages(conversation);
    expect(texts()).toContain(missing);
  });
  await catchUpAfterReconnect(conversation);
  // The items run from the newest to the oldest, so the last one is the head of the timeline,
  // where the post takes the place of the notice.
  await vi.waitFor(() => expect(items().at(-1)?.type).toBe("fb_post"));
  expect(texts()).not.toContain(missing);
});
