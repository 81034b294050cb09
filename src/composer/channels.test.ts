/*
 * Pins down the channel rules by their results: which ways of answering a conversation offers and
 * in what order, where a text written for another channel goes on, and which areas the composer
 * shows. Plain records and flags go in and joined labels, keys or area names come out, with no
 * store or rendering between.
 */
import { expect, test } from "vitest";
import { channelLike, newConversationChannels, replyChannels } from "./channels";
import { composerAreas } from "./layout/composerAreas";

const withMail = { email: "yuki@example.com" };

// An address on the creator puts mail options in front for messenger and whatsapp, while api falls
// to the default case and stays empty even with one. Labels are joined as they come, so their
// order is tested too.
test.each([
  [{ type: "email", isItYotpo: true }, "Direct Reply, Public Reply"],
  [{ type: "email" }, "Email, Forward Conversation"],
  [{ type: "whatsapp", creator: withMail }, "Email message, Forward Conversation, WhatsApp"],
  [{ type: "facebook_message" }, "Forward Conversation, Facebook DM"],
  [{ type: "instagram_mention" }, "Forward Conversation, Chat"],
  [{ type: "aircall" }, "Forward Conversation, Log a Call"],
  [{ type: "messenger" }, "Forward Conversation, Chat"],
  [{ type: "messenger", creator: withMail }, "Chat+Email, Email, Forward Conversation, Chat"],
  [{ type: "email_from_widget" }, "Chat+Email, Email, Forward Conversation"],
  [{ type: "api", creator: withMail }, ""],
])("%j is answered by: %s", (conversation, labels) => {
  const channels = replyChannels({ id: "1", ...conversation });
  expect(channels.map(({ label }) => label).join(", ")).toBe(labels);
});

// Call channels are compared as one, so a text for logACall finds the aircall that is offered. A
// logACall conversation offers nothing and is matched by its own type; api takes the same path and
// matches nothing.
test.each([
  ["aircall", "logACall", "aircall"],
  ["logACall", "logACall", "logACall"],
  ["api", "logACall", undefined],
  ["email", "messenger", undefined],
])("in a conversation of type %s a text for %s goes on as %s", (type, channel, like) => {
  expect(channelLike({ id: "1", type }, channel)).toBe(like);
});

test("a new conversation is an SMS only where the workspace can send one", () => {
  expect(newConversationChannels(false).map(({ key }) => key)).toEqual(["email", "messenger"]);
  expect(newConversationChannels(true).at(-1)).toMatchObject({ key: "twilio-sms", label: "SMS" });
});

test.each([
  ["email", {}, "plusButton"],
  ["email", { isFocused: true }, "grabBar to extras bar"],
  ["email", { isPlusTrayOpen: true }, "bar"],
  ["forward_conversation", { isFull: true }, "grabBar to copies senderAndSubject extras bar"],
  ["messenger+email", { isFocused: true, isFull: true }, "grabBar extras bar"],
  ["public-comment", { holdKeyboardHeight: true }, "grabBar publishQuestion extras bar"],
  ["twilio-sms", { isNewConversation: true, isFull: true }, "senderAndSubject extras bar"],
])("on %s with %j the composer shows: %s", (currentChannel, flags, shown) => {
  const areas = composerAreas({
    currentChannel,
    isFull: false,
    isFocused: false,
    holdKeyboardHeight: false,
    isPlusTrayOpen: false,
    isActionsTrayOpen: false,
    ...flags,
  });
  // Names come in the order of the object's keys, so reordering those in composerAreas breaks
  // these strings even where the same areas show.
  const names = Object.entries(areas).flatMap(([name, shows]) => (shows ? name : []));
  expect(names.join(" ")).toBe(shown);
});
