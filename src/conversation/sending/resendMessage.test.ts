import { expect, test } from "vitest";
import { drained, open, savedDraft, store, told, written } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { conversationMoved } = await import("@/store/conversations/merging");
const { ownerOf } = await import("@/store/editor/owner");
const { fetchMessages } = await import("../live/history");
const { updateItemStatus } = await import("../live/itemStatus");
const { resendMessage } = await import("./resendMessage");
const { sendConversationMessage: send } = await import("./sendConversationMessage");

const KEY = "tidewick/files/label.pdf";
const photo = { uri: "data:text/plain,crack", name: "crack.jpg", type: "image/jpeg" };
const mail = { type: "email", from: "sam@example.com" };
const creator = { id: "sam", email: "sam@example.com" };
const sms = { type: "twilio-sms", from: "+15550100", creator };

interface Place {
  type: string;
  from?: string;
  creator?: typeof creator;
}

/** A failed reply with files whose conversation has become part of another one, which is open. */
async function failedIn(left: Place, kept: Place, drop?: "answer") {
  const first = open(left);
  const message = written("<p>It left on Friday</p>", {
    currentConversationChannel: left.type,
    actualToEmails: [left.from ?? ""],
    attachments: [photo],
  });
  demo.commands.fault({ operation: "createMessage", ...(drop ? { drop } : { status: 400 }) });
  await send(first, message, { attatchmentsFromMacros: [KEY] });
  await drained(first.id);
  first.isOnScreen = false;

  const conversation = open(kept);
  const place = { from: first.id, to: conversation.id };
  demo.commands.colleagueMerges({ conversationId: place.to, others: [place.from] });
  store.dispatch(conversationMoved({ owner: ownerOf(store.getState()), ...place }));
  await fetchMessages(conversation);
  const bubble = () => conversation.get().messages.find(({ text }) => text?.includes("Friday"));
  return {
    ...{ conversation, bubble },
    resend: async () => {
      await resendMessage(conversation, String(bubble()?._id));
      await drained(conversation.id);
      updateItemStatus(conversation);
    },
  };
}

test.each<[string, Place, Place]>([
  ["a chat in a mail", { type: "messenger" }, mail],
  ["a mail to another address", { ...mail, from: "old@example.com" }, mail],
  ["a mail in text messages", { ...mail, from: "work@example.com", creator }, sms],
])("what has failed as %s comes back to the composer, with its files", async (_, left, kept) => {
  const { conversation, bubble, resend } = await failedIn(left, kept);
  expect(bubble()?.status).toBe("error");
  await resend();
  expect(savedDraft(conversation.id)).toMatchObject({
    htmlValue: "<p>It left on Friday</p>",
    existingAttachmentURL: [KEY],
    attatchments: [photo],
    isPrivate: false,
  });
  expect(bubble()).toBeUndefined();
  expect(store.getState().conversations.failedMessagesQueue[conversation.id]).toEqual({});
  expect(told()).toEqual([expect.stringContaining("waits in the composer")]);
});

test.each<[string, Place, Place, "answer"?]>([
  ["to the same address", mail, mail],
  ["that had arrived after all", { type: "messenger" }, mail, "answer"],
])("a reply %s stands there as sent, once", async (_, left, kept, drop) => {
  const { conversation, bubble, resend } = await failedIn(left, kept, drop);
  await resend();
  expect(bubble()).toMatchObject({ isPending: false, status: "success" });
  expect(savedDraft(conversation.id)).toBeUndefined();
  const stored = demo.state.workspaces[0].messagesOf(conversation.id);
  expect(stored.filter(({ mediaValue }) => mediaValue?.includes("Friday"))).toHaveLength(1);
});

test.each([
  ["the customer's address comes back when they have another one", "sam@example.com", 0],
  ["a typed address goes there", "work@example.com", 1],
])("a failed mail from an SMS to %s", async (_, to, count) => {
  const conversation = open(sms);
  const message = { currentConversationChannel: "email", actualToEmails: [to] };
  demo.commands.fault({ operation: "createMessage", status: 400 });
  await send(conversation, written("<p>Hi</p>", message));
  await drained(conversation.id);
  conversation.patch({ creator: { ...creator, email: "new@example.com" } });
  await resendMessage(conversation, String(conversation.get().messages[0]?._id));
  await drained(conversation.id);
  const stored = demo.state.workspaces[0].messagesOf(conversation.id);
  expect(stored.filter(({ actualToEmails }) => actualToEmails?.includes(to))).toHaveLength(count);
  expect(savedDraft(conversation.id)?.htmlValue).toBe(count ? undefined : "<p>Hi</p>");
});

test("it stays where it is until the history can be asked", async () => {
  const { conversation, bubble, resend } = await failedIn({ type: "messenger" }, mail);
  demo.commands.fault({ operation: "messages", status: 400 });
  await resend();
  expect(bubble()).toMatchObject({ isPending: false, status: "error" });
  expect(savedDraft(conversation.id)).toBeUndefined();
});

test.each([
  ["who answers takes over, also where the outage has cost both", "unassigned", "agent-ann"],
  ["who has taken it during the outage keeps it", "agent-ben", "agent-ben"],
])("%s", async (_, meanwhile, then) => {
  const conversation = open({ type: "messenger", assignee: "unassigned" });
  demo.commands.network({ up: false });
  await send(conversation, written("<p>Hi</p>"));
  await drained(conversation.id);
  expect(conversation.get().conversationDetails.assignee).toBe("unassigned");
  demo.commands.colleagueChanges({ conversationId: conversation.id, assignee: meanwhile });
  demo.commands.network({ up: true });
  await resendMessage(conversation, String(conversation.get().messages[0]?._id));
  const [{ conversations }] = demo.state.workspaces;
  expect(conversations.get(conversation.id)?.assignee).toBe(then);
});
