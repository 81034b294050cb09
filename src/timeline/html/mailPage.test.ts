import { expect, test } from "vitest";
import { workFor } from "@/foundation/workFor";
import { MAILS } from "../../../demo/data/letters";
import { NEWSLETTER } from "../../../demo/data/mails";
import { buildMailPage } from "./mailPage";
import { prepareHtml } from "./prepareHtml";

const mailPage = (mail: string) => workFor(Infinity, buildMailPage(mail)) ?? "";

test("a mail keeps its layout and its style sheets", () => {
  const page = mailPage(
    '<style media="all"><!-- td > p { color: red } --></style><table width="600"><tr><td><br></td><td class="a">b</td></tr></table><br>',
  );
  expect(page).toContain("<style> td > p { color: red } </style></head>");
  expect(page).toContain('<table width="600"><tr><td class="a">b</td></tr></table><br></body>');
});

test("a dark mail stays dark, also where one quotes it", () => {
  const page = mailPage(
    '<html dir="rtl"><body class="a">b<body class="c" bgcolor="#000" style="color:#fff" onload="run()">',
  );
  expect(page).toMatch(/^<!DOCTYPE html><html dir="rtl">/);
  expect(page).toContain('<body class="a" bgcolor="#000" style="color:#fff">');
});

test.each([
  ['<td background="a.jpg" style="color:#fff">', '<td bgcolor="#767676" style="color:#fff">'],
  [
    "<div style='background:url(a.jpg) center'><b style='color: white'>",
    '<div style="background:#767676"><b style="color: white">',
  ],
  ["<style>p{background-image:url('a');color:#FFF}</style>", "p{background:#767676;color:#FFF}"],
  [
    "<style>p{background:#123 url(a) top;color:#FFF}</style>",
    "p{background:#123 none top;color:#FFF}",
  ],
  [
    "<style>a{background-color:red}p{background:url(a);color:#FFF}</style>",
    "p{background:#767676;color:#FFF}",
  ],
  [
    "<style>i{background-color:red}.a{background:url(a)}.a p{color:#FFF}</style>",
    ".a{background:#767676}",
  ],
  ["<style>.a{background:url(a)}i{background:red;color:#FFF}</style>", ".a{}"],
  [
    "<style>.a{background:url(a);color:#FFF}i{background:none;color:#777}</style>",
    "i{background:none;color:#777}",
  ],
  ['<body text="#ffffff" background="a.jpg">', '<body text="#ffffff" bgcolor="#767676">'],
  ['<td background="a.jpg" bgcolor="#123456"><b style="color:#fff">', '<td bgcolor="#123456"><b'],
  ['<div style="background:url(a)"><b style="color:#f00">', '<div style=""><b'],
  [
    '<td bgcolor="#123456" style="background:url(a) top"><b style="color:#fff">',
    '<td bgcolor="#123456" style=""><b',
  ],
  [
    "<td style='background:url(\"a (1);b\") top,url(c) center/cover navy;color:#fff'>",
    '<td style="background:none top,none center/cover navy;color:#fff">',
  ],
])("light text of %s can be read without the picture behind it", (mail, html) => {
  expect(mailPage(`${mail}Tonight`)).toContain(html);
});

test.each(Object.entries(MAILS))("neither page nor bubble of %s tells a spy", (_, mail) => {
  const spy = /(?:src"?[=:]|url\()"?[^"]*spy\.test/;
  expect(mailPage(mail)).not.toMatch(spy);
  expect(JSON.stringify(prepareHtml(mail, "message"))).not.toMatch(spy);
});

test.each([
  "url(a)",
  "URL( a )",
  "u\\72l(a)",
  "u\\72 l(a)",
  "ur\\6\\63 (a)",
  "ur\\l(a)",
  'image-set("a" 1x)',
])("a style sheet loads nothing by %s", (value) => {
  const page = mailPage(`<style>.a\\:b{color:red;background:${value}}</style>`);
  expect(page).toContain(".a\\:b{color:red;");
  expect(page).not.toMatch(/(?:url|image-set)\(|\\\w/i);
});

test("a text keeps its lines, and its addresses become links", () => {
  const page = workFor(Infinity, buildMailPage("Is 2 < 3?\n\nTom <tom@a.test>", true));
  expect(page).toContain(
    '<body>Is 2 &lt; 3?<br><br>Tom &lt;<a href="mailto:tom@a.test">tom@a.test</a>&gt;</body>',
  );
});

test.each([
  ["mail", NEWSLETTER.sent, false],
  ["line", "Write to tom@a.test or to www.a.test. ".repeat(10_000), true],
])("the page of a long %s may be built in steps, with pauses between them", (_, text, isText) => {
  const work = buildMailPage(text, isText);
  let steps = 1;
  let page = workFor(0, work);
  for (; page === undefined; page = workFor(0, work)) steps++;
  expect(steps).toBeGreaterThan(10);
  expect(page).toBe(workFor(Infinity, buildMailPage(text, isText)));
});

test.each([
  "<style></sty<!--le><img src=x onerror=run()></style>",
  "<style></style/x<a><img src=x onerror=run()></style>",
  "<style><</style>/style><script>run()</script>",
  "</body></html><meta http-equiv=refresh content=0><script>run()",
])("%s brings no element that could do something", (html) => {
  const page = mailPage(html);
  expect(page.match(/<\/style/g)).toHaveLength(2);
  expect(page).not.toMatch(/<[^>]*(?:onerror|refresh)|<script/);
});

test("bottomless markup with stray end tags keeps its text, and no more than a browser nests", () => {
  const page = mailPage(`${"<div>".repeat(50_000)}deep${"</i>".repeat(50_000)}`);
  expect(page).toContain(`${"<div>".repeat(500)}deep</div>`);
  expect(page.match(/<div>/g)).toHaveLength(500);
});

test("an inline picture comes back whole and once, and only where it may stand", () => {
  const data = "Ab3+".repeat(5000);
  const picture = `<img src="data:image/png;base64,${data}">`;
  const forged = '<img src="data:image/png;base64,aside-0-">';
  const page = mailPage(`${picture}${forged}<img src="data:image/svg;base64,${data}">`);
  expect(page).toContain(`${picture}${forged}<img></body>`);
});
