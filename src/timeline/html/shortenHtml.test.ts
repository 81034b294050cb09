import { expect, test } from "vitest";
import { shortenHtml } from "./shortenHtml";

const many = (piece: string, count: number) => Array<string>(count).fill(piece);

test.each([
  ["tags and words", many("word ", 900).flatMap((words) => ["<b>", words]), 250],
  ["line breaks", many("<br>", 20_000), 250],
  ["tags without words", many("<td>", 20_000), 800],
])("of too many %s only a screen is kept", (_, pieces, tags) => {
  const { html, isCut } = shortenHtml(pieces);
  expect([isCut, html.match(/<\w/g)?.length]).toEqual([true, tags]);
});

test("a cut leaves no tag open, and no half of an address", () => {
  const text = `${"word ".repeat(1190)}https://shop.test/${"lamps/".repeat(20)}`;
  const { html, isCut } = shortenHtml(["<b>", '<i class="a">', text, "</i>", "</b>"]);
  expect([html.slice(-18), isCut]).toEqual([" word word</i></b>", true]);
});

test("blanks without end are no text", () => {
  const { html, isCut } = shortenHtml([`a${" ".repeat(5000)}b`]);
  expect([html.length, isCut]).toEqual([101, false]);
});

test("what is not too long stays whole, and what is hidden is not read on for ever", () => {
  const pieces = many("<b>", 800);
  expect(shortenHtml(pieces)).toEqual({ html: pieces.join(""), isCut: false });
  function* endless() {
    yield "a";
    for (;;) yield "";
  }
  expect(shortenHtml(endless())).toEqual({ html: "a", isCut: true });
});
