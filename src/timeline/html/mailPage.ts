import { cleanAttributes, cleanPieces } from "@/foundation/html/cleanHtml";
import { linkPieces } from "@/foundation/html/linkify";
import { markupPieces, type Piece } from "@/foundation/html/markup";
import { breakLines, tidyTables } from "@/foundation/html/messageHtml";
import { setPicturesAside } from "./inlinePictures";

/** Browsers nest no deeper either. */
const MAX_DEPTH = 500;

/** Pictures are all that a mail may load. */
const POLICY = "default-src 'none'; img-src http: https: data:; style-src 'unsafe-inline'";

/**
 * Mails are made for a desk: what is wider than the phone gives way. A small picture keeps its size, or
 * the words beside it would take all its room.
 */
const BASE_STYLE = `
  body { margin: 8px !important; padding: 0 !important; font: 15px/1.4 system-ui, sans-serif; overflow-wrap: break-word; -webkit-text-size-adjust: 100% }
  table, div { max-width: calc(100vw - 16px) !important; min-width: 0 !important }
  img { height: auto; object-fit: contain }
  img:not([data-small]) { max-width: 100% !important }
  pre { white-space: pre-wrap }
  blockquote { margin-inline: 0; padding-inline-start: 10px; border-inline-start: 2px solid #ccc }`;

const SMALL_PICTURE = /^<img\b[^>]* width="\d\d?"/;

/**
 * The whole mail as a page of its own: with its layout and colours, without anything that runs, and
 * without the pictures that its bubble leaves out, since they would only tell the sender that it was
 * read. Of a text, the lines stay and the addresses become links. A long one takes its time, so it is
 * built in steps.
 */
export function* buildMailPage(mail: string, isText = false): Generator<unknown, string> {
  const { html, putBack } = setPicturesAside(mail);
  const sheets: string[] = [];
  // As in a browser, a later tag of these only adds what the earlier ones lack.
  let ofRoot = "";
  let ofBody = "";
  function* noteHead(): Generator<Piece> {
    let at = 0;
    for (const { text, markup: written = "" } of markupPieces(html)) {
      at += text.length;
      const nearby = html.slice(at, at + NEARBY);
      at += written.length;
      const name = /^<(style|html|body)\b/i.exec(written)?.[1]?.toLowerCase();
      if (name === "style") sheets.push(cleanSheet(written, nearby));
      const markup = withGround(written, () => isLight(nearby));
      if (name === "html") ofRoot += ` ${markup.slice(5, -1)}`;
      if (name === "body") ofBody += ` ${markup.slice(5, -1)}`;
      yield { text, markup };
    }
  }

  let body = "";
  const cleaned = cleanPieces(noteHead(), { deepest: MAX_DEPTH, unseen: "unloaded" });
  for (const piece of tidyTables(isText ? linkPieces(html, breakLines(cleaned)) : cleaned)) {
    body += SMALL_PICTURE.test(piece) ? piece.replace("<img", "<img data-small") : piece;
    yield;
  }
  return [
    `<!DOCTYPE html><html${cleanAttributes(`${ofRoot} dir="auto"`)}><head><meta charset="utf-8">`,
    `<meta http-equiv="Content-Security-Policy" content="${POLICY}">`,
    '<meta name="viewport" content="width=device-width, initial-scale=1">',
    `<style>${BASE_STYLE}</style><style>${sheets.join("\n")}</style></head>`,
    `<body${cleanAttributes(ofBody)}>${putBack(body)}</body></html>`,
  ].join("");
}

const NEARBY = 1000;
const TEXT_COLOR = /(?<![\w-])(?:color|text)\s*[:=]\s*["']?\s*([^;"'>}]+)/i;
const LIGHT = /^(?:white|#[ef]{3}(?![\da-f])|#(?:[ef][\da-f]){3}|rgba?\((?:\s*2[2-5]\d\b,?){3})/i;
const GROUND = /\bbgcolor\s*=|\bbackground-color\s*:/i;
/** Whole, so that a colour beside it stays. */
const PICTURE = /\burl\((?:"[^"]*"|'[^']*'|[^()"']*)\)/gi;
const OLD_PICTURE = /(?<=\s)background\s*=\s*(?:"[^"]*"|'[^']*'|[^\s>]+)/i;
const BEHIND = /\bbackground(?:-image)?\s*:([^;"'}]*)/gi;
/** What such a value may say of a picture. Any other word is a colour. */
const OF_PICTURE =
  /^(?:none|(?:no-)?repeat(?:-[xy])?|round|space|center|top|bottom|left|right|cover|contain|auto|fixed|scroll|local|(?:border|padding|content)-box|initial|inherit|unset|transparent|!?important|[-+.\d][\w.%]*|)$/i;

const hasColor = (value: string) =>
  value.split(/[\s,/]+|(?=!)/).some((word) => !OF_PICTURE.test(word));

const isLight = (text: string) => LIGHT.test(TEXT_COLOR.exec(text)?.[1] ?? "");

const hasGround = (bare: string) =>
  GROUND.test(bare) || [...bare.matchAll(BEHIND)].some(([, value = ""]) => hasColor(value));

/**
 * Pictures behind a text are not loaded, and what else is said of them goes too: it would take away the colour
 * that stands elsewhere. Where the text is light, and nothing else is behind it, a grey stands in for them on
 * which black can be read, too.
 */
function withGround(styled: string, isTextLight: () => boolean): string {
  if (!/\bbackground\b/i.test(styled)) return styled;
  const bare = styled.replace(PICTURE, "none");
  if (bare === styled && !OLD_PICTURE.test(styled)) return styled;
  const needsGrey = !hasGround(bare) && isTextLight();
  const grey = (value: string) =>
    needsGrey ? `background:#767676${/!\s*important/i.exec(value)?.[0] ?? ""}` : "";
  const grounded = bare.replace(BEHIND, (one, value) => (hasColor(value) ? one : grey(value)));
  return needsGrey ? grounded.replace(OLD_PICTURE, 'bgcolor="#767676"') : grounded;
}

/** Where a rule of a sheet says how the text looks: often in the next one, for what stands in the same element. */
function aboutText(rule: string, next = ""): string {
  const element = rule.slice(0, rule.lastIndexOf("{")).trim();
  return next.trim().startsWith(`${element} `) && !hasGround(next) ? `${rule};${next}` : rule;
}

/**
 * A style sheet holds the mail's own layout for phones. Without a "<" it cannot end its element, and
 * without these functions, however they are spelt, it loads nothing.
 */
function cleanSheet(sheet: string, nearby: string): string {
  const isSheetLight = isLight(nearby) && !hasGround(sheet.replace(PICTURE, "none"));
  return sheet
    .replace(/^<[^>]*>|<\/style[^<>]*>$|<!--|-->|</gi, "")
    .replace(/\\(?:[\da-f]{1,6}\s?|[\s\S])/gi, (sign) => (/^\\[^\da-z\s]/i.test(sign) ? sign : " "))
    .replace(PICTURE, "url()")
    .split("}")
    .map((rule, place, rules) =>
      withGround(rule, () => {
        const text = aboutText(rule, rules[place + 1]);
        return TEXT_COLOR.test(text) ? isLight(text) : isSheetLight;
      }),
    )
    .join("}")
    .replace(PICTURE, "none")
    .replace(/\b(?:url|src|image(?:-set)?)\(/gi, "none(");
}
