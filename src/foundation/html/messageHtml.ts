import { splitMarkup } from "./markup";

/** Takes line breaks, and cells left empty, out of tables. */
export function cleanTableTagFromHtml(html: string): string {
  const kept: string[] = [];
  let openTables = 0;
  for (const piece of splitMarkup(html)) {
    if (!piece) continue;
    const tag = /^<(\/?table|br|\/td)\b/i.exec(piece)?.[1]?.toLowerCase();
    if (tag === "table") openTables++;
    if (tag === "/table") openTables = Math.max(0, openTables - 1);
    const isInTable = openTables > 0;
    if (isInTable && tag === "br") {
      // The words on both sides of it must not become one.
      if (!/^(?: $|<\/?t(?:able|body|[rdh])\b)/i.test(kept.at(-1) ?? "")) kept.push(" ");
      continue;
    }
    if (isInTable && tag === "/td" && /^<td\b/i.test(kept.at(-1) ?? "")) kept.pop();
    else kept.push(piece);
  }
  return kept.join("");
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
