/*
 * Sends messages through the real store to a demo service whose faults delay, refuse or lose
 * single requests, and checks where each message ends: in the queues, in the service's history and
 * in the live events. The tests share one signed-in store and mostly one conversation, so they
 * compare with a length taken beforehand and find their own messages by id or time. Most hand a
 * request to `addToMessageQueue`, wait until it is no longer pending, and then look at what is
 * left. Two call `sendMessage` itself, to hold its promise while something else happens.
 */
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { demo, signInToDemo } from "@/testing/demoSession";
import type { EditorContent } from "../editor/editorContent";
import type { MessageSendRequest, ReplyDetails } from "./messageRequest";

const { store, persistor } = await signInToDemo();
const { addToMessageQueue, sendMessage } = await import("./sendMessage");
const { movedRequest } = await import("./messageRequest");
const { takeUnsentMessages } = await import("./unsentMessages");
const { conversationMoved } = await import("./merging");
const { setEditorContent } = await import("../editor/drafts");
const { connectLiveEvents } = await import("../live/connection");
/**
 * Announcements go out over this connection, and `announced` finds them among the demo's requests.
 */
const disconnect = connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch);
afterAll(disconnect);

const conversationId = "conversation-1";
const file = (name: string) => ({ uri: `data:text/plain,${name}`, name, type: "text/plain" });

/**
 * Counts up for the id, the text and the time. Two replies made in the same millisecond t get t+1
 * and t+2; with equal times `isSameMessage` would take one text of an agent for the other.
 */
let number = 0;
function reply(details: Partial<ReplyDetails> = {}): MessageSendRequest {
  const messageId = `own-${++number}`;
  const messageDetails = {
    id: messageId,
    conversationId,
    createdAt: Date.now() + number,
    senderId: "agent-ann",
    senderType: "operator",
    type: "text",
    mediaType: "text",
    mediaValue: `<p>Answer ${number}</p>`,
    ...details,
  };
  return { conversationId, messageId, messageDetails, isPrivate: false, macroAttachments: [] };
}

/**
 * A queue without the message gives undefined, which `toEqual` ignores. So `toEqual({ sent })`
 * also proves that the message is neither pending nor failed.
 */
const queues = ({ messageId }: MessageSendRequest) => {
  const { messageQueue, sentMessagesQueue, failedMessagesQueue } = store.getState().conversations;
  return {
    pending: messageQueue[conversationId]?.[messageId],
    sent: sentMessagesQueue[conversationId]?.[messageId],
    failed: failedMessagesQueue[conversationId]?.[messageId],
  };
};
/**
 * `addToMessageQueue` resolves while the sending still runs, so its end has to be awaited here. It
 * may have succeeded or failed: the tests look at that afterwards.
 */
const settled = (request: MessageSendRequest) =>
  vi.waitFor(() => expect(queues(request).pending).toBeUndefined());
const stored = () => demo.state.workspaces[0].messagesOf(conversationId);
const requested = (operation: string) =>
  demo.requests.filter((one) => one.operation === operation).length;
/** By its id: the event of an earlier message may still be under way. */
const announced = (id: string) =>
  demo.requests.filter(
    ({ path, body }) => path === "conversation_new_message_added" && body.id === id,
  );

beforeEach(() => {
  // Empties the demo's own array in place, so that counts start from zero in each test.
  demo.requests.length = 0;
  vi.spyOn(console, "log").mockImplementation(() => {});
  vi.spyOn(console, "error").mockImplementation(() => {});
});

test("a failed upload creates nothing and keeps the request, which a retry sends once", async () => {
  const request = {
    ...reply({ attachments: [file("one.txt"), file("two.txt")] }),
    macroAttachments: ["attachments/1/macro.pdf"],
  };
  const before = stored().length;
  // One upload is slow and the other brings no data. A single failure rejects the `Promise.all` in
  // `upload`, so `create` ends before it asks for a message.
  demo.commands.fault({ path: "helpdesk-agent", delay: 50 });
  demo.commands.fault({ path: "helpdesk-agent", status: 200, answer: { data: null } });
  await store.dispatch(addToMessageQueue(request));
  expect(queues(request).pending).toEqual(request.messageDetails);
  await settled(request);
  expect(queues(request).failed).toMatchObject(request);
  expect(stored()).toHaveLength(before);
  expect(requested("createMessage")).toBe(0);

  const kept = queues(request).failed ?? request;
  // Handed in twice before the first has settled: the second finds the message pending and starts
  // nothing.
  await store.dispatch(addToMessageQueue({ ...kept }));
  await store.dispatch(addToMessageQueue({ ...kept }));
  // The failed entry outlives the start of a retry. `sendMessage` reads it there to know that an
  // earlier attempt may have arrived and that the history must be asked first.
  expect(queues(request).failed).toEqual(kept);
  await settled(request);
  // Now the entry in the sent queue holds it back.
  await store.dispatch(addToMessageQueue({ ...kept }));
  expect(queues(request)).toEqual({
    sent: expect.objectContaining({ idFromServer: stored().at(-1)?.id }),
  });
  // The third part of a key is the file's name: "attachments/1/macro.pdf" gives "macro.pdf". Keys
  // from the macro come first, then the uploaded ones in the order of the files.
  const names = stored()
    .at(-1)
    ?.attachments?.map((key) => key.split("/")[2]);
  expect(names).toEqual(["macro.pdf", "one.txt", "two.txt"]);
  expect(stored()).toHaveLength(before + 1);
});

test("a message whose answer got lost is not created again by the retry", async () => {
  const request = reply();
  // The service stores the message, but the app sees a failure.
  demo.commands.fault({ operation: "createMessage", drop: "answer" });
  await store.dispatch(addToMessageQueue(request));
  await settled(request);
  const { failed } = queues(request);
  expect(failed).toMatchObject(request);
  // Taken after the first attempt, so it counts the stored message already, and the retry must add
  // nothing to it.
  const { length } = stored();

  await store.dispatch(addToMessageQueue({ ...request, ...failed }));
  await settled(request);
  expect(queues(request)).toEqual({
    sent: expect.objectContaining({ idFromServer: stored().at(-1)?.id }),
  });
  expect(stored()).toHaveLength(length);
  // The colleagues hear of it only now, under the id by which they may have loaded it.
  await vi.waitFor(() => expect(announced(stored().at(-1)?.id ?? "")).toHaveLength(1));
  // `confirmByHistory` announces under the service's id, so no event bears the id that the app
  // gave.
  expect(announced(request.messageId)).toEqual([]);
});

test.each([
  ["comes", undefined],
  ["gets lost", "answer" as const],
])("a message that the history shows before its answer %s is announced once", async (_, drop) => {
  const request = reply();
  const answer = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "createMessage", until: answer.promise, drop });
  // Bypasses `addToMessageQueue`, which would have added the owner. Without the right one `create`
  // would refuse to send.
  const sending = store.dispatch(sendMessage({ ...request, owner: "tenant-tidewick/agent-ann" }));
  // The service has the message now while its answer is still held back. Its id there is new, so
  // the time identifies it.
  await vi.waitFor(() => expect(stored().at(-1)?.createdAt).toBe(request.messageDetails.createdAt));
  const { id = "" } = stored().at(-1) ?? {};
  // Confirms the message from the history: it is announced and moved to the sent queue. When the
  // answer then comes, `announce` finds it there and stays silent; when it is lost, `sendMessage`
  // finds it there and succeeds all the same.
  store.dispatch(takeUnsentMessages(conversationId, stored()));
  answer.resolve();
  await sending;
  expect(queues(request)).toEqual({ sent: expect.objectContaining({ idFromServer: id }) });

  // Events arrive in their order.
  const next = reply();
  await store.dispatch(addToMessageQueue(next));
  await vi.waitFor(() => expect(announced(next.messageId)).toHaveLength(1));
  // The event of `next` has arrived, so a second one for the earlier message would be here too.
  expect([announced(id).length, announced(request.messageId).length]).toEqual([1, 0]);
});

test.each([
  ["a message of another kind", {}],
  ["another report", { type: "bca", mediaValue: '{"value":"Return"}' }],
])("the resend of %s is not taken for a bot's report of the same moment", async (_, details) => {
  const report = reply({ type: "bca", mediaValue: '{"value":"Damaged"}' });
  // Same author and same millisecond as the report. In the first case the kind differs, in the
  // second only the value, which `marksOf` compares for such reports alone.
  const lost = reply({ ...details, createdAt: report.messageDetails.createdAt });
  const { length } = stored();
  demo.commands.fault({ operation: "createMessage", drop: "request" });
  // The first attempt of `lost` never reaches the service, then `report` is stored. The last round
  // looks for `lost` in a history that holds `report`; a false match would leave one new message
  // instead of two.
  for (const request of [lost, report, lost]) {
    await store.dispatch(addToMessageQueue(request));
    await settled(request);
  }
  expect(stored()).toHaveLength(length + 2);
});

test("the device knows at once that a text has left the editor", async () => {
  const draft = (htmlValue: string) =>
    setEditorContent({ id: conversationId, content: { htmlValue } as EditorContent });
  const request = reply();
  store.dispatch(draft("<p>Typed</p>"));
  // Puts the typed text on the device first, or its absence at the end would prove nothing.
  persistor.flush();
  // Not awaited, so that the editor is emptied in the same task.
  store.dispatch(addToMessageQueue(request));
  store.dispatch(draft(""));
  // Both in one write: an end between two would leave the text sent and still in the editor.
  await new Promise((resolve) => setTimeout(resolve));
  const written = localStorage.getItem("root");
  expect(written).toContain(request.messageId);
  expect(written).not.toContain("Typed");
  await settled(request);
});

test("what has failed or is on its way in a merged conversation goes on in the other one, once", async () => {
  const owner = "tenant-tidewick/agent-ann";
  const [from, to] = ["conversation-2", "conversation-3"];
  const [failed, late, next] = [reply(), reply(), reply()].map((one) => movedRequest(one, from));
  // `movedRequest` may give nothing, and the types demand that this is ruled out.
  if (!failed || !late || !next) throw new Error("There is nothing to send");
  demo.commands.fault({ operation: "createMessage", status: 400 });
  await store.dispatch(sendMessage({ ...failed, owner }));
  const answer = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "createMessage", until: answer.promise, status: 400 });
  const sending = store.dispatch(sendMessage({ ...late, owner }));

  // One message has failed by now and the other still awaits its refusal, which therefore arrives
  // after the merge.
  store.dispatch(conversationMoved({ owner, from, to }));
  answer.resolve();
  await sending;
  // With an empty history nothing can be confirmed, so this lists what is pending or failed.
  const unsent = () => store.dispatch(takeUnsentMessages(to, [])).map(({ id }) => id);
  expect(unsent()).toEqual([failed.messageId, late.messageId]);

  const { length } = demo.state.workspaces[0].messagesOf(to);
  const { failedMessagesQueue } = store.getState().conversations;
  expect(failedMessagesQueue[from]).toBeUndefined();
  // `next` still names the old conversation; `addToMessageQueue` leads it to the new one through
  // `idNow`.
  for (const request of [...Object.values(failedMessagesQueue[to] ?? {}), next])
    await store.dispatch(addToMessageQueue(request));
  await vi.waitFor(() => expect(unsent()).toEqual([]));
  const arrived = demo.state.workspaces[0].messagesOf(to).slice(length);
  // The three are sent without waiting for each other, so their order is left open.
  expect(arrived.map(({ createdAt }) => createdAt)).toEqual(
    expect.arrayContaining([failed, late, next].map((one) => one.messageDetails.createdAt)),
  );
  expect(arrived).toHaveLength(3);
});

test("undo is offered as soon as the message is out, and its failure does not count", async () => {
  const request = reply({ allowUnsend: true });
  // Runs inside `create`, after the service's answer but before the message leaves the pending
  // queue. What it throws is caught there, so the message still counts as sent.
  const executeUndoAction = vi.fn(() => {
    expect(queues(request).pending).toBeDefined();
    throw new Error("no toast");
  });
  await store.dispatch(addToMessageQueue({ ...request, executeUndoAction }));
  await settled(request);
  const { sent } = queues(request);
  expect(sent).toBeDefined();
  expect(executeUndoAction).toHaveBeenCalledExactlyOnceWith(sent);
});

test("a note becomes a note, and other agents hear of it", async () => {
  // Only the fresh id is used; the note has fields of its own.
  const { messageId } = reply();
  const note = {
    ...{ id: messageId, conversationId, operatorId: "agent-ann", createdAt: Date.now() },
    ...{ text: "<p>Only for us</p>", type: "note" as const, personId: "customer-1" },
  };
  const request = { conversationId, messageId, macroAttachments: [] };
  await store.dispatch(addToMessageQueue({ ...request, isPrivate: true, messageDetails: note }));
  await vi.waitFor(() => expect(announced(messageId)).toHaveLength(1));
  expect(stored().at(-1)).toMatchObject({ type: "note", text: note.text });
  expect(announced(messageId)[0]?.body).toMatchObject({ ...note, tenantId: "tenant-tidewick" });
});

test("nothing goes out in the name of another agent who has signed in meanwhile", async () => {
  const request = reply({ attachments: [file("slow.txt")] });
  const { length } = stored();
  const upload = Promise.withResolvers<void>();
  // Holds the upload until the other agent is signed in. `create` compares the owner after the
  // upload, so it stops before any message is created.
  demo.commands.fault({ path: "helpdesk-agent", until: upload.promise });
  await store.dispatch(addToMessageQueue(request));
  await signInToDemo("ben");
  upload.resolve();
  await settled(request);
  expect(queues(request).failed).toMatchObject(request);
  expect(stored()).toHaveLength(length);

  await signInToDemo("ann");
  // The failed request brings its owner along, which takes precedence over the one signed in. Both
  // are the same agent again, so it goes out.
  await store.dispatch(addToMessageQueue({ ...request, ...queues(request).failed }));
  await settled(request);
  expect(stored()).toHaveLength(length + 1);
});

test("what was under way when the app ended is offered again to the agent who wrote it", async () => {
  const arrived = reply();
  const lost = reply();
  demo.commands.fault({ operation: "createMessage", drop: "answer" });
  await store.dispatch(addToMessageQueue(arrived));
  await settled(arrived);
  // Keeps this message under way, without an answer, while the state is written.
  demo.commands.fault({ operation: "createMessage", delay: 60_000, drop: "request" });
  await store.dispatch(addToMessageQueue(lost));
  persistor.flush();

  // Fresh modules stand for a new start of the app: the next store knows of the messages only what
  // was written.
  vi.resetModules();
  const next = await signInToDemo("ben");
  const anew = await import("./unsentMessages");
  const take = () => next.store.dispatch(anew.takeUnsentMessages(conversationId, stored()));
  expect(take()).toEqual([]);
  await signInToDemo("ann");
  // The history confirms `arrived`, so it moves to the sent queue and is not offered. `lost` is
  // missing there and counts as failed, although no answer ever came.
  expect(take()).toEqual([lost.messageDetails]);
  const { sentMessagesQueue, failedMessagesQueue } = next.store.getState().conversations;
  expect(Object.keys(sentMessagesQueue[conversationId] ?? {})).toEqual([arrived.messageId]);
  expect(Object.keys(failedMessagesQueue[conversationId] ?? {})).toEqual([lost.messageId]);
});
