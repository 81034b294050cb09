/*
 * Turns a Recharge record from the list, plus whatever loadRecharge has delivered so far, into the
 * view of the subscription screen. Parts that have not come stay undefined, which the screen reads
 * as loading. The charges are reduced to three rows about one chosen charge, while `chargeLine`
 * makes the four columns for the table of all charges.
 */
import { formatTime, readTime } from "@/foundation/dates";
import type { ChargeRecord } from "@/foundation/records/person";
import type { SubscriptionRecord } from "@/foundation/records/subscription";
import { numberOf } from "../order/amounts";
import type { LoadedRecharge } from "./loadRecharge";
import {
  type ChargeSummaryRow,
  joinParts,
  joinWords,
  type SubscriptionView,
} from "./subscriptionView";

/** Until the subscription has come, the head says what the card knew. All prices are in dollars. */
export function rechargeView(
  listed: SubscriptionRecord,
  { subscription, address, charges }: LoadedRecharge,
): SubscriptionView {
  // The loaded record replaces the listed one as a whole; its empty fields are not filled from the
  // list.
  const known = subscription ?? listed;
  const amount = `$${known.amount ?? ""}`;
  const { orderIntervalFrequency: count, orderIntervalUnit: unit } = known;
  const { address1, address2, city, province, country, zip } = address ?? {};
  // An undefined address leaves name and address undefined. The empty record of a subscription
  // without one gives an empty name and "--" instead, so the screen stops waiting.
  return {
    title: `Order #${known.id}`,
    headerLine: `${known.items?.length ?? 0} Items . ${amount} `,
    date: formatTime(known.createdAt, "MMM D, YYYY"),
    status: known.status ?? "",
    name: address && joinWords(address.firstName, address.lastName),
    address: address && (joinParts(address1, address2, city, province, country, zip) || "--"),
    startDate: formatTime(listed.startDate, "MMM D, YY"),
    frequency: count && unit ? `${count} ${unit}s` : "",
    amount,
    nextPayment: subscription && nextPaymentOf(subscription),
    items: subscription && itemsOf(subscription),
    charges: charges && getPropsandValues(charges),
  };
}

const itemsOf = ({ items }: SubscriptionRecord) =>
  (items ?? []).map(({ id, name, price }) => ({
    id,
    name: name ?? "",
    price: `$${price ?? ""}`,
  }));

/**
 * A date of 0 stands for no next payment and is shown as "-".
 */
const nextPaymentOf = ({ nextPaymentDate }: SubscriptionRecord) =>
  nextPaymentDate === 0 ? "-" : formatTime(nextPaymentDate, "MMM D, YY");

/**
 * Only the charge's status is put in small letters, so `wanted` must already be written that way.
 */
const hasStatus = (wanted: string) => (charge: ChargeRecord) =>
  charge.status?.toLowerCase() === wanted;

/** The charge that is due, else the last one that went through. */
export function getPropsandValues(charges: ChargeRecord[]): ChargeSummaryRow[] {
  const queued = charges.find(hasStatus("queued"));
  // A charge without a readable time counts as 0, so it cannot displace one with a date.
  const timeOf = ({ scheduledAt }: ChargeRecord) => readTime(scheduledAt) || 0;
  // The comparison is strict, so of two charges at the same time the later in the list wins. With
  // no success the result stays undefined.
  const last = charges
    .filter(hasStatus("success"))
    .reduce<ChargeRecord | undefined>(
      (latest, charge) => (latest && timeOf(latest) > timeOf(charge) ? latest : charge),
      undefined,
    );
  const when = ({ scheduledAt }: ChargeRecord) => formatTime(scheduledAt, "Do MMM, YY");
  // A queued charge goes first even if a success has a later date: a success in September does not
  // hide one queued for March.
  if (last && !queued) {
    return rowsOf("Last", last.status, String(last.totalPrice ?? ""), when(last));
  }
  // Neither queued nor successful, as with an empty list or only skipped charges.
  if (!queued) return rowsOf("Next", "", "0.00", "--");
  return rowsOf("Next", queued.status, `$${queued.totalPrice ?? ""}`, when(queued));
}

/**
 * All three outcomes share these rows, and the labels differ from one another because the screen
 * uses them as keys.
 */
const rowsOf = (which: "Next" | "Last", status: string | undefined, amount: string, at: string) => [
  { label: `${which} Charge Status`, value: status ?? "" },
  { label: `${which} Charge Amount`, value: amount },
  { label: `${which} Charge Scheduled At`, value: at },
];

/** A line of the dialog with all charges. */
export const chargeLine = ({ scheduledAt, status, totalPrice, totalRefunds }: ChargeRecord) => [
  formatTime(scheduledAt, "MM/DD/YY"),
  status ?? "",
  `$${totalPrice ?? ""}`,
  numberOf(totalRefunds) ? String(totalRefunds) : "--",
];
