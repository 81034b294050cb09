/*
 * Loses the service's answer to createDraft during a merge, then merges again. The first try has
 * to fail with the other conversation still there; the second has to remove it and leave one
 * draft, not two, in the master.
 */
import { expect, test } from "vitest";
import { open, savedDraft, store, type, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { mergeConversations } = await import("./mergeConversations");

test("a draft whose answer got lost comes along once", async () => {
  const [master, other] = [open(), open()];
  type(other.id, "Dear");
  const merge = () => store.dispatch(mergeConversations(master.id, [other.id]));
  demo.commands.fault({ operation: "createDraft", drop: "answer" });
  await expect(merge()).rejects.toBeDefined();
  expect(workspace.conversations.has(other.id)).toBe(true);

  await merge();
  expect(workspace.conversations.has(other.id)).toBe(false);
  const drafts = workspace.messagesOf(master.id).filter((message) => message.type === "draft");
  expect(drafts.map(({ text }) => text)).toEqual(["Dear"]);
  expect(savedDraft(other.id)).toBeUndefined();
});
