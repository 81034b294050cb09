/*
 * Checks how the partner addresses are built: what is encoded, what is kept, and when there is
 * none.
 */
import { expect, test, vi } from "vitest";
import { rechargeAddress, retextionAddress } from "./partnerLinks";

// partnerLinks reads its settings once, as it loads. Hoisting puts these assignments before the
// imports; set later, they would have no effect.
vi.hoisted(() => {
  process.env.EXPO_PUBLIC_RECHARGE_ADMIN_URL = "https://admin.test/";
  process.env.EXPO_PUBLIC_RETEXTION_APP_URL = "https://app.test";
});

test("an address at a partner's site holds values, not parts of an address", () => {
  const store = { appClientId: "a", name: "https://shop.test/?a&b" };
  // Slashes and question marks in the values are encoded, so they cannot change the path or add a
  // query.
  expect(rechargeAddress("7/../x?y", store)).toBe(
    "https://admin.test/admin/customers/7%2F..%2Fx%3Fy/subscriptions/?shop=https%3A%2F%2Fshop.test%2F%3Fa%26b",
  );
  expect(retextionAddress({ id: "gid://shop/7" })).toBe(
    "https://app.test/customers/subscriptions/gid://shop/7",
  );
});

test("without what it needs there is no address", () => {
  expect(rechargeAddress("7", undefined)).toBeUndefined();
  expect(rechargeAddress(null, { appClientId: "a", name: "shop" })).toBeUndefined();
  expect(retextionAddress(null)).toBeUndefined();
});
