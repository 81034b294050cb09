/*
 * Pins down three ways of reading text out of HTML: all of it, with line breaks and link addresses
 * kept, and only its first characters. Many rows are damaged or extreme input, where a tag is cut
 * off or a comment never closes.
 */
import { expect, test } from "vitest";
import { convertToPlain, getTextfromHTML, getTextStart } from "./plainText";

test.each([
  ["<p>Tom &amp; J&eacute;r&ocirc;me</p>", "Tom & Jérôme"],
  ['<p style="margin: 0px;"><br></p>', ""],
  ["<pre> a <b>b</b></pre>", " a b"],
  ["<a title=\"a > b\" href='x'>it's</a> <P>here", "it's here"],
  [
    "<!doctype html><style>p { color: red }</style><!-- <b>no</b> -->Hi<script>if (a<b) x()</script>",
    "Hi",
  ],
  ["2 <3 & 4 > 1", "2 <3 & 4 > 1"],
  ['Cut off at <a href="https://shop.te', "Cut off at "],
  ["shown<!-- never closed <b>x</b>", "shown"],
  ["", ""],
  [undefined, ""],
])("reads the text of %s", (html, text) => {
  expect(getTextfromHTML(html)).toBe(text);
});

test("keeps line breaks and the addresses of links", () => {
  const html =
    '<p>Hi<BR class="x">see <a href="https://shop.test/?a=1&amp;b=2">our <b>shop</b></a></p>';
  expect(convertToPlain(html)).toBe("Hi\nsee https://shop.test/?a=1&b=2");
  expect(convertToPlain("")).toBe("");
});

// With a limit of 6, the emoji's two code units are split after "Hello", so its half is dropped.
// The 60,000 comments take 480,000 characters, which puts the text behind them past the 100,000
// that are read.
test.each([
  ["\n <p>&nbsp;</p> <b>Tom</b> &amp; Jerry", "Tom & "],
  [`${" ".repeat(5000)}${"&eacute;".repeat(5000)}`, "éééééé"],
  ["<p>Hi,</p><p>Tom</p>", "Hi, To"],
  ["Hi,<br>\n<b>T</b>om", "Hi,\nTo"],
  ["Hello😀", "Hello"],
  [`<p>Hi,${"&#847;&zwnj;&nbsp;".repeat(50)}</p>Tom`, "Hi, To"],
  [`<style>${"p{}".repeat(20_000)}</style>Hi`, "Hi"],
  [`${"<!--x-->".repeat(60_000)}too far down to be looked for`, ""],
  [undefined, ""],
])("reads the start of text %#", (html, start) => {
  expect(getTextStart(html, 6)).toBe(start);
});
