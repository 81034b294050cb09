/*
 * Covers both directions of the signature's conversion, from the stored text to the editor and
 * back, and the rewriting of older property tokens into ones that can still be filled in.
 */
import { expect, test } from "vitest";
import { getSamplePropertyNode } from "@/foundation/html/olderTokens";
import { parseSignatureContent } from "@/foundation/html/signature";
import { editableSignature, storedSignature } from "./signature";

/**
 * Must equal the wrapper in `signature.ts` to the character, since the code looks for it as plain
 * text. Without arguments it gives an empty paragraph.
 */
const p = (...content: string[]) => `<p style="margin: 0px;">${content.join("")}</p>`;

// Paragraphs side by side also begin and end like a wrapper. They are told apart by depth: with
// the outer tags cut off, the first tag left is a closing one, the depth falls to -1, and a
// wrapper is added.
test.each([
  ["nothing", "", "", p()],
  ["plain words", "Ann", "Ann", p("Ann")],
  ["one line", p("Ann"), "Ann", p("Ann")],
  ["two lines", p("Ann", "Shop"), "AnnShop", p("Ann", "Shop")],
  ["paragraphs side by side", p("Ann") + p("Shop"), p("Ann") + p("Shop"), p(p("Ann"), p("Shop"))],
  [
    "paragraphs that were nested by saves",
    p(p(p("Ann"), p("Shop"))),
    p("Ann") + p("Shop"),
    p(p(p("Ann"), p("Shop"))),
  ],
  ["another app's paragraph", "<p>Ann<br>Shop</p>", "<p>Ann<br>Shop</p>", p("<p>Ann<br>Shop</p>")],
])(
  "%s: what the editor gets, and what an untouched signature is stored as",
  (_, stored, editable, saved) => {
    expect(editableSignature(stored)).toBe(editable);
    expect(storedSignature(stored)).toBe(saved);
    // Opening what was just saved gives the same text again, so repeated saves change nothing for
    // the editor.
    expect(editableSignature(saved)).toBe(editable);
  },
);

test("a cleared signature leaves no empty line", () => {
  expect(storedSignature(p("<br>"))).toBe(p());
});

test("a token of the older form is one that the editor knows", () => {
  const stored = p(getSamplePropertyNode({ propertyName: "agentFirstName" }), " of the shop");
  const editable = editableSignature(stored);
  expect(editable).toMatch(/^<vm-prop [^>]*data-property-name="agentFirstName"[^>]*>%agent/);
  const agent = { operatorName: "Ann Whitlock" };
  expect(parseSignatureContent(editable, agent, undefined)).toBe("Ann of the shop");
});
