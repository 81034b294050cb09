/*
 * Turns an order that may be only partly loaded into display texts: a count of items, and a
 * summary section with the customer and both addresses. Fields that are absent become empty texts
 * here, while the address lines are left to getOrderAddressLine.
 */
import type { OrderRecord } from "@/foundation/records/order";
import { getOrderAddressLine } from "../order/addresses";
import { packageIconXml, receiptIconXml } from "../order/icons";
import type { SummarySection } from "./SummaryContainer";

/** "3 Items" */
export function itemsCountText({ itemsCount }: Partial<OrderRecord>): string {
  // A count of 0 and a missing count both give an empty text; 1 gives "1 Item" and 3 gives "3
  // Items".
  return itemsCount ? `${itemsCount} ${itemsCount === 1 ? "Item" : "Items"}` : "";
}

/** The customer and both addresses. */
export function summarySection(order: Partial<OrderRecord>): SummarySection {
  const { firstName, lastName, email } = order;
  return {
    headerValue: "Order Summary",
    headerIcon: "cart-outline",
    data: [
      {
        key: firstName ? `${firstName} ${lastName ?? ""}` : "",
        value: email ?? "",
        icon: "person-outline",
      },
      {
        key: "Billing Address",
        value: getOrderAddressLine("billing", order),
        svgIcon: receiptIconXml,
      },
      {
        key: "Shipping Address",
        value: getOrderAddressLine("shipping", order),
        svgIcon: packageIconXml,
      },
    ],
  };
}
