/*
 * Checks the short texts and flags made for conversation cards, orders and tags. Ages are counted
 * back from the current time, so the cases sit a day to either side of the limits of 30 and 90
 * days, whenever the tests run.
 */
import { expect, test } from "vitest";
import { getTruncatedTagLabel, isOrderRecent, useFormattedConversationData } from "./summaries";

const daysAgo = (days: number) => Date.now() - days * 86_400_000;

test("a card shows the last message on one line", () => {
  // Months count from zero, so 11 is December. The time is handed over as a text of milliseconds,
  // and the line break inside the second paragraph must become one blank.
  const card = useFormattedConversationData({
    lastMessageText: "<p>Where</p><p>is\r\nmy parcel, ordered on Monday?</p>",
    lastMessageTime: String(new Date(2020, 11, 5).getTime()),
    updatedAt: daysAgo(29),
    status: "MERGED",
  });
  expect(card).toMatchObject({
    lastMessage: "Where is my parcel, ordered on Monday?",
    parsedTime: "5th Dec",
    isRecent: true,
    statusIcon: undefined,
  });
  expect(useFormattedConversationData({ updatedAt: daysAgo(31) }).isRecent).toBe(false);
});

test.each([
  ["a bot's report", '{"actionName":"CONVERSATION_CLOSED"}', "Conversation Status Closed"],
  ["a mail", "<style>p { color: red }</style><p>Don&#39;t <b>worry</b></p>", "Don't worry"],
  ["nothing", undefined, ""],
])("a card puts %s into words", (_, lastMessageText, lastMessage) => {
  expect(useFormattedConversationData({ lastMessageText })).toMatchObject({ lastMessage });
});

test("an order is recent for ninety days, however its time is written", () => {
  const times = [new Date(daysAgo(89)).toISOString(), daysAgo(91), "soon"];
  // A time that cannot be read counts as not recent.
  expect(times.map((updatedAt) => isOrderRecent({ updatedAt }))).toEqual([true, false, false]);
});

test("a nested tag keeps its last name", () => {
  // Two blanks stand before C: one from the prefix, one left over from the split.
  expect(["A > B > C", "A", null].map(getTruncatedTagLabel)).toEqual(["... >  C", "A", ""]);
});
