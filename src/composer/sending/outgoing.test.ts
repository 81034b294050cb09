/*
 * Builds outgoing messages from editor HTML and composer fields and compares what the host would
 * get: trimmed HTML, one-line text, sender and review data by channel, and the parts for
 * Instagram. It also covers the marking of lines that run from the right, the test for an empty
 * reply, and the chips of queued quick actions.
 */
import { expect, test, vi } from "vitest";
import { type ComposerFields, firstFields, withElements } from "../composerFields";
import { quickActionChips } from "../inserts/quickActions";
import { isEmptyReply, outgoingMessages } from "./outgoing";
import { withDirections } from "./replyHtml";

/**
 * Carries the same style as the empty line in replyHtml: EMPTY is cut from the ends of a reply
 * only if it matches that string.
 */
const line = (html: string) => `<p style="margin: 0px;">${html}</p>`;
const rtl = (html: string) => `<p style="margin: 0px;" dir="rtl">${html}</p>`;
const EMPTY = line("<br>");
const photo = (name: string) => ({ uri: `file:///${name}`, name, type: "image/png" });
const conversation = { id: "1", from: "yuki@example.com", email: "hello@shop.test" };
const fields = (more?: Partial<ComposerFields>) => ({
  ...firstFields(conversation, { automaticBcc: [] }),
  smsFrom: "+1555",
  ...more,
});

test("a reply loses its outer empty lines, keeps the inner ones, and is ahead of the clock", () => {
  // The mocked clock answers once with 1000. The first message adds 0 for its place, so 30,762
  // means a lead of 29,762 ms.
  vi.spyOn(Date, "now").mockReturnValueOnce(1000);
  const text = line("Tea &amp;\n") + EMPTY + line("cake");
  const [reply] = outgoingMessages(EMPTY + EMPTY + text + EMPTY, fields(), "email");
  expect(reply?.message).toMatchObject({
    mediaValue: text,
    plainText: "Tea &amp; cake",
    actualToEmails: ["yuki@example.com"],
    createdAt: 30_762,
  });
});

// List items and line breaks part words, bold does not, so the half-bold word stays "two".
// Entities other than blanks are kept as written, and an empty line adds no second blank.
test.each([
  [line("order 1042") + EMPTY + line("3 items"), "order 1042 3 items"],
  [`<ul><li>one</li><li><b>tw</b>o</li></ul>${line("a<br>b")}`, "one two a b"],
  [line("a &nbsp;b &amp; c"), "a  b &amp; c"],
  ["<ol><li>Open<ol><li>Orders</li></ol></li></ol>", "Open Orders"],
])("the plain text of %s keeps its lines apart", (html, plainText) => {
  expect(outgoingMessages(html, fields(), "email")[0]?.message).toMatchObject({ plainText });
});

// Without a right-to-left letter the HTML comes back untouched. Bare text is cut at its breaks
// into paragraphs, while text that holds a block gets one div around it. The first letter inside
// an element decides, so a Hebrew word before "Tom" makes the line run from the right.
test.each([
  ["Hello,<br />Ann", "Hello,<br />Ann"],
  ["Ann<br /><br />שלום Tom.", `${line("Ann")}${EMPTY}${rtl("שלום Tom.")}`],
  [
    "שלום<ol><li>&nbsp;</li><li>Ann</li></ol>",
    '<div dir="rtl">שלום<ol><li>&nbsp;</li><li>Ann</li></ol></div>',
  ],
  [
    "<p>Ann</p><ul><li>שלום</li></ul>",
    '<div><p>Ann</p><ul dir="rtl"><li dir="rtl">שלום</li></ul></div>',
  ],
])("%s says which of its lines run from the right", (html, directed) => {
  expect(withDirections(html)).toBe(directed);
});

const review = (keyName: string) => ({
  mediaType: "yotpo-agent-reply",
  yotpoData: {
    type: "yotpo-review",
    props: [
      { keyName, value: "Hi" },
      { keyName: "canPublish", value: "yes" },
    ],
  },
});

test.each([
  ["messenger+email", { mediaType: "text", yotpoData: null }, "hello@shop.test"],
  ["whatsapp", { currentConversationChannel: "whatsapp" }, undefined],
  ["twilio-sms", { currentConversationChannel: "twilio-sms" }, "+1555"],
  [
    "aircall",
    { type: "logACall", currentConversationChannel: "logACall", callSubject: "Call log" },
    undefined,
  ],
  ["public-comment", review("publicComment"), undefined],
  ["private-comment", review("privateComment"), undefined],
  [
    "forward_conversation",
    { type: "forward_conversation", forwardToEmail: "a@b.test", actualToEmails: ["a@b.test"] },
    "hello@shop.test",
  ],
])("on %s", (channel, message, emailFrom) => {
  // The fields hold a mailbox and an SMS number whatever the channel, so a wrong choice of sender
  // would show. The array pattern also demands exactly one message.
  const chosen = fields({ publishReview: true, forwardToEmail: "a@b.test" });
  expect(outgoingMessages(line("Hi"), chosen, channel)).toMatchObject([
    { message, options: { emailFrom } },
  ]);
});

test("the review platform gets a reply as it reads in the editor", () => {
  const html = line("Q &amp; A, <strong>Yuki</strong>! &lt;3") + EMPTY + line("Bye") + line("Ann");
  const [reply] = outgoingMessages(html, fields(), "public-comment");
  expect(reply?.message.yotpoData?.props?.[0]?.value).toBe("Q & A, Yuki! <3\n\nBye\nAnn");
});

test("Instagram gets text and files apart: stored files with the first, quick actions with the last", () => {
  const attatchments = [photo("a"), photo("b")];
  const chosen = fields({ attatchments, existingAttachmentURL: ["key"], isInstaClose: true });
  const partsOf = (html: string) =>
    outgoingMessages(html, chosen, "instagram_message").map(({ message, options }) => [
      message.mediaValue,
      message.attachments.map(({ name }) => name).join(),
      options.attatchmentsFromMacros.join(),
      options.instaActions.isInstaClose,
    ]);
  // A text and two files make three parts. The stored file goes with place 0 and the closing
  // action with place 2, so neither happens twice.
  expect(partsOf(line("Hi"))).toEqual([
    [line("Hi"), "", "key", false],
    ["", "a", "", false],
    ["", "b", "", true],
  ]);
  // Without text the first file takes place 0, and the stored file with it.
  expect(partsOf(EMPTY)).toEqual([
    ["", "a", "key", false],
    ["", "b", "", true],
  ]);
});

// An action on the last order does not count as something to send, but an image without words
// does.
test.each<[string, Partial<ComposerFields>, boolean]>([
  [EMPTY + line(" &nbsp;") + EMPTY, {}, true],
  [EMPTY, { lastOrderActions: [{ id: "1" }] }, true],
  [line('<img src="https://shop.test/a.png">'), {}, false],
  [EMPTY, { isInstaClose: true }, false],
  [EMPTY, { existingAttachmentURL: ["key"] }, false],
])("%s with %j is nothing to send: %s", (html, more, isEmpty) => {
  expect(isEmptyReply(html, fields(more))).toBe(isEmpty);
});

test("a second priority replaces the first, tags add up, and their one chip removes them all", () => {
  const queued = withElements(fields(), [
    { embedType: "/priority", value: "low" },
    { embedType: "/tag", tagId: "1", label: "VIP" },
    { embedType: "/priority", value: "high" },
    { embedType: "/tag", tagId: "2", label: "Refund" },
    { embedType: "/assign", id: "ann", name: "You", actualName: "Ann Lee" },
  ]);
  const chips = quickActionChips(queued);
  expect(chips.map(({ title, value }) => title + value)).toEqual([
    "Assign to:You",
    "Priority: high",
    "Tags:VIP +1",
  ]);
  // Removing the chip empties the whole tag list, though its title names just the first tag.
  expect(chips[2]?.without).toEqual({ instaTags: [] });
});
