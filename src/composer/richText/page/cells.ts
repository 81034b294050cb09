// To the engine, a table's cell is one line of text. Here it keeps its own lines and its look.
import type { Delta as Change } from "quill";
import type EngineKeyboard from "quill/modules/keyboard";
import { Delta, Parchment, Quill } from "./engine";
import { moveTablesOut } from "./innerTables";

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

/** What comes into a cell stays there with all its lines, where the engine would part the cell. */
export function forOneCell({ ops }: Change): Change {
  const whole = new Delta();
  for (const { insert = "", attributes } of ops) {
    const parts = typeof insert === "string" ? insert.split(/(\n)/).filter(Boolean) : [insert];
    for (const part of parts) whole.insert(part === "\n" ? { line: true } : part, attributes);
  }
  return whole;
}

/** The engine's own does nothing here. Behind a break at the end, a browser shows a line only for another one. */
(Quill.import("modules/keyboard") as typeof EngineKeyboard).DEFAULTS.bindings["table enter"] = {
  key: "Enter",
  format: ["table"],
  handler({ index, length }, { line, offset, format: { link: _link, ...look } }) {
    const change = new Delta().retain(index).insert({ line: true }, look);
    if (offset + length === line.length() - 1) change.insert({ line: true }, look);
    this.quill.updateContents(change.delete(length), "user");
    this.quill.setSelection(index + 1, "silent");
  },
};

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

/** Nothing that loads. */
const KEPT_STYLE =
  /^\s*(?:background|border|padding|width|vertical-align|text-align)[\w-]*\s*:(?:[^(]|rgba?\()+$/;

/** What a cell takes over from its row or its table, which arrive without it. */
function takenOver(cell: HTMLTableCellElement, property: string, attribute: string): string {
  let value = "";
  for (let place: HTMLElement | null = cell; place && !value; place = place.parentElement) {
    value = place.style.getPropertyValue(property) || place.getAttribute(attribute) || "";
    if (place.tagName === "TABLE") break;
  }
  return `${property}: ${value}`;
}

const inPixels = (size?: string | null) => size?.replace(/\d$/, "$&px") ?? "";

/** As a style of its own, with which it can move to another table. */
function settleLook(cell: HTMLTableCellElement) {
  const table = cell.closest("table");
  const styles = [
    `padding: ${inPixels(table?.getAttribute("cellpadding"))}`,
    Number(table?.getAttribute("border")) ? "border: 1px solid" : "",
    `width: ${inPixels(cell.getAttribute("width"))}`,
    takenOver(cell, "vertical-align", "valign"),
    takenOver(cell, "text-align", "align"),
    takenOver(cell, "background-color", "bgcolor"),
    cell.style.cssText,
  ];
  const { color, fontWeight } = cell.style;
  const declarations = styles.join(";").split(";");
  cell.style.cssText = declarations.filter((one) => KEPT_STYLE.test(one)).join(";");
  Object.assign(cell.style, { color, fontWeight });
}

function lookOf({ style, colSpan, rowSpan }: HTMLTableCellElement): string {
  Object.assign(style, { color: "", fontWeight: "" });
  return JSON.stringify({
    style: style.cssText,
    ...(colSpan > 1 && { colspan: colSpan }),
    ...(rowSpan > 1 && { rowspan: rowSpan }),
  });
}

/** What begins a line to the engine. */
export const BLOCKS = `address, article, blockquote, canvas, dd, div, dl, dt, fieldset, figcaption, figure, footer,
  form, h1, h2, h3, h4, h5, h6, header, iframe, li, main, nav, ol, output, p, pre, section, table, td, tr,
  ul, video`;

function newLine(page: Document) {
  const line = page.createElement("br");
  line.className = LineBreak.className;
  return line;
}

/** Whether a line begins or ends at a text: what it is only set in, like bold, has no edge. */
export function isAtEdge(text: Node, side: "previousSibling" | "nextSibling"): boolean {
  for (let node: Node = text; ; ) {
    const beside = node[side];
    if (beside) return beside.nodeName === "BR" || isBlock(beside);
    const parent = node.parentNode;
    if (!parent || parent.nodeName === "TD" || parent.nodeName === "TH" || isBlock(parent))
      return true;
    node = parent;
  }
}

export const isBlock = (node: Node) => node instanceof Element && node.matches(BLOCKS);

function setInBold(heading: Element) {
  const bold = heading.ownerDocument.createElement("strong");
  bold.append(...heading.childNodes);
  heading.append(bold);
}

/** An item's marker, where its words begin. */
function markItem(item: Element) {
  const list = item.parentElement;
  const place = [...(list?.children ?? [])].indexOf(item);
  let line = item;
  while (line.firstChild instanceof Element && isBlock(line.firstChild)) line = line.firstChild;
  line.prepend(list instanceof HTMLOListElement ? `${list.start + place}. ` : "• ");
}

/** The blocks of a cell become lines of its one text. */
function joinBlocks(cell: Element, page: Document) {
  const walker = page.createTreeWalker(cell, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) {
    if (text.parentElement?.closest("pre")) {
      const lines = text.data.split("\n").flatMap((line) => [newLine(page), line]);
      text.replaceWith(...lines.slice(1).filter(Boolean));
      continue;
    }
    // What only lays out the source.
    if (isAtEdge(text, "previousSibling")) text.data = text.data.replace(/^[ \t\r\n]+/, "");
    if (isAtEdge(text, "nextSibling")) text.data = text.data.replace(/[ \t\r\n]+$/, "");
    if (!text.data) text.remove();
  }

  for (const item of cell.querySelectorAll("li")) markItem(item);
  /** Several blocks may end at one. */
  const ends = new Set<Node>();
  for (const block of cell.querySelectorAll(BLOCKS)) {
    // Only holds an empty line open.
    if (block.lastChild?.nodeName === "BR") block.lastChild.remove();
    if (/^H\d$/.test(block.tagName)) setInBold(block);
    if (block.previousSibling && block.previousSibling.nodeName !== "BR")
      block.before(newLine(page));
    if (block.nextSibling && !ends.has(block.nextSibling)) {
      const end = newLine(page);
      ends.add(end);
      block.after(end);
    }
    block.replaceWith(...block.childNodes);
  }
  for (const line of cell.querySelectorAll("br")) line.className = LineBreak.className;
}

/** More places than anybody fills, in all cells of a text: a browser would lay them out for minutes. */
const MOST_PLACES = 20_000;

function limitSpans(cells: Iterable<HTMLTableCellElement>) {
  let places = 0;
  for (const cell of cells) {
    cell.rowSpan = Math.min(cell.rowSpan, cell.closest("table")?.rows.length ?? 1);
    const more = cell.colSpan * cell.rowSpan - 1;
    if (places + more > MOST_PLACES) Object.assign(cell, { colSpan: 1, rowSpan: 1 });
    else places += more;
  }
}

/** Prepares the tables of pasted HTML for the engine, which would make a cell of every line. */
export function keepCells(page: Document) {
  // A look is worked out here, and never taken over from outside.
  for (const element of page.querySelectorAll(`[${LOOK}]`)) element.removeAttribute(LOOK);
  // Of a table it says where that stands, and not its text.
  for (const table of page.querySelectorAll("table[align]")) table.removeAttribute("align");
  for (const cell of page.querySelectorAll<HTMLTableCellElement>("td, th")) settleLook(cell);
  limitSpans(page.querySelectorAll("td, th"));
  for (const table of page.querySelectorAll("table"))
    if (!table.parentElement?.closest("table")) moveTablesOut(table);
  for (const cell of page.querySelectorAll<HTMLTableCellElement>("td, th")) {
    const { color, fontWeight } = cell.style;
    joinBlocks(cell, page);
    const kept = page.createElement("td");
    const row = cell.getAttribute("data-row");
    if (row) kept.setAttribute("data-row", row);
    kept.setAttribute(LOOK, lookOf(cell));
    // A text's, to the engine: on its ground it may be lost without it.
    Object.assign(kept.style, { color, fontWeight });
    if (cell.tagName === "TH") setInBold(cell);
    kept.append(...cell.childNodes);
    cell.replaceWith(kept);
  }
}
