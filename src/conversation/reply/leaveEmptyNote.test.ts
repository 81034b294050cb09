/*
 * Checks when putting in a reply may end a note's private mode: an empty text or a bare macro
 * search ends it, while other text, a picture or a file keeps it.
 */
import { expect, test } from "vitest";
import { open, store, type } from "@/testing/demoConversation";

const { setSpecialKeyData } = await import("@/store/conversations/conversationsSlice");
const { leaveEmptyNote } = await import("./leaveEmptyNote");

const picture = '<img src="data:,x">';

const file = { uri: "file:///a", name: "a", type: "image/png" };

test.each<[string, boolean, Parameters<typeof type>[2]?]>([
  ["<p><br></p>", false],
  ["<p><br></p>", true, { attatchments: [file] }],
  ["<p>#than</p>", true, { existingAttachmentURL: ["label.pdf"] }],
  ["<p>#than</p>", false],
  ["<p>Hm</p>", true],
  [`<p>${picture}</p>`, true],
  [`<p>#than${picture}</p>`, true],
])("with %s written, a note stays one: %s", (html, isPrivate, files) => {
  const conversation = open();
  conversation.set({ isPrivate: true });
  type(conversation.id, html, { isPrivate: true, ...files });
  // The same search is stored for each row, so the written HTML decides: "#than" equals "#" plus
  // the query, "Hm" does not.
  store.dispatch(setSpecialKeyData(JSON.stringify({ keyType: "#", searchQuery: "than" })));
  leaveEmptyNote(conversation);
  expect(conversation.get().isPrivate).toBe(isPrivate);
});
