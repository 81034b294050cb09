/*
 * Feeds both token forms through parsePropertyTagsV2 and checks what the resolver is asked and
 * what ends up in the HTML. The two builders below make one token each, and a small table of
 * values stands behind the shared resolver. Covered are values with markup, missing values, nested
 * tokens and a resolver that throws.
 */
import { expect, test, vi } from "vitest";
import { escapeHtml } from "./cleanHtml";
import { parsePropertyTagsV2 } from "./propertyTokens";

const element = (name: string) =>
  `<vm-prop data-type="text" data-property-name="${name}" data-property-category="person" class="vm-inserted-property">\u200b<span>%${name}%</span>\u200b</vm-prop>`;
/**
 * The category differs from that of the other form, so the recorded calls tell which of two tokens
 * named "a" was asked for.
 */
const span = (name: string) =>
  `<span data-at-embedded="" data-at-name="property" contenteditable="false"><span class="vm-inserted-property" data-type="text" data-property-name="${name}" data-property-category="order">%${name}%</span></span>`;

/**
 * The script entry is a value that cleaning empties, so it has to end up like a name that is not
 * in the table.
 */
const values: Record<string, string> = {
  firstName: "<b>Zoë</b>",
  orderShippingSummary: "by <i>post</i>",
  script: "<script>alert(1)</script>",
};
const resolve = (name: string) => values[name];

test("asks for the tokens of both forms, in their order", () => {
  const asked = vi.fn((name: string) => name);
  // Only the tag name is changed by this, as "vm-prop" occurs nowhere else in the token.
  const upperCase = element("b").replaceAll("vm-prop", "VM-PROP");
  const html = `<p>${element("a")}, ${span("a")}</p><p>${upperCase}!</p>`;
  expect(parsePropertyTagsV2(html, asked)).toBe("<p>a, a</p><p>b!</p>");
  expect(asked.mock.calls).toEqual([
    ["a", "text", "person"],
    ["a", "text", "order"],
    ["b", "text", "person"],
  ]);
});

// The order summary gets its paragraph only when no element is asked for; inside the "em" it
// stands bare.
test.each([
  ["markup", element("firstName"), {}, "<b>Zoë</b>"],
  ["an order summary", element("orderShippingSummary"), {}, "<p>by <i>post</i></p>"],
  [
    "an element of its own",
    element("orderShippingSummary") + span("firstName"),
    { renderAsHTML: true, tagName: "em", tagAttributes: [{ name: "title", value: 'a "b"' }] },
    '<em title="a &quot;b&quot;">by <i>post</i></em><em title="a &quot;b&quot;"><b>Zoë</b></em>',
  ],
])("puts in %s", (_, html, options, result) => {
  expect(parsePropertyTagsV2(html, resolve, options)).toBe(result);
});

// The mark goes on the outer element of either form, which is why the pattern looks at the first
// tag after "Hi".
test.each([element, span])("keeps a token without a value as it is, or marks it", (token) => {
  for (const name of ["lastName", "script"]) {
    const html = `<div><b>Hi ${token(name)}</b></div>`;
    expect(parsePropertyTagsV2(html, resolve)).toBe(html);
    const marked = parsePropertyTagsV2(html, resolve, { showPropertyAsError: true });
    expect(marked).toMatch(/<b>Hi <(vm-prop|span)[^>]* class="[^"]*vm-error-property"/);
    expect(marked).toContain(`%${name}%`);
  }
});

test("leaves a span token alone whose first child is no element", () => {
  const html = `<span data-at-name="property"> ${span("x")}</span>`.replaceAll(
    "%x%",
    "%firstName%",
  );
  // The outer span begins with a blank, so it is skipped before the resolver is reached. The one
  // call comes from the token inside it.
  const asked = vi.fn(() => undefined);
  expect(parsePropertyTagsV2(html, asked, { showPropertyAsError: true })).toMatch(
    /^<span data-at-name="property"> <span/,
  );
  expect(asked).toHaveBeenCalledOnce();
});

test("shows an escaped name as it was typed, and a zero as a value", () => {
  const name = '<img src=x> & "Co"';
  expect(parsePropertyTagsV2(element("a"), () => escapeHtml(name))).toBe(
    "&lt;img src=x&gt; &amp; &quot;Co&quot;",
  );
  // The number becomes the text "0" before it is tested for being empty, so it counts as a value.
  expect(parsePropertyTagsV2(element("a"), () => 0)).toBe("0");
});

test("passes on a failure of the resolver", () => {
  const fail = () => {
    throw new Error("no values");
  };
  expect(() => parsePropertyTagsV2(element("a"), fail)).toThrow("no values");
});
