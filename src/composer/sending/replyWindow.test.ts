/*
 * Runs getBlockEditorData over conversations of several channels and ages, and compares both the
 * refusal and its words. The rows cover reply windows, conversations imported from a helpdesk and
 * blocked customers.
 */
import { expect, test } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { getBlockEditorData } from "./replyWindow";

/**
 * Taken from the real clock when the table is built. The window counts whole hours, so 24.98
 * floors to 24 and is still open, with 72 seconds to spare for a slow run, while 25 is past it.
 */
const ago = (hours: number) => ({ lastUserMessageTime: Date.now() - hours * 3_600_000 });
const whatsapp = { type: "whatsapp", creator: {} };
const mailable = { ...whatsapp, creator: { email: "sam@example.com" } };
const instagram = {
  type: "instagram",
  instagramConversationType: "instagram_message",
  creator: {},
};
const comment = { type: "facebook_feed_comment" };
const zendesk = { importedFrom: "zendesk" };
const ENTER = "Enter an email to continue the conversation on email.";
const PLEASE = "Please continue conversation on email.";
/**
 * ENTER goes with a refusal, PLEASE with a reply that may leave by mail although the window of the
 * conversation's own channel has passed.
 */
const expired = (name: string, advice = ENTER) =>
  `${name} reply time window has expired. ${advice}`;
const imported = (kind: string) => `This ${kind} conversation is imported from zendesk. ${ENTER}`;

test.each<[Partial<ConversationRecord> | undefined, string, boolean, string]>([
  [undefined, "email", false, ""],
  [whatsapp, "whatsapp", false, ""],
  [{ ...whatsapp, ...ago(24.98) }, "whatsapp", false, ""],
  [{ ...whatsapp, ...ago(25) }, "email", true, expired("WhatsApp")],
  [{ ...mailable, ...ago(25) }, "whatsapp", true, expired("WhatsApp")],
  [{ ...mailable, ...ago(25) }, "email", false, expired("WhatsApp", PLEASE)],
  [{ ...whatsapp, ...ago(25), creator: { email: "@sam" } }, "email", true, expired("WhatsApp")],
  [{ ...whatsapp, lastUserMessageChannel: "email" }, "whatsapp", true, expired("WhatsApp")],
  [{ type: "whatsapp", lastUserMessageChannel: "email" }, "whatsapp", false, ""],
  [{ ...instagram, ...ago(168.9) }, "instagram", false, ""],
  [{ ...instagram, ...ago(169) }, "instagram", true, expired("Instagram Messenger")],
  [{ ...instagram, ...ago(169) }, "email", false, expired("Instagram Messenger", PLEASE)],
  [{ ...comment, ...ago(169) }, comment.type, true, expired("Facebook Messenger")],
  [{ ...comment, ...zendesk }, "email", true, imported("facebook")],
  [{ type: "instagram_comment", ...zendesk }, "email", true, imported("instagram")],
  [{ type: "twilio-sms", ...zendesk }, "twilio-sms", true, imported("SMS")],
  [{ type: "facebook_feed_post", ...zendesk }, "email", true, ""],
  [{ type: "email", ...zendesk, ...ago(999) }, "email", false, ""],
])("%j on %s: blocked %s", (conversation, channel, shouldBlockEditor, blockEditorMessage) => {
  const expected = { shouldBlockEditor, blockEditorMessage };
  expect(getBlockEditorData(conversation, channel)).toEqual(expected);
});

test.each([true, "true"])("a customer whose block is %j gets no mail either", (blocked) => {
  expect(getBlockEditorData(mailable, "email", { creator: { blocked } })).toEqual({
    shouldBlockEditor: true,
    blockEditorMessage: "You can not respond because this user has been blocked.",
  });
});

// The string "false" is truthy in JavaScript, so a plain truth test would refuse this customer.
test.each([false, "false", "", undefined])("one whose block is %j is answered", (blocked) => {
  const block = getBlockEditorData(mailable, "email", { creator: { blocked } });
  expect(block.shouldBlockEditor).toBe(false);
});
