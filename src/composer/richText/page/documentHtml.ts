import { page } from "./engine";

const { root } = page.quill;
/** A document without a window, where a copied picture is not loaded again. */
const inert = document.implementation.createHTMLDocument();

/** The HTML travels with every key press, so only the blocks that changed are written anew. */
const written = new WeakMap<Node, string>();
const changes = new MutationObserver(forget);
changes.observe(root, { subtree: true, childList: true, characterData: true, attributes: true });

function forget(records: MutationRecord[]) {
  for (const { target } of records) {
    for (let node: Node | null = target; node; node = node.parentNode) written.delete(node);
  }
}

/** The content's HTML, as the JSON text in which it travels. */
export function documentHtmlJson(): string {
  forget(changes.takeRecords());
  let json = "";
  for (let block = root.firstElementChild; block; block = block.nextElementSibling) {
    const text = written.get(block) ?? JSON.stringify(blockHtml(block)).slice(1, -1);
    written.set(block, text);
    json += text;
  }
  return `"${json}"`;
}

/**
 * HTML that reads the same outside the editor. The engine keeps bullets in numbered lists, and a
 * placeholder where a format waits for its first letter.
 */
function blockHtml(block: Element): string {
  if (!block.querySelector(".ql-ui, .ql-cursor")) return block.outerHTML;
  const copy = inert.createElement("div");
  copy.append(inert.importNode(block, true));
  for (const marker of copy.querySelectorAll(".ql-ui")) marker.remove();
  for (const placeholder of copy.querySelectorAll(".ql-cursor")) removeWithFormats(placeholder);
  for (const list of copy.querySelectorAll("ol")) splitByKind(list);
  return copy.innerHTML;
}

function removeWithFormats(element: Element) {
  const parent = element.parentElement;
  element.remove();
  if (!parent || parent.hasChildNodes()) return;
  if (parent.matches("strong, em, u, s, a, span, sub, sup, code")) removeWithFormats(parent);
  else parent.append(inert.createElement("br"));
}

function splitByKind(list: Element) {
  let run: Element | undefined;
  for (const item of [...list.children]) {
    const tag = item.getAttribute("data-list") === "ordered" ? "ol" : "ul";
    if (run?.localName !== tag) {
      run = inert.createElement(tag);
      list.before(run);
    }
    run.append(item);
  }
  list.remove();
}
