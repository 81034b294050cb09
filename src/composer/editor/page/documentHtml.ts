/**
 * The content as HTML that reads the same outside the editor. The engine keeps bullets in numbered
 * lists, and a placeholder where a format waits for its first letter.
 */
export function documentHtml(content: HTMLElement): string {
  if (!content.querySelector(".ql-ui, .ql-cursor")) return content.innerHTML;
  // In a document without a window, where a copied picture is not loaded again.
  const copy = inert.importNode(content, true);
  for (const marker of copy.querySelectorAll(".ql-ui")) marker.remove();
  for (const placeholder of copy.querySelectorAll(".ql-cursor")) removeWithFormats(placeholder);
  for (const list of copy.querySelectorAll("ol")) splitByKind(list);
  return copy.innerHTML;
}

const inert = document.implementation.createHTMLDocument();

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
