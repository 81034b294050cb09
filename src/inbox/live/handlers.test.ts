/*
 * Feeds live events to the inbox handlers and checks what becomes of the rows, the tab counts, the
 * notices and the requests to the service. Events go in through `come` without any time passing
 * between them, and `settle` then lets the fake clock run so that lookups can be answered. The
 * handlers work on the same map that the tests read, and on the app's real store. Because that
 * store outlives a single test, the setup signs in again and builds the map, the backend and the
 * handlers anew each time.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { onScreen } from "@/conversation/onScreen";
import type { OpenConversation } from "@/conversation/openConversation";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import type { FilterCondition } from "@/foundation/records/view";
import { setFilters, setSortBy } from "@/store/filters/actions";
import type { LiveEventData } from "@/store/live/liveEventData";
import { login } from "@/store/session/signIn";
import { getConfig, getUsers } from "@/store/session/workspaceData";
import { store } from "@/store/store";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { createConversationMap, type InboxConversation } from "../conversationMap";
import { handlersFor } from "./handlers";
import { placeIn } from "./listMembership";
import { LiveConversations } from "./liveConversations";

// Vitest lifts this call above the imports, so the store is already loaded with a storage that
// keeps nothing.
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

const creator = { id: "rosa", type: "user", firstName: "Rosa" };
/**
 * Several tests lean on what is here and what is not: there is no `firstResponseTime` yet, ben
 * already has a draft, and `cookieId` is a string although an event below sends it as a number.
 */
const known: ConversationRecord = {
  ...{ id: "known", status: "OPEN", assignee: "ann", cookieId: "7", creatorId: "rosa", creator },
  ...{ tags: ["vip"], draftSenderIds: ["ben"], lastUserMessageChannel: "email" },
};
/**
 * What a lookup by id answers. HIGH shows that a row has taken in an answer, since `known` has no
 * priority. Tags and drafts are absent, so a row that has them got them from somewhere else.
 */
const fetched = (id: unknown) => ({ id, status: "OPEN", assignee: "ann", priority: "HIGH" });

let map = createConversationMap();
let notices: string[] = [];
/** Of the view that the inbox shows. */
let filters: FilterCondition[] = [];
/**
 * Reads `filters` at each call, so a test may assign another view after the handlers have been
 * built.
 */
const isListed = (one: ConversationRecord) => placeIn({ status: "OPEN", tab: "all", filters })(one);
let refreshCounts = vi.fn();
let requests: SentRequest[] = [];

/**
 * Puts records straight into the map, past the handlers, as a loaded list would. A row with the
 * same id is replaced, not merged.
 */
function add(...records: ConversationRecord[]) {
  map.update((conversations) => {
    for (const record of records) conversations[record.id] = record;
  });
}

/** The ids that were asked for, one for each request. */
const asked = () => requests.map(({ body }) => (body as Sent).variables.id);
interface Sent {
  query: string;
  variables: { id: string };
}

/** Several events at once, and then all that follows from them. */
type Event = { [Type in keyof LiveEventData]: [Type, LiveEventData[Type]] }[keyof LiveEventData];
/**
 * The type ties each event name to its own data, but the loop loses that tie, hence the cast. An
 * event type without a handler is passed over silently.
 */
function come(...events: Event[]) {
  for (const [type, data] of events) handlers[type]?.(data as never);
}
/**
 * An answer takes 100 ms of fake time, so 500 ms leave room for a lookup that has to be followed
 * by another.
 */
const settle = () => vi.advanceTimersByTimeAsync(500);
let handlers: ReturnType<typeof handlersFor>;

// The clock is faked first, so that timers started by anything below already run on it. The sort
// order and the open conversations are reset because some tests change them.
beforeEach(() => {
  vi.useFakeTimers();
  // The fulfilled actions are dispatched directly, which fills the store as a sign-in would
  // without sending any request.
  store.dispatch(
    login.fulfilled({ operatorId: "ann", tenantId: "t" } as AuthToken, "", {
      fromGoogleSignIn: true,
      accessToken: "",
    }),
  );
  store.dispatch(getUsers.fulfilled({ ann: { id: "ann", userId: "ann" } }, "", undefined));
  store.dispatch(getConfig.fulfilled({}, "", undefined));
  onScreen.clear();
  store.dispatch(setSortBy("newest"));

  map = createConversationMap();
  // `other` differs only in its own id and in the id within `creator`; its `creatorId` is still
  // "rosa". Events about rosa are nevertheless expected to leave it alone.
  add(known, { ...known, id: "other", creator: { ...creator, id: "omar" } });
  notices = [];
  filters = [];
  refreshCounts = vi.fn();
  // The delay opens a window between question and answer: a test that advances 50 ms can let
  // something happen while a lookup is under way. The customer's query is told from the
  // conversation's by its text.
  requests = fakeBackend(async ({ body }) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    const { query, variables } = body as Sent;
    if (query.includes("Creator")) return { data: { conversationCreatorInfo: creator } };
    return { data: { getConversationById: fetched(variables.id) } };
  });
  handlers = handlersFor({
    conversations: new LiveConversations(map),
    isListed,
    getState: store.getState,
    dispatch: store.dispatch,
    notify: ({ title, body }, { id }) => notices.push(`${id}: ${title}: ${body}`),
    refreshCounts,
  });
});
afterEach(() => vi.useRealTimers());

/**
 * By default a customer's message in `known`, stamped 9. The given fields are spread last and so
 * replace any of these.
 */
const message = (fields: object) =>
  [
    "conversation_new_message_added",
    {
      ...{ id: "m", conversationId: "known", type: "text", mediaType: "text", mediaValue: "Hi" },
      ...{ senderType: "customer", senderId: "rosa", createdAt: 9, ...fields },
    },
  ] satisfies Event;

const draft = (operatorId: string) => ({
  ...{ id: "d", conversationId: "known", type: "draft", createdAt: 9, operatorId },
});

const newCreator = { id: "new", type: "user" };

// The order of arrival does not count here: the reply stamped 4 comes second, but the customer's
// message stamped 5 keeps the row.
test("a reply that is announced late leaves the newer message in the row", () => {
  come(
    message({ createdAt: 5, mediaValue: "Thanks" }),
    message({ createdAt: 4, senderType: "operator", senderId: "ben" }),
  );
  expect(map.get().known).toMatchObject({ lastMessageText: "Thanks", lastMessageTime: 5 });
});

// A close carries no time, so after a customer's message it may be old news. `known` therefore
// stays open and the service is asked, while `other`, which has had no message, is closed without
// a request.
test("the late news of a close leaves what the customer has opened again", async () => {
  const closed = (id: string) =>
    ["conversation_status_updated", { id, status: "CLOSED" }] satisfies Event;
  come(message({}), closed("known"), closed("other"));
  await settle();
  expect([map.get().known?.status, map.get().other?.status]).toEqual(["OPEN", "CLOSED"]);
  expect(asked()).toEqual(["known"]);
});

// The second stamp is 21,762 ms lower than the first, yet its text has to win. This is the
// counterpart of the late reply above, where the lower stamp loses.
test("a reply takes the row from one that was stamped ahead of its time", () => {
  come(
    message({ createdAt: 1000 + 29_762, senderType: "operator", senderId: "ann" }),
    message({ createdAt: 9000, senderType: "operator", senderId: "ben", mediaValue: "Also" }),
  );
  expect(map.get().known).toMatchObject({ lastMessageText: "Also" });
});

// The customer's message at 1 is no response, the reply at 2 is the first, and the one at 3 must
// not overwrite it.
test("a row takes the first reply of an agent for its first response", () => {
  const ben = { senderType: "operator", senderId: "ben" };
  come(
    message({ createdAt: 1 }),
    message({ ...ben, createdAt: 2 }),
    message({ ...ben, createdAt: 3 }),
  );
  expect(map.get().known?.firstResponseTime).toBe(2);
});

// Each entry pairs an event with the fields of `known` that it changes. Values already present are
// not doubled: ben's second draft adds nothing, and the tags "a" and "vip" turn ["vip"] into
// ["vip", "a"]. The bulk event also names "gone", which is not in the map; with no filter on tags
// it is not looked up.
test.each<[Event, Partial<InboxConversation>]>([
  [["conversation_status_updated", { id: "known", status: "CLOSED" }], { status: "CLOSED" }],
  [
    ["CONVERSATION_SNOOZE_EVENT", { conversationId: "known", status: "SNOOZED", snoozedTill: "0" }],
    { status: "SNOOZED", snoozedTill: "0" },
  ],
  [
    ["CONVERSATIONS_PROPS_UPDATED", { conversationId: "known", properties: { subject: "Late" } }],
    { subject: "Late" },
  ],
  [["DRAFT_MESSAGE_EVENT", draft("ann")], { draftSenderIds: ["ben", "ann"] }],
  [["DRAFT_MESSAGE_EVENT", draft("ben")], { draftSenderIds: ["ben"] }],
  [["DRAFT_MESSAGE_EVENT", { ...draft("ben"), isRemove: true }], { draftSenderIds: [] }],
  [
    ["CONVERSATIONS_ARCHIVED_UPDATE", { conversationIds: ["known"], status: "archive" }],
    { isArchived: true },
  ],
  [
    ["CONVERSATIONS_ARCHIVED_UPDATE", { conversationIds: ["known"], status: "unarchive" }],
    { isArchived: false },
  ],
  [
    ["CONVERSATION_BULK_TAGS_UPDATE", { conversationIds: ["known", "gone"], tags: ["a", "vip"] }],
    { tags: ["vip", "a"] },
  ],
  [["CONVERSATION_TAGS_UPDATED", { id: "known", tagsOfConversation: ["b"] }], { tags: ["b"] }],
  [
    ["PRIVATE_NOTE_ADDED", { ...draft("ben"), mentionUsers: [{ id: "ann" }, { id: "mia" }] }],
    { mentions: ["ann", "mia"] },
  ],
  [
    ["CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID", { cookieId: 7, newCreator }],
    { creator: newCreator, creatorId: "new" },
  ],
  [
    [
      "CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID",
      { personIds: ["rosa"], newCreator: { id: "visitor", type: "lead" } },
    ],
    { creator: { id: "visitor", type: "lead" } },
  ],
  [
    ["UPDATE_LEAD", { id: "rosa", properties: { lastName: "Diaz" } }],
    { creator: { ...creator, lastName: "Diaz" } },
  ],
  [
    message({ senderType: "operator", senderId: "ben", createdAt: 9 }),
    {
      ...{ lastMessageText: "Hi", lastMessageTime: 9, updatedAt: 9, lastMessageSenderId: "ben" },
      ...{ lastMessageSenderType: "operator", creator: { ...creator, lastSeen: 9 } },
      firstResponseTime: 9,
    },
  ],
])("%j changes what it names, in one conversation", async (event, change) => {
  const { other } = map.get();
  come(event);
  await settle();
  // The whole map is compared, so a change to a field that the entry does not name fails as well.
  expect(map.get()).toEqual({ known: { ...known, ...change }, other });
  // Identity matters, not just equal content: the sorted rows skip a conversation whose object is
  // still the same, so a needless copy would cost work.
  expect(map.get().other).toBe(other);
  expect(requests).toEqual([]);
});

// The open conversation still holds both drafts when the first removal arrives, so the removed id
// must be left out when looking for another by ben. `shift` then takes "d" from the same array
// that `get` hands out, and after the second removal none is left.
test("whoever removes one of two drafts still has one", () => {
  const item = (_id: string) => ({ _id, type: "draft", otherDetails: draft("ben") });
  const messages = [item("d"), item("second")];
  onScreen.add({ id: "known", get: () => ({ messages }) } as unknown as OpenConversation);
  const remove = (id: string) =>
    come(["DRAFT_MESSAGE_EVENT", { ...draft("ben"), id, isRemove: true }]);
  remove("d");
  expect(map.get().known?.draftSenderIds).toEqual(["ben"]);
  messages.shift();
  remove("second");
  expect(map.get().known?.draftSenderIds).toEqual([]);
});

// Neither id is in the map. Only "back" is worth a request, as an archived conversation has no
// place in this list.
test("what a colleague takes out of the trash comes into the list, what he throws away does not", async () => {
  come(
    ["CONVERSATIONS_ARCHIVED_UPDATE", { conversationIds: ["back"], status: "unarchive" }],
    ["CONVERSATIONS_ARCHIVED_UPDATE", { conversationIds: ["gone"], status: "archive" }],
  );
  await settle();
  expect(Object.keys(map.get())).toEqual(["known", "other", "back"]);
  expect(asked()).toEqual(["back"]);
});

// "far" is not in the map, so the event alone must tell whether it could now fit the view. The
// last column holds the ids to be looked up: none where the event already rules a match out, and
// not "known", whose row can be changed in place.
test.each<[string, FilterCondition, Event, string[]]>([
  [
    "a tag of many",
    { property: "tags", values: ["vip"] },
    ["CONVERSATION_BULK_TAGS_UPDATE", { conversationIds: ["far", "known"], tags: ["vip"] }],
    ["far"],
  ],
  [
    "the tags of one",
    { property: "tags", values: ["vip"] },
    ["CONVERSATION_TAGS_UPDATED", { id: "far", tagsOfConversation: ["a", "vip"] }],
    ["far"],
  ],
  [
    "a tag less",
    { property: "excludeTags", values: ["vip"] },
    ["CONVERSATION_TAGS_UPDATED", { id: "far", tagsOfConversation: [] }],
    ["far"],
  ],
  [
    "another tag",
    { property: "tags", values: ["vip"] },
    ["CONVERSATION_TAGS_UPDATED", { id: "far", tagsOfConversation: ["a"] }],
    [],
  ],
  [
    "a draft",
    { property: "draftSenderIds.keyword", values: ["ann"] },
    ["DRAFT_MESSAGE_EVENT", { ...draft("ann"), conversationId: "far" }],
    ["far"],
  ],
  [
    "a draft less",
    { property: "draftSenderIds.keyword", values: ["ann"] },
    ["DRAFT_MESSAGE_EVENT", { ...draft("ann"), conversationId: "far", isRemove: true }],
    [],
  ],
])("%s may bring a conversation into the view that asks for it", async (_, filter, event, ids) => {
  filters = [filter];
  // The view is set twice because `isListed` reads the variable, while the handlers are also given
  // the store's state.
  store.dispatch(setFilters(filters));
  come(event);
  await settle();
  expect(asked()).toEqual(ids);
  // The looked-up record names no tags or drafts, so what the filter wants has to come from the
  // event. `known` may pass the filter too, hence the looser match.
  expect(
    Object.values(map.get())
      .filter(isListed)
      .map(({ id }) => id),
  ).toEqual(expect.arrayContaining(ids));
});

// After 50 ms the lookup of "coming" is half done. Its answer arrives after the merge and must not
// bring the conversation back. A merge event without ids changes nothing.
test("merged conversations go, also those that are still on their way", async () => {
  come(["conversation_status_updated", { id: "coming", status: "OPEN" }]);
  await vi.advanceTimersByTimeAsync(50);
  come(["CONVERSATIONS_MERGED", { mergeableConversationIds: ["known", "coming"] }]);
  await settle();
  expect(Object.keys(map.get())).toEqual(["other"]);
  come(["CONVERSATIONS_MERGED", {}]);
  await settle();
  expect(Object.keys(map.get())).toEqual(["other"]);
});

// Of 400 events, 200 are messages and each gives a notice, but there are just two lookups. "new"
// comes first because its message precedes the first event that makes `known` be asked for. The
// count rises by one, since `known` was in the list before.
test("a burst asks once for each conversation", async () => {
  for (let i = 0; i < 100; i++) {
    come(
      message({ mediaValue: `${i}` }),
      message({ conversationId: "new", mediaValue: `${i}` }),
      ["conversation_priority_updated", { id: "known" }],
      ["conversation_tag_action", { id: "known" }],
    );
  }
  await settle();
  expect(asked()).toEqual(["new", "known"]);
  const latest = { lastMessageText: "99", lastUserMessageTime: 9, priority: "HIGH" };
  expect(map.get().known).toMatchObject(latest);
  // The single record does not tell who has a draft.
  expect(map.get().known?.draftSenderIds).toEqual(["ben"]);
  expect(store.getState().filters.currentViewCounts.OPEN?.doc_count).toBe(1);
  expect(notices).toHaveLength(200);
});

// The answer's creator lacks `enrolledSeqId`. The new name has to be taken over and the enrolment
// kept from the old row.
test("a row that is fetched anew still knows that its customer is enrolled", async () => {
  add({ ...known, creator: { ...creator, enrolledSeqId: "steps" } });
  const renamed = { ...creator, firstName: "Rosalind" };
  fakeBackend(() => ({ data: { getConversationById: { id: "known", creator: renamed } } }));
  come(["conversation_tag_action", { id: "known" }]);
  await settle();
  expect(map.get().known?.creator).toEqual({ ...renamed, enrolledSeqId: "steps" });
});

// Both lookups start before the second batch of events, so their answers still say OPEN. The
// statuses told meanwhile must survive, while HIGH is taken from the answer. The priority event
// for "new" carries no value, so the running lookup may be too old for it and a second one
// follows.
test("a late answer does not undo what has happened since it was asked for", async () => {
  come(["conversation_priority_updated", { id: "known" }], message({ conversationId: "new" }));
  await vi.advanceTimersByTimeAsync(50);
  expect(asked()).toEqual(["known", "new"]);
  come(
    ["conversation_status_updated", { id: "known", status: "CLOSED" }],
    ["conversation_status_updated", { id: "new", status: "SNOOZED" }],
    ["conversation_priority_updated", { id: "new" }],
  );
  await settle();
  expect(map.get().known).toMatchObject({ status: "CLOSED", priority: "HIGH" });
  // What only the service can tell is asked for again, and nobody who waits is forgotten.
  expect(asked()).toEqual(["known", "new", "new"]);
  // The notice for "new" waits for the lookup and comes once, although the conversation is asked
  // for twice.
  expect(notices).toEqual(["new: Message from Visitor: Hi"]);
});

// The priority is LOW, not the HIGH of a lookup by id: the row is made from the event and
// defaults, with only the customer fetched. A start announced for a conversation already in the
// map changes nothing.
test("a new conversation comes with its customer and what was written meanwhile", async () => {
  come(
    ["new_conversation_started", { id: "new", cookieId: "8", createdAt: 5 }],
    message({ conversationId: "new", mediaValue: "Hello" }),
  );
  await settle();
  expect(map.get().new).toMatchObject({
    ...{ status: "OPEN", priority: "LOW", assignee: "unassigned", lastMessageText: "Hello" },
    creator: { firstName: "Rosa" },
  });
  expect(store.getState().filters.currentViewCounts.OPEN?.doc_count).toBe(1);

  come(["new_conversation_started", { id: "known", cookieId: "8" }]);
  await settle();
  expect(map.get().known).toEqual(known);

  // Nobody can tell who has started it.
  notices = [];
  // With every request refused, the conversation still has to appear, be counted and give its
  // notice, under the name Visitor.
  fakeBackend(() => new Response("", { status: 400 }));
  come(
    ["new_conversation_started", { id: "unlucky", cookieId: "9", assignee: "ann" }],
    message({ conversationId: "unlucky", mediaValue: "Anybody?" }),
  );
  await settle();
  expect(map.get().unlucky).toMatchObject({ status: "OPEN", lastMessageText: "Anybody?" });
  expect(notices).toEqual(["unlucky: Message from Visitor: Anybody?"]);
  expect(store.getState().filters.currentViewCounts.OPEN?.doc_count).toBe(2);
});

// With the two from the setup the map holds ten rows. The unmarked conversation is left out, and
// the marked one comes in without raising the count.
test("sorted by waiting time, a long list takes only conversations that are marked new", async () => {
  store.dispatch(setSortBy("waiting_longest"));
  for (let i = 0; i < 8; i++) add({ id: `${i}` });
  come(
    ["new_conversation_started", { id: "usual", cookieId: "8" }],
    ["new_conversation_started", { id: "marked", cookieId: "8", isNewConversation: true }],
  );
  await settle();
  expect(map.get()).not.toHaveProperty("usual");
  expect(map.get()).toHaveProperty("marked");
  expect(store.getState().filters.currentViewCounts.OPEN?.doc_count).toBe(0);
});

// Only "other", added last, counts as open, so its assignment, mention and message stay silent,
// while "new" beneath it still gives a notice. Mentions of ben and assignments to him are not the
// agent's concern. The note's markup is stripped from the text.
test("the agent is told of assignments and mentions, but not of the open conversation", async () => {
  const mention = (conversationId: string, id = "ann"): Event => [
    "PRIVATE_NOTE_ADDED",
    {
      ...{ id: "n", conversationId, type: "note", operatorName: "Ben", mentionUsers: [{ id }] },
      text: "<p>Can you <b>help</b>?</p>",
    },
  ];
  // The first is covered by the second.
  for (const id of ["new", "other"]) onScreen.add({ id } as OpenConversation);
  come(
    ["conversation_assignee_updated", { id: "new", assignee: "ann" }],
    ["conversation_assignee_updated", { id: "known", assignee: "ben" }],
    ["conversation_assignee_updated", { id: "other", assignee: "ann" }],
    ...[mention("known"), mention("asked"), mention("known", "ben"), mention("other")],
    message({ conversationId: "other" }),
  );
  await settle();
  // Sorted, because a notice that waits for a lookup comes later than one for a row already in the
  // map.
  expect(notices.toSorted()).toEqual([
    "asked: Ben mentioned you: Can you help?",
    "known: Ben mentioned you: Can you help?",
    "new: New Conversation: You were assigned a new conversation",
  ]);
  expect(map.get()).toHaveProperty("asked");
});

// Ben's event must leave no trace, and ann's must not add a value for the setting it does not
// mention.
test("only the agent's own settings arrive, and only those that were sent", async () => {
  come(
    ["AGENT_PROPERTIES_UPDATED", { agentId: "ben", canAcceptLiveChannels: false }],
    ["AGENT_PROPERTIES_UPDATED", { agentId: "ann", awayMode: true }],
    ["VIEWS_COUNT_CHANGED", {}],
  );
  await settle();
  expect(store.getState().auth.currentUser).toEqual({ awayMode: true });
  expect(refreshCounts).toHaveBeenCalledTimes(1);
});

// The lookup answers HIGH and the view wants LOW. The counts must remain the very same object, not
// merely equal numbers.
test("a conversation that the view has no place for is known, but not counted", async () => {
  filters = [{ property: "priority", values: ["LOW"] }];
  const { currentViewCounts } = store.getState().filters;
  come(message({ conversationId: "mail" }));
  await settle();
  expect(map.get()).toHaveProperty("mail");
  expect(store.getState().filters.currentViewCounts).toBe(currentViewCounts);
});

// Rights are judged at the moment of each event: the first message in "open" gives a notice, but
// once it is assigned to mia the second does not. Both rows are in the map, so nothing has to
// settle first.
test("an agent with limited access hears nothing of what is kept from him", async () => {
  const ann = { id: "ann", userId: "ann", role: "TENANT_AGENT" };
  const notificationSettings = { notifyUserOn: "live+mentions+tickets" };
  store.dispatch(getUsers.fulfilled({ ann: { ...ann, notificationSettings } }, "", undefined));
  add({ ...known, id: "kept", assignee: "mia" }, { ...known, id: "open", assignee: "unassigned" });
  come(
    message({ conversationId: "kept" }),
    message({ conversationId: "open" }),
    ["conversation_assignee_updated", { id: "open", assignee: "mia" }],
    message({ conversationId: "open" }),
  );
  expect(notices.map((notice) => notice.split(":")[0])).toEqual(["open"]);
});

// Both orders end open: a snooze that arrives after the customer's message is ignored, and a
// message wakes a row that was snoozed before.
test("a late snooze does not hide what the customer has opened again", async () => {
  const snoozed = { conversationId: "known", status: "SNOOZED", snoozedTill: "0" };
  come(message({}), ["CONVERSATION_SNOOZE_EVENT", snoozed]);
  await settle();
  expect(map.get().known?.status).toBe("OPEN");

  add({ ...known, status: "SNOOZED" });
  come(message({}));
  await settle();
  expect(map.get().known?.status).toBe("OPEN");
});

// The list's row says OPEN and the answer CLOSED. Here the answer wins, because the event that
// caused the lookup had already told of the close.
test("what a list brings while a conversation is looked up does not outweigh the answer", async () => {
  const status = { id: "far", status: "CLOSED" };
  fakeBackend(async () => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return { data: { getConversationById: { ...known, ...status } } };
  });
  come(["conversation_status_updated", status]);
  await vi.advanceTimersByTimeAsync(100);
  add({ ...known, id: "far" });
  await settle();
  expect(map.get().far).toMatchObject({ status: "CLOSED", draftSenderIds: ["ben"] });
});

// The answer does not say who has drafts. That gap must not be read as a match, or the stranger
// would turn up among the agent's drafts.
test("a conversation that has been looked up is no draft of the agent's", async () => {
  filters = [{ property: "draftSenderIds.keyword", values: ["ann"] }];
  come(message({ conversationId: "stranger" }));
  await settle();
  expect(Object.values(map.get()).filter(isListed)).toEqual([]);
});

// The event names only what was merged away, not what remains. `known` has the same customer as
// "part", so it may have changed and is asked for again.
test("what has become of several conversations is asked for anew", async () => {
  add({ ...known, id: "part" });
  come(["CONVERSATIONS_MERGED", { mergeableConversationIds: ["part"] }]);
  await settle();
  expect(asked()).toContain("known");
});

// Two more rows of rosa's are in the map, but neither need be the one that stays. The customer's
// conversations are therefore fetched, which brings in "old", and the rows already there remain.
test("the conversation that stays is looked up, whatever else the list has of that customer", async () => {
  fakeBackend(({ body }) => {
    const { query, variables } = body as Sent;
    const page = { conversation: [{ id: "old", updatedAt: 1 }] };
    if (query.includes("fetchConversationBy")) return { data: { fetchConversationByUserId: page } };
    return { data: { getConversationById: fetched(variables.id) } };
  });
  add({ ...known, id: "closed", status: "CLOSED" }, { ...known, id: "open" });
  come(["CONVERSATIONS_MERGED", { mergeableConversationIds: ["known"] }]);
  await settle();
  expect(Object.keys(map.get()).sort()).toEqual(["closed", "old", "open", "other"]);
});

// The reverse of the list's row above that had to yield: here the lookup only serves to complete
// the start event, so a row that arrives in the meantime keeps its newer text and its tags.
test("a slow lookup leaves the newer row that has come meanwhile", async () => {
  const started = { id: "new", cookieId: "8", status: "OPEN", lastMessageText: "Hello?" };
  come(["new_conversation_started", started]);
  add({ ...started, lastMessageText: "Are you there?", tags: ["vip"] });
  await settle();
  expect(map.get().new).toMatchObject({ lastMessageText: "Are you there?", tags: ["vip"] });
});
