/*
 * Checks the address of one order's admin page, and that there is none without a store's name,
 * over a table of platforms with and without an admin address of the store's own.
 */
import { expect, test } from "vitest";
import { generateEditOrderURL } from "./editOrderUrl";

const own = { name: "shop.test", adminURL: "https://staff.shop.test/in" };

// Shopify keeps to the store's domain: the first row ignores `adminURL`, and the row that has an
// `adminURL` but no name gives undefined.
test.each([
  [{ ...own, connectorName: "Shopify" }, "https://shop.test/admin/orders/7"],
  [{ name: "http://a.test", connectorName: "Shopify" }, "http://a.test/admin/orders/7"],
  [
    { ...own, connectorName: "Woo Commerce" },
    "https://staff.shop.test/in/post.php?post=7&action=edit",
  ],
  [
    { name: "shop.test", connectorName: "Woo Commerce" },
    "https://shop.test/wp-admin/post.php?post=7&action=edit",
  ],
  [
    { name: "shop.test", connectorName: "Magento" },
    "https://shop.test/admin/sales/order/view/order_id/7",
  ],
  [
    { ...own, connectorName: "Magento 2.x" },
    "https://staff.shop.test/in/sales/order/view/order_id/7",
  ],
  [{ name: "shop.test", connectorName: "Other" }, "https://shop.test"],
  [{ connectorName: "Shopify", adminURL: own.adminURL }, undefined],
  [undefined, undefined],
])("of the store %o the order opens at %s", (connector, address) => {
  // The key 7 goes before the id, so "o1" appears in none of the addresses.
  expect(generateEditOrderURL({ id: "o1", orderDbKey: 7 }, connector)).toBe(address);
});
