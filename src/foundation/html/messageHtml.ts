import { partsWords } from "./elements";
import { splitMarkup } from "./markup";

const FIRST_BREAK = /^[ \t\r]*\n/;

/** Makes tags of the line breaks in the texts of cleaned HTML, but for one where a tag has ended the line. */
export function* breakLines(pieces: Iterable<string>): Generator<string> {
  /** At the start of a line, what stands for its first break. */
  let instead: string | undefined = "";
  for (const written of pieces) {
    const isTag = written[0] === "<";
    const piece: string =
      isTag || instead === undefined ? written : written.replace(FIRST_BREAK, instead);
    if (piece.trim()) {
      // Where the reader does not see the element, a blank still parts the words on its two sides.
      const isNewLine = isTag && partsWords(piece);
      instead = isNewLine ? (piece.startsWith("<pre") ? "" : " ") : undefined;
    }
    let start = 0;
    let end = isTag ? -1 : piece.indexOf("\n");
    for (; end >= 0; end = piece.indexOf("\n", start)) {
      if (end > start) yield piece.slice(start, end);
      yield "<br>";
      start = end + 1;
    }
    if (!start) yield piece;
    else if (start < piece.length) yield piece.slice(start);
  }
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
