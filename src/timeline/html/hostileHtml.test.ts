/*
 * Guards the readers of HTML against input that makes them slow out of proportion to its length.
 * Each test times all of them on a hard text and compares that with an easier text, so the limits
 * are ratios and do not depend on the machine's speed.
 */
import { expect, test } from "vitest";
import { getTextfromHTML, getTextStart, oneLine } from "@/foundation/html/plainText";
import { workFor } from "@/foundation/workFor";
import { processorTime } from "@/testing/processorTime";
import { buildMailPage } from "./mailPage";
import { prepareHtml } from "./prepareHtml";

const LENGTH = 200_000;
/**
 * repeat drops the fraction: a part of 7 characters is repeated 28,571 times and gives 199,997.
 */
const many = (part: string, length = LENGTH) => part.repeat(length / part.length);

/** Everything that reads a stranger's text: row, copy, bubble and full page. */
const timeOf = (html: string) =>
  processorTime(() => {
    getTextStart(html, 40);
    oneLine(html);
    getTextfromHTML(html);
    prepareHtml(html, "mail");
    for (const isText of [false, true]) workFor(Infinity, buildMailPage(html, isText));
  });

const ordinary = timeOf(many('<p class="a">b <b>c</b></p>'));

/**
 * Split at the blanks, so parts that contain one themselves are added in the list below.
 */
const PARTS = `< <a <!-- <!--x--> <b> <style> <style </style <a=" =' & <![CDATA[ ;base64, <title>`;

test.each([
  ...[...PARTS.split(" "), "<a ", "<a =", "<a x='y' ", "<a b='<c d=\""].map((part) => [
    part,
    many(part),
  ]),
  ["tags in the quotes of what is no tag", `<a${many(' x="<a "')}<`],
  ["end tags that close nothing", many("<b>", LENGTH / 2) + many("</i>", LENGTH / 2)],
  ["attributes", `<p${many(" a=b")}>`],
  ["blanks in a tag", `<p${many(" ", LENGTH / 2)}a=${many(" ", LENGTH / 2)}b>`],
  ["colours", `<p style="a:${many("rgb(")}:">`],
])("a text full of %s takes about as long as another of its size", (_, html) => {
  // The factor leaves room for noise and dearer markup, while work that grows with the square of
  // the length goes far beyond it.
  expect(timeOf(html)).toBeLessThan(8 * ordinary);
});

test("long numbers in styles take about as long as long words", () => {
  const timeWith = (sign: string) =>
    timeOf(many(`<p style="margin:${many(sign, 780)}x">a</p>`, 3 * LENGTH));
  expect(timeWith("1")).toBeLessThan(4 * timeWith("a"));
});

test("names in every spelling take about as long as in one", () => {
  // Doubles the list with each letter: "address" has 128 spellings, and the five names have 896
  // together.
  const spellingsOf = (word: string) =>
    [...word].reduce(
      (starts, letter) => starts.flatMap((start) => [start + letter, start + letter.toUpperCase()]),
      [""],
    );
  const names = ["template", "progress", "address", "details", "summary"].flatMap(spellingsOf);
  const tags = names.map((name) => `<${name}>`).join("");
  const timeWith = (start: string) => timeOf(start + many("</", 3 * LENGTH));
  // Both texts have equally many tags and characters; they differ only in how many distinct names
  // occur.
  expect(timeWith(tags)).toBeLessThan(4 * timeWith(tags.toLowerCase()));
});
