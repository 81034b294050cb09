import { partsWords } from "./elements";
import { splitMarkup } from "./markup";

const FIRST_BREAK = /^[ \t\r]*\n/;

/**
 * Makes tags, or what else is asked for, of the line breaks in the texts of cleaned HTML. Where a tag ends the
 * line, the break in the source beside it is none, and neither are those in the blanks between two such tags.
 */
export function* breakLines(pieces: Iterable<string>, lineBreak = "<br>"): Generator<string> {
  /** At the start of a line, what stands for its first break. */
  let instead: string | undefined = " ";
  /** The breaks at the ends of texts since the last words: a tag that ends the line leaves one of them. */
  let held = 0;
  for (const written of pieces) {
    if (written[0] === "<") {
      const endsLine = partsWords(written);
      if (endsLine) held = written.startsWith("<br") ? 0 : Math.min(held, 1);
      if (endsLine || written[1] !== "/") for (; held > 0; held--) yield lineBreak;
      // Where the reader does not see the element, a blank still parts the words on its two sides.
      if (endsLine) instead = written.startsWith("<pre") ? "" : " ";
      yield written;
      continue;
    }
    const words = written.trimEnd().length;
    let text = written;
    if (!words && instead) text = written.replace(/[ \t\r\n]+/g, instead);
    else if (instead !== undefined) text = written.replace(FIRST_BREAK, instead);
    if (words) {
      for (; held > 0; held--) yield lineBreak;
      instead = undefined;
    }
    let start = 0;
    for (let end = text.indexOf("\n"); end >= 0; end = text.indexOf("\n", start)) {
      if (end > start) yield text.slice(start, end);
      start = end + 1;
      if (text.includes("\n", start) || text.slice(start).trim()) yield lineBreak;
      else {
        held++;
        start = text.length;
      }
    }
    if (!start || start < text.length) yield text.slice(start);
  }
  if (held) yield lineBreak;
}

/**
 * Takes line breaks, and cells left empty, out of tables. Each piece is a tag or a text, and an empty one
 * stands for what was taken out, so that whoever stops early can count it.
 */
export function* tidyTables(pieces: Iterable<string>): Generator<string> {
  let openTables = 0;
  let last = "";
  let openCell = "";
  for (const piece of pieces) {
    const tag = /^<(\/?t(?:able|d)|br)\b/i.exec(piece)?.[1]?.toLowerCase();
    if (tag === "table") openTables++;
    if (tag === "/table") openTables = Math.max(0, openTables - 1);
    const isBreak = openTables > 0 && tag === "br";
    if (!piece || (isBreak && /^(?: ?$|<\/?t(?:able|body|[rdh])\b)/i.test(last))) {
      yield "";
      continue;
    }
    if (openCell && tag === "/td") {
      openCell = last = "";
      continue;
    }
    if (openCell) yield openCell;
    // The words on both sides of a break must not become one.
    last = isBreak ? " " : piece;
    openCell = openTables > 0 && tag === "td" ? piece : "";
    if (!openCell) yield last;
  }
  if (openCell) yield openCell;
}

export function cleanTableTagFromHtml(html: string): string {
  let tidy = "";
  for (const piece of tidyTables(splitMarkup(html))) tidy += piece;
  return tidy;
}

/** The HTML of a message as its renderer needs it. */
export function formatHtmlSource(
  isFromAgent: boolean,
  htmlValue: string | null | undefined,
  text?: string | null,
): string {
  let html = (typeof text === "string" ? text : "").replaceAll(
    '<p style="margin: 0px;"><br></p>',
    '<p style="margin-bottom: 14px;"></p>',
  );
  html = splitMarkup(html)
    .map((piece, place) => piece.replace(/\n/g, place % 2 === 0 ? "<br>" : " "))
    .join("");
  for (const tag of ["<html>", "</html>", "<body>", "</body>", "<head>", "</head>"]) {
    html = html.replace(tag, "");
  }
  if (isFromAgent && !htmlValue) {
    const linked = html.replaceAll("<a href=", '<a class="operatorTextLink" href=');
    html = `<div class="operatorText">${linked}</div>`;
  }
  return cleanTableTagFromHtml(html);
}
