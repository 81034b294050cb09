/*
 * Runs the app's models against a demo server over real HTTP and compares what they return with
 * what the demo keeps. One server serves all tests; before each of them the demo is reset, a
 * session is opened for the agent, and fetch is replaced so that the models' relative paths reach
 * the server. The tests work on the longest conversation of the first workspace, held in open, and
 * read it back through the models after each change. After each test the demo must have recorded
 * no problems.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { Conversation } from "@/services/models/conversation";
import { ConversationProperties } from "@/services/models/conversationProperties";
import { File as StoredFile } from "@/services/models/file";
import { Lead } from "@/services/models/lead";
import { Message } from "@/services/models/message";
import { HISTORY_START, takeHistoryPage } from "@/services/models/messageHistory";
import { serve } from "./serve.ts";
import { createDemo } from "./server.ts";
import { clientOf } from "./sessions.ts";

/** The app's own models at work on the demo, as the agent Ann. */
const demo = createDemo({ conversations: 40 });
const { origin, close } = await serve(demo);
/**
 * Kept before the stub is set, because the stub sends through it; calling the global fetch from
 * there would call the stub itself.
 */
const send = globalThis.fetch;

let session: Record<string, string> = {};
let open: ConversationRecord;

// The reset comes first, since the session and the conversation are both taken from the state that
// it leaves. The session is new for each test, and the stub adds its headers last, so they win
// over equal ones from the app.
beforeEach(() => {
  demo.commands.reset();
  const { workspaces, sessions, agentOf } = demo.state;
  const tenantId = workspaces[0].id;
  const ann = agentOf({ userId: "agent-ann", tenantId });
  const { token, refresh } = sessions.open(ann, tenantId, "test");
  session = { authorization: `Bearer ${token}`, "x-refresh": refresh, "x-tenant": tenantId };
  vi.stubGlobal("fetch", (to: string, init?: RequestInit) => {
    // Uploads have no headers of their own, and need no session.
    const headers = init?.headers && { ...init.headers, ...session };
    // Paths that begin with a slash get the server's origin, and complete addresses stay as they
    // are.
    return send(to.startsWith("/") ? origin + to : to, { ...init, headers });
  });
  // Sorts by the number of messages, most first, so that the paging test has several pages to go
  // through.
  const longest = [...workspaces[0].conversations.values()].toSorted(
    (a, b) => workspaces[0].messagesOf(b.id).length - workspaces[0].messagesOf(a.id).length,
  );
  // This is the demo's own record, not a copy: a test that writes to open changes what the server
  // answers.
  open = longest[0] as ConversationRecord;
});
// A test fails here even if its own expectations hold, when the demo has noted a problem during
// its requests. The reset before each test also forgets the problems, so none is carried over.
afterEach(() => {
  expect(demo.problems).toEqual([]);
});
afterAll(close);

const read = () => Conversation.getConversationById(open.id);
const history = () => Message.getMessages({ conversationId: open.id });
/**
 * A function, so that each message gets the time at which it is made.
 */
const input = () => ({ conversationId: open.id, createdAt: Date.now(), operatorId: "agent-ann" });
/**
 * The extra fields come last and can replace any default, which is how one helper both sends a
 * reply and, with the id of an existing one, changes it.
 */
const reply = (more = {}) =>
  Message.createMessage({
    ...input(),
    id: "own",
    type: "text",
    mediaType: "text",
    mediaValue: "<p>On its way!</p>",
    senderId: "agent-ann",
    senderType: "operator",
    allowUnsend: true,
    ...more,
  });

test("the pages of a conversation add up to its history", async () => {
  const whole = await history();
  const loaded: string[] = [];
  let position = HISTORY_START;
  while (!position.isComplete) {
    const page = await Message.getAllMessagesPaginated({
      conversationId: open.id,
      lastEvaluatedKey: position.cursor,
      pageSize: 2,
    });
    // Gets the ids loaded so far along with the page, and gives back what is new and the position
    // from which to go on. The loop ends when that position says it is complete.
    const next = takeHistoryPage(position, page, new Set(loaded));
    loaded.push(...next.added.map(({ id }) => id));
    position = next.position;
  }
  // Guards the test itself: at two messages a page, at least five are needed for a third page.
  expect(loaded.length).toBeGreaterThan(4);
  // The pages run from the newest message to the oldest, while the whole history begins with the
  // oldest.
  expect(loaded.reverse()).toEqual(whole.map(({ id }) => id));
});

test("a reply arrives with its attachment, changes, and can be taken back", async () => {
  // Kept for the last line, where taking the reply back has to restore exactly this.
  const before = await history();
  const photo = { uri: "data:text/html,<b>big</b>", name: "big.html", type: "text/html" };
  const key = (await StoredFile.upload(photo)).data.fileUpload;
  expect(await Message.fileDownload(key)).toBe("<b>big</b>");

  const sent = await reply({ attachments: [key] });
  expect(sent).toMatchObject({ mediaValue: "<p>On its way!</p>", attachments: [key] });
  expect(await read()).toMatchObject({
    lastMessageText: "<p>On its way!</p>",
    lastMessageSenderId: "agent-ann",
  });
  const { id = "" } = (await history()).at(-1) ?? {};
  // The demo gives the message an id of its own, so "own" must not come back, and the answer and
  // the history have to agree on the new one.
  expect(sent).toMatchObject({ id });
  expect(id).not.toBe("own");

  await Message.updateMessageReaction({
    reactionData: { id, isAddingReaction: true, name: "heart", operatorId: "agent-ann" },
  });
  const deletion = { operationType: "UPDATED", isDeleted: true, deletedBy: "agent-ann" };
  // Deleting is an update under the same id: the message stays, marked as deleted, and the
  // reaction from the step before has to survive.
  expect(await reply({ id, ...deletion })).toMatchObject({
    id,
    isDeleted: true,
    reactions: [{ name: "heart", users: ["agent-ann"] }],
  });
  await Message.undoMessage(id);
  expect(await history()).toEqual(before);
});

test("a chat reaches a visitor who has no address", async () => {
  // Written straight into the demo's record, to have a chat without a sender address before the
  // reply goes out.
  Object.assign(open, { type: "messenger", from: null });
  await reply();
  expect((await history()).at(-1)).toMatchObject({ mediaValue: "<p>On its way!</p>" });
});

test("notes and drafts stand in the history with the fields of their kind", async () => {
  const recipients = { ccEmails: ["a@example.com"], bccEmails: [] };
  const actions = [
    { action: "/priority", value: { id: "HIGH", label: "HIGH" } },
    { action: "/tag", value: { tagId: "tag-gift", label: "Gift" } },
    { action: "/close" },
  ];
  const text = "<p>Ask Ben</p>";
  await Message.createPrivateNote({ ...input(), id: "n", text, mentions: ["agent-ben"] });
  const draft = { ...input(), id: "d", text, selectedCCAndBCC: recipients, instaActions: actions };
  const { id = "", createdAt } = await Message.createDraft(draft);

  const [note, stored] = (await history()).slice(-2);
  expect(note).toMatchObject({ type: "note", text, mentions: ["agent-ben"] });
  // The priority is sent with id and stored with priorityId; the other two actions come back as
  // they were sent.
  expect(stored).toMatchObject({
    type: "draft",
    selectedCCAndBCC: recipients,
    instaActions: [
      { action: "/priority", value: { priorityId: "HIGH", label: "HIGH" } },
      { action: "/tag", value: { tagId: "tag-gift", label: "Gift" } },
      { action: "/close" },
    ],
  });
  // The draft is removed by its conversation, its id and its time together, the time as a number.
  const removal = { conversationId: open.id, id, createdAt: Number(createdAt) };
  expect(await Message.removeDraftMessage(removal)).toMatchObject({ id, text });
  expect((await history()).at(-1)).toEqual(note);
});

test("what agents change about a conversation stays changed", async () => {
  const { id } = open;
  const conversationId = id;
  const operatorId = "agent-ann";
  const assignment = { operatorId, operatorName: "Ann", type: "email", creatorType: "user" };
  const tags = ["tag-where"];
  // The record gets a copy, so that tags stays as the expected value even if the demo changes its
  // own list in place.
  open.tags = [...tags];
  // Each step is a call and the fields it must leave behind. The order counts, as each starts from
  // what the former left: the gift tag is added before it is removed, and ending the snooze opens
  // a conversation that was closed at first. "tag-trade" is sent twice and must be added once.
  const steps: [() => Promise<unknown>, Partial<ConversationRecord>][] = [
    [
      () => Conversation.updateConversationStatus({ id, status: "CLOSED", operatorId }),
      { status: "CLOSED" },
    ],
    [
      () => Conversation.updateConversationPriority({ id, priority: "HIGH", operatorId }),
      { priority: "HIGH" },
    ],
    [
      () => Conversation.updateConversationAssignee({ ...assignment, id, assignee: "agent-mia" }),
      { assignee: "agent-mia" },
    ],
    [() => Conversation.updateTags(id, "tag-gift", operatorId), { tags: [...tags, "tag-gift"] }],
    [() => Conversation.removeTagFromConversation(id, "tag-gift", operatorId), { tags }],
    [
      () => Conversation.updateBulkTags([id], ["tag-trade", "tag-trade"]),
      { tags: [...tags, "tag-trade"] },
    ],
    [
      () => Conversation.updateSnooze({ conversationId, snoozedTill: "0", snoozedBy: operatorId }),
      { status: "SNOOZED", snoozedTill: "0" },
    ],
    [() => Conversation.removeSnooze({ conversationId, unsnoozedBy: "ann" }), { status: "OPEN" }],
    [() => Conversation.setConversationUnread({ id }), { agentUnReadMessagesCount: 1 }],
    [() => Conversation.setAgentUnreadMessagesToZero({ id }), { agentUnReadMessagesCount: 0 }],
    [() => Conversation.updateSubject(id, "Lamp"), { subject: "Lamp" }],
    [
      () =>
        Conversation.updateConversationArchiveStatus({
          conversationIds: [id],
          status: "archive",
          operatorId,
        }),
      { isArchived: true },
    ],
  ];
  for (const [step, changed] of steps) {
    await step();
    expect(await read()).toMatchObject(changed);
  }
  const activities = (await history()).filter(({ type }) => type === "activity");
  // Nine activities for twelve steps: marking as unread, marking as read and changing the subject
  // leave none. If one of them did, it would stand between "ended the snooze" and "archive" and
  // break the comparison.
  expect(activities.slice(-9).map(({ activityValue }) => activityValue)).toEqual([
    ...["CLOSED", "HIGH", "agent-mia", "added the tag: Gift", "removed the tag: Gift"],
    ...["added the tag: Trade customer", "snoozed this conversation until the customer replies"],
    ...["ended the snooze", "archive"],
  ]);

  await ConversationProperties.updateConversationProperties({
    id,
    properties: [{ name: "size", value: "XL" }],
  });
  const { data } = await ConversationProperties.getConversationProperties({ id });
  // Properties go in as pairs of name and value and come back as objects with the name as key.
  expect(data).toEqual([{ size: "XL" }]);
  const orderData = JSON.stringify({ orderId: 10_001 });
  await Conversation.updateOrderInConversation({ conversationId, orderData });
  expect(await Conversation.fetchOrderDetailsByConversationId({ conversationId })).toEqual({
    isAvaialble: true,
    orderData,
  });
});

test("a new conversation is merged into the customer's older one", async () => {
  // Unlike the id of a reply, this one is kept: the conversation is found under it afterwards.
  const id = "NEW_CONV_FA1";
  const now = Date.now();
  const personId = open.creatorId ?? "";
  await Conversation.createEmailConversationFromAgent([
    {
      ...{ id, personId, cookieId: open.cookieId ?? "", type: "email", assignee: "agent-ann" },
      ...{ createdAt: now, updatedAt: now, lastMessageText: "New Conversation Created" },
      ...{ lastMessageSenderType: "operator", lastMessageSenderId: "agent-ann" },
      appClientId: clientOf(demo.state.workspaces[0].id),
      message: {
        id: "m",
        conversationId: id,
        createdAt: now,
        type: "activity",
        actor: "agent-ann",
      },
    },
  ]);
  // The new conversation has to get its creator from the cookieId, and it must equal the lead that
  // the app fetches by the same id.
  expect((await Conversation.getConversationById(id))?.creator).toEqual(
    await Lead.getLead(open.cookieId ?? ""),
  );

  const merge = { masterConversationId: open.id, mergeableConversationIds: [id] };
  expect(await Conversation.checkForMergeConversations(merge)).toMatchObject({ error: false });
  await Conversation.mergeConversations({ ...merge, operatorId: "agent-ann" });
  // The merged conversation is gone, and its message must now stand in the older one, with the
  // conversationId rewritten.
  expect(await Conversation.getConversationById(id)).toBeNull();
  expect((await history()).at(-1)).toMatchObject({ id: "m", conversationId: open.id });
});
