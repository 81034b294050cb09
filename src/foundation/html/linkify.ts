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

/** Its author has made the links. */
const isLinked = (html: string) => html.includes("<a href=") || html.includes("<img");

/** Takes the pieces of a message in their order, and makes links in the texts that are in none. */
function createLinker() {
  let isInLink = false;
  return (piece: string, isMarkup: boolean) => {
    if (isMarkup) {
      if (/^<\/?a\b/i.test(piece)) isInLink = piece[1] !== "/";
      return piece;
    }
    if (isInLink || !/:\/\/|www\.|@/i.test(piece)) return piece;
    return linkText(decodeReferences(piece)) || piece;
  };
}

/** Makes links of the web and e-mail addresses in the text of a message. */
export function linkify(html: string | null | undefined): string {
  if (typeof html !== "string") return "";
  if (isLinked(html)) return html;
  const link = createLinker();
  return splitMarkup(html)
    .map((piece, place) => link(piece, place % 2 === 1))
    .join("");
}

/** No address has a blank in it. */
const UP_TO_BLANK = /[\s\S]{1,1000}\S*/g;

/** The same for the cleaned pieces of a long message, so that its reader may pause. */
export function* linkPieces(html: string, pieces: Iterable<string>): Generator<string> {
  if (isLinked(html)) {
    yield* pieces;
    return;
  }
  const link = createLinker();
  for (const piece of pieces) {
    const isMarkup = piece[0] === "<";
    const parts = isMarkup ? undefined : piece.match(UP_TO_BLANK);
    for (const part of parts ?? [piece]) yield link(part, isMarkup);
  }
}
