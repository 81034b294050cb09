import { PICTURE } from "../protocol";
import { arrivingCopy } from "./arrivingHtml";
import { page } from "./engine";
import { send } from "./send";

const { root } = page.quill;

/** The HTML travels after every few keys, so only the blocks that changed are written anew. */
const written = new WeakMap<Node, string>();
const changes = new MutationObserver(forget);
changes.observe(root, { subtree: true, childList: true, characterData: true, attributes: true });

function forget(records: MutationRecord[]) {
  for (const { target } of records) {
    for (let node: Node | null = target; node; node = node.parentNode) written.delete(node);
  }
}

/** The pictures that the app has. */
const sent: string[] = [];

/**
 * The content's HTML, as the JSON text in which it travels. A picture that the text itself holds may
 * be a thousand times as long as all words: it goes ahead once, and its number stands in its place.
 */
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

function blockHtml(block: Element): string {
  const copy = arrivingCopy(block);
  for (const picture of copy.querySelectorAll('img[src^="data:"]')) {
    const source = picture.getAttribute("src") ?? "";
    let place = sent.indexOf(source);
    if (place < 0) {
      place = sent.push(source) - 1;
      send({ type: "picture", data: source });
    }
    picture.setAttribute("src", PICTURE + place);
  }
  return copy.innerHTML;
}
