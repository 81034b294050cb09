import { HTMLElement } from "node-html-parser";

/**
 * The text with its character references read as in an attribute, where "?size=2&copy=3" holds none:
 * customers write such addresses in their messages too.
 */
export function decodeReferences(text: string): string {
  if (!text.includes("&")) return text;
  const quoted = `v="${text.replaceAll('"', "&quot;")}"`;
  return new HTMLElement("a", {}, quoted).getAttribute("v") ?? "";
}
