import type EngineCursor from "quill/blots/cursor";
import { page, Quill } from "./engine";

const Cursor = Quill.import("blots/cursor") as typeof EngineCursor;

/** Stands at the caret for a format that was pressed there, until its first letters come. */
class Placeholder extends Cursor {
  /** Leaves its letters to the text, and says where the engine should put the caret. */
  override restore() {
    // A phone's backspace takes it out of the page. The engine would put back what stood beside it.
    const caret = this.domNode.isConnected ? super.restore() : null;
    if (!caret || !page.quill.composition.isComposing) return caret;
    // The engine waits a moment with a composed word. By then, the blank behind it may have come.
    this.selection.setNativeRange(
      caret.startNode,
      caret.startOffset,
      caret.endNode,
      caret.endOffset,
    );
    return null;
  }
}

Quill.register({ "blots/cursor": Placeholder }, true);
