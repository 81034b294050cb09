import { linePieces } from "./lines";
import { splitMarkup } from "./markup";

/** Makes tags of the line breaks in the texts of cleaned HTML. */
export function* breakLines(pieces: Iterable<string>): Generator<string> {
  for (const piece of pieces) {
    let start = 0;
    let end = piece[0] === "<" ? -1 : piece.indexOf("\n");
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
  const source = (typeof text === "string" ? text : "").replaceAll(
    '<p style="margin: 0px;"><br></p>',
    '<p style="margin-bottom: 14px;"></p>',
  );
  let html = "";
  for (const { text: words, markup = "" } of linePieces(source))
    html += words.replace(/\n/g, "<br>") + markup.replace(/\n/g, " ");
  for (const tag of ["<html>", "</html>", "<body>", "</body>", "<head>", "</head>"]) {
    html = html.replace(tag, "");
  }
  if (isFromAgent && !htmlValue) {
    const linked = html.replaceAll("<a href=", '<a class="operatorTextLink" href=');
    html = `<div class="operatorText">${linked}</div>`;
  }
  return cleanTableTagFromHtml(html);
}
