import { beforeEach, describe, expect, test, vi } from "vitest";
import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants/texts";
import { asked, open, shown, store, told, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { goBack, replace } = shown;
const { setConversationData } = await import("@/store/screens/inboxSlice");
const { startMultiStepMacro, unenroll } = await import("./enrolment");
const { setConversationPriority } = await import("./priority");
const { setConversationStatus } = await import("./status");
const { addTagToConversation } = await import("./tags");

const list = (...ids: string[]) =>
  store.dispatch(
    setConversationData({ status: "OPEN", conversationData: ids.map((id) => ({ id })) }),
  );
const stored = (id: string) => workspace.conversations.get(id);
const wentTo = () =>
  (replace.mock.calls.length && store.getState().conversations.selectedConversation) ||
  (goBack.mock.calls.length ? "back" : "nowhere");

beforeEach(() => void list());

describe("closing", () => {
  test.each([
    ["A this C", "C"],
    ["A this", "back"],
    ["A C", "A"],
  ])("in the list %s leads to %s, once", async (listed, next) => {
    const conversation = open({ status: "SNOOZED" });
    list(...listed.replace("this", conversation.id).split(" "));
    const presses = [setConversationStatus(conversation), setConversationStatus(conversation)];
    // The inbox drops a closed conversation as soon as it hears of it.
    list("A", "C");
    await Promise.all(presses);
    conversation.isOnScreen = false;
    await setConversationStatus(conversation);

    expect(wentTo()).toBe(next);
    expect(asked("updateConversationStatus")).toHaveLength(1);
    expect(told()).toEqual(["Conversation closed successfully."]);
    const event = { id: conversation.id, status: "CLOSED", previousStatus: "SNOOZED" };
    await vi.waitFor(() => expect(asked("conversation_status_updated")).toMatchObject([event]));
  });

  test("leaves an agent alone who has opened another meanwhile", async () => {
    const conversation = open();
    const closing = setConversationStatus(conversation);
    open();
    await closing;
    expect([stored(conversation.id)?.status, wentTo()]).toEqual(["CLOSED", "nowhere"]);
  });

  test.each([
    [{ reason: "Dropped" }, "OPEN", "Fill all required fields to close conversation"],
    [{ reason: "Dropped", solution: "Refund" }, "CLOSED", "Conversation closed successfully."],
  ])("waits for the properties %j", async (properties, status, toast) => {
    const conversation = open({ tags: ["tag-damaged"] });
    workspace.details.set(conversation.id, { properties });
    await setConversationStatus(conversation);
    expect([stored(conversation.id)?.status, ...told()]).toEqual([status, toast]);
    expect(conversation.get().showError).toBe(status === "OPEN");
  });

  test.each([
    { path: "helpdesk-agent/conversation-properties-fetch" },
    { operation: "updateConversationStatus" },
  ])("fails with %j, and can be tried again", async (request) => {
    const conversation = open({ tags: ["tag-damaged"] });
    workspace.details.set(conversation.id, { properties: { reason: "a", solution: "b" } });
    demo.commands.fault({ ...request, status: 400 });
    await expect(setConversationStatus(conversation)).rejects.toThrow();
    expect([...told(), wentTo()]).toEqual([GENERIC_ERROR_MESSAGE, "nowhere"]);
    expect(conversation.get().conversationDetails.status).toBe("OPEN");

    await setConversationStatus(conversation);
    expect(stored(conversation.id)?.status).toBe("CLOSED");
  });
});

test("reopening asks for no fields, says nothing and stays", async () => {
  const conversation = open({ status: "CLOSED", tags: ["tag-damaged"] });
  await setConversationStatus(conversation);
  expect([stored(conversation.id)?.status, wentTo(), ...told()]).toEqual(["OPEN", "nowhere"]);
});

test("a failed change of priority leaves the record, and the next one works", async () => {
  const conversation = open();
  demo.commands.fault({ operation: "updateConversationPriority", status: 400 });
  expect(await setConversationPriority(conversation, "high")).toBe("ERROR");
  expect(await setConversationPriority(conversation, "low")).toBe("ALREADY_SAME");
  expect(await setConversationPriority(conversation, "high")).toBe("CHANGED");
  expect(await setConversationPriority(open({ priority: "" }), "high")).toBeUndefined();
  expect(told()).toEqual([GENERIC_ERROR_MESSAGE]);
});

test("tags that are added side by side all stay, whichever answer comes last", async () => {
  const conversation = open();
  demo.commands.fault({ operation: "updateTags", delay: 100 });
  await Promise.all(["tag-gift", "tag-repair"].map((id) => addTagToConversation(conversation, id)));
  expect(conversation.get().conversationDetails.tags?.toSorted()).toEqual([
    "tag-gift",
    "tag-repair",
  ]);
});

test("a customer is enrolled in a macro of any language, and taken out again", async () => {
  const conversation = open();
  await startMultiStepMacro(conversation, { name: "Grüße 👋" });
  const creator = structuredClone(stored(conversation.id)?.creator);
  expect(creator?.enrolledSeqId).toBeDefined();

  conversation.patch({ creator });
  await unenroll(conversation);
  expect(conversation.get().conversationDetails.creator).toEqual(stored(conversation.id)?.creator);
  expect(conversation.get().conversationDetails.creator).not.toHaveProperty("enrolledSeqId");
});
