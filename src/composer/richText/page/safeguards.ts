// What holds in every editor, with or without a custom script.
import type { Delta as Change } from "quill";
import type EngineLink from "quill/formats/link";
import type EngineItem from "quill/formats/list";
import type EngineClipboard from "quill/modules/clipboard";
import type EngineKeyboard from "quill/modules/keyboard";
import { isAllowedAddress } from "@/foundation/addresses";
import { forOneCell, lineInCell } from "./cells";
import { Delta, Parchment, Quill } from "./engine";
import { keepEmptyLines, tidyPasted } from "./pastedHtml";
import "./placeholder";
import { namedRow } from "./tables";

const Link = Quill.import("formats/link") as typeof EngineLink;
const ListItem = Quill.import("formats/list") as typeof EngineItem;
const Clipboard = Quill.import("modules/clipboard") as typeof EngineClipboard;

const { bindings } = (Quill.import("modules/keyboard") as typeof EngineKeyboard).DEFAULTS;
// The engine begins a list with every number: "10. March" would arrive as "1. March".
Object.assign(bindings["list autofill"] ?? {}, { prefix: /^\s*?(?:1\.|-|\*)$/ });

/** The app gives a link as a record; the engine, when it undoes or copies one, as text. */
function allowedAddress(value: unknown): string | undefined {
  const address = value instanceof Object && "href" in value ? value.href : value;
  return typeof address === "string" && isAllowedAddress(address) ? address : undefined;
}

/** A link that may not be one gets no address, and the engine then leaves only its text. */
class AllowedLink extends Link {
  static override create(value: unknown) {
    const address = allowedAddress(value);
    const node = super.create(address ?? "");
    if (!address) node.removeAttribute("href");
    return node;
  }

  static override formats(node: HTMLElement) {
    // Only for undefined does the engine see no format.
    return allowedAddress(node.getAttribute("href")) as string;
  }

  override format(name: string, value: unknown) {
    super.format(name, name === "link" ? (allowedAddress(value) ?? false) : value);
  }
}

/** Several lines that come into an item are items, too, unless they bring a list of their own. */
function forItems(lines: Change, { list, indent }: Record<string, unknown>): Change {
  const { ops } = lines;
  if (ops.some(({ attributes }) => attributes?.list)) return lines;
  const items = new Delta();
  const look = indent ? { list, indent } : { list };
  for (const { insert = "", attributes } of ops)
    items.insert(insert, attributes ?? (String(insert).includes("\n") ? look : {}));
  return items;
}

class QuietClipboard extends Clipboard {
  constructor(...given: ConstructorParameters<typeof EngineClipboard>) {
    super(...given);
    this.addMatcher(...lineInCell);
    this.addMatcher(...namedRow);
  }

  protected override normalizeHTML(pasted: Document) {
    keepEmptyLines(pasted);
    super.normalizeHTML(pasted);
    tidyPasted(pasted);
  }

  override convert(...[content, formats = {}]: Parameters<EngineClipboard["convert"]>) {
    // The engine would count both signs of a line end from Windows, and put the caret too far behind.
    const text = content.text?.replace(/\r\n/g, "\n");
    const converted = super.convert({ ...content, text }, formats);
    if (formats.table) return forOneCell(converted);
    return formats.list ? forItems(converted, formats) : converted;
  }

  /** In front of a table, words would become part of its first cell; behind it, an item would stay empty. */
  override onPaste(...[range, content]: Parameters<EngineClipboard["onPaste"]>) {
    const { index, length } = range;
    if (this.quill.getFormat(index).table) return super.onPaste(range, content);
    const ends = this.convert(content).filter(({ insert }) => String(insert).includes("\n"));
    const needsLine = ends[0]?.attributes?.table && this.quill.getLine(index)[1] > 0;
    if (needsLine) this.quill.insertText(index, "\n", "user");
    super.onPaste(needsLine ? { index: index + 1, length } : range, content);
    const caret = this.quill.getSelection()?.index ?? 0;
    if (ends.at(-1)?.attributes?.table && this.quill.getText(caret, 1) === "\n")
      this.quill.formatLine(caret, 1, { list: false, indent: false }, "user");
  }
}

/** Its marker stands where its letters begin. */
class Item extends ListItem {
  static override create(value: string) {
    const node = super.create(value);
    node.setAttribute("dir", "auto");
    return node;
  }
}

Quill.register(
  { "formats/link": AllowedLink, "formats/list": Item, "modules/clipboard": QuietClipboard },
  true,
);

// A browser may take a text out of its line within an element of its own. The engine would hold on to it.
const takeOver = Parchment.ParentBlot.prototype.update;
Parchment.ParentBlot.prototype.update = function (...given) {
  this.children.forEach((child) => {
    if (!child.domNode.isConnected) child.detach();
  });
  takeOver.apply(this, given);
};

// A tap on a link, which a read-only editor would follow, must not take the page away.
document.addEventListener("click", (event) => {
  if (event.target instanceof Element && event.target.closest("a")) event.preventDefault();
});
