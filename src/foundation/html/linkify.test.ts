import { expect, test } from "vitest";
import { processorTime } from "@/testing/processorTime";
import { linkify } from "./linkify";

const link = (address: string, href = address) =>
  `<a href="${href}" target="_blank">${address}</a>`;
const shop = link("www.shop.test", "http://www.shop.test");
const mail = (address: string) => `<a href="mailto:${address}">${address}</a>`;

test.each([
  ["see www.shop.test for more", `see ${shop} for more`],
  ["www.shop.test<br>thanks", `${shop}<br>thanks`],
  ["<p>(on www.shop.test).</p>", `<p>(on ${shop}).</p>`],
  ["HTTPS://shop.test/a?b=1&amp;c=2, ok", `${link("HTTPS://shop.test/a?b=1&amp;c=2")}, ok`],
  [
    "https://shop.test&nbsp;and &lt;www.shop.test&gt;",
    `${link("https://shop.test")}\u00a0and &lt;${shop}&gt;`,
  ],
  ["write to jo.doe@shop.test", `write to ${mail("jo.doe@shop.test")}`],
  [
    "https://shop.test/?to=www.a.test&from=jo@shop.test jo@shop.test",
    `${link("https://shop.test/?to=www.a.test&amp;from=jo@shop.test")} ${mail("jo@shop.test")}`,
  ],
  ["Tom <tom.hartley@a.test>", `Tom &lt;${mail("tom.hartley@a.test")}&gt;`],
  [
    "john+shop@mail.test, j&uuml;rgen@größe.de.",
    `${mail("john+shop@mail.test")}, ${mail("jürgen@größe.de")}.`,
  ],
  ["(https://shop.test/produkte/größe/rot)", `(${link("https://shop.test/produkte/größe/rot")})`],
  [
    "https://shop.test/Red_(colour)?a&copy=2!",
    `${link("https://shop.test/Red_(colour)?a&amp;copy=2")}!`,
  ],
  [
    "请看https://shop.test/a，mei@a.test。",
    `请看${link("https://shop.test/a")}，${mail("mei@a.test")}。`,
  ],
  ["...'jo.o'brien@a.test'", `...&#39;${mail("jo.o&#39;brien@a.test")}&#39;`],
  [
    "a=jo@a.test, tom&amp;jo@a.test, jo@a.test_x, ...@a.test",
    "a=jo@a.test, tom&amp;jo@a.test, jo@a.test_x, ...@a.test",
  ],
  ['<b title="www.shop.test">x</b>', '<b title="www.shop.test">x</b>'],
  [
    '<a class="x" href="https://shop.test"><b>www.shop.test</b></a> www.shop.test',
    `<a class="x" href="https://shop.test"><b>www.shop.test</b></a> ${shop}`,
  ],
  ['www.shop.test"onclick="alert(1)', `${shop}&quot;onclick=&quot;alert(1)`],
  ["<img src=x> www.shop.test", "<img src=x> www.shop.test"],
  ['<a href="x">x</a> www.shop.test', '<a href="x">x</a> www.shop.test'],
  ["and/or 2 < 3 @ home", "and/or 2 < 3 @ home"],
  [undefined, ""],
])("links the addresses in %s", (html, linked) => {
  expect(linkify(html)).toBe(linked);
});

test.each(["a", "a@", "www.", "www.(", "http://", "a.", "@a"])(
  "takes no time for a text full of %s",
  (part) => {
    expect(processorTime(() => linkify(`${part.repeat(50_000)} a@`))).toBeLessThan(1000);
  },
);
