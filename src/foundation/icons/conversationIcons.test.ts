/*
 * Checks that these types get icons other than the chat one, painted in a single colour, and that
 * unknown types fall back to chat.
 */
import { expect, test } from "vitest";
import { liveChatIconXml } from "./channelIcons";
import { conversationIconXml } from "./conversationIcons";

test.each([
  "email_from_widget",
  "facebook_message",
  "forward_conversation",
  "phone",
  "private-comment",
  "public-comment",
])("the icon of %s is its own and can be recoloured", (type) => {
  const xml = conversationIconXml(type);
  expect(xml).not.toBe(liveChatIconXml);
  expect(new Set(xml.match(/#[\dA-F]{6}\b/g))).toEqual(new Set(["#5C5F62"]));
});

// Types are matched whole, so a combined one is unknown too.
test.each([undefined, "messenger+email", "constructor"])("%s is shown as a chat", (type) => {
  expect(conversationIconXml(type)).toBe(liveChatIconXml);
});
