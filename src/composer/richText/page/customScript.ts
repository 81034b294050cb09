import type EngineBlock from "quill/blots/block";
import type EngineLink from "quill/formats/link";
import { MentionBlot, PropertyBlot } from "./embeds";
import { page, Quill } from "./engine";
import { VmEmbed } from "./VmEmbed";

const Block = Quill.import("blots/block") as typeof EngineBlock;
/** The one of the safeguards, which knows both forms of a link's value. */
const Link = Quill.import("formats/link") as typeof EngineLink;

class CustomLinkBlot extends Link {
  static override create(value: string) {
    const node = super.create(value);
    node.removeAttribute("rel");
    node.setAttribute("spellcheck", "false");
    return node;
  }
}

/** A mail program would put a blank line between paragraphs that do not say otherwise. */
class VmBlock extends Block {
  static override create(value?: unknown) {
    const node = super.create(value);
    node.setAttribute("style", "margin: 0px;");
    return node;
  }
}

for (const kind of [MentionBlot, CustomLinkBlot, PropertyBlot, VmBlock]) Quill.register(kind, true);

document.addEventListener("selectionchange", () => {
  const selection = document.getSelection();
  const holder =
    selection?.isCollapsed && selection.anchorNode && Quill.find(selection.anchorNode, true);
  if (selection && holder instanceof VmEmbed) holder.keepCaretOut(selection);
});

// The composer grows and shrinks around its text: the caret stays in sight, or else the last line.
window.addEventListener("resize", () => {
  const { quill } = page;
  if (quill.hasFocus()) quill.scrollSelectionIntoView();
  else quill.root.scrollTop = quill.root.scrollHeight;
});

page.changeBg = (isPrivate) => {
  document.body.style.backgroundColor = isPrivate ? "#FFFCF2" : "#fff";
};

page.setFull = () => {
  document.getElementById("editor-container")?.style.setProperty("height", "100%");
};
