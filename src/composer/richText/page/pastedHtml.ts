import { BLOCKS, isBlock, keepCells } from "./cells";
import { nameRows } from "./tables";

/** Prepares pasted HTML for the engine, which misreads some of it. */
export function tidyPasted(pasted: Document) {
  // Between two elements, a comment counts as words.
  const comments = pasted.createNodeIterator(pasted, NodeFilter.SHOW_COMMENT);
  for (let one = comments.nextNode(); one; one = comments.nextNode()) (one as Comment).remove();
  pasted.normalize();
  // A script would be pasted as text, and a frame as a living page.
  const unseen = "script, noscript, title, iframe, object, svg";
  for (const element of pasted.querySelectorAll(unseen)) element.remove();
  // The engine takes these for words, and would join them to those beside them.
  for (const block of pasted.querySelectorAll("aside, center, details, hr, summary")) {
    const line = pasted.createElement("div");
    line.append(...block.childNodes);
    block.replaceWith(line);
  }
  for (const font of pasted.querySelectorAll<HTMLFontElement>("font[color]"))
    font.style.color = font.color;
  // Each line runs as its letters do, and says so when it leaves.
  const directed = "[dir], [style*=direction], .ql-direction-rtl";
  for (const element of pasted.querySelectorAll<HTMLElement>(directed)) {
    element.removeAttribute("dir");
    element.style.direction = "";
    element.classList.remove("ql-direction-rtl");
  }
  // The class says it, and the engine would not know the style with which it has left.
  for (const element of pasted.querySelectorAll<HTMLElement>(
    "[class*=ql-size-], [class*=ql-font-]",
  ))
    Object.assign(element.style, { fontSize: "", fontFamily: "" });
  // What only lays out the source would hide from the engine that a block begins behind it.
  for (const block of pasted.querySelectorAll(BLOCKS)) {
    const gap = block.previousSibling;
    if (gap instanceof Text && /^[ \t\r\n]*$/.test(gap.data)) gap.remove();
  }
  // A token or a mention would take the first line of the list below into its own.
  for (const list of pasted.querySelectorAll("li > ul, li > ol")) {
    const before = list.previousSibling;
    if (before && before.nodeName !== "BR" && !isBlock(before))
      list.before(pasted.createElement("br"));
  }
  keepCells(pasted);
  nameRows(pasted);
}
