import type {
  Dimensions,
  EditorBridgeMessage,
  EditorEvents,
  SelectionChange,
  TextChange,
} from "../protocol";
import { documentHtmlJson } from "./documentHtml";
import { page } from "./engine";

const { quill } = page;

function sendText(text: string) {
  if (page.ReactNativeWebView) page.ReactNativeWebView.postMessage(text);
  else console.log(text);
}

export function send(message: EditorBridgeMessage) {
  sendText(JSON.stringify(message));
}

function report<Event extends keyof EditorEvents>(type: Event, data?: EditorEvents[Event]) {
  send({ type, data });
}

/** For the events that carry the whole document, whose text is made as seldom as can be. */
function reportJson(type: keyof EditorEvents, data: string) {
  sendText(`{"type":"${type}","data":${data}}`);
}

export function dimensions(): Dimensions {
  const { scrollWidth, scrollHeight, firstElementChild, lastElementChild } = quill.root;
  const { offsetTop: padding = 0 } = (firstElementChild ?? {}) as Partial<HTMLElement>;
  const { offsetTop = 0, offsetHeight = 0 } = (lastElementChild ?? {}) as Partial<HTMLElement>;
  const contentHeight = offsetTop + offsetHeight + padding;
  return { width: scrollWidth, height: scrollHeight, contentHeight };
}

/** Not `getSelection()`: it updates the selection first, which makes a caret move of every letter. */
export const selectionAsItStands = () =>
  quill.selection.getRange()[0] ?? quill.selection.savedRange;

export function reportFormats(range = selectionAsItStands()) {
  report("format-change", { formats: quill.getFormat(range) });
}

function reportTextChange({ delta, oldDelta, source }: TextChange) {
  const [change, before] = [JSON.stringify(delta), JSON.stringify(oldDelta)];
  if (!quill.hasFocus()) quill.focus();
  reportFormats();
  reportJson(
    "editor-change",
    `{"eventName":"text-change","args":[${change},${before},"${source}"]}`,
  );
  report("dimensions-change", dimensions());
  if (source === "silent") return;
  reportJson("text-change", `{"delta":${change},"oldDelta":${before},"source":"${source}"}`);
  reportJson("html-change", `{"html":${documentHtmlJson()}}`);
}

function reportSelectionChange({ range, oldRange, source }: SelectionChange) {
  if (range) reportFormats(range);
  report("editor-change", { eventName: "selection-change", args: [range, oldRange, source] });
  report("dimensions-change", dimensions());
  if (source !== "silent") report("selection-change", { range, oldRange, source });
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
  quill.on("editor-change", (...[eventName, now, before, source]) => {
    if (eventName === "text-change") reportTextChange({ delta: now, oldDelta: before, source });
    else reportSelectionChange({ range: now, oldRange: before, source });
  });
  quill.root.addEventListener("blur", () => report("blur"));
  quill.root.addEventListener("focus", () => report("focus"));
  reportOverScroll();
  setTimeout(() => report("dimensions-change", dimensions()), 250);
  // A picture takes its room after the change that has brought it.
  quill.root.addEventListener("load", () => report("dimensions-change", dimensions()), true);
}
