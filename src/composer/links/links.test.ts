/*
 * Runs the link helpers on one small document and compares their results literally: the stretch a
 * caret or selection opens, the operations that set, rename or remove a link, and the addresses
 * that typed text leads to.
 */
import { expect, test } from "vitest";
import { hrefOf, linkTarget, withLink, withoutLink } from "./links";

const link = "https://shop.test/";
/** "See our new shop today", in which "new shop" is a link. */
const document = {
  ops: [
    { insert: "See " },
    { insert: "our ", attributes: { bold: true } },
    { insert: "new", attributes: { link, italic: true } },
    { insert: " shop", attributes: { link } },
    { insert: " today\n" },
  ],
};
/**
 * The link covers 8 up to 16, behind “See our ” and in front of “ today”.
 */
const at = (index: number, length = 0) => linkTarget(document, { index, length });

// A caret at 16 still counts as on the link, but a selection that begins there does not. One
// selected character at 9 widens to all eight.
test.each([
  [0, 7, "See our", ""],
  [2, 0, "", ""],
  [8, 0, "new shop", link],
  [13, 0, "new shop", link],
  [16, 0, "new shop", link],
  [9, 1, "new shop", link],
  [16, 6, " today", ""],
])("from %i over %i the dialog opens on “%s”", (index, length, text, url) => {
  expect(at(index, length)).toMatchObject({ text, url });
});

test("the text stays as it is, with its formats, unless it gets another name", () => {
  const href = "tel:1";
  expect(withLink(at(0, 7), "See our", href)).toEqual([
    { retain: 7, attributes: { link: { href } } },
  ]);
  // The new name takes its italic from the “n” at 8. The formats which that character lacks come
  // out undefined, which toEqual ignores.
  expect(withLink(at(10), "store", href)).toEqual([
    { retain: 8 },
    { insert: "store", attributes: { italic: true, link: { href } } },
    { delete: 8 },
  ]);
  expect(withLink(at(0), "", href)).toEqual([{ insert: href, attributes: { link: { href } } }]);
  expect(withoutLink(at(10))).toEqual([{ retain: 8 }, { retain: 8, attributes: { link: null } }]);
});

test.each([
  ["shop.test/help ", "http://shop.test/help"],
  ["shop.test:8080", "http://shop.test:8080"],
  ["shop.test/http-status", "http://shop.test/http-status"],
  [link, link],
  ["mailto:help@shop.test", "mailto:help@shop.test"],
  ["javascript:fetch('http://evil.test')", undefined],
  ["data:text/html,http", undefined],
  [" ", undefined],
])("“%s” links to %s", (typed, href) => {
  expect(hrefOf(typed)).toBe(href);
});
