import { expect, test } from "vitest";
import { contentSaved, draftMoved } from "./drafts";
import type { EditorContent } from "./editorContent";
import { editorReducer } from "./editorSlice";

test("a draft that moves joins the one that is there, and a note stays one", () => {
  const written = (htmlValue: string, isPrivate: boolean) =>
    ({
      htmlValue,
      isPrivate,
      attatchments: [],
      existingAttachmentURL: [],
    }) as unknown as EditorContent;
  const save = (id: string, content: EditorContent) => contentSaved({ owner: "ann", id, content });
  const move = (from: string) => draftMoved({ owner: "ann", from, to: "kept" });
  const actions = [
    save("one", written("<p>1</p>", false)),
    move("one"),
    save("two", written("<p>2</p>", true)),
    move("two"),
    move("none"),
  ];
  const { savedEditorContent } = actions.reduce(
    editorReducer,
    editorReducer(undefined, { type: "" }),
  );
  expect(savedEditorContent.ann).toEqual({ kept: written("<p>1</p><p>2</p>", true) });
});
