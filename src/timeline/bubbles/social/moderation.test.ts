import { beforeEach, describe, expect, test, vi } from "vitest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ChatItem, ConversationMessage } from "@/foundation/records/message";
import type { showAlert } from "@/platform/alert";
import { demo, signInToDemo } from "@/testing/demoSession";

const alert = vi.fn<typeof showAlert>();
vi.doMock("@/platform/alert", () => ({ showAlert: alert }));
vi.spyOn(console, "error").mockImplementation(() => {});
const { store } = await signInToDemo();
const { GENERIC_ERROR_MESSAGE } = await import("@/foundation/constants");
const { closeAllToasts, shownToasts } = await import("@/foundation/toasts");
const { default: defineRulesFor } = await import("@/services/abilities/roleRules");
const { getCreatorProperties } = await import("@/store/properties/propertyCaches");
const { deleteMessage } = await import("../../deletion");
const { isAuthorBlocked, promptBlockUnblock } = await import("./blocking");
const { showDeleteConfirmation, showHideConfirmation, toggleLike } = await import("./moderation");

const LIKE = "channel/facebook/likeComment";
const DELETE = "channel/facebook/deleteComment";
const BLOCK = "channel/facebook/blockUser";
const RELOAD = "helpdesk-agent/conversation-properties-fetch";

const owner = defineRulesFor("TENANT_OWNER", "agent-ann", true);
const [workspace] = demo.state.workspaces;
/** Each test has a customer of its own, since the store and Facebook remember. */
const unused = [...workspace.conversations.values()].filter(
  ({ id, creatorId }) => creatorId === id.replace("conversation", "customer"),
);

let conversation: ConversationRecord;
let stored: ConversationMessage;
let item: ChatItem;

beforeEach(() => {
  closeAllToasts();
  demo.commands.calm();
  demo.requests.length = 0;
  conversation = Object.assign(unused.pop() ?? { id: "" }, { type: "facebook_feed_comment" });
  Object.assign(conversation, { email: "page", from: `author-of-${conversation.id}` });
  Object.assign(conversation.creator ?? {}, { type: "user" });
  stored = demo.commands.customerWrites({ conversationId: conversation.id, text: "Hello" });
  const [otherDetails, conversationDetails] = structuredClone([stored, conversation] as const);
  item = { _id: stored.id, type: "text", user: { _id: 2 }, otherDetails, conversationDetails };
});

function setCurrentMessage(change: (latest: ChatItem) => ChatItem) {
  item = change(item);
}
/** What the bubble holds at this moment. */
const comment = () => ({
  currentMessage: item,
  setCurrentMessage,
  deleteMessage: () =>
    deleteMessage(item, owner, {
      changeItem: (_, change) => setCurrentMessage(change),
      identifyItem: async () => item,
    }),
});
const agree = async () => alert.mock.lastCall?.[2]?.at(-1)?.onPress?.();
const told = () =>
  shownToasts.get().flatMap(({ leaving, description }) => (leaving ? [] : description));
const sent = (to: string) => demo.requests.filter(({ path }) => path.startsWith(to)).length;

describe("a comment", () => {
  test("is liked once for two presses, and keeps a change that overtook the like", async () => {
    const hidden = Promise.withResolvers<unknown>();
    demo.commands.fault({ path: LIKE, until: hidden.promise });
    const liking = [toggleLike(comment()), toggleLike(comment())];
    showHideConfirmation(comment());
    hidden.resolve(agree());
    await Promise.all(liking);
    expect(sent(LIKE)).toBe(1);
    const flags = { isLiked: true, isHidden: true, canHide: true };
    expect(stored.facebookCommentData).toMatchObject(flags);
    expect(item.otherDetails?.facebookCommentData).toMatchObject(flags);
  });

  test.each([
    ["Facebook", { path: LIKE }, false, GENERIC_ERROR_MESSAGE],
    ["only the helpdesk", { operation: "createMessage" }, true, "Comment is liked."],
  ])("whose like %s refuses", async (_, request, isLiked, text) => {
    demo.commands.fault({ ...request, status: 500 });
    await toggleLike(comment());
    expect(item.otherDetails?.facebookCommentData?.isLiked).toBe(isLiked);
    expect(told()).toEqual([text]);
  });

  test("is not deleted by a role that may not", async () => {
    showDeleteConfirmation(comment(), defineRulesFor("TENANT_AGENT", "agent-ann", true));
    await agree();
    expect([sent(DELETE), told()]).toEqual([0, ["Your role may not delete messages"]]);
  });

  test("that Facebook will not delete is not marked, and one that is gone is", async () => {
    demo.commands.fault({ path: DELETE, status: 500 });
    showDeleteConfirmation(comment(), owner);
    await agree();
    expect([stored.isDeleted, told()]).toEqual([undefined, [GENERIC_ERROR_MESSAGE]]);
    demo.commands.calm();
    demo.commands.fault({ path: DELETE, drop: "answer", times: 1 });
    await agree();
    expect(stored.isDeleted).toBeUndefined();
    await agree();
    expect([sent(DELETE), stored.isDeleted]).toEqual([3, true]);
  });

  test("is deleted on Facebook once when a double tap has asked twice", async () => {
    showDeleteConfirmation(comment(), owner);
    await agree();
    await agree();
    expect(sent(DELETE)).toBe(1);
    expect(told()).not.toContain(GENERIC_ERROR_MESSAGE);
  });

  test("counts as deleted once it is marked too, which a second attempt makes up for", async () => {
    demo.commands.fault({ operation: "createMessage", status: 500, times: 1 });
    showDeleteConfirmation(comment(), owner);
    await agree();
    expect(told()).toEqual(["The message could not be deleted. Please try again"]);
    await agree();
    expect(told()).toContain("Comment is deleted.");
    expect([sent(DELETE), stored.isDeleted]).toEqual([1, true]);
  });
});

describe("its author", () => {
  const isBlocked = () => isAuthorBlocked(store.getState(), item);
  function toggleBlock() {
    store.dispatch(promptBlockUnblock(item));
    return agree();
  }

  test.each([
    ["user", "ucp/update_customer_props_helpdesk"],
    ["lead", "helpdesk-agent/update_lead_helpdesk"],
  ])("of the type %s is blocked once, through %s", async (type, path) => {
    Object.assign(item.conversationDetails?.creator ?? {}, { type });
    await Promise.all([toggleBlock(), toggleBlock()]);
    expect([sent(BLOCK), sent(path), isBlocked()]).toEqual([1, 1, true]);
    expect(told()).toEqual(["User Blocked successfully."]);
    expect(alert.mock.lastCall?.[3]).toEqual({ cancelable: false });
  });

  test("shows as blocked also where the service keeps no customer with the conversation", async () => {
    await store.dispatch(getCreatorProperties({ id: conversation.creatorId ?? "" }));
    demo.commands.fault({ path: RELOAD, status: 200, answer: [] });
    await toggleBlock();
    expect(isBlocked()).toBe(true);
  });

  test.each(["ucp/update_customer_props_helpdesk", RELOAD])(
    "whom Facebook has blocked shows so at the second attempt after %s has failed",
    async (path) => {
      const { blocks } = demo.state.facebook;
      demo.commands.fault({ path, status: 403, times: 1 });
      await toggleBlock();
      await toggleBlock();
      expect([sent(BLOCK), isBlocked()]).toEqual([2, true]);
      await toggleBlock();
      await toggleBlock();
      expect([sent(BLOCK), isBlocked()]).toEqual([3, false]);

      blocks.clear();
      demo.commands.fault({ path, status: 403, times: 1 });
      await toggleBlock();
      // Somebody has unblocked them on Facebook, and long ago by now.
      blocks.clear();
      await toggleBlock();
      expect([blocks.get(stored.from ?? "")?.isBlocked, isBlocked()]).toEqual([true, true]);
    },
  );

  test("shows as blocked once Facebook refuses to do so twice, but not after an unblock", async () => {
    const { blocks } = demo.state.facebook;
    // By a colleague.
    blocks.set(stored.from ?? "", { isBlocked: false, blockedAt: demo.state.clock.now() });
    demo.commands.fault({ path: BLOCK, status: 400, times: 1 });
    for (let attempt = 0; attempt < 3; attempt++) await toggleBlock();
    expect([sent(BLOCK), isBlocked()]).toEqual([3, false]);
    blocks.clear();
    demo.requests.length = 0;
    demo.commands.fault({ path: BLOCK, drop: "answer", times: 1 });
    await toggleBlock();
    expect(isBlocked()).toBe(false);
    await toggleBlock();
    expect([sent(BLOCK), isBlocked()]).toEqual([2, true]);
    await toggleBlock();
    await toggleBlock();
    expect([sent(BLOCK), isBlocked()]).toEqual([3, false]);
    expect(told().join()).toContain("This user was recently blocked and cannot be blocked again.");
  });

  test.each([
    [BLOCK, 400, "This user was recently blocked and cannot be blocked again."],
    [BLOCK, 500, GENERIC_ERROR_MESSAGE],
    ["ucp/update_customer_props_helpdesk", 500, GENERIC_ERROR_MESSAGE],
    [RELOAD, 403, GENERIC_ERROR_MESSAGE],
  ])("does not show as blocked when %s fails with %i", async (path, status, text) => {
    demo.commands.fault({ path, status });
    await toggleBlock();
    expect([isBlocked(), told()]).toEqual([false, [expect.stringContaining(text)]]);
  });
});
