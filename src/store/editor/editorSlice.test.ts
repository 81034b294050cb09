/*
 * Checks what the editor's state makes of merged conversations and changed customers. There is no
 * store: actions run one after another through `editorReducer`, and the tests compare the drafts,
 * customers or unsent notes that result. A merge assigns the texts to the remaining conversation,
 * and opening that one then decides whether a waiting text takes its place in the editor.
 */
import { expect, test } from "vitest";
import { conversationMoved } from "../conversations/merging";
import { contentSaved, conversationOpened, customerChanged } from "./drafts";
import type { EditorContent } from "./editorContent";
import { editorReducer } from "./editorSlice";
import { noteWritten } from "./unsentNotes";

/**
 * Only the fields that these tests need; the cast hides that the others are missing.
 */
const written = (htmlValue: string, more: Partial<EditorContent> = {}) =>
  ({
    htmlValue,
    isPrivate: false,
    currentChannel: "email",
    attatchments: [],
    existingAttachmentURL: [],
    ...more,
  }) as unknown as EditorContent;
/**
 * Like `setEditorContent`, names the conversation in the content, by default the key itself.
 */
const save = (id: string, content: EditorContent) =>
  contentSaved({
    owner: "ann",
    id,
    content: { ...content, conversationId: content.conversationId ?? id },
  });
const moved = conversationMoved({ owner: "ann", from: "left", to: "kept" });
const opened = conversationOpened({ owner: "ann", id: "kept", customer: { name: "Nell" } });

/**
 * The first, unknown action yields the initial state.
 */
const draftsAfter = (...actions: { type: string }[]) =>
  actions.reduce(editorReducer, editorReducer(undefined, { type: "" })).savedEditorContent.ann;

const note = written("<p>2</p>", { isPrivate: true });

test("each text of a merged conversation belongs to the other one, and joins none there", () => {
  // `aside` lies under a key of its own but belongs to "left", like a text that once made room for
  // another.
  const [there, aside] = [written("<p>1</p>"), written("<p>3</p>", { conversationId: "left" })];
  const drafts = draftsAfter(
    save("kept", there),
    save("left", note),
    save("key", aside),
    moved,
    opened,
  );
  const conversationId = "kept";
  // The keys stay, and only `conversationId` changes. Even `aside`, a reply like `there`, is not
  // joined to it.
  expect(drafts).toEqual({
    kept: { ...there, conversationId },
    left: { ...note, conversationId },
    key: { ...aside, conversationId },
  });
});

test.each([undefined, written("")])("the agent writes on where nothing stands yet: %j", (there) => {
  const before = there ? [save("kept", there)] : [];
  // The note moves from "left" to "kept" and leaves no entry behind, since no text holds that
  // place as in the test before.
  expect(draftsAfter(...before, save("left", note), moved, opened)).toEqual({
    kept: { ...note, conversationId: "kept" },
  });
});

test("whose text it is, is still known when the next merge comes", () => {
  const customer = { id: "nell", name: "Nell" };
  const visited = conversationOpened({ owner: "ann", id: "left", customer });
  const state = [visited, save("left", note), moved].reduce(editorReducer, undefined);
  // "kept" was never opened here: its customer can only come from "left", through the merge.
  expect(state?.customers.kept).toMatchObject(customer);
});

const visitor = { id: "lead", cookieId: "cookie", name: "Visitor" };
const nell = { id: "nell", name: "Nell" };

// The visitor is recognised by the id of the record, by the cookie id, or because the same chat
// opens with another customer.
test.each([
  customerChanged({ ids: ["lead"], customer: nell }),
  customerChanged({ ids: ["cookie"], customer: nell }),
  // The app was closed when it happened.
  conversationOpened({ owner: "ann", id: "chat", customer: nell }),
])("each agent's note about a visitor goes along to their record: %j", (change) => {
  // What has been sent of a note already must travel with it.
  const sent = { texts: ["Has a dog"], others: ["n1"], at: 1 };
  const begin = (owner: string, key: string, text: string) =>
    noteWritten({ owner, key, text, before: "" });
  const state = [
    conversationOpened({ owner: "ann", id: "chat", customer: visitor }),
    noteWritten({ owner: "ann", key: "lead", text: "Has a dog", before: "", sent }),
    begin("ann", "nell", "Rings twice"),
    begin("ben", "lead", "Likes blue"),
    change,
  ].reduce(editorReducer, undefined);
  // Ann has notes under both ids: "Rings twice" at the new one comes first, then "Has a dog" after
  // a space. Ben has one and it just moves, even where the change is an opening by Ann.
  expect(state?.unsentNotes).toEqual({
    ann: { nell: { text: "Rings twice Has a dog", before: "", sent } },
    ben: { nell: { text: "Likes blue", before: "" } },
  });
});
