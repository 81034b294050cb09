/*
 * Checks that shared calling codes lose their area codes, that Kosovo has its own, and that all
 * are 1–3 digits.
 */
import { expect, test } from "vitest";
import { CALLING_COUNTRIES } from "./callingCodes";

test("a calling code holds no area code", () => {
  const codes = Object.fromEntries(CALLING_COUNTRIES.map((one) => [one.cca2, one.callingCode]));
  expect(codes).toMatchObject({ US: "1", JM: "1", GB: "44", CW: "599", SJ: "47", XK: "383" });
  expect(Object.values(codes).filter((code) => !/^\d{1,3}$/.test(code))).toEqual([]);
});
