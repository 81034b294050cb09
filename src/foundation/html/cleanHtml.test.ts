/*
 * Holds cleanHtml to exact output strings: markup that must come through unchanged, markup that
 * must lose parts, and loosely written markup that must be put in order. Further tests cover the
 * two options, the depth limit and the treatment of hidden content, and the behaviour on very
 * large input. The last test reads escaped text back with a separate parser, so that escapeHtml is
 * not measured by its own code.
 */
import { parse } from "node-html-parser";
import { expect, test } from "vitest";
import { cleanHtml, escapeHtml } from "./cleanHtml";

// Since the result is written anew, coming out identical means that attribute order, escaping and
// style text all survive the trip.
test.each([
  "Tom &amp; Jerry<br>met <b>today</b>",
  '<p style="margin: 0px;color:rgb(1, 2, 3)">a <i>b</i></p><ul><li>c</li></ul>',
  '<a href="https://shop.test/?a=1&amp;b=2" target="_blank">shop</a>',
  '<img src="data:image/png;base64,AAAA" width="15">',
  '<ol type="a"><li value="4">d</li></ol>',
  '<p style="background:linear-gradient(#fff,rgb(1,2,3))" hidden="">a</p>',
  '<vm-prop data-type="text" data-property-name="firstName" class="vm-inserted-property">%a%</vm-prop>',
])("keeps %s", (html) => {
  expect(cleanHtml(html)).toBe(html);
});

// Addresses are judged after their references are decoded: "java&#115;cript&colon;alert(1)"
// becomes "javascript:alert(1)", so the href goes while the link and its text stay. In styles,
// plain url() calls are cut out first, then any declaration with a remaining bracket, backslash or
// second colon is dropped. That is why "#000 url(//evil.test) top" keeps its colour and two
// blanks, but "ururl(a)l(//evil.test)" leaves an empty style.
test.each([
  ["<ScRiPt>alert(1)</sCrIpT>x", "x"],
  ["<script>alert(1)", ""],
  ["<scr<script></script>ipt>alert(1)</script>x", "&lt;script&gt;alert(1)x"],
  ['<iframe src="https://evil.test">x</iframe>', ""],
  ['<iframe srcdoc="<script>alert(1)</script>"></iframe>x', "x"],
  ["<svg onload=alert(1)><a xlink:href=javascript:alert(1)>x</a></svg>", ""],
  ["<math><mtext><style><img src=x onerror=alert(1)></style></math>", ""],
  ["<style>@import 'https://evil.test'</style>x", "x"],
  ["<b ONCLICK=alert(1) onmouseover='x'>x</b>", "<b>x</b>"],
  ['<img src=x onerror="alert(1)">', '<img src="x">'],
  ["<img/src=x/onerror=alert(1)>", "&lt;img/src=x/onerror=alert(1)&gt;"],
  ["<a href=JavaScript:alert(1)>x</a>", "<a>x</a>"],
  ["<a href=' java\n\tscript:alert(1)'>x</a>", "<a>x</a>"],
  ["<a href='\u0001javascript:alert(1)'>x</a>", "<a>x</a>"],
  ["<a href='java&#115;cript&colon;alert(1)'>x</a>", "<a>x</a>"],
  ["<a href='java&Tab;script&#58alert(1)'>x</a>", "<a>x</a>"],
  ["<a href='vbscript:x'>x</a>", "<a>x</a>"],
  ["<a href='data:text/html,<script>alert(1)</script>'>x</a>", "<a>x</a>"],
  ["<a href='data:image/png;base64,AAAA'>x</a>", "<a>x</a>"],
  ["<img src='data:image/svg+xml,<svg onload=alert(1)>'>", "<img>"],
  ["<p style='color:red;background:url(javascript:alert(1))'>x</p>", '<p style="color:red">x</p>'],
  ["<p style='width:expression(alert(1))'>x</p>", '<p style="">x</p>'],
  ["<p style='background:\\75rl(//evil.test)'>x</p>", '<p style="">x</p>'],
  ["<p style='background:u/**/rl(//evil.test)'>x</p>", '<p style="">x</p>'],
  [
    "<p style='background:#000 url(//evil.test) top'>x</p>",
    '<p style="background:#000  top">x</p>',
  ],
  ["<p style='background:ururl(a)l(//evil.test)'>x</p>", '<p style="">x</p>'],
  ["<meta http-equiv=refresh content='0;url=https://evil.test'>x", "x"],
  ["<base href='https://evil.test'><link rel=stylesheet href=x>x", "x"],
  [
    "<form action='https://evil.test'><button formaction='javascript:alert(1)'><b>x</b></button></form>",
    "<b>x</b>",
  ],
  ["<object data=x><embed src=x></object><embed src=x>", ""],
  [
    '<a title="><script>alert(1)</script>">x</a>',
    '<a title="&gt;&lt;script&gt;alert(1)&lt;/script&gt;">x</a>',
  ],
  ["<noscript><p title='</noscript><img src=x onerror=alert(1)>'></noscript>", ""],
  ["<textarea><script>alert(1)</script></textarea>", "&lt;script&gt;alert(1)&lt;/script&gt;"],
  ["</td></tr></table>x<b>y", "x<b>y</b>"],
  ["<!--><img src=x onerror=alert(1)>-->", '<img src="x">--&gt;'],
])("makes %s harmless", (html, cleaned) => {
  expect(cleanHtml(html)).toBe(cleaned);
  // A second cleaning must change nothing. This holds because references in text are left as
  // written, so "&lt;" does not turn into "&amp;lt;".
  expect(cleanHtml(cleaned)).toBe(cleaned);
});

test.each([
  ["<https://shop.test> for <ten", "&lt;https://shop.test&gt; for &lt;ten"],
  ['<a href="?a=1&copy=2" HREF="b">x', '<a href="?a=1&amp;copy=2">x</a>'],
  ["<p/>a<svg />b<a href=/c/>d", '<p></p>ab<a href="/c/">d</a>'],
  ["<!doctype html><title>a</p><b></title><o:p>b</o:p>", "b"],
  ["<ul><li><p>a</p><b>b</b></li></ul>", "<ul><li>a<br>b</li></ul>"],
  ["<p>a<p>b<p>c</br>d", "<p>a</p><p>b</p><p>c<br>d</p>"],
  ["<ul><li>a<li><p>b<li>c</ul>", "<ul><li>a</li><li>b<br></li><li>c</li></ul>"],
  ["<tr><td>1<td>2<tr><th>3", "<tr><td>1</td><td>2</td></tr><tr><th>3</th></tr>"],
  ["<ul><li>a<address>b</address></li></ul>", "<ul><li>a<br>b<br></li></ul>"],
])("reads %s, two elements deep", (html, cleaned) => {
  // At this depth a third element loses its tags but not its text. In the list with "a" and "b",
  // ul and li use up the two levels, so the paragraph inside is dropped and a line break keeps the
  // two words apart.
  expect(cleanHtml(html, { deepest: 2 })).toBe(cleaned);
});

// Combinations matter: a maximum height of 0 hides only together with hidden overflow, and opacity
// only at 0, not at 0.5.
test.each([
  ['<p style="display: none !important">', "hidden"],
  ['<p style="VISIBILITY:hidden">', "hidden"],
  ['<p style="max-height:0px;overflow:hidden">', "hidden"],
  ['<p style="opacity:0">', "hidden"],
  ['<p hidden="">', "hidden"],
  ['<p style="max-height:0">', "shown"],
  ['<p style="font-size:0;opacity:0.5">', "shown"],
])("what %s holds is %s", (start, state) => {
  const html = `${start}a<img src="b"></p>`;
  const isHidden = state === "hidden";
  // Without the option, hidden content stays as it is, picture address included.
  expect(cleanHtml(html)).toBe(html);
  expect(cleanHtml(html, { unseen: "removed" })).toBe(isHidden ? "" : html);
  // Unloading takes only the src from the picture; the hidden element and its text remain.
  expect(cleanHtml(html, { unseen: "unloaded" })).toBe(isHidden ? `${start}a<img></p>` : html);
});

// A picture has no content to hide, so its own size decides, given by attributes or by style. One
// side can be enough, as with height 0.
test.each(['width="1" height="1"', 'height="0"', 'style="width:1px !important"'])(
  "a picture with %s is none to look at",
  (size) => {
    expect(cleanHtml(`<img src="a" ${size}>b`, { unseen: "removed" })).toBe("b");
    expect(cleanHtml(`<img src="a" ${size}>b`, { unseen: "unloaded" })).toBe(`<img ${size}>b`);
  },
);

// The page's html element is turned into a div because it has a direction; its language is lost.
// The body has none, so its tags go together with the background colour.
test("of a mail's own page its direction stays", () => {
  const html = '<html dir="rtl" lang="ar"><body bgcolor="#000000">a</body></html>b';
  expect(cleanHtml(html)).toBe('<div dir="rtl">a</div>b');
});

// A table counts its open elements separately. The stray end tag finds no open div inside the
// table and is passed over; otherwise it would close cell, row and table on its way to the outer
// div.
test("an end tag too many does not break the table that it stands in", () => {
  const table = (stray: string) =>
    `<div><table><tr><td>a${stray}</td><td>b</td></tr></table></div>c`;
  expect(cleanHtml(table("</div>"))).toBe(table(""));
});

// Open elements are held in an array and not in nested calls, so the depth of the input does not
// use up the call stack.
test("survives deep nesting and long lists", () => {
  expect(cleanHtml("a<br>".repeat(130_000))).toHaveLength(5 * 130_000);
  // Each start tag of three characters gets an end tag of four when the input ends, which makes
  // seven per element, plus the one letter.
  expect(cleanHtml(`${"<b>".repeat(20_000)}a`)).toHaveLength(7 * 20_000 + 1);
});

test("escaped text is the same text again, in content and in attributes", () => {
  // Contains both kinds of quotes and an already written reference, whose ampersand has to be
  // escaped once more to come back as "&amp;" and not as "&".
  const text = `<b title="x">Tom & 'Jerry'</b> &amp;`;
  const element = parse(`<i title="${escapeHtml(text)}">${escapeHtml(text)}</i>`).firstElementChild;
  expect(element?.textContent).toBe(text);
  expect(element?.getAttribute("title")).toBe(text);
});
