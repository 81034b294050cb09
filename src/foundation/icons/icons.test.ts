/*
 * Pins the exact colour text of the icons, because `recolor` finds a colour by plain,
 * case-sensitive text and quietly returns the drawing unchanged when that text is absent.
 */
import { expect, test } from "vitest";
import { closeCircleIconXml } from "./closeCircleIcon";
import { addFileIconXml, addPhotoIconXml, openCameraIconXml } from "./filePickerIcons";
import { hashIconXml } from "./hashIcon";
import { recolor } from "./recolor";
import { replyIconXml } from "./replyIcon";

/**
 * Repeats and drawing order do not count. An icon without a hex colour gives an empty list, since
 * a set of null is empty.
 */
const colorsOf = (xml: string) => [...new Set(xml.match(/#\w+/g))].sort();

test("the icons hold the stock colours that callers replace", () => {
  for (const xml of [replyIconXml, addPhotoIconXml, addFileIconXml, openCameraIconXml])
    expect(colorsOf(xml)).toEqual(["#3378F7"]);
  expect(colorsOf(hashIconXml)).toEqual(["#5C5F62"]);
  expect(colorsOf(closeCircleIconXml)).toEqual(["#5C5F62", "#F1F2F3", "#FAFBFB"]);
});

test("recolouring replaces every occurrence and nothing else", () => {
  const xml = '<path fill="#AAA"/><path stroke="#AAA" fill="#aaa"/>';
  expect(recolor(xml, "#AAA", "red")).toBe('<path fill="red"/><path stroke="red" fill="#aaa"/>');
  expect(recolor(xml, "#BBB", "red")).toBe(xml);
});
