/*
 * Runs the changes an agent makes to a conversation against a demo workspace: closing, archiving,
 * snoozing, copying the link, priority and tags. A test opens a conversation, may plant a fault or
 * fill the inbox list, presses, and then compares the stored record, the requests asked, the
 * toasts told and where the navigation went. Many press twice at once or open another conversation
 * midway, since a change must be sent once and must not move an agent who has gone elsewhere.
 * Events are awaited with waitFor, as they can arrive after the press has settled.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants/texts";
import {
  asked,
  drained,
  listBehind,
  open,
  shown,
  store,
  told,
  workspace,
  written,
} from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

/**
 * Vitest lifts vi.mock above the imports, so the function its factory uses has to be created in a
 * hoisted block as well.
 */
const { setStringAsync } = vi.hoisted(() => ({
  setStringAsync: vi.fn(async (_text: string) => true),
}));
vi.mock("expo-clipboard", () => ({ setStringAsync }));

const { goBack, replace, returnToInbox } = shown;
/**
 * Imported dynamically so that these modules load after the demo conversation module imported at
 * the top.
 */
const { setConversationData } = await import("@/store/screens/inboxSlice");
const { sendConversationMessage } = await import("../sending/sendConversationMessage");
const { setConversationPriority } = await import("./priority");
const { toggleArchived } = await import("./archive");
const { clearSnooze, snoozeConversation } = await import("./snooze");
const { copyTicketLink, ticketLink } = await import("./ticketLink");
const { setConversationStatus } = await import("./status");
const { changeUnsaved } = await import("../pickers/tagChanges");
const { addTagToConversation } = await import("./tags");

const list = (...ids: string[]) =>
  store.dispatch(
    setConversationData({ status: "OPEN", conversationData: ids.map((id) => ({ id })) }),
  );
const stored = (id: string) => workspace.conversations.get(id);
/**
 * A replaced screen counts before a step back, and its target is read from the store's selection.
 * With replace called and "C" selected this gives "C"; with goBack alone, "back".
 */
const wentTo = () =>
  (replace.mock.calls.length && store.getState().conversations.selectedConversation) ||
  (goBack.mock.calls.length ? "back" : "nowhere");

// Empties the list, so that no neighbour from an earlier test can become the next conversation.
beforeEach(() => void list());

describe("closing", () => {
  // The word "this" stands in for the id, which is known only once the conversation is open. With
  // a follower the agent goes there, at the end of the list back, and where the list lacks the
  // conversation to its first entry.
  test.each([
    ["A this C", "C"],
    ["A this", "back"],
    ["A C", "A"],
  ])("in the list %s leads to %s, once", async (listed, next) => {
    const conversation = open({ status: "SNOOZED" });
    list(...listed.replace("this", conversation.id).split(" "));
    // Both calls start before either is awaited, so the second meets the first one still running.
    const presses = [setConversationStatus(conversation), setConversationStatus(conversation)];
    // The inbox drops a closed conversation as soon as it hears of it.
    list("A", "C");
    await Promise.all(presses);
    // A third press on a screen already left must do nothing; the counts below would otherwise
    // show a second request.
    conversation.isOnScreen = false;
    await setConversationStatus(conversation);

    expect(wentTo()).toBe(next);
    expect(asked("updateConversationStatus")).toHaveLength(1);
    expect(told()).toEqual(["Conversation closed successfully."]);
    const event = { id: conversation.id, status: "CLOSED", previousStatus: "SNOOZED" };
    await vi.waitFor(() => expect(asked("conversation_status_updated")).toMatchObject([event]));
  });

  // The second open puts another conversation in front while the request is under way. The close
  // is still stored, but nothing navigates.
  test("leaves an agent alone who has opened another meanwhile", async () => {
    const conversation = open();
    const closing = setConversationStatus(conversation);
    open();
    await closing;
    expect([stored(conversation.id)?.status, wentTo()]).toEqual(["CLOSED", "nowhere"]);
  });

  // The tag asks for both a reason and a solution. With the reason alone the status stays OPEN and
  // showError is set; with both the close goes through.
  test.each([
    [{ reason: "Dropped" }, "OPEN", "Fill all required fields to close conversation"],
    [{ reason: "Dropped", solution: "Refund" }, "CLOSED", "Conversation closed successfully."],
  ])("waits for the properties %j", async (properties, status, toast) => {
    const conversation = open({ tags: ["tag-damaged"] });
    workspace.details.set(conversation.id, { properties });
    await setConversationStatus(conversation);
    expect([stored(conversation.id)?.status, ...told()]).toEqual([status, toast]);
    expect(conversation.get().showError).toBe(status === "OPEN");
  });

  // The order is linked and removed before the first attempt, which shows that a removed link no
  // longer counts. The properties are filled in so that they do not hold up the close themselves.
  test("waits for an order, until one is linked", async () => {
    const conversation = open({ tags: ["tag-parts"] });
    const { changeConversationOrder, removeConversationOrder } = conversation.order.operations;
    workspace.details.set(conversation.id, { properties: { reason: "a", solution: "b" } });
    const order = { id: "order-1", orderNumber: 1 };
    const close = async () => {
      await setConversationStatus(conversation);
      return stored(conversation.id)?.status;
    };
    await changeConversationOrder(order);
    await removeConversationOrder();
    expect(await close()).toBe("OPEN");
    await changeConversationOrder(order);
    expect(await close()).toBe("CLOSED");
  });

  // The record itself carries no tag here; it exists only among the unsaved changes, and its
  // required fields must count all the same.
  test("asks for the fields of a tag that is still being saved", async () => {
    const conversation = open();
    changeUnsaved(conversation.id, () => [{ tag: { tagId: "tag-damaged" }, isAdding: true }]);
    await setConversationStatus(conversation);
    expect(stored(conversation.id)?.status).toBe("OPEN");
  });

  // The first fault hits the reading of the properties, the second the update itself. Each is used
  // up by one request, so the retry goes through without lifting it.
  test.each([
    { path: "helpdesk-agent/conversation-properties-fetch" },
    { operation: "updateConversationStatus" },
  ])("fails with %j, and can be tried again", async (request) => {
    const conversation = open({ tags: ["tag-damaged"] });
    workspace.details.set(conversation.id, { properties: { reason: "a", solution: "b" } });
    demo.commands.fault({ ...request, status: 400 });
    await expect(setConversationStatus(conversation)).rejects.toThrow();
    expect([...told(), wentTo()]).toEqual(["The conversation could not be closed.", "nowhere"]);
    expect(conversation.get().conversationDetails.status).toBe("OPEN");

    await setConversationStatus(conversation);
    expect(stored(conversation.id)?.status).toBe("CLOSED");
  });
});

// The toasts are spread into the compared array, so its length of two also proves that none was
// shown.
test("reopening asks for no fields, says nothing and stays", async () => {
  const conversation = open({ status: "CLOSED", tags: ["tag-damaged"] });
  await setConversationStatus(conversation);
  expect([stored(conversation.id)?.status, wentTo(), ...told()]).toEqual(["OPEN", "nowhere"]);
});

describe("archiving", () => {
  // The list is read before the request goes out. From A, this, C the next is C; read after the
  // row has dropped out, A, C would lead to A instead. The last press is stopped by isOnScreen, or
  // it would take the archiving back.
  test("moves on in the list as it was, once", async () => {
    const conversation = open({ operatorId: "agent-ben" });
    list("A", conversation.id, "C");
    const presses = [toggleArchived(conversation), toggleArchived(conversation)];
    list("A", "C");
    await Promise.all(presses);
    conversation.isOnScreen = false;
    await toggleArchived(conversation);

    expect([wentTo(), listBehind[conversation.id]?.isArchived, ...told()]).toEqual(["C", true]);
    expect(asked("updateConversationArchiveStatus")).toEqual([
      { conversationIds: [conversation.id], status: "archive", operatorId: "agent-ben" },
    ]);
  });

  test("is taken back without leaving", async () => {
    const conversation = open({ isArchived: true });
    await toggleArchived(conversation);
    expect([stored(conversation.id)?.isArchived, wentTo()]).toEqual([false, "nowhere"]);
    expect(conversation.get().conversationDetails.isArchived).toBe(false);
  });
});

// Runs the same tests for both directions; press picks the call by the status the conversation
// starts in.
describe.each([
  ["updateSnooze", "OPEN", { status: "SNOOZED", snoozedTill: "0" }],
  ["removeSnooze", "SNOOZED", { status: "OPEN" }],
])("%s", (operation, status, after) => {
  const press = (conversation: ReturnType<typeof open>) =>
    status === "OPEN" ? snoozeConversation(conversation, "0") : clearSnooze(conversation);

  test("is asked once, announced, shown in the list, and leads to the inbox", async () => {
    const conversation = open({ status });
    const { id } = conversation;
    await Promise.all([press(conversation), press(conversation)]);
    expect(asked(operation)).toHaveLength(1);
    expect(listBehind[id]).toMatchObject(after);
    expect(returnToInbox).toHaveBeenCalledOnce();
    await vi.waitFor(() => expect(asked("updateStatus")).toMatchObject([{ id, ...after }]));
  });

  // The reply has to fail before the press, hence the wait for the queue to drain. The last line
  // waits for the event, so that it does not reach the next test.
  test("tells of a reply that has failed behind the sheet", async () => {
    const conversation = open({ status });
    demo.commands.fault({ operation: "createMessage", status: 400 });
    await sendConversationMessage(conversation, written("Hello"));
    await drained(conversation.id);
    await press(conversation);
    expect(told()).toContainEqual(expect.stringMatching(/^Your message to .* could not be sent/));
    await vi.waitFor(() => expect(asked("updateStatus")).toHaveLength(1));
  });

  test("leaves an agent alone who has opened another meanwhile", async () => {
    const pressed = press(open({ status }));
    const other = open();
    await pressed;
    expect(returnToInbox).not.toHaveBeenCalled();
    // Its event is not to arrive in the next test.
    await vi.waitFor(() => expect(asked("updateStatus")).toHaveLength(1));
    expect(stored(other.id)?.status).toBe("OPEN");
  });
});

// An unencoded & would start another parameter and a # would cut the query off, so "t #1" has to
// become t%20%231.
describe("the link", () => {
  test("has both ids encoded", () => {
    expect(ticketLink("a&b=c", "t #1")).toMatch(
      /\/helpdesk\/views\/selected\?conversationId=a%26b%3Dc&tenantId=t%20%231$/,
    );
  });

  // An answer without shortURL falls back to the long link. Two presses at once still write to the
  // clipboard a single time.
  test.each([
    [{ shortURL: "https://go.test/x" }, "https://go.test/x"],
    [{}, undefined],
  ])("is copied once where the service answers %j", async (answer, short) => {
    const conversation = open();
    demo.commands.fault({ path: "channel/general/short-url", status: 200, answer });
    await Promise.all([copyTicketLink(conversation), copyTicketLink(conversation)]);
    expect(setStringAsync.mock.calls).toEqual([
      [short ?? ticketLink(conversation.id, workspace.id)],
    ]);
    expect(told()).toEqual(["Ticket URL copied to clipboard."]);
  });

  // The clipboard reports a refusal by resolving to false, not by throwing, so the result has to
  // be checked.
  test("is not said to be copied where the clipboard has refused it", async () => {
    setStringAsync.mockResolvedValueOnce(false);
    await expect(copyTicketLink(open())).rejects.toThrow();
    expect(told()).toEqual([GENERIC_ERROR_MESSAGE]);
  });
});

// The second call proves that the failed one left the record at low: asking for low is answered
// with ALREADY_SAME. A conversation with an empty priority gives undefined.
test("a failed change of priority leaves the record, and the next one works", async () => {
  const conversation = open();
  demo.commands.fault({ operation: "updateConversationPriority", status: 400 });
  expect(await setConversationPriority(conversation, "high")).toBe("ERROR");
  expect(await setConversationPriority(conversation, "low")).toBe("ALREADY_SAME");
  expect(await setConversationPriority(conversation, "high")).toBe("CHANGED");
  expect(await setConversationPriority(open({ priority: "" }), "high")).toBeUndefined();
  expect(told()).toEqual(["The priority could not be changed."]);
  const event = { id: conversation.id, priority: "HIGH" };
  await vi.waitFor(() => expect(asked("conversation_priority_updated")).toMatchObject([event]));
});

// The delay holds back one of the two answers, so they come in the reverse order. Sorting leaves
// the order of the tags out of the comparison.
test("tags that are added side by side all stay, whichever answer comes last", async () => {
  const conversation = open();
  demo.commands.fault({ operation: "updateTags", delay: 100 });
  await Promise.all(["tag-gift", "tag-repair"].map((id) => addTagToConversation(conversation, id)));
  expect(conversation.get().conversationDetails.tags?.toSorted()).toEqual([
    "tag-gift",
    "tag-repair",
  ]);
});

// The snooze request is held open until resolve is called. The customer writes in that gap, and
// the store must have heard of it before the answer is released; the late answer may then neither
// mark the row as snoozed, nor leave the screen, nor announce anything.
test("a snooze that the customer has followed is no news", async () => {
  const conversation = open();
  const { id: conversationId } = conversation;
  const { promise: until, resolve } = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "updateSnooze", until });
  const pressed = snoozeConversation(conversation, "0");
  await vi.waitFor(() => expect(asked("updateSnooze")).toHaveLength(1));
  demo.commands.customerWrites({ conversationId, text: "One more thing" });
  await vi.waitFor(() =>
    expect(store.getState().webhookEvent.eventType).toBe("VIEWS_COUNT_CHANGED"),
  );
  resolve();
  await pressed;
  expect(listBehind[conversationId]?.status).toBe("OPEN");
  expect(returnToInbox).not.toHaveBeenCalled();
  expect(asked("updateStatus")).toEqual([]);
});
