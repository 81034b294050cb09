/*
 * Sends messages, notes, reactions and drafts to a fake backend and checks both what goes out and
 * what the caller gets back. The inputs are cut down to the fields the service takes. Failures of
 * messages, notes and reactions come back as results that ask for another attempt, whereas a
 * draft's failure rejects.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { Message } from "./message";
import { messageInput, type NewMessage } from "./messageInputs";

beforeEach(() => {
  // Failures that are turned into results are also logged, which would clutter the test output.
  vi.spyOn(console, "error").mockImplementation(() => {});
});
afterEach(() => {
  vi.restoreAllMocks();
});

const reply: NewMessage = { id: "own", conversationId: "c", type: "text", mediaValue: "Hi" };
const note = { id: "own", conversationId: "c", operatorId: "ann", createdAt: 1, text: "Hi" };
const reactionData = { id: "m", isAddingReaction: true, name: "heart", operatorId: "ann" };

test("a message carries what is always sent, what says something, and nothing else", async () => {
  const requests = fakeBackend([{ data: { createMessage: { id: "m" } } }]);
  // Two of these say something and go out; the empty `htmlValue` is dropped.
  const occasional = { callSubject: "Call log", hideInMessenger: true, htmlValue: "" };
  const own = { operatorId: "ann", isPending: true, status: "pending" };
  await Message.createMessage({
    ...reply,
    ...occasional,
    ...own,
    mediaFormValue: undefined,
    isDeleted: false,
    ccEmails: [],
    allowUnsend: false,
  });
  // `ccEmails` and `allowUnsend` are sent even when empty or false, while `isDeleted: false` is
  // dropped because it belongs to the occasional fields. The fields in `own` are not inputs at
  // all.
  const message = {
    ...reply,
    callSubject: "Call log",
    hideInMessenger: true,
    ccEmails: [],
    allowUnsend: false,
  };
  expect(requests[0]?.body).toEqual({ query: expect.any(String), variables: { message } });
});

test.each([
  ["yes", true],
  [1, true],
  [0, undefined],
])("`hideInMessenger` %j goes out as %j", (given, sent) => {
  // Typed as `object` so that values `NewMessage` forbids can be spread in, as a stored message
  // may hold them.
  const stored: object = { hideInMessenger: given };
  expect(messageInput({ ...reply, ...stored }).hideInMessenger).toBe(sent);
});

const lost = new TypeError("connection reset");
const refused = { data: { createMessage: null }, errors: [{ message: "The channel is closed" }] };

test.each<[string, unknown, object]>([
  ["created", { data: { createMessage: { id: "m" } } }, { id: "m" }],
  ["without an id", { data: { createMessage: null } }, { isResend: true }],
  [
    "refused",
    refused,
    {
      isResend: true,
      message: "The channel is closed",
      failedReason: "The channel is closed",
    },
  ],
  ["lost", lost, { isResend: true, message: "Network Error", failedReason: "Network Error" }],
])("a message that is %s is sent once and never fails", async (_, answer, outcome) => {
  // The second answer is there so that a repeated request would succeed and show up in the count.
  const requests = fakeBackend([answer, answer]);
  expect(await Message.createMessage(reply)).toEqual(outcome);
  expect(requests).toHaveLength(1);
});

test("notes, reactions and drafts tell how they fared", async () => {
  fakeBackend([lost]);
  // Unlike a failed message, a failed note carries its reason in `failedReason` alone.
  const failedNote = { isResend: true, failedReason: "Network Error" };
  expect(await Message.createPrivateNote(note)).toEqual(failedNote);

  fakeBackend([lost, { data: { updateMessageReaction: true } }]);
  const failed = { retry: true, message: "Network Error" };
  expect(await Message.updateMessageReaction({ reactionData })).toEqual(failed);
  // The answer `true` has no id, so it asks for a retry too, but without a message.
  expect(await Message.updateMessageReaction({ reactionData })).toEqual({ retry: true });

  fakeBackend([{ data: { createDraft: null } }, lost]);
  expect(await Message.createDraft(note)).toEqual({});
  await expect(Message.createDraft(note)).rejects.toThrow("Network Error");
});
