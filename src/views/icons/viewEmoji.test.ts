/*
 * Checks which image a saved emoji or icon name leads to, and that the list of names and the table
 * of images stay in step.
 */
import { expect, test } from "vitest";
import { EMOJI_ICON_NAMES, ICON_EXPLORER_EMOJI_MAPPING, viewImage } from "./viewEmoji";
import { VIEW_EMOJI_IMAGES } from "./viewImages";

test.each([
  ["heart", "heart"],
  ["❤️", "heart"],
  ["\u2764", "cart-1"],
  ["🚚", "cart-1"],
  ["💎", "star-emphasis"],
  ["🔥", "cart-1"],
  ["Email", "Email"],
  ["email", "cart-1"],
  ["package", "package"],
  ["package_icon", "package"],
  ["return_1", "return-1"],
  ["return-2", "return-2"],
  ["constructor", "cart-1"],
  ["", "cart-1"],
  [undefined, "cart-1"],
])("a view with the emoji %j shows the image %s", (emoji, image) => {
  expect(viewImage({ id: "view", emoji })).toBe(VIEW_EMOJI_IMAGES[image]);
});

test("every name that a view may hold has an image of its own", () => {
  const images = EMOJI_ICON_NAMES.map((emoji) => viewImage({ id: "view", emoji }));
  expect(new Set(images).size).toBe(59);
  const spelling = (name: string) => name.replace(/_icon$/, "").replace("_", "-");
  // Comparing the order matters as well, because `iconImage` pairs a name with an image by its
  // index.
  expect(EMOJI_ICON_NAMES.map(spelling)).toEqual(Object.keys(VIEW_EMOJI_IMAGES));
  for (const name of Object.values(ICON_EXPLORER_EMOJI_MAPPING)) {
    expect(VIEW_EMOJI_IMAGES).toHaveProperty(name);
  }
});
