import { HTMLElement, type Node, TextNode } from "node-html-parser";
import { isAllowedAddress } from "../addresses";
import { parseHtml } from "./tree";

const words = (text: string) => new Set(text.split(/\s+/));

const KEPT = words(
  `a abbr address article aside b bdi bdo big blockquote br caption center cite code col colgroup dd
  del div dl dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i img ins kbd li main
  mark nav ol p pre q s samp section small span strike strong sub sup table tbody td tfoot th thead
  time tr tt u ul var wbr vm-prop vm-agent-mention`,
);

/** These go with all they hold. Any other element that is not kept leaves its content behind. */
const REMOVED = words(
  "script style template noscript noembed noframes iframe object applet svg math title",
);

const KEPT_ATTRIBUTES = words(
  `align alt bgcolor border cellpadding cellspacing class color colspan contenteditable dir face
  height href lang rel rowspan size spellcheck src start style target title valign width`,
);

export function escapeHtml(text: string | number): string {
  return String(text)
    .replace(/&/g, "&amp;")
    .replace(/</g, "&lt;")
    .replace(/>/g, "&gt;")
    .replace(/"/g, "&quot;")
    .replace(/'/g, "&#39;");
}

function isSafeAddress(attribute: string, address: string): boolean {
  // Browsers read over line breaks and control characters inside "javascript:".
  const visible = address.replace(/[^!-~]/g, "");
  if (attribute === "src" && /^data:image\/(?:png|jpe?g|gif|webp|bmp)[;,]/i.test(visible))
    return true;
  return !/^[a-z][a-z0-9+.-]*:/i.test(visible) || isAllowedAddress(address);
}

/** Keeps the declarations that only set a value: none that could load or run something. */
function cleanStyle(style: string): string {
  return style
    .split(";")
    .filter((declaration) => /^\s*[a-z-]+\s*:(?:[^\\:(]|(?:rgb|hsl)a?\()*$/i.test(declaration))
    .join(";");
}

function cleanAttribute([givenName, value]: [string, string]): string {
  const name = givenName.toLowerCase();
  if (!KEPT_ATTRIBUTES.has(name) && !/^data-[\w-]+$/.test(name)) return "";
  if ((name === "href" || name === "src") && !isSafeAddress(name, value)) return "";
  return ` ${name}="${escapeHtml(name === "style" ? cleanStyle(value) : value)}"`;
}

/**
 * The HTML with its formatting, links and pictures, and without anything that could run, load a
 * page or send a form. It is written anew piece by piece, so that a browser cannot read a tag where
 * this parser read text.
 */
export function cleanHtml(html: string): string {
  let cleaned = "";
  // A list of what is left to write, last first, because strangers nest deeper than calls can go.
  const left: (Node | string)[] = [parseHtml(html)];
  for (let next = left.pop(); next !== undefined; next = left.pop()) {
    if (typeof next === "string") {
      cleaned += next;
    } else if (next instanceof TextNode) {
      const text = next.rawText.replace(/<[!?][^<>]*>/g, "");
      cleaned += text.replace(/</g, "&lt;").replace(/>/g, "&gt;");
    } else if (next instanceof HTMLElement) {
      const name = next.tagName?.toLowerCase();
      if (REMOVED.has(name)) continue;
      if (KEPT.has(name)) {
        cleaned += `<${name}${Object.entries(next.attributes).map(cleanAttribute).join("")}>`;
        if (!next.isVoidElement) left.push(`</${name}>`);
      }
      for (const child of [...next.childNodes].reverse()) left.push(child);
    }
  }
  return cleaned;
}
