/*
 * Checks which attributes are shown and in what order, for layouts of the agent, of the workspace
 * or of neither, and then the way from names to rows and back to a layout. Six attribute names, in
 * the workspace's order, serve all cases.
 */
import { expect, test } from "vitest";
import {
  getAttributeList,
  getVisibileAndHiddenAttributes,
  toAttributeLayout,
} from "./attributeLayout";

const names = "ltv phone instagram email birthday instagramFollowersCount".split(" ");
/**
 * Frozen, so code that wrote to a shared definition would throw here.
 */
const attributes = names.map((propertyName) =>
  Object.freeze({ propertyName, displayName: propertyName.toUpperCase() }),
);
/**
 * Leaving out the second argument makes half a layout, which counts as none. An empty string makes
 * a whole one that hides nothing, because the filter drops the empty name. For "ltv email ltv" the
 * later place of ltv counts, so email comes first.
 */
const layout = (visible: string, hidden?: string) => ({
  attributes: {
    visibleAttributes: visible.split(" "),
    hiddenAttributes: hidden?.split(" ").filter(Boolean),
  },
});
const none = {};

test.each([
  ["usual order", none, none, "TENANT_AGENT", "email phone ltv birthday"],
  ["own", layout("ltv email", "phone"), layout("phone"), "TENANT_AGENT", "ltv email birthday"],
  ["own half", layout("ltv email"), layout("phone", ""), "", "phone ltv email birthday"],
  [
    "workspace's",
    layout("ltv", ""),
    layout("birthday", "ltv"),
    "SYSTEM_ADMIN",
    "birthday phone email",
  ],
  ["one named twice", layout("ltv email ltv", ""), none, "", "email ltv phone birthday"],
  [
    "instagram by name",
    layout("instagram phone", ""),
    none,
    "",
    "instagram phone ltv email birthday",
  ],
  ["unknown names", layout("gone email", "lost"), none, "", "email ltv phone birthday"],
])("%s: the rest is hidden, in the order of the workspace", (_, agent, tenant, role, visible) => {
  const { visibleAttributes, hiddenAttributes } = getVisibileAndHiddenAttributes(
    agent,
    tenant,
    attributes,
    role,
  );
  expect(visibleAttributes.join(" ")).toBe(visible);
  expect(hiddenAttributes).toEqual(names.filter((name) => !visibleAttributes.includes(name)));
});

test("only what has a definition and a label gets a row, and rows make a layout again", () => {
  const unlabelled = { propertyName: "secret" };
  const items = getAttributeList(["phone", "gone", "secret"], [...attributes, unlabelled], true);
  expect(items).toEqual([
    { label: "PHONE", data: "phone", visible: true, property: attributes[1] },
  ]);
  // The property must be a copy: equal in content, but not the same object.
  expect(items[0]?.property).not.toBe(attributes[1]);
  expect(toAttributeLayout([{ data: "a", visible: false }, ...items])).toEqual({
    visibleAttributes: ["phone"],
    hiddenAttributes: ["a"],
  });
});
