/*
 * Checks what a reply quotes: the message that `quoteOf` makes from an item, the name of its
 * sender, and the words that are left of its HTML. Most cases start from a plain message and let
 * `messageFormatter` build the item, so the quote is tested on items as the timeline gets them.
 */
import { expect, test } from "vitest";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";
import { messageFormatter } from "./messageFormatter";
import { quotedLine, quotedSender, quotedText, quoteOf, shortQuote } from "./quotes";

/**
 * Has an operator but no sender, as the author of a note stands in `operatorId`.
 */
const message = { id: "own", conversationId: "conversation", type: "note", operatorId: "ben" };

test("the quote of a note has its text, its author and the service's id; a deleted one its notice", () => {
  const otherDetails = { ...message, idFromServer: "stored" };
  const note: ChatItem = {
    _id: "own",
    type: "note",
    text: "<p>Hi</p>",
    user: { _id: 1 },
    otherDetails,
  };
  // The fallback only satisfies the type: its id is "own", so the next line would fail on it.
  const quote = quoteOf(note) ?? message;
  expect(quote).toMatchObject({ id: "stored", mediaValue: "<p>Hi</p>", isPvnReply: true });

  const senderFor = (operatorId: string) =>
    quotedSender(quote, { operatorId, operatorName: "My name" }, (type, id) => `${type} ${id}`);
  // Ben is the author. Asked as Ann, the name comes from the lookup; asked as Ben, it is the
  // agent's own name and not the lookup's.
  expect(["ann", "ben"].map(senderFor)).toEqual(["operator ben", "My name"]);

  const deleted = quoteOf({ ...note, otherDetails: { ...message, isDeleted: true } });
  expect(deleted?.mediaValue).toBe("This message was deleted");
});

const quoteOfMessage = (fields: Partial<TimelineMessage>) => {
  const item = messageFormatter(
    { ...message, type: "text", mediaType: "text", ...fields },
    { getSenderName: () => "", conversationDetails: { id: "conversation" } },
  );
  // Fails the test at once if the formatter shows no such message or there is no quote.
  return (item && quoteOf(item)) ?? expect.unreachable();
};

// The second order has JSON that breaks off, and only the bare word is left. In the tag case
// `<new> &amp;` is escaped for the quote and read back as HTML, so it comes out as it went in.
test.each<[string, Partial<TimelineMessage>]>([
  ["Order #7", { mediaType: "order", mediaValue: '{"orderLabel":"Order","orderId":7}' }],
  ["Order", { mediaType: "order", mediaValue: '{"orderId":1' }],
  ["This message was deleted", { mediaType: "order", mediaValue: "{}", isDeleted: true }],
  [
    "Add Tag <new> &amp;",
    { type: "bca", mediaValue: '{"actionName":"TAG_ADD_TO_COVERSATION","value":"<new> &amp;"}' },
  ],
  [
    "Failed: Order #7: Cancel",
    { type: "bca", mediaValue: '{"actionName":"UNABLE_TO_ORDER_CANCEL","value":7}' },
  ],
  ["Rated great, 4 of 5", { mediaType: "rating", mediaValue: "4" }],
  ["crack.jpg", { mediaType: "file", mediaValue: "tenant/key/crack.jpg" }],
  [
    "Name, Ordered On",
    { mediaType: "form", mediaFormValue: [{ name: "name" }, { name: "orderedOn" }] },
  ],
  [
    "Orders > Late",
    { mediaType: "scenario", mediaFormValue: [{ name: "", value: '["Orders","Late"]' }] },
  ],
  ["Incoming call +1555", { type: "call", callInfo: { direction: "inbound", rawDigits: "+1555" } }],
])("a record is quoted in words: %s", (words, fields) => {
  const quote = quoteOfMessage(fields);
  // Of these types only "bca" is internal; a call is not, so its quote carries no mark.
  const isInternal = fields.type === "bca" || undefined;
  expect([quotedText(quote), quote.isPvnReply]).toEqual([words, isInternal]);
});

test.each([
  { type: "draft", text: "Inside" },
  { type: "logACall", mediaValue: "Inside" },
  { type: "forward_conversation", mediaValue: "Inside" },
])("the answer to a $type is a note", (fields) => {
  // The sender id is taken from `operatorId`, and the sender type is set for every internal kind.
  const author = { senderType: "operator", senderId: "ben" };
  expect(quoteOfMessage(fields)).toMatchObject({
    ...author,
    mediaValue: "Inside",
    isPvnReply: true,
  });
});

test("a quote is cut after 50 characters, and through no emoji", () => {
  // 50 characters but 51 UTF-16 units, since the emoji takes two. A cut by units would split it.
  const fifty = `${"a".repeat(49)}👍`;
  expect([fifty, `${fifty}b`].map(shortQuote)).toEqual([fifty, `${fifty}...`]);
  expect(quotedText({ ...message, mediaValue: `<p>${fifty}b</p>` })).toBe(fifty);
});

test("a quote has the words that are shown, in one line", () => {
  const mediaValue =
    '<div style="font-size:0">Inbox line</div><div>Hi,</div><div>ask\nTom &lt;tom@shop.test&gt;</div><img src="cid:a" alt="b.jpeg">';
  // The line with font size 0 is gone, the line break became a space, and the picture without a
  // usable source gives its alt text.
  expect(quotedLine({ ...message, mediaValue })).toBe("Hi, ask Tom <tom@shop.test> b.jpeg");
});
