import { splitMarkup } from "./markup";

interface LinkKind {
  pattern: RegExp;
  hrefPrefix: string;
  attributes: string;
}

/** In this order: what an earlier kind has matched is no longer text for a later one. */
const LINK_KINDS: LinkKind[] = [
  {
    pattern: /\b(?:https?|ftp):\/\/[-A-Z0-9+&@#/%?=~_|!:,.;]*[-A-Z0-9+&@#/%=~_|]/gi,
    hrefPrefix: "",
    attributes: ' target="_blank"',
  },
  {
    pattern: /(?<!\/)www\.[^\s"<>]*[^\s"<>.,:;!?'()*[\]]/gi,
    hrefPrefix: "http://",
    attributes: ' target="_blank"',
  },
  {
    // The look-behind keeps a long word from being tried at each of its letters.
    pattern: /(?<![\w.-])[\w.-]+@[a-z_]+(?:\.[a-z]{2,6})+/gi,
    hrefPrefix: "mailto:",
    attributes: "",
  },
];

function linkText(text: string, [kind, ...laterKinds]: LinkKind[]): string {
  if (!kind) return text;
  let html = "";
  let end = 0;
  for (const { 0: address, index } of text.matchAll(kind.pattern)) {
    html += linkText(text.slice(end, index), laterKinds);
    html += `<a href="${kind.hrefPrefix}${address}"${kind.attributes}>${address}</a>`;
    end = index + address.length;
  }
  return html + linkText(text.slice(end), laterKinds);
}

/** Makes links of the web and e-mail addresses in the text of a message. */
export function linkify(html: string | null | undefined): string {
  if (typeof html !== "string") return "";
  if (html.includes("<a href=") || html.includes("<img")) return html;
  let isInLink = false;
  return splitMarkup(html)
    .map((piece, place) => {
      if (place % 2 === 1) {
        if (/^<\/?a\b/i.test(piece)) isInLink = piece[1] !== "/";
        return piece;
      }
      if (isInLink || !/:\/\/|www\.|@/i.test(piece)) return piece;
      // Blanks, brackets and quotes end an address also where they are written as references.
      return piece
        .split(/(&(?:nbsp|lt|gt|quot|apos|#39);)/i)
        .map((text) => linkText(text, LINK_KINDS))
        .join("");
    })
    .join("");
}
