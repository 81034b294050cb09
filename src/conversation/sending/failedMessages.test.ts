import { beforeEach, expect, test, vi } from "vitest";
import { actions, drained, open, store, told, written } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { addToMessageQueue } = await import("@/store/conversations/sendMessage");
const { beginVisit } = await import("../live/visit");
const { sendConversationMessage: send } = await import("./sendConversationMessage");

const NOT_SENT = "Your message to Sam Lee could not be sent.";
const CLOSED = "Conversation closed successfully.";
const closing = actions({ isInstaClose: true });

beforeEach(() => {
  vi.stubGlobal("requestAnimationFrame", () => {});
});

function visit(id?: string) {
  const conversation = open({ ...(id && { id }), assignee: "agent-ann", firstResponseTime: 1 });
  conversation.patch({ creator: { id: "sam", firstName: "Sam", lastName: "Lee" } });
  return { conversation, leave: beginVisit(conversation, store.subscribe) };
}

/** Gives what lets the refusal come. */
function refuseNext(operation = "createMessage") {
  const { promise, resolve } = Promise.withResolvers<void>();
  demo.commands.fault({ operation, status: 400, until: promise });
  return resolve;
}

test.each<[string, (first: ReturnType<typeof visit>) => unknown, string[]]>([
  ["stays", () => {}, []],
  ["has left", ({ leave }) => leave(), [NOT_SENT]],
  ["has opened another conversation over it", () => visit(), [NOT_SENT]],
  ["has left and come back", ({ leave, conversation }) => [leave(), visit(conversation.id)], []],
])("a reply that fails where the agent %s", async (_, meanwhile, toasts) => {
  const first = visit();
  const refuse = refuseNext();
  await send(first.conversation, written("Hi"));
  meanwhile(first);
  refuse();
  await drained(first.conversation.id);
  expect(told()).toEqual(toasts);
});

test("a note whose resend fails after the agent has left is told, its first failure not", async () => {
  const { conversation, leave } = visit();
  conversation.set({ isPrivate: true });
  refuseNext("createPrivateNote")();
  await send(conversation, written("Careful"));
  await drained(conversation.id);

  refuseNext("createPrivateNote")();
  const failed = store.getState().conversations.failedMessagesQueue[conversation.id] ?? {};
  for (const request of Object.values(failed)) store.dispatch(addToMessageQueue(request));
  leave();
  expect(told()).toEqual([]);
  await drained(conversation.id);
  expect(told()).toEqual(["Your note about Sam Lee could not be sent."]);
});

test("a reply that is refused just before its close leads away is told", async () => {
  const { conversation } = visit();
  const close = Promise.withResolvers<void>();
  demo.commands.fault({ operation: "updateConversationStatus", until: close.promise });
  refuseNext()();
  const sending = send(conversation, written("Bye"), closing);
  await drained(conversation.id);
  close.resolve();
  await sending;
  await drained(conversation.id);
  expect(told()).toEqual([CLOSED, NOT_SENT]);
});

test("the bot's report of a close is not worth a toast", async () => {
  const { conversation, leave } = visit();
  demo.commands.fault({ operation: "createMessage" });
  const refuse = refuseNext();
  await send(conversation, written("Bye"), closing);
  leave();
  refuse();
  await drained(conversation.id);
  expect(conversation.get().messages[0]?.type).toBe("bca");
  expect(told()).toEqual([CLOSED]);
});
