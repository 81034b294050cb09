/*
 * Checks how an order's address fields are joined into one line.
 */
import { expect, test } from "vitest";
import { getOrderAddressLine } from "./addresses";

/**
 * The empty region must leave no stray comma behind.
 */
const street = { shippingAddressLine1: "1 Quay", shippingCity: "Hull", shippingRegion: "" };

// The last case shows that a missing billing address is not filled from the shipping one.
test.each([
  ["shipping", { ...street, shippingPostcode: "HU1" }, "1 Quay, Hull, HU1"],
  [
    "shipping",
    { ...street, shippingState: "Yorkshire", shippingPhone: "5" },
    "1 Quay, Hull, Yorkshire, 5",
  ],
  ["billing", { ...street, billingProvince: "Ontario", billingPincode: "M5V" }, "Ontario, M5V"],
  ["billing", street, "--"],
] as const)("the %s address of %o reads %s", (kind, order, line) => {
  expect(getOrderAddressLine(kind, order)).toBe(line);
});
