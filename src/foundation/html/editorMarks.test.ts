import { expect, test } from "vitest";
import {
  getInnerContnetForValue,
  removeHighlightFromTextBox,
  removeInnerSpanFromPropertyTag,
  replaceCommandHtml,
} from "./editorMarks";

test.each([
  [
    removeInnerSpanFromPropertyTag,
    "<vm-prop a='1'> <span>%a &lt; b%</span> </vm-prop>",
    "<vm-prop a='1'>%a &lt; b%</vm-prop>",
  ],
  [
    removeHighlightFromTextBox,
    '<span class="x vm-fade-away-highlight">a<b>b</b></span><span>c</span>',
    "a<b>b</b><span>c</span>",
  ],
  [getInnerContnetForValue, "<p>a<b>b</b></p><p>c</p>", "a<b>b</b><p>c</p>"],
  [getInnerContnetForValue, "a<b>", "a<b>"],
  [
    (html: string) => replaceCommandHtml(html, "/hi"),
    '<p><span data-at-name="canned">/hi</span> a</p>',
    "<p>r-e-p-l-a-c-e-r- a</p>",
  ],
  [
    (html: string) => replaceCommandHtml(html, ""),
    '<span data-at-name="canned">',
    '<span data-at-name="canned">',
  ],
])("%o takes its marks out", (clean, html, cleaned) => {
  expect(clean(html)).toBe(cleaned);
  expect(clean("")).toBe("");
});
