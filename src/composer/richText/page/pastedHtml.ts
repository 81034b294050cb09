import { BLOCKS, isAtEdge, isBlock, keepCells } from "./cells";
import { nameRows } from "./tables";

const KEEPS_LINES = /white-space[\w-]*:\s*(?:pre|break)/;

/** Where a page shows the line ends of a text, as in a customer's review, they are more than blanks. */
function keepLineEnds(pasted: Document) {
  const walker = pasted.createTreeWalker(pasted, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) {
    if (text.parentElement?.closest("pre")) continue;
    const styled = text.parentElement?.closest("[style*=white-space]");
    if (!KEEPS_LINES.test(styled?.getAttribute("style") ?? "")) continue;
    let { data } = text;
    // What only lays out the source.
    if (isAtEdge(text, "previousSibling")) data = data.trimStart();
    if (isAtEdge(text, "nextSibling")) data = data.trimEnd();
    if (!data.includes("\n")) continue;
    const lines = data.split("\n").flatMap((line) => [pasted.createElement("br"), line]);
    text.replaceWith(...lines.slice(1));
  }
}

const hasWords = (element: Element | null) => Boolean(element?.textContent?.trim());

/** A page's styles set apart what its elements do not: a name beside its value, or lines of links. */
function partLaidOut(element: HTMLElement) {
  const { display, flexDirection } = element.style;
  const isColumn = flexDirection.startsWith("column");
  const lines = isColumn ? [...element.children] : display === "block" ? [element] : [];
  for (const line of lines) {
    const isInLine = !isBlock(line) && !line.matches(":is(table, thead, tbody, tfoot, tr) > *");
    if (isInLine && hasWords(line)) setInBlock(line, "div");
  }
  if (isColumn || !/flex|grid/.test(display)) return;
  for (const part of element.children) {
    const next = part.nextSibling;
    if (next instanceof Element && hasWords(part) && hasWords(next)) part.after(" ");
  }
}

function setInBlock(part: Element, name: "div" | "p") {
  const block = part.ownerDocument.createElement(name);
  part.before(block);
  block.append(part);
}

/** Google Docs writes an empty line as a break between two blocks, which the engine would drop. */
export function keepEmptyLines(pasted: Document) {
  for (const line of pasted.querySelectorAll(":is(p, ol, ul) + br"))
    if (line.nextElementSibling?.matches("p, ol, ul")) setInBlock(line, "p");
}

const FONT_SIZES = ["x-small", "small", "medium", "large", "x-large", "xx-large", "xxx-large"];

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
  keepLineEnds(pasted);
  // Android writes each line of another app like that, and a browser shows no blank there.
  for (const lineBreak of pasted.querySelectorAll("br:not(pre br)")) {
    const next = lineBreak.nextSibling;
    if (next instanceof Text) next.data = next.data.replace(/^[ \t\r\n]+/, "");
  }
  for (const element of pasted.querySelectorAll<HTMLElement>("[style*=display]"))
    partLaidOut(element);
  for (const { style, color, size, face } of pasted.querySelectorAll<HTMLFontElement>("font")) {
    style.color ||= color;
    style.fontSize ||= FONT_SIZES[Number(size) - 1] ?? "";
    style.fontFamily ||= face;
  }
  for (const { style } of pasted.querySelectorAll<HTMLElement>("small"))
    style.fontSize ||= "smaller";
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
