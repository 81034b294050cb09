import { expect, test } from "vitest";
import { contentSaved, draftMoved } from "./drafts";
import type { EditorContent } from "./editorContent";
import { editorReducer } from "./editorSlice";

const written = (htmlValue: string, more: Partial<EditorContent> = {}) =>
  ({
    htmlValue,
    isPrivate: false,
    currentChannel: "email",
    attatchments: [],
    existingAttachmentURL: [],
    ...more,
  }) as unknown as EditorContent;
const save = (id: string, content: EditorContent) => contentSaved({ owner: "ann", id, content });
const move = (from: string) => draftMoved({ owner: "ann", from, to: "kept" });

const draftsAfter = (...actions: { type: string }[]) =>
  actions.reduce(editorReducer, editorReducer(undefined, { type: "" })).savedEditorContent.ann;

test("a draft that moves joins the one that is there, and a note stays one", () => {
  const isPrivate = true;
  const drafts = draftsAfter(
    save("one", written("<p>1</p>")),
    move("one"),
    save("two", written("<p>2</p>", { isPrivate })),
    move("two"),
    save("empty", written("")),
    move("empty"),
    move("none"),
  );
  expect(drafts).toEqual({ kept: written("<p>1</p><p>2</p>", { isPrivate }) });
});

const forward = { currentChannel: "forward_conversation", forwardToEmail: "claims@courier.test" };

test.each([
  [forward, {}],
  [{}, forward],
  [forward, { ...forward, forwardToEmail: "boss@shop.test" }],
])("of %j and %j each keeps its own text and addressees", (one, other) => {
  const [there, moved] = [written("<p>1</p>", one), written("<p>2</p>", other)];
  const drafts = draftsAfter(save("kept", there), save("left", moved), move("left"));
  expect(Object.values(drafts ?? {})).toEqual([there, { ...moved, conversationId: "kept" }]);
});

test("a reply that moves gets none of an emptied forward's addressees", () => {
  const reply = written("<p>2</p>");
  const drafts = draftsAfter(save("kept", written("", forward)), save("left", reply), move("left"));
  expect(drafts).toEqual({ kept: reply });
});

test("what has made room for another text moves along", () => {
  const aside = { ...written("<p>1</p>"), conversationId: "left" };
  const drafts = draftsAfter(save("aside", aside), move("left"));
  expect(drafts).toEqual({ aside: { ...aside, conversationId: "kept" } });
});
