/*
 * Runs sendDraft against the demo service and compares what is left on the device with what the
 * service has stored. A test first puts a text into the store with `write` and then passes the
 * same value to `send`, because sendDraft rejects a value that is not the saved one. The tests
 * share one store and one conversation id.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";
import type { EditorContent } from "./editorContent";

const { store } = await signInToDemo();
/**
 * Imported only after the sign-in has finished; static imports would be evaluated before it.
 */
const { savedDrafts, setEditorContent } = await import("./drafts");
const { sendDraft } = await import("./sendDraft");

const conversationId = "conversation-1";
const file = { uri: "data:text/plain,x", name: "new.txt", type: "text/plain" };

function write(content: Partial<EditorContent> = {}, id = conversationId): EditorContent {
  const whole: EditorContent = {
    conversationId: id,
    htmlValue: "",
    instaTags: [],
    cc: [],
    bcc: [],
    attatchments: [],
    existingAttachmentURL: [],
    changeInstaPriority: { isActive: false },
    changeInstaAssign: { isActive: false },
    isInstaClose: false,
    httpTargets: [],
    lastOrderActions: [],
    currentChannel: "email",
    isPrivate: false,
    updatedAt: Date.now(),
    ...content,
  };
  store.dispatch(setEditorContent({ id, content: whole }));
  return whole;
}

/**
 * The result is not unwrapped, so a rejected send resolves too and the tests can simply await it.
 */
const send = (value: EditorContent) =>
  store.dispatch(
    sendDraft({ key: conversationId, value, operatorId: "agent-ann", operatorName: "Ann" }),
  );
const saved = () => savedDrafts(store.getState())[conversationId];
const stored = () =>
  demo.state.workspaces[0].messagesOf(conversationId).filter(({ type }) => type === "draft");

beforeEach(() => {
  demo.commands.reset();
  vi.spyOn(console, "log").mockImplementation(() => {});
});

test("a draft goes to the service with its files and quick actions, once", async () => {
  const draft = write({
    htmlValue: "<p>Dear</p>",
    isPrivate: true,
    cc: ["cc@demo.test"],
    attatchments: [file],
    existingAttachmentURL: ["attachments/1/old.txt"],
    instaTags: [{ tagId: "t1", label: "Return" }],
    changeInstaPriority: { isActive: true, value: "HIGH" },
    changeInstaAssign: { isActive: true, id: "agent-ben", actualName: "Ben", email: "b@demo.test" },
    isInstaClose: true,
    lastOrderActions: [{ id: "o1" }],
  });
  // Of the two at once, the second finds its place in `underWay` and is rejected. The third finds
  // nothing saved that equals its value, since the first success removed it.
  await Promise.all([send(draft), send(draft)]);
  await send(draft);
  expect(saved()).toBeUndefined();
  expect(stored()).toHaveLength(1);
  // Attachments that exist already keep their keys and come first; the key of the uploaded file
  // follows.
  expect(stored()[0]).toMatchObject({
    text: "<p>Dear</p>",
    operatorId: "agent-ann",
    activeInputTab: "note",
    activeChildTab: "email",
    attachments: ["attachments/1/old.txt", expect.stringMatching(/new\.txt$/)],
    selectedCCAndBCC: { ccEmails: ["cc@demo.test"], bccEmails: [] },
    instaActions: [
      { action: "/assign", value: { id: "agent-ben", canBeAssignedToConversations: true } },
      { action: "/priority", value: { id: "HIGH", label: "HIGH" } },
      { action: "/tag", value: { tagId: "t1", label: "Return" } },
      { action: "/close" },
    ],
  });
  expect(demo.problems).toEqual([]);
});

test("what was typed while the draft was being saved stays", async () => {
  const sending = send(write({ htmlValue: "Dear" }));
  // Replaces the saved content while "Dear" is on its way. The reducer then finds another text
  // than the one sent and leaves it.
  const more = write({ htmlValue: "Dear customer" });
  await sending;
  expect(stored()).toHaveLength(1);
  expect(saved()).toEqual(more);
});

test("a draft that could not be saved stays, one without text and files just goes", async () => {
  const draft = write({ attatchments: [file] });
  demo.commands.fault({ path: "helpdesk-agent", status: 500 });
  await send(draft);
  expect(saved()).toEqual(draft);

  // Emptied so that only requests of the next send are counted. Markup without text counts as
  // empty even with a quick action set: the send succeeds without asking the service, and the
  // reducer drops the draft.
  demo.requests.length = 0;
  await send(write({ htmlValue: "<p><br></p>", isInstaClose: true }));
  expect(saved()).toBeUndefined();
  expect(demo.requests).toEqual([]);
});

test("a forward's draft says to whom it goes, and a reply's does not", async () => {
  const forwardToEmail = "boss@shop.test";
  await send(write({ htmlValue: "Look", currentChannel: "forward_conversation", forwardToEmail }));
  // Outside a forward the record takes `emailTo`, which `write` leaves unset, hence the undefined
  // below.
  await send(write({ htmlValue: "Dear", forwardToEmail }));
  expect(stored().map((draft) => draft.forwardToEmail)).toEqual([forwardToEmail, undefined]);
});

test("a draft that is only a picture is saved", async () => {
  const htmlValue = '<p><img src="data:,x"></p>';
  await send(write({ htmlValue }));
  expect(stored()).toMatchObject([{ text: htmlValue }]);
});

test("an agent's draft is out of reach for the next one and there again afterwards", async () => {
  const draft = write({ htmlValue: "from Ann" });
  await signInToDemo("ben");
  expect(saved()).toBeUndefined();
  // Ben has nothing saved under this key, so the send is rejected before any request.
  await send(draft);
  expect(stored()).toEqual([]);
  // The same conversation id under another owner, so Ann's text is not overwritten.
  write({ htmlValue: "from Ben" });
  await signInToDemo("ann");
  expect(saved()).toEqual(draft);
});
