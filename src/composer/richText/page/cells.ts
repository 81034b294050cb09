// To the engine, a table's cell is one line of text. Here it keeps its own lines and its look.
import { Delta, Parchment, Quill } from "./engine";

class LineBreak extends Parchment.EmbedBlot {
  static override blotName = "line";
  static override tagName = "BR";
  static override className = "vm-line";

  static override value() {
    return true;
  }
}

/** For the clipboard, which would make a line of it. */
export const lineInCell = ["br.vm-line", () => new Delta().insert({ line: true })] as const;

const SHOWN = ["style", "colspan", "rowspan"];

/** Its value is a record of attributes, as JSON text. */
class CellLook extends Parchment.Attributor {
  override add(node: HTMLElement, value: string) {
    // A line passes it on as it becomes a cell.
    if (node.tagName === "TD") {
      const attributes: Record<string, string> = JSON.parse(value);
      for (const name of SHOWN) if (attributes[name]) node.setAttribute(name, attributes[name]);
    }
    return super.add(node, value);
  }
}

const LOOK = "data-cell";
Quill.register({
  "formats/line": LineBreak,
  "formats/cell": new CellLook("cell", LOOK, { scope: Parchment.Scope.BLOCK }),
});

/** Nothing that loads, and no ground, on which a text without its own colour may be lost. */
const KEPT_STYLE =
  /^\s*(?:border|padding|width|vertical-align|text-align)[\w-]*\s*:(?:[^(]|rgba?\()+$/;
const inPixels = (size?: string | null) => size?.replace(/\d$/, "$&px") ?? "";

function lookOf(cell: HTMLTableCellElement, page: Document): string {
  const table = cell.closest("table");
  const styles = [
    `padding: ${inPixels(table?.getAttribute("cellpadding"))}`,
    Number(table?.getAttribute("border")) ? "border: 1px solid" : "",
    `width: ${inPixels(cell.getAttribute("width"))}`,
    `vertical-align: ${cell.getAttribute("valign") ?? ""}`,
    cell.style.cssText,
  ];
  const kept = page.createElement("td");
  const declarations = styles.join(";").split(";");
  kept.style.cssText = declarations.filter((one) => KEPT_STYLE.test(one)).join(";");
  const { colSpan, rowSpan } = cell;
  return JSON.stringify({
    style: kept.style.cssText,
    ...(colSpan > 1 && { colspan: colSpan }),
    ...(rowSpan > 1 && { rowspan: rowSpan }),
  });
}

const BLOCKS =
  "address, article, blockquote, div, h1, h2, h3, h4, h5, h6, li, ol, p, pre, section, ul";

function newLine(page: Document) {
  const line = page.createElement("br");
  line.className = LineBreak.className;
  return line;
}

/** Whether a line of the cell begins or ends at a text: what it is only set in, like bold, has no edge. */
function isAtEdge(text: Node, side: "previousSibling" | "nextSibling"): boolean {
  for (let node: Node = text; ; ) {
    const beside = node[side];
    if (beside) return beside.nodeName === "BR" || isBlock(beside);
    const parent = node.parentNode;
    if (!parent || parent.nodeName === "TD" || parent.nodeName === "TH" || isBlock(parent))
      return true;
    node = parent;
  }
}

const isBlock = (node: Node) => node instanceof Element && node.matches(BLOCKS);

/** The blocks of a cell become lines of its one text. */
function joinBlocks(cell: Element, page: Document) {
  const walker = page.createTreeWalker(cell, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) {
    // What only lays out the source.
    if (isAtEdge(text, "previousSibling")) text.data = text.data.replace(/^[ \t\r\n]+/, "");
    if (isAtEdge(text, "nextSibling")) text.data = text.data.replace(/[ \t\r\n]+$/, "");
    if (!text.data) text.remove();
  }

  for (const block of cell.querySelectorAll(BLOCKS)) {
    // Only holds an empty line open.
    if (block.lastChild?.nodeName === "BR") block.lastChild.remove();
    if (block.tagName === "LI") block.prepend("• ");
    if (block.previousSibling && block.previousSibling.nodeName !== "BR")
      block.before(newLine(page));
    if (block.nextSibling) block.after(newLine(page));
    block.replaceWith(...block.childNodes);
  }
  for (const line of cell.querySelectorAll("br")) line.className = LineBreak.className;
}

/** Prepares the tables of pasted HTML for the engine, which would make a cell of every line. */
export function keepCells(page: Document) {
  // A look is worked out here, and never taken over from outside.
  for (const element of page.querySelectorAll(`[${LOOK}]`)) element.removeAttribute(LOOK);
  // A table within a cell: its rows become lines.
  for (const inner of [...page.querySelectorAll("td table, th table")].reverse()) {
    const rows = [...inner.querySelectorAll("tr")].map((row) => {
      const line = page.createElement("div");
      for (const cell of row.children) line.append(...cell.childNodes, " ");
      return line;
    });
    inner.replaceWith(...rows);
  }
  for (const cell of page.querySelectorAll<HTMLTableCellElement>("td, th")) {
    const look = lookOf(cell, page);
    joinBlocks(cell, page);
    const kept = page.createElement("td");
    const row = cell.getAttribute("data-row");
    if (row) kept.setAttribute("data-row", row);
    kept.setAttribute(LOOK, look);
    const holder = cell.tagName === "TH" ? page.createElement("strong") : kept;
    holder.append(...cell.childNodes);
    if (holder !== kept) kept.append(holder);
    cell.replaceWith(kept);
  }
}
