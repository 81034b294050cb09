/*
 * Presses Send on a fresh draft against the demo workspace and checks what was stored, requested,
 * shown to the agent and queued. Each press gives an outcome as soon as the message is queued,
 * while onDone tells that the quick actions have ended too, so the tests wait for the two
 * separately. Conversations that a test began are found by comparing the workspace with its
 * initial ids, and are deleted afterwards. Faults set on the demo commands stand for refusals and
 * lost answers.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { ComposerSendOptions } from "@/composer/composerMessage";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import {
  actions,
  asked,
  drained,
  store,
  told,
  type,
  workspace,
  written,
} from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

/**
 * Imported dynamically, so these modules are requested only after the static imports above, with
 * the demo store and session, have been evaluated.
 */
const { OpenConversation } = await import("@/conversation/openConversation");
const { hearOfMerges } = await import("@/store/conversations/merging");
const { getConfig, takeConfig } = await import("@/store/session/workspaceData");
const { sendFirstMessage } = await import("./sendFirstMessage");

const FAILED_ACTION = "Your message was sent, but a quick action failed.";
const emailFrom = "hello@tidewick.test";
/**
 * Must have both an email address and a phone number, so that one customer can serve the mail and
 * the text message cases.
 */
const customer = [...workspace.customers.values()].find(({ email, phone }) => email && phone);
const recipient: CreatorRecord = {
  id: customer?.id,
  email: customer?.email,
  phone: customer?.phone,
};

/**
 * Holds every kind of quick action at once. Tests that need fewer pick single parts out of
 * instaActions.
 */
const all = actions({
  httpTargets: [
    { id: "target-courier", title: "A" },
    { id: "target-warehouse", title: "B" },
  ],
  isInstaClose: true,
  tags: [
    { tagId: "tag-gift", label: "Gift" },
    { tagId: "tag-repair", label: "Repair" },
  ],
  assign: { isActive: true, id: "agent-ben", name: "Ben" },
  priority: { isActive: true, value: "high" },
});

/**
 * Taken before any test runs, so begun() yields just the conversations added since.
 */
const known = new Set(workspace.conversations.keys());
const begun = () => [...workspace.conversations.values()].filter(({ id }) => !known.has(id));
const storedBy = ({ id }: ConversationRecord) => workspace.messagesOf(id);

// Without this, a later test would count the conversations of earlier ones as its own.
afterEach(() => {
  for (const { id } of begun()) workspace.conversations.delete(id);
});

/**
 * Looks at the requests and not at the stored messages, so it also shows a report that was sent
 * but refused.
 */
const reports = () =>
  asked("createMessage")
    .map((variables) => Object(variables).message)
    .filter(({ type }) => type === "bca");

/** A press on Send, with what the agent has chosen around the text. */
async function send({
  creator = recipient as CreatorRecord | undefined,
  currentChannel = "email",
  isPrivate = false,
  text = "<p>Hello</p>",
  ...options
}: Partial<ComposerSendOptions> & {
  creator?: CreatorRecord;
  currentChannel?: string;
  isPrivate?: boolean;
  text?: string;
} = {}) {
  // Each press builds a new draft object with the same id. Repeated presses therefore cannot be
  // tied together by the object, just as when a screen is left and opened again.
  const draft = new OpenConversation({ id: "abc", creator, assignee: "agent-ann" }, store);
  draft.set({ currentChannel, isPrivate });
  const onDone = vi.fn();
  const message = written(text, { currentConversationChannel: currentChannel });
  // A rejection becomes "failed", which keeps it apart from false, the outcome where nothing was
  // begun by this press.
  const outcome = await sendFirstMessage(
    draft,
    message,
    { emailFrom, subject: "News", ...options },
    { subscribe: store.subscribe, onDone },
  ).catch(() => "failed" as const);
  return { outcome, onDone };
}

// The third column is the part of the stored record that depends on the channel. The combined
// channel is stored as messenger, but keeps the sender address from the composer.
test.each([
  ["email", { emailFrom: "hello@littletide.test" }, { type: "email", from: customer?.email }],
  ["twilio-sms", { emailFrom: "+15550100020" }, { type: "twilio-sms", from: customer?.phone }],
  ["messenger+email", {}, { type: "messenger", email: emailFrom }],
  [
    "messenger",
    { emailFrom: "", brandFrom: { appClientId: "store-little-tide" } },
    { type: "messenger", email: "hello@littletide.test", appClientId: "store-little-tide" },
  ],
])(
  "a conversation by %s begins with its first message",
  async (currentChannel, options, record) => {
    const { outcome, onDone } = await send({ currentChannel, ...options });
    expect(outcome).toBe(true);
    // The outcome settles before the quick actions, so the end has to be awaited on its own. It
    // comes even where no quick actions were given.
    await vi.waitFor(() => expect(onDone).toHaveBeenCalledOnce());
    const [conversation, ...others] = begun();
    expect(others).toEqual([]);
    expect(conversation).toMatchObject({ ...record, creatorId: customer?.id, subject: "News" });
    if (!conversation) return;
    // The first message is only queued at this point, so the stored messages are read once the
    // queue is empty.
    await drained(conversation.id);
    // True for "messenger+email" as well, whose first message also carries its text as htmlValue.
    const isMail = currentChannel.includes("email");
    expect(storedBy(conversation)).toMatchObject([
      { type: "activity", activityType: "status", activityValue: "OPEN" },
      { type: "text", mediaValue: "<p>Hello</p>", ...(isMail && { htmlValue: "<p>Hello</p>" }) },
    ]);
    // Mails are begun by a different operation than the other channels, so both are searched for
    // the one brand name.
    const brands = [
      ...asked("createEmailConversationsFromAgent"),
      ...asked("createConversationsFromAgent"),
    ]
      .flatMap((variables) => Object(variables).conversations)
      .map(({ brandName }) => brandName);
    const isKids = JSON.stringify(options).includes("little");
    expect(brands).toEqual([isKids ? "Little Tide" : "Tidewick"]);
    expect(demo.problems).toEqual([]);
  },
);

// The times column decides whether the second request for the mailboxes succeeds. With 1, the
// refusal is used up by getConfig inside the test and the press gets an answer. With Infinity, the
// press is refused too, and the conversation begins without a sender.
test.each([
  ["come at the press", 1, undefined, emailFrom],
  ["come at the press, one chosen before", 1, "returns@tidewick.test", "returns@tidewick.test"],
  ["are refused every time", Infinity, undefined, undefined],
])("a mail begins its conversation where the mailboxes %s", async (_, times, mailbox, sender) => {
  // Puts the chosen mailbox into the saved draft of "abc", the id that send uses, which is where a
  // press looks for an earlier choice.
  type("abc", "<p>Hello</p>", { chosenSenders: { mailbox } });
  const { config } = store.getState().auth;
  // Takes the mailboxes out of the store, so that the sender cannot come from an earlier load.
  store.dispatch(takeConfig({ ...config, "get/emails": undefined }));
  // The request as a whole succeeds with status 200; only the mailbox part inside it carries a
  // refusal.
  const data = { ...config, "get/emails": { status: false, data: { message: "Too busy" } } };
  demo.commands.fault({ path: "tenant/config", status: 200, answer: { data }, times });
  await store.dispatch(getConfig());
  // The empty emailFrom replaces the default of send, since a press looks for a mailbox only when
  // no sender is given.
  expect((await send({ emailFrom: "" })).outcome).toBe(true);
  expect(begun().map(({ email }) => email)).toEqual([sender]);
  // Ends the fault before loading again, so the tests that follow find their mailboxes.
  demo.commands.calm();
  await store.dispatch(getConfig());
});

test.each(["email", "messenger+email"])(
  "quick actions run in their order on a conversation by %s, and only mail reports by mail",
  async (currentChannel) => {
    const { onDone } = await send({ currentChannel, ...all });
    await vi.waitFor(() => expect(onDone).toHaveBeenCalledOnce());
    const [conversation] = begun();
    expect(conversation).toMatchObject({
      assignee: "agent-ben",
      status: "CLOSED",
      priority: "HIGH",
      tags: expect.arrayContaining(["tag-gift", "tag-repair"]),
    });
    if (!conversation) return;
    await drained(conversation.id);
    // The order in which the requests are expected, with the HTTP targets after the close.
    const steps = [
      "updateConversationPriority",
      "updateConversationAssignee",
      "updateTags",
      "updateConversationStatus",
      "triggerHTTPTargets",
    ];
    const taken = demo.requests.map(({ operation = "" }) => operation);
    // The set keeps the first appearance of each name, so the two tag requests count once and the
    // comparison is about order alone.
    expect([...new Set(taken.filter((operation) => steps.includes(operation)))]).toEqual(steps);
    // They travel side by side, and arrive in any order.
    const reported = reports().map(({ mediaValue }) =>
      Object.values(JSON.parse(mediaValue)).slice(0, 2).join(" "),
    );
    expect(reported.sort()).toEqual([
      "CONVERSATION_ASSIGNED_TO_ASSIGNEE Ben",
      "CONVERSATION_CLOSED closed",
      "CONVERSATION_PRIORITY_CHANGED high",
      "HTTP_TARGET_TRIGGERED_TO_COVERSATION A, B",
      "TAG_ADD_TO_COVERSATION Gift",
      "TAG_ADD_TO_COVERSATION Repair",
    ]);
    // A report that goes by mail repeats its mediaValue as htmlValue. That holds for all of them
    // on the email channel and for none on the combined one.
    const byMail = reports().filter((report) => report.htmlValue === report.mediaValue);
    expect(byMail).toHaveLength(currentChannel === "email" ? reports().length : 0);
    for (const event of [
      "conversation_priority_updated",
      "conversation_assignee_updated",
      "conversation_tag_action",
      "conversation_status_updated",
    ]) {
      expect(asked(event)[0]).toMatchObject({ id: conversation.id });
    }
  },
);

test("a tag that fails is told and not reported, and the others go on", async () => {
  // Only the first of the two tag requests is refused, so one tag fails and the other leaves the
  // single report expected below.
  demo.commands.fault({ operation: "updateTags", status: 400, times: 1 });
  const { onDone } = await send(actions({ tags: all.instaActions.tags }));
  await vi.waitFor(() => expect(onDone).toHaveBeenCalledOnce());
  expect(told()).toEqual([FAILED_ACTION]);
  await drained(begun()[0]?.id ?? "");
  expect(reports()).toHaveLength(1);
});

test("a close that fails is told and ends the quick actions, but the message has left", async () => {
  demo.commands.fault({ operation: "updateConversationStatus", status: 400 });
  const { isInstaClose, httpTargets } = all.instaActions;
  const { outcome, onDone } = await send(actions({ isInstaClose, httpTargets }));
  // The promise has already resolved when the close fails, so the later rejection cannot change
  // the outcome.
  expect(outcome).toBe(true);
  // Waits for the toast, because onDone does not come when a quick action throws.
  await vi.waitFor(() => expect(told()).toEqual([FAILED_ACTION]));
  await drained(begun()[0]?.id ?? "");
  // The HTTP targets follow the close and are never requested, and the close reports itself only
  // after its save.
  expect([asked("triggerHTTPTargets"), reports()]).toEqual([[], []]);
  expect(onDone).not.toHaveBeenCalled();
});

test("a first message that fails in the queue is told, also after its screen has closed", async () => {
  demo.commands.fault({ operation: "createMessage", status: 400 });
  const { onDone } = await send();
  // Queueing is not awaited by the press, so onDone comes although the message itself is refused.
  await vi.waitFor(() => expect(onDone).toHaveBeenCalledOnce());
  await vi.waitFor(() =>
    expect(told()).toEqual([expect.stringMatching(/^Your message to .* could not be sent\.$/)]),
  );
});

test("in private mode the customer gets nothing, and the note is there", async () => {
  const options = {
    brandFrom: { appClientId: "store-tidewick" },
    ...actions({ tags: all.instaActions.tags }),
  };
  // The channel "note" counts as chat, so the conversation is stored as messenger.
  const { onDone } = await send({ isPrivate: true, currentChannel: "note", ...options });
  await vi.waitFor(() => expect(onDone).toHaveBeenCalledOnce());
  const [conversation] = begun();
  if (!conversation) expect.unreachable();
  await drained(conversation.id);
  expect(asked("createPrivateNote")).toMatchObject([{ note: { text: "<p>Hello</p>" } }]);
  // Covers the reports as well: the tags are added, but in private mode their bot messages are
  // dropped before the queue.
  expect(asked("createMessage")).toEqual([]);
  expect(conversation).toMatchObject({
    type: "messenger",
    tags: expect.arrayContaining(["tag-gift", "tag-repair"]),
  });
});

test.each([
  [undefined, "email", []],
  [{ ...recipient, email: "" }, "email", ["Email Id not available. Please update user profile."]],
  [
    { ...recipient, phone: undefined },
    "twilio-sms",
    ["Phone number not available. Please update user profile"],
  ],
])("nothing is sent to %o by %s", async (creator, currentChannel, toasts) => {
  // The empty object stands in for undefined, which would otherwise bring in the default
  // recipient. A creator without an id gives false with no toast, unlike one who lacks an address
  // or number.
  const { outcome } = await send({ creator: creator ?? {}, currentChannel });
  expect([outcome, told(), begun()]).toEqual([false, toasts, []]);
});

test("two presses, a refusal and lost answers make one conversation with one message", async () => {
  demo.commands.fault({ operation: "createEmailConversationsFromAgent", status: 400, times: 1 });
  expect((await send()).outcome).toBe("failed");
  expect(begun()).toEqual([]);

  // Here the service creates the conversation but its answer is lost, so the press fails although
  // the conversation exists.
  demo.commands.fault({
    operation: "createEmailConversationsFromAgent",
    drop: "answer",
    times: 1,
  });
  expect((await send()).outcome).toBe("failed");
  const [conversation] = begun();
  if (!conversation) expect.unreachable();

  // The first press takes up the conversation left by the lost answer, and the second gives false
  // because one is still running.
  const presses = await Promise.all([send({ subject: "" }), send()]);
  expect(presses.map(({ outcome }) => outcome)).toEqual([true, false]);
  await drained(conversation.id);
  expect(begun()).toEqual([conversation]);
  // The conversation was created with "News"; the later press replaces that subject with its own
  // empty one.
  expect(conversation.subject).toBe("");
  expect(storedBy(conversation).filter(({ type }) => type === "text")).toHaveLength(1);

  // What was confirmed is not taken again.
  await send();
  // After a confirmed beginning the same draft id starts a second conversation, with the subject
  // of the new press.
  const [, next] = begun();
  await drained(next?.id ?? "");
  expect(next).toMatchObject({ subject: "News" });
});

test("a first message that has failed follows a merge, although nobody has opened its conversation", async () => {
  demo.commands.fault({ operation: "createMessage", status: 400 });
  await send();
  const [{ id: from } = { id: "" }] = begun();
  await drained(from);
  // Another conversation of the same customer, into which the new one is merged.
  const [kept] = [...workspace.conversations.values()].filter(
    ({ id, creatorId }) => id !== from && creatorId === customer?.id,
  );
  const to = kept?.id ?? "";
  demo.commands.colleagueMerges({ conversationId: to, others: [from] });
  const eventData = { mergeableConversationIds: [from] };
  // The line before merges in the demo workspace; this one tells the store of it, which has to
  // move the failed message.
  hearOfMerges(store.dispatch, { eventType: "CONVERSATIONS_MERGED", eventData });
  const failed = () => Object.values(store.getState().conversations.failedMessagesQueue[to] ?? {});
  // Read under the id of the conversation that was kept, so the message is found only if it has
  // moved there.
  await expect.poll(failed).toMatchObject([{ messageDetails: { mediaValue: "<p>Hello</p>" } }]);
});
