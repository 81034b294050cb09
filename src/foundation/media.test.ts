/*
 * Checks how file names, MIME types and stored paths turn into kinds, icons, addresses and labels.
 */
import { expect, test } from "vitest";
import { Config } from "./config";
import { attachmentURL, fileName, getAttachmentIcon, isImage, isVideo } from "./media";

test("kinds are told by an extension anywhere in the name", () => {
  expect(isVideo("call.M4A")).toBe(true);
  expect(isImage("https://cdn.test/a.PNG?size=2")).toBe(true);
  expect(isImage("a.webp")).toBe(false);
  expect(isImage(undefined)).toBe(false);
});

// PDF is compared as a whole, the others by a contained part, so a charset after "text/plain" does
// no harm.
test("the first matching part of a MIME type gives the icon", () => {
  expect(getAttachmentIcon("application/pdf")).toBe("file-pdf-o");
  expect(getAttachmentIcon("text/plain; charset=utf-8")).toBe("file-text-o");
  expect(getAttachmentIcon("application/json")).toBe("file-o");
  expect(getAttachmentIcon(undefined)).toBe("file-o");
});

// Only %, ?, # and + are encoded; slashes and spaces stay.
test("stored paths become addresses", () => {
  expect(attachmentURL("t/f/a+b#1 2.png")).toBe(`${Config.URL.VELMARION_DATA}t/f/a%2Bb%231 2.png`);
  expect(attachmentURL("t/f/20%?.png")).toBe(`${Config.URL.VELMARION_DATA}t/f/20%25%3F.png`);
});

// Only stored paths are shortened: 17 letters become the first five and last four. A path without
// a third piece has no label.
test.each([
  ["t/f/abc.png", "abc.png"],
  ["t/f/invoice_march.pdf", "invoi... .pdf"],
  ["abc.png", ""],
  [{ name: "a long name of a picked file.png" }, "a long name of a picked file.png"],
  [undefined, ""],
])("label of %o", (file, label) => {
  expect(fileName(file)).toBe(label);
});
