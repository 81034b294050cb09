/*
 * Checks that signature tokens are filled from the agent and the brand, and that tokens without a
 * value survive unchanged.
 */
import { expect, test } from "vitest";
import { COMMAN_IMAGE_URL } from "../constants";
import { parseSignatureContent } from "./signature";

const token = (name: string) => `<vm-prop data-property-name="${name}">%${name}%</vm-prop>`;
/**
 * The markup in the name shows that it is escaped, and its first blank is where the first name
 * ends.
 */
const agent = { operatorName: "Zoë <b>Łukasik</b>", operatorEmail: "zoe@shop.test" };
const brand = { brandId: "1", brandName: "Bits & Bobs", brandIcon: "icons/a.png" };

test("fills in the agent and the brand, as text", () => {
  const names = ["agentFirstName", "agentFullName", "agentEmail", "brandName", "brandIcon"];
  expect(parseSignatureContent(names.map(token).join("|"), agent, brand)).toBe(
    [
      "Zoë",
      "Zoë &lt;b&gt;Łukasik&lt;/b&gt;",
      "zoe@shop.test",
      "Bits &amp; Bobs",
      `<img src="${COMMAN_IMAGE_URL}icons/a.png" height="15" width="15">`,
    ].join("|"),
  );
  const withEmail = { ...agent, email: "help@shop.test" };
  expect(parseSignatureContent(token("agentEmail"), withEmail, brand)).toBe("help@shop.test");
});

// Each token lacks a value for its own reason: "NA" means no icon, and the other two names are not
// known to the lookup, "constructor" included.
test("keeps a token that it has no value for", () => {
  const html = `<p>${token("brandIcon")}${token("firstName")}${token("constructor")}</p>`;
  expect(parseSignatureContent(html, agent, { ...brand, brandIcon: "NA" })).toBe(html);
  expect(parseSignatureContent(html, agent, undefined)).toBe(html);
});

test("gives nothing for no signature", () => {
  expect(parseSignatureContent("", agent, brand)).toBeUndefined();
});
