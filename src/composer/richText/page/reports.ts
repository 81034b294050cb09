import type { Delta } from "quill";
import { EMBED } from "../delta";
import type { Dimensions, EditorEvents, Formats, SelectionChange, Source } from "../protocol";
import { documentHtmlJson } from "./documentHtml";
import { page } from "./engine";
import { send, sendText } from "./send";

const { quill } = page;

function report<Event extends keyof EditorEvents>(type: Event, data?: EditorEvents[Event]) {
  send({ type, data });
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

/** Chosen while a word was being composed, for what comes after it. */
export const comingFormats: Formats = {};

export function reportFormats(range = selectionAsItStands()) {
  report("format-change", { formats: { ...quill.getFormat(range), ...comingFormats } });
}

let htmlTimer = 0;

function reportHtmlSoon() {
  htmlTimer ||= window.setTimeout(reportHtml);
}

/** What was typed since it was last reported. The page does so itself once no key waits any more. */
export function reportHtml() {
  if (!htmlTimer) return;
  clearTimeout(htmlTimer);
  htmlTimer = 0;
  // Its text is made as seldom as can be.
  sendText(`{"type":"html-change","data":{"html":${documentHtmlJson()}}}`);
}

function characterBefore({ ops: [first] }: Delta): string {
  const start = typeof first?.retain === "number" ? first.retain : 0;
  return start ? quill.getText(start - 1, 1) || EMBED : "";
}

function reportTextChange(delta: Delta, source: Source) {
  if (!quill.hasFocus()) quill.focus();
  reportFormats();
  report("editor-change", { eventName: "text-change", args: [delta, source] });
  report("dimensions-change", dimensions());
  if (source === "silent") return;
  report("text-change", { delta, before: characterBefore(delta), source });
  reportHtmlSoon();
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
    if (eventName === "text-change") reportTextChange(now, source);
    else reportSelectionChange({ range: now, oldRange: before, source });
  });
  // The engine may hear of a composed word only when the keyboard is done with it.
  quill.root.addEventListener("input", reportHtmlSoon);
  quill.root.addEventListener("blur", () => {
    reportHtml();
    report("blur");
  });
  quill.root.addEventListener("focus", () => report("focus"));
  reportOverScroll();
  setTimeout(() => report("dimensions-change", dimensions()), 250);
  // A picture takes its room after the change that has brought it.
  quill.root.addEventListener("load", () => report("dimensions-change", dimensions()), true);
}
