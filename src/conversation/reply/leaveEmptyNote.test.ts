import { expect, test } from "vitest";
import { open, store, type } from "@/testing/demoConversation";

const { setSpecialKeyData } = await import("@/store/conversations/conversationsSlice");
const { leaveEmptyNote } = await import("./leaveEmptyNote");

const picture = '<img src="data:,x">';

test.each([
  ["<p><br></p>", false],
  ["<p>#than</p>", false],
  ["<p>Hm</p>", true],
  [`<p>${picture}</p>`, true],
  [`<p>#than${picture}</p>`, true],
])("with %s written, a note stays one: %s", (html, isPrivate) => {
  const conversation = open();
  conversation.set({ isPrivate: true });
  type(conversation.id, html, { isPrivate: true });
  store.dispatch(setSpecialKeyData(JSON.stringify({ keyType: "#", searchQuery: "than" })));
  leaveEmptyNote(conversation);
  expect(conversation.get().isPrivate).toBe(isPrivate);
});
