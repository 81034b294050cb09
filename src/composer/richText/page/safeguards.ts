// What holds in every editor, with or without a custom script.
import type EngineLink from "quill/formats/link";
import type EngineClipboard from "quill/modules/clipboard";
import { isAllowedAddress } from "@/foundation/addresses";
import { keepCells, lineInCell } from "./cells";
import { Quill } from "./engine";

const Link = Quill.import("formats/link") as typeof EngineLink;
const Clipboard = Quill.import("modules/clipboard") as typeof EngineClipboard;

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

class QuietClipboard extends Clipboard {
  constructor(...given: ConstructorParameters<typeof EngineClipboard>) {
    super(...given);
    this.addMatcher(...lineInCell);
  }

  /** The engine would paste a script as text, and a frame as a living page. */
  protected override normalizeHTML(pasted: Document) {
    super.normalizeHTML(pasted);
    const unseen = "script, noscript, title, iframe, object, svg";
    for (const element of pasted.querySelectorAll(unseen)) element.remove();
    // Each line runs as its letters do, and says so when it leaves.
    for (const element of pasted.querySelectorAll("[dir]")) element.removeAttribute("dir");
    // A token, a mention or a lone blank would take the first line of the list below into its own.
    for (const list of pasted.querySelectorAll("li > ul, li > ol"))
      if (list.previousSibling && list.previousSibling.nodeName !== "BR")
        list.before(pasted.createElement("br"));
    keepCells(pasted);
  }

  /** Words in front of a table would become part of its first cell. */
  override onPaste(...[range, content]: Parameters<EngineClipboard["onPaste"]>) {
    const { index, length } = range;
    const [firstEnd] = this.convert(content).filter(({ insert }) => String(insert).includes("\n"));
    const needsLine = firstEnd?.attributes?.table && this.quill.getLine(index)[1] > 0;
    if (needsLine) this.quill.insertText(index, "\n", "user");
    super.onPaste(needsLine ? { index: index + 1, length } : range, content);
  }
}

Quill.register({ "formats/link": AllowedLink, "modules/clipboard": QuietClipboard }, true);

// A tap on a link, which a read-only editor would follow, must not take the page away.
document.addEventListener("click", (event) => {
  if (event.target instanceof Element && event.target.closest("a")) event.preventDefault();
});
