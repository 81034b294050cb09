/*
 * Checks that a reply written beside the composer takes its copies from the saved draft, and
 * leaves from the conversation's own mailbox until a draft chooses another.
 */
import { expect, test } from "vitest";
import { open, store, type, written } from "@/testing/demoConversation";

const { asAddressed } = await import("./asAddressed");

test("a message from beside the composer goes to whom and leaves from where the composer's would", () => {
  const email = "hello@tidewick.test";
  const { id, get } = open({ type: "email", email });
  const reply = written("Hello", { currentConversationChannel: "email" });
  // A function, so that the second call reads the draft typed in between.
  const addressed = () => asAddressed(reply, get().conversationDetails, store.getState());
  expect(addressed()).toMatchObject({ message: { ccEmails: [] }, options: { emailFrom: email } });

  const mailbox = "returns@tidewick.test";
  type(id, "", { cc: ["boss@shop.test"], chosenSenders: { mailbox } });
  expect(addressed()).toMatchObject({
    message: { mediaValue: "Hello", ccEmails: ["boss@shop.test"] },
    options: { emailFrom: mailbox },
  });
});
