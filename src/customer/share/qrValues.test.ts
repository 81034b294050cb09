/*
 * Checks the exact link for each kind of code, and that a missing number gives an empty one.
 */
import { expect, test } from "vitest";
import { qrValue } from "./qrValues";

/**
 * Left unencoded, the &, # and % in these names would end the greeting early or garble it.
 */
const zoe = { firstName: "Zoë & Bo", lastName: "O#50%" };
const greeting = "Hi%20Zo%C3%AB%20%26%20Bo%20O%2350%25";

test.each([
  ["ios", "+1555", `sms:+1555&body=${greeting}`],
  ["android", "+1555", `sms:+1555?body=${greeting}`],
  ["email", "hello@shop.test", `mailto:hello@shop.test?subject=${greeting}&body=${greeting}`],
  ["whatsapp", "+1555", `https://wa.me/+1555?text=${greeting}`],
] as const)("the link for %s holds the whole name", (kind, to, link) => {
  expect(qrValue(kind, to, zoe)).toBe(link);
});

test("an agent without a last name is greeted, and without a number there is no link", () => {
  // The space before the last name stays even when there is none, hence the %20 at the end.
  expect(qrValue("ios", "+1555", { firstName: "Ann" })).toBe("sms:+1555&body=Hi%20Ann%20");
  expect(qrValue("ios", undefined, zoe)).toBe("");
});
