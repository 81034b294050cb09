import { workFor } from "../workFor";
import { escapeHtml } from "./cleanHtml";
import { elementName, LINES, partsWords } from "./elements";
import { markupPieces } from "./markup";
import { decodeReferences as decode } from "./references";
import { orLog, parseHtml } from "./tree";

/** The text of an HTML text, without building a tree. */
export function getTextfromHTML(html: string | null | undefined): string {
  if (typeof html !== "string") return "";
  let whole = "";
  for (const { text } of markupPieces(html)) whole += decode(text);
  return whole;
}

export const hasPicture = (html = "") => /<img\b/i.test(html);

/** Nothing that a reader would see. */
export const isBlank = (html?: string) =>
  !hasPicture(html) && /^[\s\u200b]*$/.test(getTextfromHTML(html));

const CELL_END = /^<\/t[dh][\s>]/i;

/** What holds a line open: words, or a blank that does not collapse, as in Outlook's empty lines. */
const HOLDS_LINE = /[^ \t\r\n]/;

const LIST = /^<(\/?)([ou])l\b(?:[^>]*\sstart="?(\d+))?/i;

/**
 * As a browser lays it out: a break always ends a line, a block's edge only one that holds something.
 * Items keep their numbers, which other lines may name.
 */
export const getTextInLines = (html: string) => workFor(Infinity, readInLines(html)) ?? "";

/** The same in steps, for a long mail. */
export function* readInLines(html: string): Generator<unknown, string> {
  const lines: string[] = [];
  let line = "";
  /** The next number of each open list. */
  const next: number[] = [];
  let number = "";
  function endLine() {
    const words = line.trim();
    lines.push(words && number + words);
    if (words) number = "";
    line = "";
  }
  for (const { text, markup = "" } of markupPieces(html)) {
    yield;
    line += CELL_END.test(markup) ? `${decode(text).trimEnd()} ` : decode(text);
    const name = elementName(markup);
    const isBreak = name === "br";
    if (!isBreak && !LINES.has(name)) continue;
    if (isBreak || HOLDS_LINE.test(line)) endLine();
    line = "";
    const [, isEnd, kind, start = "1"] = LIST.exec(markup) ?? [];
    if (isEnd) next.pop();
    else if (kind) next.push(/o/i.test(kind) ? Number(start) : Number.NaN);
    // Of an item without words, it is not that of the next line.
    if (/^<\/(?:li|ol)\b/i.test(markup)) number = "";
    if (!/^<li\b/i.test(markup)) continue;
    const place = next.pop() ?? Number.NaN;
    number = place ? `${place}. ` : "";
    next.push(place + 1);
  }
  endLine();
  return lines.join("\n").trim();
}

/** Mails fill the line that inboxes show with these, to keep their own words out of it. */
const PADDING = /[\u034f\u00a0\u00ad\u2007\u200b-\u200f\ufeff ]{4,}/g;

/** Room for the head and the style sheets of a mail. */
const START_OF_SOURCE = 100_000;
const LONGEST_REFERENCE = "&CounterClockwiseContourIntegral;".length;

/**
 * The first `length` characters of the text, after its leading blanks; a blank parts the words of
 * two lines. It reads only the beginning of the HTML: for rows and notifications, which nobody has
 * chosen to open.
 */
export function getTextStart(html: string | null | undefined, length: number): string {
  if (typeof html !== "string") return "";
  let start = "";
  let isNextLine = false;
  for (const { text, markup = "" } of markupPieces(html.slice(0, START_OF_SOURCE))) {
    const whole = start ? text : text.trimStart();
    // The cut may go through a reference.
    const needed =
      whole.length > length * LONGEST_REFERENCE
        ? whole.slice(0, length * LONGEST_REFERENCE).replace(/&#?\w{0,40}$/, "")
        : whole;
    const words = decode(needed).replace(PADDING, " ");
    if (words.trim()) {
      if (isNextLine && /\S$/.test(start) && /^\S/.test(words)) start += " ";
      isNextLine = false;
    }
    start = (start + words).trimStart();
    if (start.length >= length) break;
    isNextLine ||= partsWords(markup);
  }
  return cutText(start, length);
}

/** Without half an emoji at its end, which would be drawn as a question mark. */
export const cutText = (text: string, length: number) =>
  text.slice(0, length).replace(/[\uD800-\uDBFF]$/, "");

/** Without line breaks and without anything that looks like a tag. Entities stay as written. */
export const oneLine = (text: string) => text.replace(/\r\n?|\n/g, " ").replace(/<[^<>]*>/g, "");

/** The text with its line breaks, and with the address of each link in the link's place. */
export function convertToPlain(html: string): string | undefined {
  return orLog("error while parsing the plain text of message", undefined, () => {
    const root = parseHtml(html.replace(/<br\b[^<>]*>/gi, "\n"));
    for (const anchor of root.querySelectorAll("a[href]")) {
      anchor.replaceWith(escapeHtml(anchor.getAttribute("href") ?? ""));
    }
    return getTextfromHTML(root.toString());
  });
}
