import { parseHtml } from "@/foundation/html/tree";

const OPENING = '<p style="margin: 0px;">';
const CLOSING = "</p>";

/** What an editor without a word holds. */
const EMPTY_LINE = `${OPENING}<br>${CLOSING}`;

/** Whether one paragraph lies around the whole, and not two beside each other. */
function hasParagraph(html: string): boolean {
  if (!html.startsWith(OPENING) || !html.endsWith(CLOSING)) return false;
  let depth = 0;
  for (const [, slash] of html.slice(OPENING.length, -CLOSING.length).matchAll(/<(\/?)p\b/gi)) {
    depth += slash ? -1 : 1;
    if (depth < 0) return false;
  }
  return depth === 0;
}

/** The form that is stored: all within one paragraph. */
export function storedSignature(html: string): string {
  const written = html === EMPTY_LINE ? "" : html;
  return hasParagraph(written) ? written : OPENING + written + CLOSING;
}

/**
 * The form for the editor. To a browser a paragraph around others is an empty line above and below
 * them; older saves have put on one each.
 */
export function editableSignature(stored: string): string {
  let html = stored;
  while (hasParagraph(html)) html = html.slice(OPENING.length, -CLOSING.length);
  // The styles beside them say the same, and the editor would keep the class alone.
  html = html.replace(/\bql-(?:size|font)-\w+/g, "");
  return html.includes("data-at-name") ? withNewTokens(html) : html;
}

/** The editor would take a property token of the older form for plain text. */
function withNewTokens(html: string): string {
  const root = parseHtml(html);
  for (const token of root.querySelectorAll('span[data-at-name="property"]')) {
    const carrier = token.querySelector("[data-property-name]");
    if (carrier) token.replaceWith(`<vm-prop ${carrier.rawAttrs}>${carrier.innerHTML}</vm-prop>`);
  }
  return root.toString();
}
