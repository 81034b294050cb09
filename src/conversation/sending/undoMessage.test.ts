import { beforeEach, expect, test, vi } from "vitest";
import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants/texts";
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
  written,
} from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { insertEmbed } = await import("@/store/conversations/conversationsSlice");
const { savedDrafts } = await import("@/store/editor/drafts");
const { ownerOf } = await import("@/store/editor/owner");
const { conversationMoved } = await import("@/store/conversations/merging");
const { fetchMessages } = await import("../live/history");
const { sendConversationMessage: send } = await import("./sendConversationMessage");

const KEY = "tidewick/files/label.pdf";
const undo = (): Promise<void> => shown.showUndoToast.mock.lastCall?.[0]();
const embedded = () => JSON.parse(store.getState().conversations.embedData || "null");
const texts = ({ get }: ReturnType<typeof open>) => get().messages.map(({ text }) => text);

async function sendMail(message = written("<p>Oops</p>", { ccEmails: ["cc@example.com"] })) {
  const conversation = open({ type: "email" });
  await send(conversation, message, { attatchmentsFromMacros: [KEY] });
  await drained(conversation.id);
  return conversation;
}

beforeEach(() => void store.dispatch(insertEmbed("")));

test("a mail goes back into a newly opened screen of its conversation, and stays away", async () => {
  const first = await sendMail();
  first.isOnScreen = false;
  const again = open({ id: first.id });
  await fetchMessages(again);
  expect(texts(again)).toContain("<p>Oops</p>");

  await undo();
  expect(texts(again)).not.toContain("<p>Oops</p>");
  expect(embedded()).toEqual({
    conversationId: first.id,
    embedType: "draft",
    value: [
      { embedType: "text", value: "<p>Oops</p>" },
      { embedType: "attachmentURLS", value: [KEY] },
    ],
  });

  const later = open({ id: first.id });
  await fetchMessages(later);
  expect(texts(later)).not.toContain("<p>Oops</p>");
  demo.commands.releaseMail();
  expect(demo.commands.customerReceived({ conversationId: first.id })).toEqual([]);
});

test.each([
  ["", { htmlValue: "<p>Oops</p>", isPrivate: false, cc: ["cc@example.com"] }],
  ["<p>Secret</p>", { htmlValue: "<p>Oops</p><p>Secret</p>", isPrivate: true }],
])("with another conversation open it joins its own saved draft %j", async (typed, expected) => {
  const left = await sendMail();
  type(left.id, typed, { isPrivate: true });
  left.isOnScreen = false;
  const other = open();

  await undo();
  expect(savedDraft(left.id)).toMatchObject({ ...expected, existingAttachmentURL: [KEY] });
  expect(savedDraft(other.id)).toBeUndefined();
  expect(told()).toEqual([expect.stringContaining("was not sent")]);
  expect(embedded()).toBeNull();
});

test.each([
  ["text", "<p>Look</p>", []],
  ["files", "", [{ uri: "file:///a", name: "a", type: "image/png" }]],
])("it does not join the %s of a forward that was left half written", async (_, html, files) => {
  const left = await sendMail();
  const forward = { currentChannel: "forward_conversation", attatchments: files };
  type(left.id, html, forward);
  left.isOnScreen = false;
  await undo();
  expect(savedDraft(left.id)).toMatchObject({ htmlValue: "<p>Oops</p>", attatchments: [] });
  expect(Object.values(savedDrafts(store.getState()))).toContainEqual(
    expect.objectContaining({ htmlValue: html, ...forward, conversationId: left.id }),
  );
});

test.each([true, false])(
  "a mail from an SMS keeps its own address, on screen: %s",
  async (isOpen) => {
    const conversation = open({ type: "twilio-sms", from: "+15550100" });
    conversation.set({ currentChannel: "email" });
    const to = { actualToEmails: ["work@example.com"], currentConversationChannel: "email" };
    await send(conversation, written("<p>Oops</p>", to));
    await drained(conversation.id);
    conversation.isOnScreen = isOpen;
    await undo();
    if (isOpen) expect(embedded().addressees.forwardToEmail).toBe("work@example.com");
    else expect(savedDraft(conversation.id)?.emailTo).toBe("work@example.com");
  },
);

test("behind a reply with quick actions, Undo is the reply's", async () => {
  const conversation = open({ type: "email" });
  const tags = [{ tagId: "tag-gift", label: "Gift" }];
  await send(conversation, written("<p>Oops</p>"), actions({ tags }));
  await vi.waitFor(() => expect(texts(conversation)).toHaveLength(2));
  await drained(conversation.id);
  expect(shown.showUndoToast).toHaveBeenCalledTimes(1);
  expect(shown.closeUndoMessageToast).toHaveBeenCalledTimes(1);

  await undo();
  expect(texts(conversation)).toEqual([expect.stringContaining("TAG_ADD_TO_COVERSATION")]);
  expect(embedded()).toMatchObject({ value: [{ value: "<p>Oops</p>" }] });
});

test("Undo is the newest message's, however late the answer to the one before comes", async () => {
  const answer = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "createMessage", until: answer.promise });
  const conversation = open({ type: "email" });
  await send(conversation, written("<p>First</p>"));
  await vi.waitFor(() => expect(asked("createMessage")).toHaveLength(1));
  await send(conversation, written("<p>Second</p>"));
  await vi.waitFor(() => expect(shown.showUndoToast).toHaveBeenCalled());
  answer.resolve();
  await drained(conversation.id);
  expect(shown.showUndoToast).toHaveBeenCalledTimes(1);
  await undo();
  expect(texts(conversation)).toEqual(["<p>First</p>"]);
});

test("a mail is back in the composer although the answer to Undo got lost", async () => {
  const conversation = await sendMail();
  demo.commands.fault({ path: "helpdesk-agent/undo-sent-message", drop: "answer" });
  await undo();
  expect(texts(conversation)).toEqual([]);
  expect(embedded()).toMatchObject({ value: [{ value: "<p>Oops</p>" }, { value: [KEY] }] });
  expect(told()).toEqual([]);
});

test("a mail that has left stays, and the agent is told", async () => {
  const conversation = await sendMail();
  demo.commands.releaseMail();
  await undo();
  expect(texts(conversation)).toEqual(["<p>Oops</p>"]);
  expect(embedded()).toBeNull();
  expect(told()).toEqual([GENERIC_ERROR_MESSAGE]);
});

test.each([true, false])(
  "a mail goes back to where a merge has taken it, on screen: %s",
  async (isOpen) => {
    const { id: from } = await sendMail();
    const kept = open();
    kept.isOnScreen = isOpen;
    store.dispatch(conversationMoved({ owner: ownerOf(store.getState()), from, to: kept.id }));
    await undo();
    if (isOpen) expect(embedded()).toMatchObject({ conversationId: kept.id });
    else expect(savedDraft(kept.id)?.htmlValue).toBe("<p>Oops</p>");
    expect(savedDraft(from)).toBeUndefined();
  },
);
