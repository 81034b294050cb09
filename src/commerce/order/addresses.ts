/*
 * Picks the billing or shipping fields of an order into one common shape, and joins that shape
 * into a line of text.
 */
import type { OrderRecord } from "@/foundation/records/order";

/**
 * Also the prefix of the field names: "shipping" with "City" reads shippingCity.
 */
type AddressKind = "billing" | "shipping";

/** Anything but "billing" is the shipping address. */
export function getAddressFromOrder(kind = "", order: Partial<OrderRecord> = {}) {
  const prefix: AddressKind = kind === "billing" ? "billing" : "shipping";
  // State and postcode each have a second field name, read when the first is empty.
  const address = {
    addressLine1: order[`${prefix}AddressLine1`],
    addressLine2: order[`${prefix}AddressLine2`],
    city: order[`${prefix}City`],
    region: order[`${prefix}Region`],
    state: order[`${prefix}State`] || order[`${prefix}Province`] || "",
    country: order[`${prefix}Country`],
    postcode: order[`${prefix}Postcode`] || order[`${prefix}Pincode`] || 0,
    phone: order[`${prefix}Phone`] || "",
  };
  if (prefix === "billing") return address;
  return { ...address, line1: address.addressLine1, line2: address.addressLine2 };
}

/** "--" for an order without the address. */
export function getOrderAddressLine(kind: AddressKind, order: Partial<OrderRecord>): string {
  const { addressLine1, addressLine2, city, region, state, country, postcode, phone } =
    getAddressFromOrder(kind, order);
  // This is the reading order. Empty texts, missing fields and a postcode of 0 are then dropped.
  const parts = [addressLine1, addressLine2, city, region, state, country, postcode, phone];
  return parts.filter(Boolean).join(", ") || "--";
}
