/*
 * Checks how timeline items are matched with the service's records when a live message came under
 * a different id. Reactions and deletions have to look up the service's id first, and a refresh
 * must recognise the same message under either id. The tests compare the demo service's stored
 * messages and requests with what the conversation shows.
 */
import { expect, test } from "vitest";
import { open, told, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";
import type { TimelineItems } from "@/timeline/items";

const { default: defineRulesFor } = await import("@/services/abilities/roleRules");
const { deleteMessage } = await import("@/timeline/deletion");
const { reactionsOf, setReaction } = await import("@/timeline/reactions/reactionChanges");
const { handlersFor, receive } = await import("./events");
const { identifyItem } = await import("./serviceIds");

const owner = defineRulesFor("TENANT_OWNER", "agent-ann", true);
/**
 * Counts requests whose body contains the field's name directly followed by a bracket, so a longer
 * name that merely begins the same is not counted.
 */
const requested = (field: string) =>
  demo.requests.filter(({ body }) => JSON.stringify(body)?.includes(`${field}(`)).length;

/** A conversation into which a colleague's message has come live, by default under an id of their app. */
function withLiveMessage({ keepsId = false } = {}) {
  const conversation = open();
  const stored = demo.commands.colleagueWrites({ conversationId: conversation.id, text: "Hi" });
  receive(conversation, { ...stored, id: keepsId ? stored.id : "of their app" });
  const items: TimelineItems = {
    changeItem: conversation.changeItem,
    identifyItem: (id) => identifyItem(conversation, id),
  };
  // Read anew at each call, because a change may put a new object in the item's place.
  const item = () => conversation.get().messages[0] ?? expect.unreachable();
  return { stored, items, item };
}

test.each([false, true])("one look-up serves all changes (same id: %s)", async (keepsId) => {
  const { stored, items, item } = withLiveMessage({ keepsId });
  // Both reactions start before either has an answer, so they have to share one look-up.
  await Promise.all(["+1", "tada"].map((name) => setReaction(item(), name, true, items)));
  expect(stored.reactions?.map(({ name }) => name).sort()).toEqual(["+1", "tada"]);
  expect(await deleteMessage(item(), owner, items)).toBe(true);
  expect(stored.isDeleted).toBe(true);
  expect(await items.identifyItem("of another conversation")).toBeUndefined();
  expect(requested("getAllMessages")).toBe(1);
});

test("the service's id finds a message that came under another", async () => {
  const { stored, items } = withLiveMessage();
  expect((await items.identifyItem(stored.id))?._id).toBe("of their app");
});

test("where the look-up fails, nothing is sent under the wrong id", async () => {
  const { items, item } = withLiveMessage();
  // The high number lets repeated attempts fail as well.
  demo.commands.fault({ path: "helpdesk-agent", status: 400, times: 99 });
  await setReaction(item(), "+1", true, items);
  expect(await deleteMessage(item(), owner, items)).toBe(false);
  expect(reactionsOf(item())).toEqual([]);
  // One notice for the reaction and one for the deletion.
  expect(told()).toHaveLength(2);
  expect(["updateMessageReaction", "createMessage"].map(requested)).toEqual([0, 0]);
});

test("a mail that a colleague takes back goes from the screen, and nothing else does", async () => {
  const conversation = open({ type: "email" });
  const { id: conversationId } = conversation;
  // The index serves as createdAt, 0 and 1, which fixes the order of the two mails.
  const [kept, recalled] = ["Hi", "Oops"].map((text, createdAt) => {
    const stored = demo.commands.colleagueWrites({ conversationId, text });
    Object.assign(stored, { createdAt });
    receive(conversation, { ...stored, id: `their ${text}` });
    return stored;
  });
  const mine = {
    conversationId,
    type: "text",
    mediaType: "text",
    senderType: "operator",
    senderId: "agent-ann",
  };
  // Still pending and unknown to the service, so its absence there must not remove it.
  conversation.addNewMessage({ ...mine, id: "on its way", mediaValue: "Mine", isPending: true });
  const messages = workspace.messagesOf(conversationId);
  // Taken out without an event. The tag action below is what makes the conversation ask the
  // service again.
  messages.splice(messages.indexOf(recalled ?? expect.unreachable()), 1);
  handlersFor(conversation).conversation_tag_action?.({ id: conversationId });
  const texts = () => conversation.get().messages.map(({ text }) => text);
  // The kept mail is shown under "their Hi" while the service has another id for it; comparing the
  // ids as they stand would remove it too.
  await expect.poll(texts).toEqual(["Mine", kept?.mediaValue]);
});
