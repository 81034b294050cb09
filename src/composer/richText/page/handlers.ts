import type { Delta as Change } from "quill";
import { LINES } from "@/foundation/html/elements";
import { lengthOf } from "../delta";
import type { CommandHandlers, Formats, Leaf, Operation } from "../protocol";
import { endComposition, formatAfterWord } from "./composition";
import { documentHtmlJson } from "./documentHtml";
import { Delta, Parchment, page } from "./engine";
import { clearRead, noteRead } from "./readText";
import { dimensions, reportFormats, selectionAsItStands } from "./reports";

const { quill } = page;

function getLeaf(index: number): Leaf | null {
  const [leaf, offset] = quill.getLeaf(index);
  if (!(leaf instanceof Parchment.TextBlot)) return null;
  const attributes = [...leaf.parent.domNode.attributes].map(({ name, value }) => [name, value]);
  return {
    offset,
    text: leaf.value(),
    length: leaf.length(),
    index: quill.getIndex(leaf),
    attributes: Object.fromEntries(attributes),
  };
}

/** The last pasted line takes the place of the empty one, so a draft that ends in a list gains no line. */
function pasteIntoBlank(html: string) {
  const pasted = quill.clipboard.convert({ html: `${html}<p><br></p>` });
  const end = Math.max(pasted.length() - 1, 0);
  const lastLine = pasted.slice(end).ops[0];
  if (lastLine?.insert !== "\n") return quill.clipboard.dangerouslyPasteHTML(0, html);
  quill.updateContents(pasted.slice(0, end).retain(1, lastLine.attributes).chop());
  quill.setSelection(end, "silent");
}

function beginsWithBlock(html: string): boolean {
  const { firstChild } = new DOMParser().parseFromString(html, "text/html").body;
  return firstChild instanceof Element && LINES.has(firstChild.localName);
}

/** Makes room for whole paragraphs between the words on both sides of a place. */
function partLine(index: number): number {
  const [line, offset] = quill.getLine(index);
  if (!line) return index;
  if (offset < line.length() - 1) quill.insertText(index, "\n");
  if (offset > 0) quill.insertText(index, "\n");
  const place = offset > 0 ? index + 1 : index;
  // As behind Enter, nothing goes on as a heading.
  quill.formatLine(place, 1, "header", false);
  return place;
}

/** The further lines of what comes into a line go on in its look: in a list they are items, too. */
function forLine(index: number, html: string): Change {
  const { table, ...look } = quill.getLine(index)[0]?.formats() ?? {};
  const fitting = new Delta();
  for (const { insert = "", attributes } of quill.clipboard.convert({ html }, { table }).ops) {
    const isLine = String(insert).includes("\n") && !attributes?.table;
    fitting.insert(insert, { ...(isLine && look), ...attributes });
  }
  return fitting;
}

/** Of a special key, in whose place comes what was chosen. It may have been the first in its look. */
let takenOut: { index: number; look: Formats } | undefined;
quill.on("text-change", () => {
  takenOut = undefined;
});

/** In which words go on at a place. A link ends there. */
function lookOfWords(index: number): Formats {
  if (takenOut?.index === index) return takenOut.look;
  const { link: _link, ...formats } = quill.getFormat(index);
  const isOfWords = ([name]: [string, unknown]) => quill.scroll.query(name, Parchment.Scope.INLINE);
  return Object.fromEntries(Object.entries(formats).filter(isOfWords));
}

function deleteText(index: number, length: number) {
  const look = lookOfWords(index + length);
  quill.deleteText(index, length);
  takenOut = { index, look };
}

function pasteIntoLine(index: number, html: string) {
  const look = lookOfWords(index);
  const pasted = new Delta();
  for (const { insert = "", attributes } of forLine(index, html).ops)
    pasted.insert(insert, { ...look, ...attributes });
  quill.updateContents(new Delta().retain(index).concat(pasted));
  quill.setSelection(index + pasted.length(), "silent");
}

function setContents(...[given]: Parameters<CommandHandlers["setContents"]>) {
  const ops = Array.isArray(given) ? given : given.ops;
  // Before the engine empties the editor, which it does first.
  for (const { insert } of ops) {
    const isKnown =
      typeof insert === "string" || quill.scroll.query(Object.keys(insert ?? {})[0] ?? "");
    if (!isKnown) throw new Error("A document holds only text and embeds of a known kind");
  }
  return quill.setContents(ops);
}

/**
 * For what the app does by itself: the keyboard stays where the agent has it, and the caret at its words.
 * A read-only page takes no focus, and the engine moves only a caret that is there.
 */
function quietly(change: () => void) {
  if (quill.hasFocus()) return change();
  const isEnabled = quill.isEnabled();
  quill.enable(false);
  quill.setSelection(selectionAsItStands(), "silent");
  change();
  quill.update("silent");
  quill.setSelection(null, "silent");
  quill.enable(isEnabled);
}

export const handlers: CommandHandlers = {
  format(name, value) {
    if (!formatAfterWord(name, value)) {
      endComposition();
      if (!quill.getSelection()) quill.focus();
      quill.format(name, value);
    }
    reportFormats();
  },
  changeBg: (isPrivate) => page.changeBg?.(isPrivate),
  setFull: (isFull) => page.setFull?.(isFull),
  focus() {
    // Android's keyboard goes and leaves the focus behind; the engine would see nothing to do then.
    if (quill.hasFocus()) quill.root.focus({ preventScroll: true });
    quill.focus();
  },
  blur: () => quill.blur(),
  enable: (value) => quill.enable(value),
  deleteText,
  setSelection: (index, length = 0, source = "api") => quill.setSelection(index, length, source),
  insertEmbed(index, type, value) {
    const embed = new Delta().insert({ [type]: value }, lookOfWords(index));
    quill.updateContents(new Delta().retain(index).concat(embed));
  },
  insertText: (index, text, formats = lookOfWords(index)) => quill.insertText(index, text, formats),
  setText: (text) => quill.setText(text),
  clearRead: () => quietly(clearRead),
  setPlaceholder: (text) => quill.root.setAttribute("data-placeholder", text),
  updateContents: (delta) => quill.updateContents(new Delta(delta)),
  putInFront(html) {
    const end = { index: quill.getLength() - 1, length: 0 };
    const { index, length } = quill.hasFocus() ? selectionAsItStands() : end;
    const untilEnd = quill.getLength() - index;
    quietly(() => {
      if (quill.editor.isBlank()) pasteIntoBlank(html);
      else quill.clipboard.dangerouslyPasteHTML(0, `${html}<p><br></p>`);
      quill.setSelection(quill.getLength() - untilEnd, length);
    });
  },
  fillTokens(values) {
    const change = new Delta();
    let index = 0;
    for (const op of quill.getContents().ops) {
      const length = lengthOf(op as Operation);
      const token = Object(Object(op.insert).property);
      const value = values.find(
        ({ propertyName, propertyCategory }) =>
          propertyName === token.propertyName && propertyCategory === token.propertyCategory,
      );
      if (value) {
        for (const { insert = "", attributes } of forLine(index, value.html).ops)
          change.insert(insert, { ...op.attributes, ...attributes });
        change.delete(length);
      } else change.retain(length);
      index += length;
    }
    quietly(() => void quill.updateContents(change));
  },
  dangerouslyPasteHTML(index, html) {
    if (quill.editor.isBlank()) return pasteIntoBlank(html);
    // An agent who is typing already has come some letters further, and goes on behind them.
    const caret = quill.hasFocus() ? selectionAsItStands().index : index;
    const length = quill.getLength();
    const isBlock = beginsWithBlock(html) && !quill.getFormat(index).table;
    pasteIntoLine(isBlock ? partLine(index) : index, html);
    if (caret > index) quill.setSelection(caret + quill.getLength() - length, "silent");
  },

  hasFocus: () => quill.hasFocus(),
  getDimensions: dimensions,
  getHtml() {
    noteRead();
    return JSON.parse(documentHtmlJson());
  },
  getLength: () => quill.getLength(),
  getContents: (index, length) => quill.getContents(index, length),
  getText: (index = 0, length) => quill.getText(index, length),
  getBounds: (index, length) => quill.getBounds(index, length),
  getSelection: (focus = false) => quill.getSelection(focus),
  getFormat: (index, length) => quill.getFormat(index, length),
  getLeaf,
  setContents,
  removeFormat: (index, length) => quill.removeFormat(index, length),
  formatText: (index, length, formats, source) => quill.formatText(index, length, formats, source),
};
