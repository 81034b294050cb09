/*
 * Checks the pure functions of newCustomer: which stored forms count as the same contact, when a 0
 * behind the calling code goes, and how a new record is written.
 */
import { expect, test } from "vitest";
import { type Contact, fromAbroad, isReachedBy, newCustomerRecord } from "./newCustomer";

const phone: Contact = { phone: "+15550100200", callingCode: "1" };
const french: Contact = { phone: "+33612345678", callingCode: "33" };
const email: Contact = { email: "ada@example.com" };

// The French number is 612345678 without its code, so that, 0612345678, 33612345678 and
// 330612345678 all match once spaces and signs are gone. An empty or undefined number matches no
// form.
test.each<[Contact, string | undefined, boolean]>([
  [phone, "+15550100200", true],
  [phone, "5550100200", true],
  [phone, "+1 (555) 010-0200", true],
  [phone, "+445550100200", false],
  [phone, "+155501002001", false],
  [french, "+33612345678", true],
  [french, "+330612345678", true],
  [french, "06 12 34 56 78", true],
  [phone, "", false],
  [phone, undefined, false],
  [email, "Ada@Example.com", true],
  [email, "ada@example.com.au", false],
  [email, undefined, false],
])("%o is the contact of a customer with %s: %s", (contact, known, expected) => {
  const person = "email" in contact ? { email: known } : { phone: known };
  expect(isReachedBy(person, contact)).toBe(expected);
});

// Calling code 39 keeps its 0, 33 loses it.
test.each([
  ["+330612345678", "33", "+33612345678"],
  ["+33612345678", "33", "+33612345678"],
  ["+390612345678", "39", "+390612345678"],
  ["+15550100200", "1", "+15550100200"],
])("%s with the calling code %s is dialled as %s", (phone, callingCode, dialled) => {
  expect(fromAbroad(phone, callingCode)).toBe(dialled);
});

// Compared as text, because toEqual would accept the keys in any order.
test("a new customer is written down in the order that the service knows", () => {
  expect(JSON.stringify(newCustomerRecord("", "", phone))).toBe(
    '{"firstName":"","lastName":"","phone":"+15550100200"}',
  );
});
