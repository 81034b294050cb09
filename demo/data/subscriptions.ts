/*
 * Expands short seeds into the full subscription records of two services, whose shapes differ.
 * Each exported function walks its seed list, looks the customer up in the map and builds nothing
 * for a seed whose customer is absent. All times are offsets from the `now` that is passed in, so
 * the same arguments give the same records. RECHARGE seeds end up with times as numbers, RETEXTION
 * seeds with ISO strings. Prices stay numbers until the sum is made and become strings with two
 * decimals in the records.
 */
import type { ChargeRecord } from "../../src/foundation/records/person";
import type {
  RechargeAddressRecord,
  RetextionSubscriptionDetail,
  RetextionSubscriptionRecord,
  SubscriptionRecord,
} from "../../src/foundation/records/subscription";
import type { Customer } from "./customers.ts";
import { DAY } from "./orders.ts";

/** What the shops deliver again and again, with its price. */
const CANDLES = ["Beeswax dinner candles, box of twelve", 24] as const;
const OIL = ["Hard wax oil for oak, 500 ml", 35] as const;
const SOAP = ["Linen soap", 12.5] as const;
const HAMPER = [
  "The Tidewick seasonal hamper with candles, preserves, a linen cloth and a surprise from the workshop",
  129.9,
] as const;

/**
 * A tuple, so the order counts: `totalOf` reads the price from the second place.
 */
type Item = readonly [name: string, price: number];

/**
 * What differs between subscriptions; `rechargeSubscription` derives or fixes the rest.
 */
interface RechargeSeed {
  customerId: string;
  /**
   * Compared with "cancelled" in lower case, exactly, to decide whether `cancelledAt` is set. The
   * other service's seeds use capitals.
   */
  status: string;
  /** Deliveries are this far apart. */
  every: [count: number, unit: "week" | "month"];
  items: readonly Item[];
  /** The days from now, the past being negative. */
  charges: [days: number, status: string, refunded?: number][];
}

/**
 * One charge that went through and one to come, thirty days apart: with `days` 6 the past one lies
 * 24 days back. `days` must stay below 30, or the successful charge would fall in the future.
 */
const monthly = (customerId: string, item: Item, days: number): RechargeSeed => ({
  customerId,
  status: "active",
  every: [1, "month"],
  items: [item],
  charges: [
    [days - 30, "success"],
    [days, "queued"],
  ],
});

/** They run through the first store that has Recharge switched on. */
const RECHARGE: RechargeSeed[] = [
  {
    customerId: "customer-18",
    status: "active",
    every: [1, "month"],
    items: [HAMPER, SOAP],
    charges: [
      [-52, "success"],
      [-22, "skipped"],
      [8, "QUEUED"],
    ],
  },
  {
    customerId: "customer-18",
    status: "cancelled",
    every: [2, "week"],
    items: [CANDLES],
    charges: [
      [-90, "success"],
      [-62, "PARTIALLY_REFUNDED", 8.5],
      [-76, "success"],
      [-48, "error"],
    ],
  },
  { customerId: "customer-18", status: "active", every: [3, "month"], items: [OIL], charges: [] },
  ...[CANDLES, OIL, SOAP, HAMPER, CANDLES].map((item, index) =>
    monthly("customer-20", item, 3 + index * 4),
  ),
  monthly("customer-112", CANDLES, 6),
];

/**
 * One currency holds for all items, so the sum of their prices needs no conversion.
 */
interface RetextionSeed {
  customerId: string;
  status: string;
  currency: string;
  items: readonly Item[];
  reason?: string;
}

/**
 * The shared customer is spread first, so a seed that names its own would win.
 */
const RETEXTION: RetextionSeed[] = [
  { status: "ACTIVE", currency: "USD", items: [SOAP, HAMPER] },
  { status: "PAUSED", currency: "USD", items: [CANDLES] },
  { status: "CANCELLED", currency: "USD", items: [OIL], reason: "Has more than enough of it" },
  { status: "CANCELLED", currency: "USD", items: [SOAP] },
  { status: "ACTIVE", currency: "EUR", items: [CANDLES] },
].map((seed) => ({ customerId: "customer-16", ...seed }));

/**
 * Counts each item once, in line with the quantity of 1 in the records.
 */
const totalOf = (items: readonly Item[]) => items.reduce((total, [, price]) => total + price, 0);

export interface RechargeSubscription {
  /** The shop's own id of the customer; Recharge has another. */
  customerId: string;
  record: SubscriptionRecord;
  address: RechargeAddressRecord;
  charges: ChargeRecord[];
}

/** Everybody's subscriptions in the store. */
export function rechargeSubscriptions(
  customers: ReadonlyMap<string, Customer>,
  appClientId: string,
  now: number,
): RechargeSubscription[] {
  // The number comes from the seed's place in the list, so a missing customer leaves a gap and
  // shifts no ids, while inserting a seed renumbers those after it. Charge ids are this number
  // times ten plus their place: 610000 to 610009 for the first seed. An eleventh charge would get
  // 610010, the id of the next seed's first.
  return RECHARGE.flatMap((seed, index) => {
    const customer = customers.get(seed.customerId);
    return customer ? rechargeSubscription(seed, 61_000 + index, customer, appClientId, now) : [];
  });
}

function rechargeSubscription(
  { status, every: [count, unit], items, charges }: RechargeSeed,
  number: number,
  { id, firstName, lastName, phone, street, city, state, country, postcode }: Customer,
  appClientId: string,
  now: number,
): RechargeSubscription {
  // For the hamper and the soap 129.9 + 12.5 gives "142.40". Each charge repeats it as its total,
  // whatever its status.
  const amount = totalOf(items).toFixed(2);
  // Seeds write this status both as "queued" and "QUEUED", hence the lower case. The first match
  // wins, so the nearest queued charge has to come first. Without one, `nextPaymentDate` becomes
  // 0.
  const next = charges.find(([, state]) => state.toLowerCase() === "queued");
  // Must lie before the oldest charge, which is 90 days back.
  const startDate = now - 95 * DAY;
  return {
    customerId: id,
    record: {
      ...{ id: String(number), amount, appClientId, status, startDate, createdAt: startDate },
      updatedAt: now - DAY,
      nextPaymentDate: next ? now + next[0] * DAY : 0,
      orderIntervalFrequency: String(count),
      orderIntervalUnit: unit,
      addressId: `address-of-${id}`,
      customerId: id.replace("customer-", "77"),
      isPrepaid: false,
      isSkippable: true,
      cancelledAt: status === "cancelled" ? now - 40 * DAY : undefined,
      hash: `${id.replace("customer-", "77")}b5e1f`,
      items: items.map(([name, price], at) => ({
        ...{ id: `${number}-${at + 1}`, name, price: price.toFixed(2), quantity: 1 },
      })),
    },
    address: {
      ...{ id: `address-of-${id}`, firstName, lastName, phone, city, country },
      ...{ address1: street, province: state, zip: postcode },
    },
    charges: charges.map(([days, status, refunded], at) => ({
      ...{ id: number * 10 + at, status, type: "recurring", appClientId, totalPrice: amount },
      scheduledAt: now + days * DAY,
      created_at: startDate,
      updatedAt: now - DAY,
      shipmentsCount: 1,
      totalRefunds: refunded?.toFixed(2),
    })),
  };
}

export interface RetextionSubscription {
  record: RetextionSubscriptionRecord;
  detail: RetextionSubscriptionDetail;
}

export function retextionSubscriptions(
  customers: ReadonlyMap<string, Customer>,
  now: number,
): RetextionSubscription[] {
  // Numbered by place in the list, and both the record and the detail carry the number, which
  // keeps the pair together.
  return RETEXTION.flatMap((seed, index) => {
    const customer = customers.get(seed.customerId);
    return customer ? retextionSubscription(seed, 4_100_200 + index, customer, now) : [];
  });
}

/** Retextion writes its times in ISO 8601. */
function retextionSubscription(
  { status, currency, items, reason }: RetextionSeed,
  number: number,
  customer: Customer,
  now: number,
): RetextionSubscription {
  const { firstName, lastName, email, phone, street, city, state, country, postcode } = customer;
  // Takes days from now, negative for the past.
  const at = (days: number) => new Date(now + days * DAY).toISOString();
  const price = totalOf(items).toFixed(2);
  const pausedUntil = status === "PAUSED" ? at(35) : undefined;
  const cancelledAt = status === "CANCELLED" ? at(-12) : undefined;
  const times = { createdAt: at(-130), nextBillingDate: at(11), lastChargeDate: at(-19) };
  // Shared by both halves of the result: the record's `lineItems` reuse these ids and find the
  // price by the same index in `items`, so the order must not change between them.
  const lines = items.map(([title, amount], index) => ({
    id: `gid://shopify/SubscriptionLine/${number}${index}`,
    title,
    currentPrice: { amount: amount.toFixed(2), currencyCode: currency },
    quantity: 1,
  }));
  // "customer-16" becomes "7716", the same rule as in the other service's records.
  const customerId = customer.id.replace("customer-", "77");
  return {
    record: {
      ...{
        id: `retextion-${number}`,
        subscriptionId: `gid://shopify/SubscriptionContract/${number}`,
        customerId,
      },
      ...{ emailAddress: email, ...times, updatedAt: at(-1), pausedUntil, cancelledAt },
      ...{ cancellationReason: reason, price, currency, status },
      ...{ orderIntervalFrequency: "1", orderIntervalUnit: "MONTH" },
      lineItems: lines.map(({ id }, index) => ({
        ...{ lineId: id, quantity: 1, unitPrice: items[index]?.[1].toFixed(2) },
      })),
    },
    detail: {
      ...{ id: `gid://shopify/SubscriptionContract/${number}`, ...times, currencyCode: currency },
      status: { status, pausedUntil },
      lineCount: lines.length,
      customer: { id: customerId, firstName, lastName, email },
      billingPolicy: { interval: "MONTH", intervalCount: 1 },
      deliveryMethod: {
        address: {
          ...{ firstName, lastName, phone, city, country },
          ...{ address1: street, province: state, zip: postcode },
        },
      },
      lines,
    },
  };
}
