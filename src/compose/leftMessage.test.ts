import { expect, test } from "vitest";
import { savedDraft, store, type } from "@/testing/demoConversation";

const { leaveMessage, recipientOfLeft } = await import("./leftMessage");

const recipient = { id: "1", email: "rosa@example.com" };

test.each([
  ["interrupted", "Hello", {}, false, recipient],
  ["interrupted after its subject", "", { subject: "News" }, false, recipient],
  ["cancelled", "Hello", {}, true, undefined],
  ["sent", "", {}, false, undefined],
])("a message that was %s waits for its recipient: %s", (_, text, more, isCancelled, expected) => {
  type("abc", text, { recipient, ...more });
  leaveMessage({ id: "abc", ...store }, isCancelled);
  expect(recipientOfLeft(store.getState())).toEqual(expected);
  expect(savedDraft("abc")?.htmlValue).toBe(text || ("subject" in more ? "" : undefined));
});
