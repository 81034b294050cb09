/*
 * Checks the row actions and the bulk actions against a demo server that records requests and can
 * be told to fail, delay or act as somebody else. The store is signed in and filled once, then
 * shared by the tests, so a test that changes its forms, tags or session affects those after it
 * unless it loads them again. Before each test three conversations are put back to a common state
 * on the server and in the map. A test then acts and compares three things: the row, the requests
 * sent and the toasts shown.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import { demo, signInToDemo } from "@/testing/demoSession";
import { configOf } from "../../../demo/data/workspace";
import type { SnoozeNotice } from "./rowActions";

vi.spyOn(console, "log").mockImplementation(() => {});
const { store } = await signInToDemo();
/**
 * Loaded by await import and not at the top, since static imports would run before the sign-in
 * above.
 */
const { init } = await import("@/store/startup/startup");
const { toggleConversationSelection } = await import("@/store/screens/conversationListSlice");
const { connectLiveEvents } = await import("@/store/live/connection");
const { hearEvents } = await import("@/store/live/liveEvents");
const { getConversationTags } = await import("@/store/tags/tagsSlice");
const { getConfig } = await import("@/store/session/workspaceData");
const { fetchAllForms } = await import("@/store/catalogue/catalogue");
const { shownToasts } = await import("@/foundation/toasts");
const { createConversationMap } = await import("../conversationMap");
const { createRowActions } = await import("./rowActions");
const bulk = await import("./bulkActions");
await store.dispatch(init());
// Lets events of the demo reach the store and hearEvents. The connection may come up later, so a
// test that depends on it first waits for a listener.
connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch);

/**
 * One map serves both the row actions and the bulk actions, so both work on the same rows.
 */
const map = createConversationMap();
const inbox = { map, getState: store.getState, dispatch: store.dispatch };
/**
 * Takes the place of the snooze toast; the notices it was called with give the tests their onUndo.
 */
const tellSnoozed = vi.fn<(notice: SnoozeNotice) => void>();
const nothing = () => {};
const actions = createRowActions({
  ...inbox,
  openSheet: nothing,
  closeSheet: nothing,
  tellSnoozed,
});

const ids = ["conversation-1", "conversation-2", "conversation-3"] as const;
const [first, second, third] = ids;
const row = (id: string) => map.get()[id] as ConversationRecord;
const rows = () => ids.map(row);
const workspace = () => demo.state.workspaces[0];
/** Changes a conversation for everybody. */
function set(id: string, fields: Partial<ConversationRecord>) {
  // Server and map change together, so an action starts from a row that agrees with the server. An
  // unknown id changes nothing: the fields land in an object that is thrown away.
  Object.assign(workspace().conversations.get(id) ?? {}, fields);
  map.update((conversations) => {
    Object.assign(conversations[id] ?? {}, fields);
  });
}

/**
 * A request is known by its operation if it has one, otherwise by its path, so "updateSnooze" and
 * "tenant/form" both work as names.
 */
const sent = (name: string) =>
  demo.requests.filter(({ operation, path }) => name === (operation ?? path));
/**
 * Toasts of earlier tests can still be on show. Their ids are no higher than this, which is how
 * told leaves them out.
 */
let toastsBefore = 0;
/** The texts of the toasts since the test began. */
const told = () =>
  shownToasts
    .get()
    .filter(({ id }) => id > toastsBefore)
    .map(({ title, description }) => title ?? description);

beforeEach(() => {
  demo.commands.reset();
  tellSnoozed.mockClear();
  // The last toast is the newest. With none on show the mark is 0.
  toastsBefore = shownToasts.get().at(-1)?.id ?? 0;
  // The rows are clones, so a change to the map cannot slip into the server's record and make a
  // missing request look like a success. A record the server lacks becomes a row with only its id.
  map.update((conversations) => {
    for (const id of ids)
      conversations[id] = structuredClone(workspace().conversations.get(id)) ?? { id };
  });
  for (const id of ids) {
    set(id, {
      status: "OPEN",
      isArchived: false,
      tags: [],
      assignee: "unassigned",
      priority: "LOW",
    });
  }
});

test("a second press closes nothing twice, and colleagues hear of it", async () => {
  const pressed = row(first);
  // Not awaited, so that the next line sees the row in between: still open, but marked as closing.
  const closing = actions.setConversationStatus(pressed);
  expect(row(first)).toMatchObject({ status: "OPEN", isClosingConversation: true });
  await Promise.all([closing, actions.setConversationStatus(pressed)]);
  // The first two presses overlap. This one comes after the close is over, with a record that
  // still says open; it must not send a request either.
  await actions.setConversationStatus(pressed);
  expect(row(first)).toMatchObject({ status: "CLOSED", isClosingConversation: undefined });
  expect(sent("updateConversationStatus")).toHaveLength(1);
  expect(told()).toEqual(["1 conversation marked as closed"]);
  await vi.waitFor(() =>
    expect(sent("conversation_status_updated")).toMatchObject([
      { body: { id: first, status: "CLOSED", previousStatus: "OPEN", operatorId: "agent-ann" } },
    ]),
  );
});

const customerWrites = () =>
  demo.commands.customerWrites({ conversationId: first, text: "One more thing" });
const colleagueReopens = () =>
  demo.commands.colleagueChanges({ conversationId: first, status: "OPEN" });

// Each case gives who acts, what the agent is doing, the status at the start, the event and what
// colleagues are told. In the first two the close is overtaken, so no status is announced; in the
// third the agent's own reopening is.
test.each([
  ["customer writes", "close", "OPEN", customerWrites, []],
  ["colleague reopens", "close", "OPEN", colleagueReopens, []],
  [
    ...(["customer writes", "reopening", "CLOSED", customerWrites] as const),
    [{ body: { id: first, status: "OPEN" } }],
  ],
])("what a %s during a %s is in everybody's inbox", async (_, __, status, reopen, announced) => {
  set(first, { status });
  await vi.waitFor(() => expect(demo.commands.listeners()).toBeGreaterThan(0));
  // The server holds back its answer until goOn is called. That places the other person's change
  // for certain between the agent's request and its answer.
  const { promise: until, resolve: goOn } = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "updateConversationStatus", until });
  const closing = actions.setConversationStatus(row(first));
  await vi.waitFor(() => expect(sent("updateConversationStatus")).toHaveLength(1));
  const heard: string[] = [];
  const stopHearing = hearEvents(({ eventType }) => heard.push(eventType));
  reopen();
  // This event shows that the change has reached the app; only then may the answer follow.
  await vi.waitFor(() => expect(heard).toContain("VIEWS_COUNT_CHANGED"));
  stopHearing();
  goOn();
  await closing;
  expect(row(first).status).toBe("OPEN");
  // The toast follows the status that came out, even where the agent had pressed close.
  expect(told()).toEqual(["1 conversation marked as open"]);
  await vi.waitFor(() => expect(sent("conversation_status_updated")).toMatchObject(announced));
});

test("what a colleague has deleted meanwhile stays deleted", async () => {
  // Taken before the deletion, as an open sheet would have it. The agent asks for what is already
  // so: no request goes out, yet the toast confirms it.
  const opened = row(first);
  set(first, { isArchived: true });
  await actions.handleArchiveStatus(opened);
  expect(row(first).isArchived).toBe(true);
  expect(sent("updateConversationArchiveStatus")).toEqual([]);
  expect(told()).toEqual(["1 conversation archived"]);
});

test.each<[operation: string, act: () => Promise<void>, failure: string]>([
  [
    "updateConversationStatus",
    () => actions.setConversationStatus(row(first)),
    "1 conversation could not be marked as closed",
  ],
  [
    "updateConversationArchiveStatus",
    () => actions.handleArchiveStatus(row(first)),
    "1 conversation could not be archived",
  ],
  [
    "updateConversationAssignee",
    () => actions.setConversationAssignee(row(first), "agent-ben"),
    "1 conversation could not be assigned to Ben",
  ],
  [
    "updateConversationUserUnReadMessagesCount",
    () => actions.setConversationAsUnread(first),
    "1 conversation could not be marked as unread",
  ],
  [
    "updateSnooze",
    () => actions.snoozeConversation("0", row(first)),
    "1 conversation could not be snoozed",
  ],
])(
  "when %s fails, the row stays as it was and the agent is told",
  async (operation, act, failure) => {
    const before = row(first);
    // A fault strikes one request unless times says otherwise, so the second act below gets
    // through.
    demo.commands.fault({ operation, status: 500 });
    await act();
    expect(told()).toEqual([failure]);
    expect(row(first)).toEqual(before);
    expect(tellSnoozed).not.toHaveBeenCalled();

    // The same action must send again after a failure; a busy mark left behind by the first try
    // would stop it.
    await act();
    expect(sent(operation)).toHaveLength(2);
  },
);

test("an undo ends the snooze of its own conversation", async () => {
  await actions.snoozeConversation("0", row(first));
  await actions.snoozeConversation("0", row(second));
  // The first notice is used after a second snooze has been made. An undo tied to the latest
  // snooze would open the wrong conversation.
  tellSnoozed.mock.calls[0]?.[0].onUndo();
  // onUndo is not awaited here, so the toast tells when it is over.
  await vi.waitFor(() => expect(told()).toEqual(["Success"]));
  const statuses = [first, second].map((id) => workspace().conversations.get(id)?.status);
  expect(statuses).toEqual(["OPEN", "SNOOZED"]);
});

test("a close of several names what succeeded, what lacks fields and what failed", async () => {
  // This tag calls for a form whose required fields are empty, so the first conversation is held
  // back before any request. That leaves two requests for three rows, of which one fails.
  set(first, { tags: ["tag-damaged"] });
  demo.commands.fault({ operation: "updateConversationStatus", status: 500 });
  // True even though one request failed, so BulkActions would end the selection; the toasts name
  // what was left open.
  expect(await bulk.toggleStatusOfAll(inbox, rows())).toBe(true);
  expect(told()).toEqual([
    "1 conversation marked as closed",
    "1 conversation could not be closed. Fill all required fields to close conversation.",
    "1 conversation could not be marked as closed",
  ]);
  // Of two requests at once either may be there first, and fail.
  const [lacking, ...others] = rows().map(({ status }) => status);
  // The first row must be open. The other two are sorted, since it is not settled which of them
  // fails.
  expect([lacking, ...others.sort()]).toEqual(["OPEN", "CLOSED", "OPEN"]);
  expect(sent("updateConversationStatus")).toHaveLength(2);
  // Colleagues must not answer what is closed.
  await vi.waitFor(() =>
    expect(sent("conversation_status_updated")).toMatchObject([{ body: { status: "CLOSED" } }]),
  );
});

test("while the tags cannot be loaded, one below a form's tag is not closed past that form", async () => {
  set(first, { tags: ["tag-repair"] });
  // Empties the tags in the store, so that the close has to ask for them before it can tell
  // whether the tag stands below one with a form.
  store.dispatch(getConversationTags.fulfilled({ allTags: [], nestedTags: [], rawList: [] }, ""));
  demo.commands.fault({ path: "tenant/conversation-tag", status: 400 });
  // The first try meets the failed request and gives up without closing. The second gets the tags
  // and finds that the form is not filled in.
  await bulk.toggleStatusOfAll(inbox, [row(first)]);
  await bulk.toggleStatusOfAll(inbox, [row(first)]);
  expect(told()).toEqual([
    "1 conversation could not be marked as closed",
    "1 conversation could not be closed. Fill all required fields to close conversation.",
  ]);
});

test("a form of the team that only the stored properties name is filled in before a close", async () => {
  const { allForms } = store.getState().forms;
  // Makes each field required, so that the team's form is sure to hold the close.
  const withRequired = allForms.map((form) => ({
    ...form,
    attributes: form.attributes?.map((attribute) => ({ ...attribute, required: true })),
  }));
  store.dispatch(fetchAllForms.fulfilled(withRequired, ""));
  // Only the stored details name the team; the row says nothing of it. The close must therefore
  // look there.
  workspace().details.set(first, { properties: { teamId: "team-returns" } });
  await actions.setConversationStatus(row(first));
  expect(told()).toEqual(["Fill all required fields to close conversation"]);
  // Puts the former forms back for the tests that follow.
  store.dispatch(fetchAllForms.fulfilled(allForms, ""));
});

test("what defines the fields of forms is asked for where a form needs it, and holds no close for ever", async () => {
  // One part of the answer is refused while the rest of the workspace data arrives as usual.
  const refusal = { status: false, data: { message: "Not for you" } };
  const data = { ...configOf(workspace()), "get/attributes/conversation": refusal };
  demo.commands.fault({ path: "tenant/config", status: 200, answer: { data }, times: Infinity });
  await signInToDemo();
  await store.dispatch(init());
  set(second, { tags: ["tag-damaged"] });
  // Drops the requests of the sign-in and the start, so the count below begins at 0.
  demo.requests.length = 0;
  for (const id of [first, second]) {
    await actions.setConversationStatus(row(id));
    // The first conversation has no tag with a form and asks for nothing. The second asks once, is
    // refused again and closes all the same.
    expect([row(id).status, sent("tenant/config").length]).toEqual([
      "CLOSED",
      id === first ? 0 : 1,
    ]);
  }
  // From here on the definitions can be loaded, so the same tag now does hold the third
  // conversation.
  demo.commands.calm();
  set(third, { tags: ["tag-damaged"] });
  await actions.setConversationStatus(row(third));
  expect(told().at(-1)).toBe("Fill all required fields to close conversation");
  await store.dispatch(init());
});

test("a close that begins before the forms are there knows what is filled in, also if they come meanwhile", async () => {
  await signInToDemo();
  await store.dispatch(getConfig());
  // Left running, so that the close begins while the store has no forms yet.
  const loading = store.dispatch(fetchAllForms());
  await vi.waitFor(() => expect(sent("tenant/form")).toHaveLength(1));
  demo.commands.fault({ path: "tenant/form", delay: 200 });
  set(first, { tags: ["tag-damaged"] });
  // The fields are filled in on the server alone, and the close has to find them there.
  workspace().details.set(first, { properties: { reason: "Damaged", solution: "Refund" } });
  await actions.setConversationStatus(row(first));
  expect([row(first).status, told()]).toEqual(["CLOSED", ["1 conversation marked as closed"]]);
  await loading;
  await store.dispatch(init());
});

test("a selected conversation that has left the inbox is passed over", () => {
  // "gone" is in no row and the third is closed by the next line. The two that remain come in the
  // order of selection, second before first, not in that of the list.
  for (const id of [second, "gone", third, first]) store.dispatch(toggleConversationSelection(id));
  set(third, { status: "CLOSED" });
  expect(bulk.selectedRecords(inbox, "OPEN")).toEqual([row(second), row(first)]);
});

test("archiving toggles each, and the text follows the last", async () => {
  // The first starts archived and is brought back, while the second is archived. The last one
  // decides the text, which counts both: "2 conversations archived".
  set(first, { isArchived: true });
  await bulk.toggleArchivedOfAll(inbox, [row(first), row(second)]);
  expect(rows().map(({ isArchived }) => isArchived)).toEqual([false, true, false]);
  expect(told()).toEqual(["2 conversations archived"]);
});

test("an assignment of several is told at once, and later what failed after all", async () => {
  demo.commands.fault({ operation: "updateConversationAssignee", status: 500 });
  // There is nothing to await: the toast for all three is there before a request is answered, and
  // the failure gets a toast of its own later.
  bulk.assignAll(inbox, rows(), "agent-ben");
  expect(told()).toEqual(["3 conversations assigned to Ben"]);
  await vi.waitFor(() => expect(told()).toHaveLength(2));
  expect(told()[1]).toBe("1 conversation could not be assigned to Ben");
  const assignees = rows().map(({ assignee }) => assignee);
  // Which of the three requests fails is open, so the assignees are compared sorted. Only the two
  // that succeeded are announced.
  expect(assignees.toSorted()).toEqual(["agent-ben", "agent-ben", "unassigned"]);
  await vi.waitFor(() => expect(sent("conversation_assignee_updated")).toHaveLength(2));
});

test("tags reach all conversations, or the agent may try again", async () => {
  const tags = ["tag-damaged", "tag-gift"];
  demo.commands.fault({ operation: "bulkAddTags", status: 500 });
  // False is what makes BulkActions keep the selection. The fault is used up by then, and the
  // second call tags all three.
  expect(await bulk.tagAll(rows(), tags)).toBe(false);
  expect(await bulk.tagAll(rows(), tags)).toBe(true);
  expect(told()).toEqual([
    "3 conversations could not be tagged",
    "Added 2 tags to 3 conversations",
  ]);
  expect(workspace().conversations.get(third)?.tags).toEqual(tags);
});
