/*
 * Checks which failed messages become a toast, and for whom. A test opens a conversation with
 * `visit`, plans a refusal with `refuseNext`, sends, and moves the agent about before the refusal
 * is let through. `drained` then waits for the conversation's queue, and `told` gives the toasts
 * to compare. Store and demo service are shared by all tests, so a test that changes the session
 * has to restore it.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { actions, drained, open, store, told, written } from "@/testing/demoConversation";
import { demo, signInToDemo } from "@/testing/demoSession";

const { addToMessageQueue } = await import("@/store/conversations/sendMessage");
const { signOut } = await import("@/store/session/session");
const { switchWorkspace } = await import("@/store/startup/switchWorkspace");
const { snoozeConversation } = await import("../changes/snooze");
const { beginVisit } = await import("../live/visit");
const { sendConversationMessage: send } = await import("./sendConversationMessage");

const NOT_SENT = "Your message to Sam Lee could not be sent.";
const CLOSED = "Conversation closed successfully.";
const OTHER_WORKSPACE = demo.state.workspaces[1]?.id ?? "";
/**
 * Closes the conversation along with the reply, which adds the `CLOSED` toast and a bot's report
 * to what a test sees.
 */
const closing = actions({ isInstaClose: true });

beforeEach(() => {
  // Callbacks for the next frame are dropped, so nothing that waits for one runs in these tests.
  vi.stubGlobal("requestAnimationFrame", () => {});
});

function visit(id?: string) {
  // With an agent assigned and a first response already timed, `afterReply` finds nothing to do.
  const conversation = open({ ...(id && { id }), assignee: "agent-ann", firstResponseTime: 1 });
  conversation.patch({ creator: { id: "sam", firstName: "Sam", lastName: "Lee" } });
  return { conversation, leave: beginVisit(conversation, store.subscribe) };
}

/** Gives what lets the refusal come. */
function refuseNext(operation = "createMessage") {
  // The refusal is held until the returned function is called. `refuseNext()()` lets it come at
  // once.
  const { promise, resolve } = Promise.withResolvers<void>();
  demo.commands.fault({ operation, status: 400, until: promise });
  return resolve;
}

// A toast is due only if the conversation is not in front when the reply fails. Coming back in
// time therefore gives none, as the red label can be seen again.
test.each<[string, (first: ReturnType<typeof visit>) => unknown, string[]]>([
  ["stays", () => {}, []],
  ["has left", ({ leave }) => leave(), [NOT_SENT]],
  ["has opened another conversation over it", () => visit(), [NOT_SENT]],
  ["has left and come back", ({ leave, conversation }) => [leave(), visit(conversation.id)], []],
])("a reply that fails where the agent %s", async (_, meanwhile, toasts) => {
  const first = visit();
  const refuse = refuseNext();
  // Sent before the agent moves: the watcher tells only of failures that it has seen pending
  // before.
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
  // Fails while the agent is still there, so this one gives no toast.
  await send(conversation, written("Careful"));
  await drained(conversation.id);

  refuseNext("createPrivateNote")();
  const failed = store.getState().conversations.failedMessagesQueue[conversation.id] ?? {};
  // Once back in the queue, the request no longer counts as failed, and its second failure is news
  // to the watcher.
  for (const request of Object.values(failed)) store.dispatch(addToMessageQueue(request));
  leave();
  expect(told()).toEqual([]);
  await drained(conversation.id);
  expect(told()).toEqual(["Your note about Sam Lee could not be sent."]);
});

test("a reply that is refused just before its close leads away is told", async () => {
  const { conversation } = visit();
  const close = Promise.withResolvers<void>();
  // Holds the close back, so that the reply has surely failed before the agent is led away.
  demo.commands.fault({ operation: "updateConversationStatus", until: close.promise });
  refuseNext()();
  const sending = send(conversation, written("Bye"), closing);
  await drained(conversation.id);
  close.resolve();
  await sending;
  await drained(conversation.id);
  // The order matters: the failure came first but was in view, and is told only after the close.
  expect(told()).toEqual([CLOSED, NOT_SENT]);
});

test("the bot's report of a close is not worth a toast", async () => {
  const { conversation, leave } = visit();
  demo.commands.fault({ operation: "createMessage" });
  // Meant for the bot's report, the second `createMessage`; the fault above it has no status and
  // goes to the reply.
  const refuse = refuseNext();
  await send(conversation, written("Bye"), closing);
  leave();
  refuse();
  await drained(conversation.id);
  // Makes sure that the report was queued at all; without it the missing toast would prove
  // nothing.
  expect(conversation.get().messages[0]?.type).toBe("bca");
  expect(told()).toEqual([CLOSED]);
});

test("a reply that has failed is told when a snooze leads away", async () => {
  const { conversation } = visit();
  // Refused in view of the agent, so the toast can only come from the snooze that leads away.
  refuseNext()();
  await send(conversation, written("Tomorrow"));
  await drained(conversation.id);
  await snoozeConversation(conversation, "0");
  expect(told()).toContain(NOT_SENT);
});

// The watcher compares the operator's email with the one at the start of the visit. It stays the
// same in another workspace, but not after a sign-out or as Ben.
test.each<[string, () => Promise<unknown>, string[]]>([
  ["a switch of the workspace", () => store.dispatch(switchWorkspace(OTHER_WORKSPACE)), [NOT_SENT]],
  ["a sign-out", () => store.dispatch(signOut()), []],
  ["another agent's sign-in", () => signInToDemo("ben"), []],
])("a reply that fails after %s is told to its author alone", async (_, meanwhile, toasts) => {
  // Signs the usual agent in again, also when the test fails, for the sake of the tests that
  // follow.
  onTestFinished(async () => void (await signInToDemo()));
  const { conversation, leave } = visit();
  const refuse = refuseNext();
  await send(conversation, written("Hi"));
  leave();
  await meanwhile();
  refuse();
  await drained(conversation.id);
  expect(told()).toEqual(toasts);
});
