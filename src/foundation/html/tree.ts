import { type HTMLElement, parse } from "node-html-parser";

/** The element tree of an HTML text. Tidy HTML comes out of it as it went in. */
export function parseHtml(html: string): HTMLElement {
  return parse(html, {
    comment: true,
    parseNoneClosedTags: true,
    preserveTagNesting: true,
    closeAllByClosing: true,
    // The default list takes "pre" for plain text.
    blockTextElements: {
      script: true,
      style: true,
      textarea: true,
      title: true,
      iframe: true,
      xmp: true,
      noembed: true,
      noframes: true,
    },
  });
}

/** Leaves an element's content in its place. */
export function unwrap(element: HTMLElement): void {
  element.replaceWith(...element.childNodes);
}

/** Does work that may fail on odd HTML; then the message is logged and the fallback stands in. */
export function orLog<T>(message: string, fallback: T, work: () => T): T {
  try {
    return work();
  } catch {
    console.error(message);
    return fallback;
  }
}
