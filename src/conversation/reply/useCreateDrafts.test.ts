/*
 * Runs the making of drafts against a demo service whose createDraft can be slowed, held back or
 * made to lose its request or answer. The tests type into conversations, leave them or put text
 * aside, and then compare the drafts among the workspace's messages with the copy saved on the
 * device. In the end a text that was left unsent must stand in the workspace once, with no saved
 * copy beside it.
 */
import { expect, test, vi } from "vitest";
import { asked, open, savedDraft, store, told, type, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { mergeConversations } = await import("@/store/conversations/merging");
const { Message } = await import("@/services/models/message");
const { refreshData } = await import("@/store/session/systemSlice");
const { beginVisit } = await import("../live/visit");
const { createDrafts, putAside } = await import("./useCreateDrafts");

const drafts = (id: string) =>
  workspace.messagesOf(id).flatMap(({ type, text }) => (type === "draft" ? [text] : []));

/**
 * createDrafts passes over text whose conversation is still on screen, so the flag has to go down
 * before the dispatch.
 */
function leave(conversation: ReturnType<typeof open>) {
  conversation.isOnScreen = false;
  return store.dispatch(createDrafts);
}

test("what was left becomes a draft, but not what is being written in the next conversation", async () => {
  const [left, next] = [open(), open()];
  type(left.id, "Dear");
  type(next.id, "Hello");
  // Leaving twice at once must not double the draft. The runs take turns, and the second finds no
  // saved copy left to send.
  await Promise.all([leave(left), leave(left)]);
  expect([drafts(left.id), savedDraft(left.id)]).toEqual([["Dear"], undefined]);
  expect([drafts(next.id), savedDraft(next.id)?.htmlValue]).toEqual([[], "Hello"]);
  await leave(next);
});

test.each([
  ["writes on and leaves at once", "Dear Sam", false, ["Dear Sam"]],
  ["leaves at once", "Dear", false, ["Dear"]],
  ["stays a while", "Dear", true, ["Dear"]],
  ["sends it", "", true, []],
])("an agent who is back before the answer and %s", async (_, text, isStaying, expected) => {
  const first = open();
  const { id } = first;
  type(id, "Dear");
  demo.commands.fault({ operation: "createDraft", delay: 300 });
  const saving = leave(first);
  // The request has to be out before the agent returns, so that the return falls within the 300 ms
  // before the answer.
  await vi.waitUntil(() => asked("createDraft").length, { interval: 5, timeout: 15_000 });

  const again = open({ id });
  type(id, text);
  // If the agent stays, the first save ends while the screen is open, and createDraft puts the
  // text back on the device. Otherwise the second leave queues up behind the first.
  if (isStaying) await saving;
  await leave(again);
  expect([drafts(id), savedDraft(id)]).toEqual([expected, undefined]);
});

test("a merge takes along what is still on its way to become a draft, once", async () => {
  const [left, master] = [open(), open()];
  const { id } = left;
  type(id, "Dear");
  const answered = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "createDraft", until: answered.promise });
  const saving = leave(left);
  // The draft stands in the workspace while its answer is still held back. The merge therefore
  // falls between the two, and the rest of createDraft has to find the master through idNow.
  await vi.waitFor(() => expect(drafts(id)).toEqual(["Dear"]));

  await store.dispatch(mergeConversations(master.get().conversationDetails, [id]));
  answered.resolve();
  await saving;
  await leave(master);
  expect([drafts(master.id), savedDraft(id)]).toEqual([["Dear"], undefined]);
});

test("what makes room for another text stands in the timeline, or waits until it can", async () => {
  const conversation = open();
  const { id, get } = conversation;
  // The content of "Look" is kept here, because typing "Dear" next replaces it as the saved text
  // under the same id. Putting "Look" aside must leave "Dear" alone.
  const content = { ...type(id, "Look"), currentChannel: "forward_conversation" };
  type(id, "Dear");
  await putAside(conversation, content);
  expect([drafts(id), get().messages.map(({ text }) => text)]).toEqual([["Look"], ["Look"]]);

  // Only the answer is lost, so the saved copy stays and the agent is told. The next run must end
  // with one "Here", not two.
  demo.commands.fault({ operation: "createDraft", drop: "answer" });
  await putAside(conversation, { ...content, htmlValue: "Here" });
  expect(told()).toEqual(["What you were writing will be saved as a draft later."]);
  await store.dispatch(createDrafts);
  expect([drafts(id), savedDraft(id)?.htmlValue]).toEqual([["Look", "Here"], "Dear"]);
  await leave(conversation);
});

test.each([
  ["request", false],
  ["answer", false],
  ["answer", true],
] as const)("a lost %s makes one draft in the end (still offline: %s)", async (drop, isOffline) => {
  const conversation = open();
  const { id } = conversation;
  type(id, "Dear");
  demo.commands.fault({ operation: "createDraft", drop });
  await leave(conversation);
  expect(savedDraft(id)?.htmlValue).toBe("Dear");

  // Code that waits for a frame goes on at once, without a display.
  vi.stubGlobal("requestAnimationFrame", setImmediate);
  const history = vi.spyOn(Message, "getMessages");
  // Only the first load of the history fails. The refresh dispatched further down brings the next
  // one.
  if (isOffline) history.mockRejectedValueOnce(new Error("Offline"));
  const again = open({ id });
  const endVisit = beginVisit(again, store.subscribe);
  const shown = () => again.get().messages.map(({ type }) => type);
  await vi.waitFor(() => expect(again.get().isSettled).toBe(true));
  if (isOffline) {
    await vi.waitFor(() => expect(history).toHaveBeenCalled());
    store.dispatch(refreshData());
  }
  // Once the agent is back, the text belongs to the composer again, so its draft has to go from
  // both the workspace and the timeline. Leaving afterwards makes the single draft that is
  // expected.
  await vi.waitFor(() =>
    expect([drafts(id), shown()]).toEqual([[], expect.not.arrayContaining(["draft"])]),
  );
  endVisit();
  await leave(again);
  expect([drafts(id), savedDraft(id)]).toEqual([["Dear"], undefined]);
});
