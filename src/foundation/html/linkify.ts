import { escapeHtml } from "./cleanHtml";
import { splitMarkup } from "./markup";
import { decodeReferences } from "./references";

/** Of languages that put blanks between their words: in others the text runs on after an address. */
const LETTERS = "\\u00c0-\\u0dff\\u1e00-\\u1fff";
const MAILBOX = `[\\w${LETTERS}][\\w.+'${LETTERS}-]*`;
const DOMAIN = `(?:[\\w${LETTERS}-]+\\.)+[a-z${LETTERS}]{2,}`;

/**
 * An address of the web, or else the signs before a mailbox that belong to the sentence, and the address.
 * It is taken whole or not at all.
 */
const ADDRESS = new RegExp(
  `((?:\\b(?:https?|ftp)://|(?<![\\w/.@-])www\\.)[a-z\\d${LETTERS}][!#-;=?-~${LETTERS}]*)|` +
    // The look-behind also keeps a long word from being tried at each of its letters.
    `(?<![\\w.+'=&%~${LETTERS}-])([.+'-]*)${MAILBOX}@${DOMAIN}(?![\\w@${LETTERS}-])`,
  "gi",
);

/** Closing punctuation stays outside, and so does a bracket that has opened before the address. */
function endOfAddress(text: string): number {
  let end = 0;
  let open = 0;
  for (; end < text.length; end++) {
    const sign = text[end] ?? "";
    if ("([{".includes(sign)) open++;
    else if (")]}".includes(sign) && --open < 0) break;
  }
  while (".,:;!?'*([{".includes(text[end - 1] ?? "x")) end--;
  return end;
}

/** Empty where there is no address. */
function linkText(text: string): string {
  let html = "";
  let end = 0;
  for (const { 0: found, 1: page, 2: signs = "", index } of text.matchAll(ADDRESS)) {
    const start = index + signs.length;
    const address = page ? page.slice(0, endOfAddress(page)) : found.slice(signs.length);
    const shown = escapeHtml(address);
    const prefix = page ? (/^www/i.test(page) ? "http://" : "") : "mailto:";
    html += escapeHtml(text.slice(end, start));
    html += `<a href="${prefix}${shown}"${page ? ' target="_blank"' : ""}>${shown}</a>`;
    end = start + address.length;
  }
  return html && html + escapeHtml(text.slice(end));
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
      return linkText(decodeReferences(piece)) || piece;
    })
    .join("");
}
