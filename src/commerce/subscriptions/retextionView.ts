/*
 * Turns a Retextion record from the list, and the full record once it is loaded, into the view of
 * the subscription screen. The list record alone yields the head, the amount and the charge rows;
 * `inFull` adds the remaining fields when the detail is there. Status and currency symbol for
 * those fields still come from the list record.
 */
import { formatTime } from "@/foundation/dates";
import { getCurrencySymbol } from "@/foundation/money";
import type {
  RetextionSubscriptionDetail,
  RetextionSubscriptionRecord,
} from "@/foundation/records/subscription";
import { plainAmount } from "../order/amounts";
import { numberIn } from "./cardTexts";
import {
  type ChargeSummaryRow,
  joinParts,
  joinWords,
  type SubscriptionView,
} from "./subscriptionView";

/** The head and the charges come from the list, the rest from the subscription in full. */
export function retextionView(
  listed: RetextionSubscriptionRecord,
  detail?: RetextionSubscriptionDetail,
): SubscriptionView {
  const { price, currency, lineItems } = listed;
  const symbol = getCurrencySymbol(currency) ?? "";
  const created = formatTime(listed.createdAt, "MMM D, YYYY");
  return {
    title: `Order #${numberIn(detail?.id)}`,
    headerLine: `${lineItems?.length ?? 0} Items. ${symbol}${price ? plainAmount(price) : ""} `,
    date: created,
    status: listed.status || detail?.status?.status || "",
    startDate: created,
    amount: `${symbol}${price ?? ""}`,
    charges: getPropsandValues(listed),
    ...(detail && inFull(detail, listed, symbol)),
  };
}

function inFull(
  detail: RetextionSubscriptionDetail,
  { status }: RetextionSubscriptionRecord,
  symbol: string,
) {
  const { customer, billingPolicy: policy, nextBillingDate, lines } = detail;
  // The date comes from the detail but the status from the list record, and it must be exactly
  // "ACTIVE".
  const isDue = status === "ACTIVE" && nextBillingDate;
  // Each field gets a text or a list even when the detail lacks the value, because undefined would
  // look like a part still to come.
  return {
    name: joinWords(customer?.firstName, customer?.lastName),
    address: addressOf(detail),
    frequency: policy ? joinWords(policy.intervalCount?.toString(), policy.interval) : "--",
    nextPayment: isDue ? formatTime(nextBillingDate, "MMM D, YYYY") : "--",
    items: (lines ?? []).map(({ id, title, currentPrice }) => ({
      id,
      name: title ?? "",
      price: `${symbol}${currentPrice?.amount ?? ""}`,
    })),
  };
}

/**
 * Without a delivery address the text is "--". Otherwise empty parts are skipped, so a first name,
 * street, phone and company give "Ida, 1 Quay, 555, Moss".
 */
function addressOf({ deliveryMethod }: RetextionSubscriptionDetail): string {
  const address = deliveryMethod?.address;
  if (!address) return "--";
  const { firstName, lastName, address1, address2, city, province, country, zip } = address;
  const place = [address1, address2, city, province, country, zip];
  return joinParts(firstName, lastName, ...place, address.phone, address.company);
}

/** What was charged last for a subscription that has ended, else what comes next. */
export function getPropsandValues(listed?: RetextionSubscriptionRecord): ChargeSummaryRow[] {
  if (!listed) return [];
  const { status, price, currency, cancellationReason } = listed;
  const day = (time: typeof listed.createdAt) => formatTime(time, "Do MMM, YYYY");
  // Only "CANCELLED" looks back at the last charge; other statuses, "EXPIRED" among them, get the
  // rows for the next one.
  if (status === "CANCELLED") {
    return [
      { label: "Last Charge Status", value: status },
      { label: "Last Charge Amount", value: joinWords(currency, price?.toString()) },
      { label: "Last Charge Date", value: day(listed.lastChargeDate) },
      { label: "Cancellation Reason", value: cancellationReason || "--" },
    ];
  }
  // The "Paused Until" row is there in each of these cases and merely marked hidden unless the
  // status is "PAUSED"; whoever shows the rows has to filter them. A pause also replaces the next
  // date with "--".
  const isPaused = status === "PAUSED";
  return [
    { label: "Next Charge Status", value: status || "" },
    { label: "Paused Until", value: day(listed.pausedUntil), hidden: !isPaused },
    { label: "Next Charge Amount", value: price?.toString() || "0.00" },
    { label: "Next Charge Scheduled At", value: isPaused ? "--" : day(listed.nextBillingDate) },
  ];
}
