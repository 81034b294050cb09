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
  ['<a x="<b>" <i>', ['<a x="<b>" ', "<i>", ""]],
  ['<a x="y>z', ["", '<a x="y>', "z"]],
  ["<!-->a<!-- b --!>c", ["", "<!-->", "a", "<!-- b --!>", "c"]],
  ["<STYLE>a</Style >b<style-x>c", ["", "<STYLE>a</Style >", "b", "<style-x>", "c"]],
])("cuts %s", (html, pieces) => {
  expect(splitMarkup(html)).toEqual(pieces);
});
