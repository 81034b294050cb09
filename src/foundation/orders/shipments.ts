/*
 * Prepares what is shown of a shipment: labelled rows about its tracking, and a heading about its
 * state. Both are computed from their arguments alone, and missing details drop out or fall back
 * to a default.
 */
import dayjs from "dayjs";
import type { Time } from "../records/conversation";

export interface Tracking {
  trackingCompany?: string;
  trackingNumber?: string;
  trackingUrl?: string;
  shippingDate?: Time;
  estimatedDeliveryAt?: Time;
}

export interface ShipmentState {
  /** The products of an order that no shipment holds yet. */
  isRemainingProduct?: boolean;
  orderStatus?: string;
  status?: string;
}

export interface ShipmentRow {
  label: string;
  value: string;
  isLink?: true;
}

/** "Jan 5, 2024", in English whatever language the app's dates are in. */
function shipmentDate(milliseconds: Time | undefined): string | undefined {
  if (!milliseconds) return undefined;
  // Text must become a number first, since dayjs would read a string of digits as a written date,
  // not as milliseconds.
  const date = dayjs(Number(milliseconds)).locale("en");
  return date.isValid() ? date.format("MMM D, YYYY") : undefined;
}

export function getTrackingProperties(tracking: Tracking): ShipmentRow[] {
  const rows: { label: string; value: string | undefined; isLink?: true }[] = [
    { label: "Sent Via", value: tracking.trackingCompany },
    { label: "Tracking no.", value: tracking.trackingNumber },
    { label: "Tracking Url", value: tracking.trackingUrl, isLink: true },
    { label: "Ship date", value: shipmentDate(tracking.shippingDate) },
    { label: "Delivery date", value: shipmentDate(tracking.estimatedDeliveryAt) },
  ];
  // An empty text goes the same way as a missing value, so the rows that stay keep their fixed
  // order and have something to show.
  return rows.filter((row): row is ShipmentRow => Boolean(row.value));
}

export function shipmentHeader({ isRemainingProduct, orderStatus, status }: ShipmentState): string {
  // "OUT_FOR_DELIVERY" becomes "out for delivery".
  const text = status ? status.replaceAll("_", " ").toLowerCase() : "confirmed";
  if (!isRemainingProduct) return `Item(s) are ${text}`;
  // `orderStatus` is compared exactly, with a blank and in lower case; other spellings fall
  // through to the shipment's status.
  return `Your order is ${orderStatus === "partially fulfilled" ? "unfulfilled" : text}`;
}
