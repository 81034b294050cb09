import { expect, test } from "vitest";
import type { ChatItem } from "@/foundation/records/message";
import { quotedSender, quotedText, quoteOf, shortQuote } from "./quotes";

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
  const quote = quoteOf(note) ?? message;
  expect(quote).toMatchObject({ id: "stored", mediaValue: "<p>Hi</p>", isPvnReply: true });

  const senderFor = (operatorId: string) =>
    quotedSender(quote, { operatorId, operatorName: "My name" }, (type, id) => `${type} ${id}`);
  expect(["ann", "ben"].map(senderFor)).toEqual(["operator ben", "My name"]);

  const deleted = quoteOf({ ...note, otherDetails: { ...message, isDeleted: true } });
  expect(deleted?.mediaValue).toBe("This message was deleted");
});

test("a quote is cut after 50 characters, and through no emoji", () => {
  const fifty = `${"a".repeat(49)}👍`;
  expect([fifty, `${fifty}b`].map(shortQuote)).toEqual([fifty, `${fifty}...`]);
  expect(quotedText({ ...message, mediaValue: `<p>${fifty}b</p>` })).toBe(fifty);
});
