/*
 * Pins down that a leading 1 is taken for the calling code under +1, but for part of the number
 * under +49.
 */
import { expect, test } from "vitest";
import { completeNumber } from "./usePhoneInput";

test.each([
  ["US", "1", "5551234567", "+15551234567"],
  ["US", "1", "15551234567", "+15551234567"],
  ["DE", "49", "15551234567", "+4915551234567"],
])("in %s +%s %s is the number %s", (cca2, callingCode, digits, number) => {
  expect(completeNumber({ cca2, callingCode }, digits)).toBe(number);
});
