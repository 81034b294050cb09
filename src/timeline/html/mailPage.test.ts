import { expect, test } from "vitest";
import { mailPage } from "./mailPage";

test("a mail keeps its layout and its style sheets", () => {
  const page = mailPage(
    '<style media="all"><!-- td > p { color: red } --></style><table width="600"><tr><td><br></td><td class="a">b</td></tr></table><br>',
  );
  expect(page).toContain("<style> td > p { color: red } </style></head>");
  expect(page).toContain('<table width="600"><tr><td class="a">b</td></tr></table><br></body>');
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
