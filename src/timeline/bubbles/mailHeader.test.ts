/*
 * Checks how a mail's sender, recipients and header rows are put into words. The mail helper fills
 * in a customer's text mail, and each case lays its own fields over that. The tables then run
 * senderNameOf on a whole chat item, and headerFieldsOf on the mail alone.
 */
import { expect, test } from "vitest";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";
import { headerFieldsOf, senderNameOf, toEmailsString } from "./mailHeader";

/**
 * The spread stands last, so a case can replace any default, even the type or the htmlValue.
 */
const mail = (fields: Partial<TimelineMessage>): TimelineMessage => ({
  id: "1",
  conversationId: "c",
  type: "text",
  senderType: "customer",
  htmlValue: "<p>a</p>",
  ...fields,
});

// The first row differs from the creator's address only in case and still counts as the customer.
// In the fifth row the empty htmlValue leads to the fallback, where a missing user name gives way
// to the address.
test.each<[Partial<TimelineMessage>, string | undefined, string]>([
  [{ actualFromEmail: "ANNA@shop.test", from: "A." }, "Anna", "Anna"],
  [{ actualFromEmail: "boss@shop.test", from: "The boss" }, "Anna", "The boss"],
  [{ actualFromEmail: "boss@shop.test" }, "Anna", "boss@shop.test"],
  [{ actualFromEmail: "boss@shop.test", senderType: "operator" }, "Ben", "Ben"],
  [{ actualFromEmail: "boss@shop.test", htmlValue: "" }, undefined, "boss@shop.test"],
  [{}, undefined, ""],
])("the sender of %j", (fields, name, shown) => {
  const item: ChatItem = {
    _id: "1",
    type: "text",
    user: { _id: 2, name },
    otherDetails: mail(fields),
    conversationDetails: { id: "c", creator: { id: "p", email: "anna@shop.test" } },
  };
  expect(senderNameOf(item)).toBe(shown);
});

test("the summary names the recipients there are", () => {
  const actualToEmails = ["anna.smith@a.test"];
  const bccEmails = ["bartholomew@a.test", "carol@a.test"];
  expect(toEmailsString(actualToEmails, null, bccEmails)).toBe("anna.smith, bartholomew, carol");
  expect(toEmailsString(undefined, bccEmails, undefined)).toBe("bartholomew, carol");
});

// An empty forwardToEmail does not count, and with an empty list beside it the "To: " row is gone,
// so find gives undefined. The last row sets its type back to "text", which makes forwardToEmail
// irrelevant.
test.each<[Partial<TimelineMessage>, string | undefined]>([
  [{ forwardToEmail: "a@a.test", actualToEmails: ["b@a.test"] }, "a@a.test"],
  [{ actualToEmails: ["b@a.test", "c@a.test"] }, "b@a.test, c@a.test"],
  [{ forwardToEmail: "", actualToEmails: [] }, undefined],
  [{ type: "text", forwardToEmail: "a@a.test", actualToEmails: ["b@a.test"] }, "b@a.test"],
])("whom the header of the forward %j names", (fields, to) => {
  const header = headerFieldsOf(mail({ type: "forward_conversation", ...fields }));
  expect(header.find(({ label }) => label === "To: ")?.value).toBe(to);
});

test("the header leaves out empty lists, but never sender and date", () => {
  // Months count from 0, so 2 is March. The time is built in local time and handed over as
  // milliseconds in text.
  const createdAt = String(new Date(2024, 2, 7, 16, 5).getTime());
  const fields = { sendEmailFrom: "a@a.test", ccEmails: ["b@a.test", "c@a.test"], bccEmails: [] };
  expect(
    headerFieldsOf(mail({ ...fields, createdAt })).map(({ label, value }) => label + value),
  ).toEqual(["From: a@a.test", "CC: b@a.test, c@a.test", "Date: Mar 7, 4:05 pm"]);
});
