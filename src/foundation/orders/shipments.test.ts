/*
 * Checks which rows a tracking yields and how the heading words a shipment's state.
 */
import { expect, test } from "vitest";
import { getTrackingProperties, shipmentHeader } from "./shipments";

// An empty address and a date that is no number, such as "soon", yield no row.
test("a tracking has a row for each thing known about it", () => {
  expect(
    getTrackingProperties({ trackingNumber: "1Z", trackingUrl: "", shippingDate: "soon" }),
  ).toEqual([{ label: "Tracking no.", value: "1Z" }]);
  // Noon in local time keeps the expected day the same in whichever zone the test runs. Months
  // count from 0, so 10 is November. The result is text, as a `Time` may be.
  const noon = (month: number, day: number) => String(new Date(2024, month, day, 12).getTime());
  expect(
    getTrackingProperties({
      trackingCompany: "UPS",
      trackingUrl: "https://ups.example/1Z",
      shippingDate: noon(0, 5),
      estimatedDeliveryAt: noon(10, 12),
    }),
  ).toEqual([
    { label: "Sent Via", value: "UPS" },
    { label: "Tracking Url", value: "https://ups.example/1Z", isLink: true },
    { label: "Ship date", value: "Jan 5, 2024" },
    { label: "Delivery date", value: "Nov 12, 2024" },
  ]);
});

// An empty status reads as confirmed, and "partially fulfilled" overrides the status only for
// remaining products.
test.each([
  ["Item(s) are in transit", { status: "IN_TRANSIT" }],
  ["Item(s) are out for delivery", { status: "OUT_FOR_DELIVERY" }],
  ["Item(s) are confirmed", { status: "" }],
  ["Your order is confirmed", { isRemainingProduct: true }],
  [
    "Your order is unfulfilled",
    { isRemainingProduct: true, orderStatus: "partially fulfilled", status: "shipped" },
  ],
])("the heading is: %s", (heading, shipment) => {
  expect(shipmentHeader(shipment)).toBe(heading);
});
