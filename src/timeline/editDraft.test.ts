/*
 * Runs editDraft against the demo service in four situations: the draft is removed, it was gone
 * already, the request gets lost, and the answer gets lost. Every test starts from leftDraft,
 * which turns a typed reply into a draft in the timeline and hands back ways to look it up and to
 * edit it. The tests then compare what the service still holds with what the store has kept.
 */
import { expect, test, vi } from "vitest";
import { open, savedDraft, store, told, type, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const showAlert = vi.fn();
// doMock is not hoisted and reaches only later imports, so the modules below are loaded with await
// import after it.
vi.doMock("@/platform/alert", () => ({ showAlert }));
const { savedDrafts } = await import("@/store/editor/drafts");
const { ownerOf } = await import("@/store/editor/owner");
const { draftSettled, saveDraft } = await import("@/store/editor/saveDraft");
const { editDraft } = await import("./editDraft");

const httpTargets = [{ id: "target-courier", title: "Book a courier" }];
const written = {
  httpTargets,
  changeInstaAssign: { isActive: true, id: "team-returns", name: "Returns" },
  changeInstaPriority: { isActive: true, value: "high" },
  chosenSenders: { mailbox: "returns@tidewick.test" },
};

/** A conversation that was left with a reply, which is a draft in its timeline now. */
async function leftDraft() {
  const conversation = open({ type: "email" });
  const content = type(conversation.id, "<p>The courier comes on Friday.</p>", written);
  const place = { owner: ownerOf(store.getState()), key: conversation.id };
  await store.dispatch(saveDraft(place, content));
  store.dispatch(draftSettled(place));
  // Looked up anew at each call, so it turns undefined once the service has let go of the draft.
  const stored = () => workspace.messagesOf(conversation.id).find((one) => one.type === "draft");
  // As the live event brings it.
  const item = conversation.toItem(stored() ?? expect.unreachable()) ?? expect.unreachable();
  return { id: conversation.id, stored, edit: () => store.dispatch(editDraft(item)) };
}

test("a draft comes back with all that belongs to it, once", async () => {
  const { id, stored, edit } = await leftDraft();
  expect(savedDraft(id)).toBeUndefined();
  expect(await edit()).toBe(true);
  // The colleague's name went in as `name` and comes back as `actualName`, so that entry is
  // spelled out again over the spread.
  expect(savedDraft(id)).toMatchObject({
    ...written,
    htmlValue: "<p>The courier comes on Friday.</p>",
    changeInstaAssign: { isActive: true, id: "team-returns", actualName: "Returns" },
  });
  expect(stored()).toBeUndefined();
});

test("who comes second to a draft is told, and may still have its text", async () => {
  const { id, edit } = await leftDraft();
  const messages = workspace.messagesOf(id);
  // Emptied in place, as if a colleague had taken the draft: neither the removal nor the history
  // finds it, and isTaken yields false.
  messages.splice(0, messages.length);
  expect(await edit()).toBe(true);
  expect(savedDraft(id)).toBeUndefined();
  const [title, , buttons] = showAlert.mock.lastCall ?? [];
  expect(title).toBe("This draft is gone");
  // The second button is "Edit it anyway", whose handler inserts the text that editDraft still
  // holds.
  buttons[1].onPress();
  expect(savedDraft(id)?.htmlValue).toContain("courier");
});

test("a draft stays where the service cannot be asked for it", async () => {
  const { id, stored, edit } = await leftDraft();
  const kept = () => savedDrafts(store.getState());
  const before = kept();
  const answer = Promise.withResolvers<void>();
  // The removal's: the history that is asked then has the same name.
  demo.commands.fault({ operation: "messages", drop: "request", until: answer.promise });
  // Not awaited yet: the removal hangs until `answer` resolves, which leaves time to look at the
  // store meanwhile.
  const editing = edit();
  // An app that ends now has the text.
  await vi.waitFor(() =>
    expect(Object.values(kept())).toContainEqual(expect.objectContaining({ conversationId: id })),
  );
  answer.resolve();
  expect(await editing).toBe(false);
  expect(told()).toEqual(["The draft could not be opened. Please try again."]);
  expect(stored()).toBeDefined();
  // The draft stayed in the timeline, so the copy kept during the attempt has to go again.
  expect(kept()).toEqual(before);
});

test("the text of a draft outlives a lost answer and a history that is refused", async () => {
  const { id, stored, edit } = await leftDraft();
  demo.commands.fault({ operation: "messages", drop: "answer" });
  // The first fault lets the removal happen but loses its answer; this one refuses the history
  // too, so isTaken yields undefined and the kept copy is the text's last one.
  demo.commands.fault({ operation: "messages", status: 400, times: Infinity });
  expect(await edit()).toBe(false);
  expect(stored()).toBeUndefined();
  const kept = Object.values(savedDrafts(store.getState()));
  expect(kept.filter(({ conversationId }) => conversationId === id)).toMatchObject([
    { htmlValue: "<p>The courier comes on Friday.</p>" },
  ]);
});
