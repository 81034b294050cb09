/*
 * Checks how items get their keys, and how toggling and dropping rearrange them. The tests share
 * one start list, shown a, b, c and hidden x, y, which the functions copy and never change. In the
 * expected strings a label in brackets is a hidden item.
 */
import { expect, test } from "vitest";
import { dropInOrder, startArranging, toggleVisible } from "./arrangement";

const shown = (label: string) => ({ label, visible: true });
const hidden = (label: string) => ({ label, visible: false });
const start = startArranging([shown("a"), shown("b"), shown("c")], [hidden("x"), hidden("y")]);
const labels = (items: { label: string; visible: boolean }[]) =>
  items.map(({ label, visible }) => (visible ? label : `(${label})`)).join(" ");
/**
 * The keys come from the start list itself, so "ay" stands for "a-0" and "y-4". An unknown label
 * gives an empty string.
 */
const keyOf = (label: string) => start.find((item) => item.label === label)?.key ?? "";
const keys = (order: string) => [...order].map(keyOf);

test("items of the same name stay apart, and an own key is kept", () => {
  const items = startArranging([shown("a"), { ...shown("b"), key: "own" }], [hidden("a")]);
  expect(items.map(({ key }) => key)).toEqual(["a-0", "own", "a-2"]);
});

test("what is hidden heads the hidden ones, what is shown ends the shown ones", () => {
  expect(labels(toggleVisible(start, keyOf("a")))).toBe("b c (a) (x) (y)");
  expect(labels(toggleVisible(start, keyOf("y")))).toBe("a b c y (x)");
});

test.each([
  ["cabxy", "c a b (x) (y)"],
  ["aybcx", "a b c (y) (x)"],
  ["bcxay", "b c a (x) (y)"],
  ["abcxy", "a b c (x) (y)"],
])("a drop as %s never mixes the groups", (order, expected) => {
  // With "aybcx" the sort gives a, y, b, c, x; regrouping then moves y behind c but keeps it ahead
  // of x.
  expect(labels(dropInOrder(start, keys(order)))).toBe(expected);
});
