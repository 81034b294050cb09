import { escapeHtml } from "./cleanHtml";
import { getTextfromHTML } from "./plainText";
import { orLog, parseHtml, unwrap } from "./tree";

/** Leaves only the text of a property token inside it. */
export function removeInnerSpanFromPropertyTag(html: string): string {
  return orLog("error while tidying property tokens", html, () => {
    const root = parseHtml(html);
    for (const token of root.querySelectorAll("vm-prop")) {
      token.innerHTML = escapeHtml(getTextfromHTML(token.innerHTML).trim());
    }
    return root.toString();
  });
}

export function removeHighlightFromTextBox(html: string): string {
  const root = parseHtml(html);
  root.querySelectorAll("span.vm-fade-away-highlight").forEach(unwrap);
  return root.toString();
}

/** Takes the first paragraph's element away and leaves its content. */
export function getInnerContnetForValue(html: string): string {
  return orLog("errors parsing html value", html, () => {
    const root = parseHtml(html);
    const paragraph = root.querySelector("p");
    if (!paragraph) return html;
    unwrap(paragraph);
    return root.toString();
  });
}

/** Puts a text that can be found again in the place of a typed macro command. */
export function replaceCommandHtml(html: string, command: string): string {
  if (!command) return html;
  const root = parseHtml(html);
  for (const typed of root.querySelectorAll('span[data-at-name="canned"]')) {
    typed.replaceWith("r-e-p-l-a-c-e-r-");
  }
  return root.toString();
}
