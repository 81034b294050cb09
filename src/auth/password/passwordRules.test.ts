/*
 * Pins down the score of a password and the order in which the form's faults are told.
 */
import { expect, test } from "vitest";
import { checkNewPassword, passwordValidityChecker } from "./passwordRules";

// "!@#$%^&1" has eight characters and a digit, hence 2; the umlauts count as no letters, hence 0.
test.each([
  ["", 0],
  ["!@#$%^&*()", 0],
  ["ÄÖÜäöüßé", 0],
  ["!@#$%^&1", 2],
  ["Harbou1", 4],
  ["harbour1", 4],
  ["Harbour1", 5],
])("%j scores %i", (password, score) => {
  expect(passwordValidityChecker(password)).toBe(score);
});

// The trailing space in "weak " makes a mismatch, which is told before the weakness.
test.each([
  ["", "weak", "other", { code: "OTP can not be empty" }],
  ["1", "weak", "weak ", { password: "The password and confirm password must be the same" }],
  ["1", "harbour1", "harbour1", { password: "The password does not match all the requirements" }],
  ["1", "Harbour1", "Harbour1", {}],
])("only the first fault is told: %j %j %j", (code, password, confirmPassword, errors) => {
  expect(checkNewPassword({ code, password, confirmPassword })).toEqual(errors);
});
