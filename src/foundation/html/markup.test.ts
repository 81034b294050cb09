import { expect, test } from "vitest";
import { processorTime } from "@/testing/processorTime";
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
  "<",
  "<a",
  "<a ",
  "<!--",
  "<b>",
  "<style>",
  "<style",
  "</style",
  '<a="',
  "= '",
  "<a =",
  "<a x='y' ",
  "<a b='<c d=\"",
  "&",
])("takes no time for a text full of %s", (part) => {
  const html = part.repeat(50_000);
  expect(processorTime(() => expect(splitMarkup(html).join("")).toBe(html))).toBeLessThan(1000);
});
