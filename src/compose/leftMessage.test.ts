/*
 * Checks what remains of a new message when its screen closes, and how the recipient's address is
 * refreshed. The cases share the demo store.
 */
import { expect, test } from "vitest";
import { savedDraft, store, type, workspace } from "@/testing/demoConversation";

/**
 * Loaded only after the static imports above have run, the demo workspace among them.
 */
const { OpenConversation } = await import("@/conversation/openConversation");
const { leaveMessage, loadRecipient, recipientOfLeft } = await import("./leftMessage");

const recipient = { id: "1", email: "rosa@example.com" };

// A subject alone is enough to keep the recipient waiting; cancelling, or having nothing written,
// is not.
test.each([
  ["interrupted", "Hello", {}, false, recipient],
  ["interrupted after its subject", "", { subject: "News" }, false, recipient],
  ["cancelled", "Hello", {}, true, undefined],
  ["sent", "", {}, false, undefined],
])("a message that was %s waits for its recipient: %s", (_, text, more, isCancelled, expected) => {
  type("abc", text, { recipient, ...more });
  leaveMessage({ id: "abc", ...store }, isCancelled);
  expect(recipientOfLeft(store.getState())).toEqual(expected);
  // Cancelling forgets the recipient, yet the text stays saved.
  expect(savedDraft("abc")?.htmlValue).toBe(text || ("subject" in more ? "" : undefined));
});

test("who has waited for a message gets it at the latest address, unless somebody else is chosen", async () => {
  const [customer] = [...workspace.customers.values()].filter(({ email }) => email);
  const creator = { id: customer?.id, email: "old@example.com" };
  const draft = new OpenConversation({ id: "abc", creator }, store);
  await loadRecipient(draft, creator.id ?? "");
  expect(draft.get().conversationDetails.creator).toEqual({ ...creator, email: customer?.email });

  draft.patch({ creator });
  // Not awaited yet: the recipient changes while the load is under way, and its late answer must
  // not overwrite the new choice.
  const loading = loadRecipient(draft, creator.id ?? "");
  draft.patch({ creator: recipient });
  await loading;
  expect(draft.get().conversationDetails.creator).toEqual(recipient);
});
