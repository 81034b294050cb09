/*
 * Checks who appears in an agent's list of colleagues and whose activity others see, both decided
 * by workspace, role and mail address.
 */
import { expect, test, vi } from "vitest";

// The module reads the domain once, while it loads. The stub must therefore come first, and the
// import must be a dynamic one.
vi.stubEnv("EXPO_PUBLIC_MAKER_MAIL_DOMAIN", "maker.test");
const { filterVelmarionUsers, shouldEmitAgentActivityEvents } = await import(
  "./internalWorkspaces"
);

/**
 * The owner stays listed despite the maker's address, and the team stays although it has neither
 * role nor address.
 */
const users = [
  { id: "admin", role: "SYSTEM_ADMIN" },
  { id: "helper", role: "TENANT_AGENT", email: "bo@velmarion.test" },
  { id: "owner", role: "TENANT_OWNER", email: "shop@velmarion.test" },
  { id: "agent", role: "TENANT_AGENT", email: "cy@shop.test" },
  { id: "team" },
];

test.each([
  ["shop", "cy@shop.test", "owner agent team"],
  ["shop", undefined, "owner agent team"],
  ["shop", "bo@maker.test", "admin helper owner agent team"],
  ["velmarion724", "cy@shop.test", "admin helper owner agent team"],
  ["lumek650", "cy@shop.test", "admin helper owner agent team"],
])("in %s, %s can choose from: %s", (tenantId, email, ids) => {
  const listed = filterVelmarionUsers(users, tenantId, email);
  expect(listed.map(({ id }) => id).join(" ")).toBe(ids);
});

// The reset makes the next import load the module anew; otherwise the domain read earlier would
// still hold.
test("without the maker's domain, an address makes nobody one of the maker's", async () => {
  vi.resetModules();
  vi.stubEnv("EXPO_PUBLIC_MAKER_MAIL_DOMAIN", undefined);
  const { filterVelmarionUsers: filter } = await import("./internalWorkspaces");
  expect(filter(users, "shop", "cy@shop.test")).toHaveLength(3);
});

// "lumek650" shows the full list above, yet hides the support's activity here.
test("the maker's support is seen at work in the maker's own workspaces only", () => {
  const isSeen = (tenantId: string) => shouldEmitAgentActivityEvents(tenantId, "SYSTEM_ADMIN");
  expect(["velmarion724", "zeriziv745", "lumek650", "shop"].map(isSeen)).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(shouldEmitAgentActivityEvents("shop", "TENANT_AGENT")).toBe(true);
});
