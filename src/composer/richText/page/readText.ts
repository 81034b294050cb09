// A text is read for sending, and taken out once it is on its way. Meanwhile the agent may type on.
import type { Delta as Change } from "quill";
import { lengthOf } from "../delta";
import type { Operation } from "../protocol";
import { Delta, page } from "./engine";
import { selectionAsItStands } from "./reports";

const { quill } = page;

/** Takes what was read out of the text as it now stands. */
let removal: Change | undefined;

export function noteRead() {
  removal = new Delta().delete(quill.getLength() - 1);
}

/** What is inserted since stays, but for the corrections that a keyboard makes in what was read. */
function follow(change: Change, isCorrection: (start: number, end: number) => boolean) {
  if (!removal) return;
  const corrections = new Delta();
  let end = 0;
  for (const op of change.ops) {
    if (op.delete) continue;
    const length = lengthOf(op as Operation);
    end += length;
    if (op.insert && isCorrection(end - length, end)) corrections.delete(length);
    else corrections.retain(length);
  }
  removal = change.transform(removal, true);
  removal = removal.compose(removal.transform(corrections, true));
}

quill.on("editor-change", (...[eventName, change, , source]) => {
  if (eventName !== "text-change") return;
  // The caret is where the agent types, and a corrected letter stands further in front.
  const caret = selectionAsItStands().index;
  follow(change, (start, end) => source === "user" && start !== caret && end !== caret);
});

export function clearRead() {
  // As it lets go of a read-only page, a keyboard corrects its last word. The engine does not hear of it.
  follow(quill.getContents().diff(quill.editor.getDelta()), () => true);
  const rest = removal && quill.editor.getDelta().compose(removal);
  if (removal && rest && rest.length() > 1) quill.updateContents(removal);
  // Takes the format of the last line with it. A page made anew holds nothing newer than what was read.
  else quill.setText("");
  removal = undefined;
}
