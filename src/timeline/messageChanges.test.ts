/*
 * Runs deletions and reactions against the demo service and compares the item in the timeline, the
 * message that the service keeps and the requests that it has got. The tests share `stored` and
 * `item`, which are made anew before each of them, along with an empty request log and no open
 * toasts. Changes reach the item through `items`, a timeline of one message that puts a new object
 * into the variable.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import type { ChatItem } from "@/foundation/records/message";
import { demo, signInToDemo } from "@/testing/demoSession";
import type { TimelineItems } from "./items";

vi.spyOn(console, "error").mockImplementation(() => {});
// The modules under test are imported only after this, so they load with the agent signed in.
await signInToDemo();
const { closeAllToasts, shownToasts } = await import("@/foundation/toasts");
const { default: defineRulesFor } = await import("@/services/abilities/roleRules");
const { deleteMessage } = await import("./deletion");
const { emojiOf, reactionsOf, setReaction, withReaction } = await import(
  "./reactions/reactionChanges"
);

const conversationId = "conversation-1";
const [ann, ben] = ["agent-ann", "agent-ben"];
const owner = defineRulesFor("TENANT_OWNER", ann, true);

let stored: ReturnType<typeof demo.commands.colleagueWrites>;
/** A message that was just sent: the service knows it by another id. */
let item: ChatItem;
const items: TimelineItems = {
  // A change for another id is dropped, so a call that names the wrong message shows up as an
  // unchanged item.
  changeItem(id, change) {
    if (id === item._id) item = change(item);
  },
  identifyItem: async () => item,
};
/**
 * A toast that is on its way out no longer counts as told.
 */
const told = () =>
  shownToasts.get().flatMap(({ leaving, description }) => (leaving ? [] : description));
const sent = (name: string) => demo.requests.filter(({ operation }) => operation === name).length;

beforeEach(() => {
  closeAllToasts();
  demo.requests.length = 0;
  stored = demo.commands.colleagueWrites({ conversationId, text: "Hello" });
  item = {
    _id: "own",
    type: "text",
    text: "Hello",
    user: { _id: 1 },
    conversationDetails: { id: conversationId },
    otherDetails: { ...stored, id: "own", idFromServer: stored.id },
  };
});

describe("a deletion", () => {
  test("is sent once, and leaves the text neither at the service nor in the item", async () => {
    // Both calls start before either has its answer: one sends, the other gives false.
    const outcomes = await Promise.all([1, 2].map(() => deleteMessage(item, owner, items)));
    expect(outcomes).toEqual([true, false]);
    const deleted = { mediaValue: "This message was deleted", isDeleted: true, deletedBy: ann };
    expect(stored).toMatchObject(deleted);
    expect(item).toMatchObject({ text: deleted.mediaValue, otherDetails: deleted });
    // The item is already marked as deleted here, so the count below stays at one.
    await deleteMessage(item, owner, items);
    expect(sent("createMessage")).toBe(1);
  });

  test("that fails is told and changes nothing", async () => {
    const before = item;
    demo.commands.fault({ operation: "createMessage", status: 500, times: 1 });
    expect(await deleteMessage(item, owner, items)).toBe(false);
    // The very same object, not just an equal one: no change was made and then undone.
    expect(item).toBe(before);
    expect(told()).toEqual(["The message could not be deleted. Please try again"]);
  });

  test.each([
    ["by a plain agent", "TENANT_AGENT", {}],
    ["of a kind without its conversation", "TENANT_OWNER", { conversationDetails: undefined }],
    ["of a message on its way", "TENANT_OWNER", { isPending: true }],
    ["of a message that failed", "TENANT_OWNER", { status: "error" }],
  ])("%s is not sent", async (_, role, fields) => {
    // The fields of the case replace those of a message that could otherwise be deleted.
    await deleteMessage({ ...item, ...fields }, defineRulesFor(role, ann, true), items);
    expect(sent("createMessage")).toBe(0);
    expect(told()).toHaveLength(1);
  });
});

describe("a reaction", () => {
  test("shows at once, is sent once, and can be taken back", async () => {
    // Not awaited yet, so the next line sees the item while the request is still open.
    const adding = setReaction(item, "+1", true, items);
    expect(reactionsOf(item)).toEqual([{ name: "+1", users: [ann] }]);
    await adding;
    // The agent's reaction is already there, so this returns before it sends anything.
    await setReaction(item, "+1", true, items);
    expect(sent("updateMessageReaction")).toBe(1);
    expect(stored.reactions).toEqual([{ name: "+1", users: [ann] }]);

    await setReaction(item, "+1", false, items);
    expect([reactionsOf(item), stored.reactions]).toEqual([[], []]);
  });

  test("that the service refuses goes again; a colleague's from meanwhile stays", async () => {
    demo.commands.fault({ operation: "updateMessageReaction", status: 500, times: 1 });
    const adding = setReaction(item, "+1", true, items);
    // Comes between the agent's reaction and its undoing. The undoing works on the latest item and
    // takes out one operator only, so Ben stays; putting back the earlier item would lose him.
    item = withReaction(item, { name: "+1", operatorId: ben, isAddingReaction: true });
    await adding;
    expect(reactionsOf(item)).toEqual([{ name: "+1", users: [ben] }]);
    expect(told()).toEqual(["The reaction could not be saved"]);
  });

  test("counts once, the usual ones stand first, and one without an emoji under its name", () => {
    for (const name of ["tada", "parrot_dance", "heart", "+1", "heart"]) {
      item = withReaction(item, { name, operatorId: ben, isAddingReaction: true });
    }
    const chips = reactionsOf(item).map(({ name, users }) => `${emojiOf(name)} ${users.length}`);
    // The second heart from Ben returns the item unchanged, hence 1. Thumb and heart came after
    // the parrot but belong to the usual ones, which go first.
    expect(chips).toEqual(["👍 1", "❤️ 1", "🎉 1", ":parrot_dance: 1"]);
  });
});
