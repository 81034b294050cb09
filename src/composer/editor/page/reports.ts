/*
 * Turns the engine's events into JSON messages for the app around the page. `startReports`
 * attaches the listeners, and what they report ends in `send`, which posts to the web view or,
 * without one, logs to the console. One change by the user sends several messages in turn: the
 * formats, the raw change and the dimensions, then the delta and the HTML.
 */
import type { Dimensions, EditorBridgeMessage, EditorChange, EditorEvents } from "../protocol";
import { documentHtml } from "./documentHtml";
import { page } from "./engine";

const { quill } = page;

export function send(message: EditorBridgeMessage) {
  const text = JSON.stringify(message);
  if (page.ReactNativeWebView) page.ReactNativeWebView.postMessage(text);
  else console.log(text);
}

function report<Event extends keyof EditorEvents>(type: Event, data?: EditorEvents[Event]) {
  send({ type, data });
}

/**
 * The first child's offset counts as padding and is added below as well: an offset of 12 and a
 * last child at 100 that is 20 high make 132. Without children the sum is 0.
 */
export function dimensions(): Dimensions {
  const { scrollWidth, scrollHeight, firstElementChild, lastElementChild } = quill.root;
  const { offsetTop: padding = 0 } = (firstElementChild ?? {}) as Partial<HTMLElement>;
  const { offsetTop = 0, offsetHeight = 0 } = (lastElementChild ?? {}) as Partial<HTMLElement>;
  const contentHeight = offsetTop + offsetHeight + padding;
  return { width: scrollWidth, height: scrollHeight, contentHeight };
}

export function reportFormats() {
  // Not `getFormat()`: it updates the selection first, which makes a caret move of every letter.
  const range = quill.selection.getRange()[0] ?? quill.selection.savedRange;
  report("format-change", { formats: quill.getFormat(range) });
}

function reportChange(change: EditorChange) {
  if (change.eventName === "text-change" && !quill.hasFocus()) quill.focus();
  // A lost selection comes as null: the formats reported last then stay in force.
  if (change.args[0]) reportFormats();
  report("editor-change", change);
  report("dimensions-change", dimensions());
}

function reportOverScroll() {
  let startY = 0;
  const passive = { passive: true };
  const fingerY = ({ touches }: TouchEvent) => touches[0]?.pageY ?? 0;
  quill.container.addEventListener(
    "touchstart",
    (event) => {
      startY = fingerY(event);
    },
    passive,
  );
  // Each move below the starting point reports again: from 200, a move to 230 does and one to 180
  // does not.
  quill.container.addEventListener(
    "touchmove",
    (event) => {
      // Below zero while iOS lets the text bounce.
      if (quill.root.scrollTop <= 0 && fingerY(event) > startY) report("over-scroll");
    },
    passive,
  );
}

export function startReports() {
  quill.on("editor-change", (eventName, ...args) =>
    reportChange({ eventName, args } as EditorChange),
  );
  // The engine's silent changes do not come here, only to `editor-change`.
  quill.on("text-change", (delta, oldDelta, source) => {
    report("text-change", { delta, oldDelta, source });
    report("html-change", { html: documentHtml(quill.root) });
  });
  quill.on("selection-change", (range, oldRange, source) =>
    report("selection-change", { range, oldRange, source }),
  );
  quill.root.addEventListener("blur", () => report("blur"));
  quill.root.addEventListener("focus", () => report("focus"));
  reportOverScroll();
  setTimeout(() => report("dimensions-change", dimensions()), 250);
}
