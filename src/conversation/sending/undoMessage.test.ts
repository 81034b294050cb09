/*
 * Plays sending and taking back a mail against the demo service, then looks at the conversation's
 * texts, the saved drafts, the toasts and what the service was asked. Most tests send a mail, wait
 * until the conversation is drained, call the callback that the newest undo toast was given, and
 * read the draft that comes of it. Faults set through the demo commands delay or drop an answer,
 * so that the paths for a lost or late reply run too. The store is shared by the tests, so drafts
 * are looked up by conversation or counted against what was there before.
 */
import { expect, test, vi } from "vitest";
import {
  actions,
  asked,
  drained,
  open,
  savedDraft,
  shown,
  store,
  told,
  type,
  workspace,
  written,
} from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

/**
 * These load only after the static imports above have run, so whatever the demo helpers put in
 * place on loading is there first.
 */
const { savedDrafts } = await import("@/store/editor/drafts");
const { ownerOf } = await import("@/store/editor/owner");
const { conversationMoved } = await import("@/store/conversations/merging");
const { fetchMessages } = await import("../live/history");
const { createDrafts } = await import("../reply/useCreateDrafts");
const { sendConversationMessage: send } = await import("./sendConversationMessage");

const KEY = "tidewick/files/label.pdf";
/**
 * Presses Undo on the newest toast by running the first argument of the last call. Where no toast
 * was shown this quietly does nothing, so a test has to wait for the toast or the drained queue
 * first.
 */
const undo = (): Promise<void> => shown.showUndoToast.mock.lastCall?.[0]();
const texts = ({ get }: ReturnType<typeof open>) => get().messages.map(({ text }) => text);

const mail = { currentConversationChannel: "email", ccEmails: ["cc@example.com"] };

/**
 * The file goes along as a macro's attachment key and not as a picked file, which is why the
 * drafts below are expected to hold it in existingAttachmentURL.
 */
async function sendMail(message = written("<p>Oops</p>", mail)) {
  const conversation = open({ type: "email" });
  await send(conversation, message, { attatchmentsFromMacros: [KEY] });
  await drained(conversation.id);
  return conversation;
}

test("a mail goes back into a newly opened screen of its conversation, and stays away", async () => {
  const first = await sendMail();
  // The toast's callback still belongs to this screen after it is left; the text has to vanish
  // from the one opened next under the same id.
  first.isOnScreen = false;
  const again = open({ id: first.id });
  await fetchMessages(again);
  expect(texts(again)).toContain("<p>Oops</p>");

  await undo();
  expect(texts(again)).not.toContain("<p>Oops</p>");
  const back = { htmlValue: "<p>Oops</p>", existingAttachmentURL: [KEY], cc: mail.ccEmails };
  expect(savedDraft(first.id)).toMatchObject(back);
  // On which every inbox asks for the conversation, and a colleague's screen for its messages.
  await vi.waitFor(() =>
    expect(asked("conversation_tag_action")).toMatchObject([{ id: first.id }]),
  );

  // A third screen reads the history anew, so the text is gone from the service too and not just
  // from a list in memory.
  const later = open({ id: first.id });
  await fetchMessages(later);
  expect(texts(later)).not.toContain("<p>Oops</p>");
  demo.commands.releaseMail();
  expect(demo.commands.customerReceived({ conversationId: first.id })).toEqual([]);
});

// Each row is what the agent had in the composer on leaving. The returning mail takes the
// conversation's own draft, and what was typed must survive beside it, unmixed: a private note
// must not turn the mail into a note, nor its files join the mail's.
test.each([
  ["nothing", "", {}],
  ["a note", "<p>Secret</p>", { isPrivate: true }],
  ["a forward", "<p>Look</p>", { currentChannel: "forward_conversation" }],
  ["files", "", { attatchments: [{ uri: "file:///a", name: "a", type: "image/png" }] }],
])("in a conversation that was left with %s it waits by itself", async (what, typed, more) => {
  const left = await sendMail();
  const there = type(left.id, typed, more);
  left.isOnScreen = false;
  const other = open();

  await undo();
  const back = { htmlValue: "<p>Oops</p>", isPrivate: false, attatchments: [] };
  expect(savedDraft(left.id)).toMatchObject({ ...back, existingAttachmentURL: [KEY] });
  // Splits off the draft under the conversation's own id; what else names this conversation was
  // put aside under another key.
  const { [left.id]: _, ...others } = savedDrafts(store.getState());
  const aside = Object.values(others).filter(({ conversationId }) => conversationId === left.id);
  expect(aside).toEqual(what === "nothing" ? [] : [there]);
  // The conversation now in front gets nothing, and the agent is told once where the text went.
  expect(savedDraft(other.id)).toBeUndefined();
  expect(told()).toEqual([expect.stringContaining("was not sent")]);
});

test("a mail from an SMS keeps its own address", async () => {
  // The conversation itself knows only a phone number here, so the draft's address can come only
  // from the sent mail.
  const conversation = open({ type: "twilio-sms", from: "+15550100" });
  conversation.set({ currentChannel: "email" });
  await send(conversation, written("Oops", { ...mail, actualToEmails: ["work@example.com"] }));
  await drained(conversation.id);
  await undo();
  expect(savedDraft(conversation.id)?.emailTo).toBe("work@example.com");
});

test("a mail from an SMS that was taken back does not go to the customer's old address", async () => {
  const creator = { id: "1", email: "old@example.com" };
  const conversation = open({ type: "twilio-sms", from: "+15550100", creator });
  conversation.set({ currentChannel: "email" });
  const toCustomer = { ...mail, actualToEmails: [creator.email] };
  await send(conversation, written("Oops", toCustomer));
  await drained(conversation.id);
  conversation.patch({ creator: { ...creator, email: "new@example.com" } });
  await undo();
  expect(savedDraft(conversation.id)?.emailTo).toBe("new@example.com");
  // The same callback runs again with the conversation off screen: the draft then names no address
  // rather than the old one.
  conversation.isOnScreen = false;
  await undo();
  expect(savedDraft(conversation.id)?.emailTo).toBeUndefined();
});

test("behind a reply with quick actions, Undo is the reply's", async () => {
  const conversation = open({ type: "email" });
  const tags = [{ tagId: "tag-gift", label: "Gift" }];
  await send(conversation, written("<p>Oops</p>"), actions({ tags }));
  // The tag puts a second item into the conversation behind the reply, yet only the reply may
  // raise an undo toast.
  await vi.waitFor(() => expect(texts(conversation)).toHaveLength(2));
  await drained(conversation.id);
  expect(shown.showUndoToast).toHaveBeenCalledTimes(1);
  expect(shown.closeUndoMessageToast).toHaveBeenCalledTimes(1);

  await undo();
  // Undo takes back the text alone; the entry of the tag stays.
  expect(texts(conversation)).toEqual([expect.stringContaining("TAG_ADD_TO_COVERSATION")]);
  expect(savedDraft(conversation.id)?.htmlValue).toBe("<p>Oops</p>");
});

test("Undo is the newest message's, however late the answer to the one before comes", async () => {
  const answer = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "createMessage", until: answer.promise });
  const conversation = open({ type: "email" });
  await send(conversation, written("<p>First</p>"));
  // Makes sure that the held answer is the first message's before the second is sent.
  await vi.waitFor(() => expect(asked("createMessage")).toHaveLength(1));
  await send(conversation, written("<p>Second</p>"));
  await vi.waitFor(() => expect(shown.showUndoToast).toHaveBeenCalled());
  answer.resolve();
  await drained(conversation.id);
  // Still one call: the late answer to the first message has not put its own Undo over the
  // second's.
  expect(shown.showUndoToast).toHaveBeenCalledTimes(1);
  await undo();
  expect(texts(conversation)).toEqual(["<p>First</p>"]);
});

test("an app that ends while a mail is taken back has its text", async () => {
  const { id } = await sendMail();
  // Counts over all conversations, since earlier tests leave drafts with the same text; only the
  // difference to the count before says anything.
  const kept = () =>
    Object.values(savedDrafts(store.getState())).filter(
      ({ htmlValue }) => htmlValue === "<p>Oops</p>",
    );
  const others = kept().length;
  const answer = Promise.withResolvers<void>();
  demo.commands.fault({ path: "helpdesk-agent/undo-sent-message", until: answer.promise });
  // Not awaited, so that the store can be looked at while the service has yet to answer. The text
  // must be there already, or an app ending now would lose it.
  const undoing = undo();
  await vi.waitFor(() => expect(kept()).toHaveLength(others + 1));
  expect(kept().at(-1)?.conversationId).toBe(id);
  answer.resolve();
  await undoing;
  // The copy kept during the wait gives way to the conversation's draft, so the text is not there
  // twice.
  expect(kept()).toHaveLength(others + 1);
  expect(savedDraft(id)?.htmlValue).toBe("<p>Oops</p>");
});

test("a mail is back in the composer although the answer to Undo got lost", async () => {
  const conversation = await sendMail();
  // The request arrives and only its answer is lost. The history no longer lists the mail, so it
  // counts as taken back and no error is told.
  demo.commands.fault({ path: "helpdesk-agent/undo-sent-message", drop: "answer" });
  await undo();
  expect(texts(conversation)).toEqual([]);
  expect(savedDraft(conversation.id)?.htmlValue).toBe("<p>Oops</p>");
  expect(told()).toEqual([]);
});

// With the answer dropped the mail was in fact taken back, so a draft must come of it; with the
// request dropped it never was, and a draft would double a sent mail.
test.each([
  ["a draft", "answer", ["<p>Oops</p>"]],
  ["sent", "request", []],
] as const)(
  "where nobody could say whether a mail is back, it is %s later",
  async (_, drop, drafts) => {
    const { id } = await sendMail();
    demo.commands.fault({ path: "helpdesk-agent/undo-sent-message", drop });
    // The history fails as well, so the outcome stays undefined, neither yes nor no.
    demo.commands.fault({ operation: "messages", status: 400, times: Infinity });
    await undo();
    expect(told()).toEqual([expect.stringContaining("not known yet")]);

    demo.commands.calm();
    await store.dispatch(createDrafts);
    const stored = workspace.messagesOf(id).filter(({ type }) => type === "draft");
    expect(stored.map(({ text }) => text)).toEqual(drafts);
    // Once the question is settled, no local copy is left in either case.
    const kept = Object.values(savedDrafts(store.getState()));
    expect(kept.filter(({ conversationId }) => conversationId === id)).toEqual([]);
  },
);

test("a mail that has left stays, and the agent is told", async () => {
  const conversation = await sendMail();
  // The mail is let go before Undo, so the service refuses and the history still lists it: a plain
  // no, unlike the unknown case above.
  demo.commands.releaseMail();
  await undo();
  expect(texts(conversation)).toEqual(["<p>Oops</p>"]);
  expect(savedDraft(conversation.id)).toBeUndefined();
  expect(told()).toEqual(["The message could not be taken back."]);
});

test("a mail goes back to where a merge has taken it", async () => {
  const { id: from } = await sendMail();
  const kept = open();
  // The callback was made for the old id. It has to follow the move, or the text would land in a
  // conversation that was merged away.
  store.dispatch(conversationMoved({ owner: ownerOf(store.getState()), from, to: kept.id }));
  await undo();
  expect(savedDraft(kept.id)?.htmlValue).toBe("<p>Oops</p>");
  expect(savedDraft(from)).toBeUndefined();
});
