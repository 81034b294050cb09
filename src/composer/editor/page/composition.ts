// Android's keyboards compose every word, and the engine holds back all changes until a word is
// done: the app would search, save and send without the word at the caret.
import { Parchment, page } from "./engine";

const { quill } = page;

/** Reports a word letter by letter, unless that would move its text and so break it off. */
export function reportWhileComposing() {
  quill.root.addEventListener("input", (event) => {
    const { inputType, data } = event as InputEvent;
    if (!quill.composition.isComposing || inputType !== "insertCompositionText" || !data) return;
    const holder = quill.scroll.find(document.getSelection()?.anchorNode ?? null, true);
    // In a guard, or in the placeholder of a format that waits for its first letter.
    if (holder instanceof Parchment.EmbedBlot) return;
    quill.scroll.batchEnd();
    quill.scroll.batchStart();
  });
}

/** Takes the word as it stands. A browser does not always say that a word which was changed is done. */
export function endComposition() {
  if (!quill.composition.isComposing) return;
  // biome-ignore lint/complexity/useLiteralKeys: the engine has no public way
  quill.composition["handleCompositionEnd"](new CompositionEvent("compositionend"));
  quill.update();
}
