/*
 * Compares the encoder with Node's Buffer and decodes its results again, with and without padding.
 */
import { expect, test } from "vitest";
import { base64 } from "./base64";

/**
 * 256 bytes leave one over after groups of three, and the added "x" makes it two, so both lengths
 * of padding occur.
 */
const allBytes = Array.from({ length: 256 }, (_, code) => String.fromCharCode(code)).join("");

test.each(["", "M", "Ma", "Man", allBytes, `${allBytes}x`])(
  "encodes bytes as everybody does",
  (text) => {
    const encoded = base64.btoa(text);
    expect(encoded).toBe(Buffer.from(text, "latin1").toString("base64"));
    expect(base64.atob(encoded)).toBe(text);
    expect(base64.atob(encoded.replace(/=/g, ""))).toBe(text);
  },
);

test("skips stray characters while decoding", () => {
  // Without the blank, the line break, "-" and "_" this is TWFuTWFu.
  expect(base64.atob("TW Fu\n-TWF_u")).toBe("ManMan");
});

test("refuses what it cannot encode or decode", () => {
  expect(() => base64.btoa("€")).toThrow("outside of the Latin1 range");
  expect(() => base64.atob("TWFuT")).toThrow("not correctly encoded");
});
