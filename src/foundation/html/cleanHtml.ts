import { HTMLElement } from "node-html-parser";
import { isAllowedAddress } from "../addresses";
import { isUnseen, markupPieces } from "./markup";

const words = (text: string) => new Set(text.split(/\s+/));

const KEPT = words(
  `a abbr address article aside b bdi bdo big blockquote br caption center cite code col colgroup dd
  del div dl dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i img ins kbd li main
  mark nav ol p pre q s samp section small span strike strong sub sup table tbody td tfoot th thead
  time tr tt u ul var wbr vm-prop vm-agent-mention`,
);

/**
 * These go with all they hold, as scripts and style sheets do. Any other element that is not kept
 * leaves its content behind.
 */
const REMOVED = words("template noscript noembed noframes iframe object applet svg math title");

/** What these hold is text, also where it looks like markup. */
const LITERAL = words("iframe noembed noframes textarea title xmp");
const VOID = words("area base br col embed hr img input link meta param source track wbr");
const LINES = words("blockquote div h1 h2 h3 h4 h5 h6 li p tr");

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

/** In an attribute, "?a=1&copy=2" holds no reference: the parser knows these rules. */
function attributeValue(written: string): string {
  if (written.includes("&"))
    return new HTMLElement("a", {}, `v=${written}`).getAttribute("v") ?? "";
  return written[0] === '"' || written[0] === "'" ? written.slice(1, -1) : written;
}

const TAG = /^<(\/?)([a-zA-Z][-.:@\w\u00b7-\uffff]*)(?=\s|\/?>)/;
const ATTRIBUTE = /([^\s/>=]+)(?:\s*=\s*("[^"]*"|'[^']*'|[^\s>]*))?/g;

interface Tag {
  name: string;
  isEnd: boolean;
  closesItself: boolean;
  /** The start tag written anew; nothing for one that is not kept. */
  cleaned: string;
}

/** Nothing for what only looks like a tag: "<https://shop.test>", "under <ten dollars". */
function readTag(markup: string): Tag | undefined {
  const start = TAG.exec(markup);
  if (!start || !markup.endsWith(">")) return undefined;
  const name = start[2]?.toLowerCase() ?? "";
  const seen = new Set<string>();
  let attributes = "";
  let end = start[0].length;
  ATTRIBUTE.lastIndex = end;
  for (let found = ATTRIBUTE.exec(markup); found; found = ATTRIBUTE.exec(markup)) {
    end = ATTRIBUTE.lastIndex;
    const attribute = found[1]?.toLowerCase() ?? "";
    if (!seen.has(attribute)) attributes += cleanAttribute(attribute, found[2] ?? "");
    seen.add(attribute);
  }
  return {
    name,
    isEnd: start[1] === "/",
    closesItself: markup.slice(end).endsWith("/>"),
    cleaned: KEPT.has(name) ? `<${name}${attributes}>` : "",
  };
}

function cleanAttribute(name: string, written: string): string {
  if (!KEPT_ATTRIBUTES.has(name) && !/^data-[\w-]+$/.test(name)) return "";
  const value = attributeValue(written);
  if ((name === "href" || name === "src") && !isSafeAddress(name, value)) return "";
  return ` ${name}="${escapeHtml(name === "style" ? cleanStyle(value) : value)}"`;
}

interface OpenElement {
  name: string;
  isWritten: boolean;
  end: string;
  /** How many of each name are open in its table: no end tag reaches out of one. */
  counts: Map<string, number>;
}

/** References stay as they are written. */
const cleanText = (text: string) => text.replaceAll("<", "&lt;").replaceAll(">", "&gt;");

/**
 * The HTML with its formatting, links and pictures, and without anything that could run, load a
 * page or send a form. It is written anew piece by piece, so that a browser cannot read a tag where
 * this read text. Of the elements below the `deepest` only the text stays: whoever reads the result
 * may recurse through it.
 */
export function cleanHtml(html: string, deepest = Infinity): string {
  let cleaned = "";
  // No tree is built: the parser's time grows with the square of some texts.
  const open: OpenElement[] = [];
  const outsideTables = new Map<string, number>();
  let depth = 0;
  let removing = 0;
  // Mails repeat a few tags thousands of times.
  const tags = new Map<string, Tag | undefined>();

  function write(piece: string) {
    if (!removing) cleaned += piece;
  }

  const innermost = () => open.at(-1)?.name ?? "";
  const countsHere = () => open.at(-1)?.counts ?? outsideTables;

  function enter({ name, cleaned: start }: Tag) {
    while (ENDED_BY.get(innermost())?.has(name)) leave(innermost());
    const isWritten = start !== "" && depth < deepest;
    const gap = LINES.has(name) ? "<br>" : name === "td" ? " " : "";
    const counts = name === "table" && !removing ? new Map<string, number>() : countsHere();
    open.push({ name, isWritten, end: isWritten ? `</${name}>` : gap, counts });
    counts.set(name, (counts.get(name) ?? 0) + 1);
    if (REMOVED.has(name)) removing++;
    if (!isWritten) return;
    depth++;
    write(start);
  }

  /** Closes the innermost element of that name with all inside it; without a name, everything. */
  function leave(name?: string) {
    for (let last = open.pop(); last; last = open.pop()) {
      last.counts.set(last.name, (last.counts.get(last.name) ?? 0) - 1);
      if (REMOVED.has(last.name)) removing--;
      if (last.isWritten) depth--;
      if (last.isWritten || last.name === name) write(last.end);
      if (last.name === name) return;
    }
  }

  for (const { text, markup } of markupPieces(html)) {
    if (text) write(cleanText(text));
    if (!markup) break;
    if (!tags.has(markup)) tags.set(markup, isUnseen(markup) ? undefined : readTag(markup));
    const tag = tags.get(markup);
    const inside = innermost();
    if (LITERAL.has(inside) && !(tag?.isEnd && tag.name === inside)) {
      write(cleanText(markup));
    } else if (!tag) {
      if (!isUnseen(markup)) write(cleanText(markup));
    } else if (tag.isEnd) {
      // Browsers break the line at "</br>" too.
      if (tag.name === "br") write("<br>");
      else if (countsHere().get(tag.name)) leave(tag.name);
    } else if (VOID.has(tag.name)) {
      write(tag.cleaned);
    } else {
      enter(tag);
      if (tag.closesItself) leave(tag.name);
    }
  }
  leave();
  return cleaned;
}
