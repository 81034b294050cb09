/*
 * Checks by identity what `keepUnchanged` reuses of the previous value, and that what it returns
 * still has the content of the new one.
 */
import { expect, test } from "vitest";
import { keepUnchanged } from "./keepUnchanged";

/**
 * Builds new objects at each call, so an identical part in a result can only come from `previous`.
 */
const before = () => ({ teams: [{ id: "a" }, { id: "b" }], brand: { name: "Tidewick" } });

test("equal data is the data that was there", () => {
  const previous = before();
  expect(keepUnchanged(previous, before())).toBe(previous);
});

test("only what has changed is new", () => {
  const previous = before();
  const next = keepUnchanged(previous, { ...before(), teams: [{ id: "a" }, { id: "c" }] });
  expect(next).toEqual({ ...before(), teams: [{ id: "a" }, { id: "c" }] });
  expect(next.brand).toBe(previous.brand);
  expect(next.teams[0]).toBe(previous.teams[0]);
});

// Near misses that a loose comparison would take for equal, such as a field that is absent and one
// that is undefined.
test.each<[string, unknown, unknown]>([
  ["a shorter list", ["a", "b"], ["a"]],
  ["an absent field", { a: undefined }, {}],
  ["a field of another name", { a: undefined }, { b: undefined }],
  ["another order of the fields", { a: 1, b: 2 }, { b: 2, a: 1 }],
  ["a record after a list", [], {}],
  ["nothing after a record", {}, null],
])("%s is a change", (_, previous, next) => {
  const kept = keepUnchanged(previous, next);
  expect(kept).not.toBe(previous);
  expect(JSON.stringify(kept)).toBe(JSON.stringify(next));
});
