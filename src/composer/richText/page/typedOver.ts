// Browsers let no link grow with what is typed at its end: of a word that is typed over one, they
// would link the first letter only.
import { page } from "./engine";
import { selectionAsItStands } from "./reports";

const { quill } = page;

function unlink(index: number, length: number) {
  if (!quill.getFormat(index + length, 1).link)
    quill.formatText(index, length, "link", false, "user");
}

export function unlinkWhatIsTypedOver() {
  const { root } = quill;
  root.addEventListener("beforeinput", ({ inputType, data, defaultPrevented }) => {
    // The engine has put the letter in the place of what was selected. A keyboard's correction is a word.
    const isLetter = inputType === "insertText" && data?.length === 1;
    if (isLetter && defaultPrevented) unlink(selectionAsItStands().index - 1, 1);
  });

  let selected = selectionAsItStands();
  root.addEventListener("compositionstart", () => {
    selected = selectionAsItStands();
  });
  // Any sooner, the keyboard would type the word again. The engine takes it in a microtask, too.
  root.addEventListener("compositionend", ({ data }) => {
    if (selected.length) queueMicrotask(() => unlink(selected.index, data.length));
  });
}
