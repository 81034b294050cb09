/*
 * Tests enrolling a customer in a macro's steps and taking them out again, against the demo
 * service. The main concern is sending twice: presses side by side, a reopened screen, and
 * attempts whose answer was lost, where the agent is asked first. The alert is a mock, so each
 * test that expects the question sets the agent's choice before sending.
 */
import { expect, test, vi } from "vitest";
import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants/texts";
import type { MacroRecord } from "@/foundation/records/macro";
import type { showAlert } from "@/platform/alert";
import { asked, listBehind, open, shown, store, told, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";
import type { OpenConversation } from "../openConversation";

/**
 * Unlike vi.mock, doMock is not hoisted: it can use the constant above, but affects only later
 * imports, so enrolment is imported after it.
 */
const alert = vi.fn<typeof showAlert>();
vi.doMock("@/platform/alert", () => ({ showAlert: alert }));
const { startMultiStepMacro, unenroll } = await import("./enrolment");

/**
 * The umlaut and the emoji check that the macro survives its encoding, as both lie outside what
 * plain base64 of a string accepts or keeps to one byte.
 */
const MACRO: MacroRecord = {
  name: "Grüße 👋",
  replies: [{ value: "Hello 👋" }, { value: "Again", sendAt: { suffix: "DAYS", value: "1" } }],
};
const send = (conversation: OpenConversation, macro = MACRO) =>
  startMultiStepMacro(conversation, macro, store);
const received = ({ id }: OpenConversation) =>
  demo.commands.customerReceived({ conversationId: id }).map(({ mediaValue }) => mediaValue);
const sequenceOf = ({ get }: OpenConversation) =>
  workspace.sequences.get(get().conversationDetails.creatorId ?? "");
/**
 * Presses the named button as soon as the alert opens. Without a planned answer the mock presses
 * nothing, and the send would wait forever.
 */
const answerWith = (choice: string) =>
  alert.mockImplementationOnce((_title, _message, buttons) =>
    buttons?.find(({ text }) => text === choice)?.onPress?.(),
  );

// The third press comes from a new screen with the same id and is still refused, because running
// tasks are kept by conversation id and not by screen. Leaving then finds the new screen, so
// goBack is called once.
test("a customer is enrolled once, also from a screen that was opened again meanwhile", async () => {
  const first = open();
  const presses = [send(first), send(first)];
  first.isOnScreen = false;
  const second = open({ id: first.id });
  presses.push(send(second));
  expect(await Promise.all(presses)).toEqual([true, false, false]);
  second.isOnScreen = false;
  await send(second);

  expect(received(first)).toEqual(["Hello 👋"]);
  expect(sequenceOf(first)).toMatchObject({ enrolledBy: "agent-ann", macro: MACRO });
  expect(told()).toEqual(["Customer enrolled in macro."]);
  expect(shown.goBack).toHaveBeenCalledOnce();
});

test("an agent who has opened another conversation meanwhile stays there", async () => {
  const sending = send(open());
  open();
  expect(await sending).toBe(true);
  expect(shown.goBack).not.toHaveBeenCalled();
});

// A 400 is a definite refusal, so the note of a lost answer is put back to what it was and the
// retry raises no alert.
test("a refused enrolment is told, and can be sent again without a question", async () => {
  const conversation = open();
  demo.commands.fault({ operation: "enrollSeq", status: 400 });
  expect(await send(conversation)).toBe(false);
  expect(told()).toEqual([GENERIC_ERROR_MESSAGE]);
  expect(shown.goBack).not.toHaveBeenCalled();
  expect(await send(conversation)).toBe(true);
  expect(alert).not.toHaveBeenCalled();
});

// These failures leave open whether the macro was sent, so the note stays. Cancel sends nothing,
// which keeps the count at one; success clears the note, so the last send raises no third alert.
test.each([{ drop: "answer" as const }, { status: 504 }, { status: 500 }, { status: 503 }])(
  "after %j it is sent again only where the agent insists",
  async (fault) => {
    const conversation = open();
    demo.commands.fault({ operation: "enrollSeq", ...fault });
    await send(conversation);
    const again = open({ id: conversation.id });
    answerWith("Cancel");
    expect(await send(again)).toBe(false);
    expect(asked("enrollSeq")).toHaveLength(1);
    expect(told()).toEqual([GENERIC_ERROR_MESSAGE]);

    answerWith("Send again");
    expect(await send(again)).toBe(true);
    await send(again);
    expect(alert).toHaveBeenCalledTimes(2);
  },
);

// The note is kept under the customer's id as well as the conversation's, so it is found from the
// conversation that remains after the merge.
test("an enrolment without an answer is asked about in the customer's other conversation too", async () => {
  const conversation = open();
  demo.commands.fault({ operation: "enrollSeq", drop: "answer" });
  await send(conversation);
  const { creatorId, creator } = conversation.get().conversationDetails;
  const kept = open({ creatorId, creator });
  demo.commands.colleagueMerges({ conversationId: kept.id, others: [conversation.id] });
  answerWith("Cancel");
  expect(await send(kept)).toBe(false);
  expect(asked("enrollSeq")).toHaveLength(1);
  answerWith("Send again");
  expect(await send(kept)).toBe(true);
});

// Taking the problem out with splice also empties the demo's list of it.
test("the demo refuses a later step without its delay", async () => {
  const conversation = open();
  await send(conversation, { name: "Hasty", replies: [{ value: "One" }, { value: "Two" }] });
  expect(received(conversation)).toEqual([]);
  expect(demo.problems.splice(0)).toEqual([expect.stringContaining("sendAt")]);
});

// Rows are matched by the creator's id, so the stranger stays unmarked, and unenrolling from one
// row clears the mark on both.
test("every row of the customer learns of an enrolment, and of its end", async () => {
  const conversation = open();
  const other = open({ creator: conversation.get().conversationDetails.creator });
  const stranger = open({ creator: { id: "somebody else" } });
  const marked = () =>
    [conversation, other, stranger].map(({ id }) => !!listBehind[id]?.creator?.enrolledSeqId);
  await send(conversation);
  expect(marked()).toEqual([true, true, false]);
  await unenroll(other);
  expect(marked()).toEqual([false, false, false]);
});

// A failed request leaves the mark. The strict comparison needs the key gone, not merely
// undefined. Two requests in total are the failed one and a single one for the double press.
test("the mark of an enrolment goes once the service has ended it", async () => {
  const enrolled = open();
  await send(enrolled);
  const conversation = open({ id: enrolled.id });
  const creator = () => conversation.get().conversationDetails.creator;
  const { enrolledSeqId: _, ...rest } = creator() ?? {};
  demo.commands.fault({ operation: "unEnrollSeq", status: 400 });
  await unenroll(conversation);
  expect(creator()).toHaveProperty("enrolledSeqId");

  await Promise.all([unenroll(conversation), unenroll(conversation)]);
  expect(creator()).toStrictEqual(rest);
  expect(sequenceOf(conversation)).toBeUndefined();
  expect(asked("unEnrollSeq")).toHaveLength(2);
  expect(told().slice(1)).toEqual([GENERIC_ERROR_MESSAGE, "Customer unenrolled."]);
});
