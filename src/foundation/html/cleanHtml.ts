import { isAllowedAddress } from "../addresses";
import { KEPT, LINES, partsWords, REMOVED, VOID, words } from "./elements";
import { isUnseen, markupPieces, type Piece } from "./markup";
import { decodeReferences } from "./references";
import { isUnseenElement } from "./unseen";

/** What these hold is text, also where it looks like markup. */
const LITERAL = words("iframe noembed noframes textarea title xmp");

/** HTML lets an author leave out some end tags: these start tags stand for them. */
const ENDED_BY = new Map([
  ["p", words("p li td th tr")],
  ["li", words("li")],
  ["td", words("td th tr")],
  ["th", words("td th tr")],
  ["tr", words("tr")],
]);

const KEPT_ATTRIBUTES = words(
  `align alt bgcolor border cellpadding cellspacing class color colspan contenteditable dir face
  height hidden href lang link rel rowspan size spellcheck src start style target text title type valign
  value width`,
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

/** None of these loads anything. */
const FUNCTIONS = /\b(?:rgba?|hsla?|calc|(?:repeating-)?(?:linear|radial)-gradient)\(/gi;

/** Keeps the declarations that only set a value: none that could load or run something. */
function cleanStyle(style: string): string {
  return style
    .replace(/\burl\([^()\\]*\)/gi, "")
    .split(";")
    .filter((one) => /^\s*[a-z-]+\s*:[^\\:(]*$/i.test(one.replace(FUNCTIONS, "")))
    .join(";");
}

const attributeValue = (written: string) =>
  decodeReferences(/^["']/.test(written) ? written.slice(1, -1) : written);

const NAME = /^<(\/?)([^\s/>]+)/;
const ATTRIBUTE = /([^\s/>=]+)(?:\s*=\s*("[^"]*"|'[^']*'|[^\s>]*))?/g;
const SOURCE = / src="[^"]*"/;

interface Tag {
  name: string;
  isEnd: boolean;
  closesItself: boolean;
  /** The start tag written anew; nothing for one that is not kept. */
  cleaned: string;
  endTag: string;
  /** Its element is not meant to be looked at. */
  isUnseen: boolean;
}

function readTag(markup: string): Tag {
  const [start = "", slash, written = ""] = NAME.exec(markup) ?? [];
  const name = written.toLowerCase();
  const { attributes, end } = readAttributes(markup, start.length);
  // Of a mail's own page, the direction of its writing stays.
  const dir = /^(?:html|body)$/.test(name) && attributes.get("dir");
  return {
    name,
    isEnd: slash === "/",
    closesItself: markup.slice(end).endsWith("/>"),
    cleaned: dir
      ? `<div dir="${escapeHtml(dir)}">`
      : KEPT.has(name)
        ? `<${name}${writeAttributes(attributes)}>`
        : "",
    endTag: dir ? "</div>" : `</${name}>`,
    isUnseen: isUnseenElement(name, attributes),
  };
}

/** Those that may stay, with the place where they end. */
function readAttributes(markup: string, start: number) {
  const seen = new Set<string>();
  const attributes = new Map<string, string>();
  let end = start;
  ATTRIBUTE.lastIndex = start;
  for (let found = ATTRIBUTE.exec(markup); found; found = ATTRIBUTE.exec(markup)) {
    end = ATTRIBUTE.lastIndex;
    const name = found[1]?.toLowerCase() ?? "";
    if (seen.has(name)) continue;
    seen.add(name);
    if (!KEPT_ATTRIBUTES.has(name) && !/^data-[\w-]+$/.test(name)) continue;
    const value = attributeValue(found[2] ?? "");
    const isAddress = name === "href" || name === "src";
    if (!isAddress || isSafeAddress(name, value)) attributes.set(name, value);
  }
  return { attributes, end };
}

const writeAttributes = (attributes: Map<string, string>) =>
  [...attributes]
    .map(
      ([name, value]) => ` ${name}="${escapeHtml(name === "style" ? cleanStyle(value) : value)}"`,
    )
    .join("");

export const cleanAttributes = (written: string) =>
  writeAttributes(readAttributes(written, 0).attributes);

interface OpenElement {
  name: string;
  isWritten: boolean;
  isRemoved: boolean;
  isUnseen: boolean;
  endTag: string;
  /** How many of each name are open in its table: no end tag reaches out of one. */
  counts: Map<string, number>;
}

/** References stay as they are written. */
const cleanText = (text: string) => text.replaceAll("<", "&lt;").replaceAll(">", "&gt;");

export interface Cleaning {
  /** Of the elements below only the text stays: whoever reads the result may recurse through it. */
  deepest?: number;
  /** What a mail hides from its reader may stay, lose the pictures that it would load, or go. */
  unseen?: "kept" | "unloaded" | "removed";
}

/**
 * The HTML with its formatting, links and pictures, and without anything that could run, load a
 * page or send a form. It is written anew piece by piece, so that a browser cannot read a tag where
 * this read text. Each piece is a tag or a text, or empty where there was nothing to keep: the reader
 * may stop early, or pause.
 */
export function* cleanPieces(
  source: Iterable<Piece>,
  { deepest = Infinity, unseen = "kept" }: Cleaning = {},
): Generator<string> {
  // No tree is built: the parser's time grows with the square of some texts.
  const open: OpenElement[] = [];
  const outsideTables = new Map<string, number>();
  const written: string[] = [];
  let depth = 0;
  let removing = 0;
  let hiding = 0;
  // Mails repeat a few tags thousands of times.
  const tags = new Map<string, Tag | undefined>();

  /** The last piece that is more than blanks. */
  let latest = "<br>";

  function write(piece: string) {
    if (!piece || removing) return;
    written.push(piece);
    if (/\S/.test(piece)) latest = piece;
  }

  /** Where the tag of an element is left out that keeps its words apart from others. */
  function leaveGap(name: string) {
    if (LINES.has(name) && !partsWords(latest)) write("<br>");
    if (name === "td" || name === "th") write(" ");
  }

  const innermost = () => open.at(-1)?.name ?? "";
  const countsHere = () => open.at(-1)?.counts ?? outsideTables;

  function enter(tag: Tag) {
    const { name } = tag;
    while (ENDED_BY.get(innermost())?.has(name)) leave(innermost());
    const isWritten = tag.cleaned !== "" && depth < deepest;
    const isUnseen = tag.isUnseen && unseen !== "kept";
    const isRemoved = REMOVED.has(name) || (isUnseen && unseen === "removed");
    const counts = name === "table" && !removing ? new Map<string, number>() : countsHere();
    open.push({ name, isWritten, isRemoved, isUnseen, endTag: tag.endTag, counts });
    counts.set(name, (counts.get(name) ?? 0) + 1);
    if (isRemoved) removing++;
    if (isUnseen) hiding++;
    if (!isWritten) return leaveGap(name);
    depth++;
    write(tag.cleaned);
  }

  /** Closes the innermost element of that name with all inside it; without a name, everything. */
  function leave(name?: string) {
    for (let last = open.pop(); last; last = open.pop()) {
      last.counts.set(last.name, (last.counts.get(last.name) ?? 0) - 1);
      if (last.isWritten) {
        depth--;
        write(last.endTag);
      } else if (last.name === name) leaveGap(name);
      if (last.isRemoved) removing--;
      if (last.isUnseen) hiding--;
      if (last.name === name) return;
    }
  }

  function read(markup: string) {
    if (!tags.has(markup)) tags.set(markup, isUnseen(markup) ? undefined : readTag(markup));
    const tag = tags.get(markup);
    const inside = innermost();
    if (LITERAL.has(inside) && !(tag?.isEnd && tag.name === inside)) {
      write(cleanText(markup));
    } else if (!tag) {
      return;
    } else if (tag.isEnd) {
      // Browsers break the line at "</br>" too.
      if (tag.name === "br") write("<br>");
      else if (countsHere().get(tag.name)) leave(tag.name);
    } else if (VOID.has(tag.name)) {
      if (unseen === "kept" || !(hiding || tag.isUnseen)) write(tag.cleaned);
      else if (unseen === "unloaded") write(tag.cleaned.replace(SOURCE, ""));
    } else {
      enter(tag);
      if (tag.closesItself) leave(tag.name);
    }
  }

  for (const { text, markup = "" } of source) {
    write(cleanText(text));
    // The end of the text may have cut a tag off.
    if (markup.endsWith(">")) read(markup);
    if (!markup) leave();
    if (!written.length) yield "";
    for (const piece of written) yield piece;
    written.length = 0;
  }
}

export function cleanHtml(html: string, cleaning?: Cleaning): string {
  let cleaned = "";
  for (const piece of cleanPieces(markupPieces(html), cleaning)) cleaned += piece;
  return cleaned;
}
