import { TextNode } from "node-html-parser";
import { escapeHtml } from "./cleanHtml";
import { splitMarkup } from "./markup";
import { orLog, parseHtml } from "./tree";

/** The text of an HTML text. Lists call it for every row, so it builds no tree. */
export function getTextfromHTML(html: string | null | undefined): string {
  if (typeof html !== "string") return "";
  return splitMarkup(html)
    .filter((_, place) => place % 2 === 0)
    .map((text) => (text.includes("&") ? new TextNode(text).text : text))
    .join("");
}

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
