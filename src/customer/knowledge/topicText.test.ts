/*
 * Checks that property tokens in a topic's HTML give way to values of the customer and the order,
 * and that a token without a value stays in the text with an error mark. Both tables read the same
 * two records.
 */
import { expect, test } from "vitest";
import { getFormattedScenarioDesc } from "./topicText";

const token = (category: string, name: string, type = "text") =>
  `<vm-prop data-property-name="${name}" data-type="${type}" data-property-category="${category}">%${name}%</vm-prop>`;
/**
 * The markup in the name shows that values are escaped, and the 0 that a zero is printed instead
 * of counting as missing.
 */
const person = { firstName: "<b>Al</b>", ordersCount: 0 };
const order = { orderTrackingNumber: "1Z9", orderCreatedDate: "5 March 2024" };

test.each([
  ["<p></p>", ""],
  ["<p>Hi!</p>", "<p>Hi!</p>"],
  [`Hi ${token("person", "firstName")}`, "Hi &lt;b&gt;Al&lt;/b&gt;"],
  [`${token("person", "ordersCount", "number")} orders`, "0 orders"],
  [`No. ${token("order", "orderTrackingNumber")}`, "No. 1Z9"],
  [`Of ${token("order", "orderCreatedDate", "date")}`, "Of 5 March 2024"],
])("%s", (html, text) => {
  expect(getFormattedScenarioDesc(html, person, order)).toBe(text);
});

// Plain objects inherit "constructor", so that row holds only because the lookup accepts a
// record's own properties alone.
test.each([
  ["person", "lastName"],
  ["person", "constructor"],
  ["subscription", "firstName"],
  ["order", "orderNote"],
])("the token of a missing %s %s stays, marked", (category, name) => {
  const text = getFormattedScenarioDesc(`Hi ${token(category, name)}`, person, order);
  expect(text).toContain("vm-error-property");
  expect(text).toContain(`%${name}%`);
});
