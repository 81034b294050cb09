import { cleanHtml } from "@/foundation/html/cleanHtml";
import { splitMarkup } from "@/foundation/html/markup";
import { cleanTableTagFromHtml } from "@/foundation/html/messageHtml";
import { setPicturesAside } from "./inlinePictures";

/** Browsers nest no deeper either. */
const MAX_DEPTH = 500;

/** Pictures are all that a mail may load, also from its style sheets. */
const POLICY = "default-src 'none'; img-src http: https: data:; style-src 'unsafe-inline'";

/** Mails are made for a desk: what is wider than the phone gives way. */
const BASE_STYLE = `
  body { margin: 8px; font: 15px/1.4 system-ui, sans-serif; overflow-wrap: break-word; -webkit-text-size-adjust: 100% }
  table, div { max-width: calc(100vw - 16px) !important; min-width: 0 !important }
  img { max-width: 100% !important; height: auto; object-fit: contain }
  pre { white-space: pre-wrap }
  blockquote { margin-inline: 0; padding-inline-start: 10px; border-inline-start: 2px solid #ccc }`;

/** The whole mail as a page of its own, with its layout and without anything that runs. */
export function mailPage(mail: string): string {
  const { html, putBack } = setPicturesAside(mail);
  const body = putBack(cleanTableTagFromHtml(cleanHtml(html, MAX_DEPTH)));
  return [
    '<!DOCTYPE html><html><head><meta charset="utf-8">',
    `<meta http-equiv="Content-Security-Policy" content="${POLICY}">`,
    '<meta name="viewport" content="width=device-width, initial-scale=1">',
    `<style>${BASE_STYLE}</style><style>${styleSheetsOf(html)}</style></head>`,
    `<body dir="auto">${body}</body></html>`,
  ].join("");
}

/** They hold a mail's own layout for phones. Without a "<" they cannot end their element. */
function styleSheetsOf(html: string): string {
  return splitMarkup(html)
    .filter((piece, place) => place % 2 === 1 && /^<style\b/i.test(piece))
    .map((sheet) => sheet.replace(/^<[^>]*>|<\/style[^<>]*>$|<!--|-->|</gi, ""))
    .join("\n");
}
