import { expect, test } from "vitest";
import { splitMarkup } from "./markup";

test("tells markup from text", () => {
  const html = `a < b <a title="x > y" href='z'>c</a><!-- <b> --><style>p > a {}</style><br>d<e f="`;
  const pieces = splitMarkup(html);
  expect(pieces.filter((_, place) => place % 2 === 0)).toEqual([
    "a < b ",
    "c",
    "",
    "",
    "",
    "d",
    "",
  ]);
  expect(pieces.join("")).toBe(html);
});

test.each([
  ['<a x="<b>" <br>', ['<a x="<b>" ', "<br>", ""]],
  ['<a x="y>z', ["", '<a x="y>', "z"]],
  ["<!-->a<!-- b --!>c", ["", "<!-->", "a", "<!-- b --!>", "c"]],
  ["<STYLE>a</Style >b<style-x>c", ["", "<STYLE>a</Style >", "b", "<style-x>", "c"]],
])("cuts %s", (html, pieces) => {
  expect(splitMarkup(html)).toEqual(pieces);
});

test.each([
  "Tom <tom.hartley@shop.test>, <mailto:tom@shop.test> or <https://shop.test/a>",
  "size <M> or <dark blue>, under <ten dollars",
  "a <3, what<? and <!!! help",
  "price <a lot more than I thought",
  "use <link> here, the <Title> of my <code> is wrong",
  "size <S> not <M>, in <blue-green> or <U><br",
  "size <S or M>, <a bit darker>, to <Main Street 5>, if a<b && c>d",
])("%s is all text", (text) => {
  expect(splitMarkup(text)).toEqual([text]);
});

test.each([
  ['<title>a</title><code>b</code><link rel="icon"><link>', "ab<link>"],
  ["<IncludeTail>a</includetail><s>b</S><s>", "ab<s>"],
  ["the <b>lamp <b><i>hums", "the lamp hums"],
])("a name that is also a word makes a tag where %s ends it or needs no end", (html, text) => {
  const texts = splitMarkup(html).filter((_, place) => place % 2 === 0);
  expect(texts.join("")).toBe(text);
});

test.each(["<o:p>", "<vm-prop a='b'>", "</anything>", "<P/>", '<layer left="2">', "<?xml a?>"])(
  "%s is markup",
  (markup) => {
    expect(splitMarkup(`a${markup}b`)).toEqual(["a", markup, "b"]);
  },
);
