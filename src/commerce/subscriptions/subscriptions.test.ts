/*
 * Checks the texts that cards and screens show for subscriptions of both partners. One full record
 * for each partner serves as the base, and the tests vary single fields of it or blank them all.
 * The functions under test are called directly, with no backend and no rendering, so the expected
 * values are the exact strings, down to the spaces at the end of the head lines.
 */
import { expect, test } from "vitest";
import type { ChargeRecord } from "@/foundation/records/person";
import type {
  RetextionSubscriptionDetail,
  RetextionSubscriptionRecord,
  SubscriptionRecord,
} from "@/foundation/records/subscription";
import { rechargeCard, retextionCard } from "./cardTexts";
import { chargeLine, getPropsandValues, rechargeView } from "./rechargeView";
import { retextionView } from "./retextionView";

/**
 * Months count from 1 here, while Date counts them from 0. Noon local time keeps the date clear of
 * the edges of the day.
 */
const day = (month: number, date: number) => new Date(2024, month - 1, date, 12).getTime();

/**
 * Created one day before the start, so a mix-up of the two dates would show. The dates are in
 * milliseconds, unlike the ISO texts of the Retextion record.
 */
const recharge: SubscriptionRecord = {
  id: "61",
  amount: "35.00",
  status: "active",
  startDate: day(3, 5),
  createdAt: day(3, 4),
  nextPaymentDate: day(4, 5),
  orderIntervalFrequency: "1",
  orderIntervalUnit: "month",
  items: [
    { id: "a", name: "Oil", price: "20.00" },
    { id: "b", name: "Soap", price: "15.00" },
  ],
};
/**
 * The four dates fall in different months, so each expected text shows which field it was taken
 * from.
 */
const retextion: RetextionSubscriptionRecord = {
  id: "r1",
  subscriptionId: "gid://shop/1207",
  createdAt: new Date(day(3, 5)).toISOString(),
  nextBillingDate: new Date(day(4, 5)).toISOString(),
  pausedUntil: new Date(day(5, 1)).toISOString(),
  lastChargeDate: new Date(day(2, 3)).toISOString(),
  price: "29.90",
  currency: "EUR",
  status: "ACTIVE",
  lineItems: [{ lineId: "l1" }],
};
/** As a service writes what it does not have. */
const empty = <Item extends object>(item: Item): Item =>
  Object.fromEntries(Object.keys(item).map((key) => [key, key === "id" ? "1" : null])) as Item;

// The symbol is passed in, since this record carries no currency.
test("a card of Recharge tells dates, price and items", () => {
  expect(rechargeCard(recharge, "€")).toEqual({
    sectionOne: {
      valueOne: "#61",
      valueTwo: "Start: Mar 5, 24",
      valueThree: "Next Payment: Apr 5, 24",
      statusText: "Active",
      statusBackgroundColor: "#B5F6B7",
    },
    sectionTwo: {
      firstItemHeading: "Order Total",
      firstItemValue: "€35.00",
      secondItemHeading: "Items",
      secondItemValue: "2",
    },
  });
  // A date of 0 has to read as no date, not as the first day of 1970.
  const { sectionOne } = rechargeCard({ ...recharge, nextPaymentDate: 0 });
  expect(sectionOne?.valueThree).toBe("Next Payment: --");
});

// Each case changes one field of the base record. Small letters in "active" do not count as
// active, and a missing currency falls back to the "$" passed below.
test.each<[Partial<RetextionSubscriptionRecord>, string, string]>([
  [{}, "Next Payment: Apr 05, 2024", "€29.90"],
  [{ status: "PAUSED" }, "Next Payment: --", "€29.90"],
  [{ status: "active" }, "Next Payment: --", "€29.90"],
  [{ nextBillingDate: undefined }, "Next Payment: --", "€29.90"],
  [{ currency: undefined }, "Next Payment: Apr 05, 2024", "$29.90"],
])("a card of Retextion with %o", (change, nextPayment, price) => {
  const { sectionOne, sectionTwo } = retextionCard({ ...retextion, ...change }, "$");
  expect(sectionOne).toMatchObject({ valueOne: "#1207", valueThree: nextPayment });
  expect(sectionTwo?.firstItemValue).toBe(price);
});

/**
 * The price is made from the id, so an expected amount tells which charge was chosen: "3.50" can
 * only be the one with id 3.
 */
const charge = (status: string, scheduledAt?: number, id = 1): ChargeRecord => ({
  id,
  status,
  scheduledAt,
  totalPrice: `${id}.50`,
});

// In the last case the charge without a date comes first and the one from January last; ids 2 and
// 3 share 22 March, and 3 wins because it stands later in the list. The statuses are in mixed case
// to show that case does not matter, yet the text keeps the case it came in.
test.each<[string, ChargeRecord[], [string, string, string, string]]>([
  ["none", [], ["Next", "", "0.00", "--"]],
  ["only skipped ones", [charge("skipped", day(3, 5))], ["Next", "", "0.00", "--"]],
  [
    "a queued one behind a later success",
    [charge("SUCCESS", day(9, 5)), charge("Queued", day(3, 5), 2)],
    ["Next", "Queued", "$2.50", "5th Mar, 24"],
  ],
  [
    "the latest success, of two at one time the later",
    [
      charge("success"),
      charge("success", day(3, 22), 2),
      charge("Success", day(3, 22), 3),
      charge("success", day(1, 1), 4),
    ],
    ["Last", "Success", "3.50", "22nd Mar, 24"],
  ],
])("of the charges the screen shows: %s", (_, charges, [which, status, amount, at]) => {
  expect(getPropsandValues(charges)).toEqual([
    { label: `${which} Charge Status`, value: status },
    { label: `${which} Charge Amount`, value: amount },
    { label: `${which} Charge Scheduled At`, value: at },
  ]);
});

test("every charge has a line; a refund of nothing is none", () => {
  expect(chargeLine({ ...charge("success", day(3, 5)), totalRefunds: "8.50" })).toEqual([
    ...["03/05/24", "success", "$1.50", "8.50"],
  ]);
  // Index 3 is the refunds column. Zero as text, zero as number, an empty text and a missing value
  // must all give "--".
  expect(
    ["0.00", 0, "", undefined].map((totalRefunds) => chargeLine({ id: 1, totalRefunds })[3]),
  ).toEqual(Array(4).fill("--"));
});

test("the screen of Recharge shows what the card knew until the rest has come", () => {
  // The empty object stands for the moment before any part has come: the head is filled from the
  // list, and the other fields are undefined rather than empty.
  const view = rechargeView(recharge, {});
  expect(view).toMatchObject({
    title: "Order #61",
    headerLine: "2 Items . $35.00 ",
    date: "Mar 4, 2024",
    startDate: "Mar 5, 24",
    frequency: "1 months",
    amount: "$35.00",
    ...{ name: undefined, address: undefined, nextPayment: undefined },
    ...{ items: undefined, charges: undefined },
  });
  // Second address line, city, province and country are left out, so the joined text must close
  // the gaps: "1 Quay, 04101".
  const address = {
    id: "a1",
    firstName: "Ida",
    lastName: "Moss",
    address1: "1 Quay",
    zip: "04101",
  };
  // The amount differs from the listed "35.00" to show that the loaded record wins, and the date
  // of 0 gives "-" on the screen where the card has "--".
  const subscription = { ...recharge, amount: "40.00", nextPaymentDate: 0 };
  expect(rechargeView(recharge, { subscription, address, charges: [] })).toMatchObject({
    ...{ name: "Ida Moss", address: "1 Quay, 04101", amount: "$40.00", nextPayment: "-" },
    items: [
      { name: "Oil", price: "$20.00" },
      { name: "Soap", price: "$15.00" },
    ],
  });
});

/**
 * Its id has one more segment than the list's, but the title still ends in 1207. The address lacks
 * a last name, which must not leave an empty place between the commas.
 */
const detail: RetextionSubscriptionDetail = {
  id: "gid://shop/Contract/1207",
  nextBillingDate: "2024-04-05",
  customer: { firstName: "Ida", lastName: "Moss" },
  billingPolicy: { interval: "MONTH", intervalCount: 2 },
  deliveryMethod: {
    address: { firstName: "Ida", address1: "1 Quay", phone: "555", company: "Moss" },
  },
  lines: [{ id: "l1", title: "Soap", currentPrice: { amount: "29.90" } }],
};

test("the screen of Retextion", () => {
  const listed = retextionView(retextion);
  // The key itself must be missing, not just its value, since the view gains these fields only by
  // spreading the detail.
  expect(listed).not.toHaveProperty("name");
  expect(listed).toMatchObject({
    title: "Order #",
    headerLine: "1 Items. €29.9 ",
    ...{ date: "Mar 5, 2024", startDate: "Mar 5, 2024", status: "ACTIVE", amount: "€29.90" },
  });
  expect(retextionView(retextion, detail)).toMatchObject({
    ...{ title: "Order #1207", name: "Ida Moss", address: "Ida, 1 Quay, 555, Moss" },
    ...{ frequency: "2 MONTH", nextPayment: "Apr 5, 2024" },
    items: [{ name: "Soap", price: "€29.90" }],
  });
});

// Rows are written as "label: value" in the order shown. The empty price in the last case must
// become "0.00", and the missing date "--".
test.each<[Partial<RetextionSubscriptionRecord>, string[]]>([
  [
    {},
    [
      "Next Charge Status: ACTIVE",
      "Next Charge Amount: 29.90",
      "Next Charge Scheduled At: 5th Apr, 2024",
    ],
  ],
  [
    { status: "PAUSED" },
    [
      "Next Charge Status: PAUSED",
      "Paused Until: 1st May, 2024",
      "Next Charge Amount: 29.90",
      "Next Charge Scheduled At: --",
    ],
  ],
  [
    { status: "CANCELLED" },
    [
      "Last Charge Status: CANCELLED",
      "Last Charge Amount: EUR 29.90",
      "Last Charge Date: 3rd Feb, 2024",
      "Cancellation Reason: --",
    ],
  ],
  [
    { status: "EXPIRED", price: "", nextBillingDate: undefined },
    ["Next Charge Status: EXPIRED", "Next Charge Amount: 0.00", "Next Charge Scheduled At: --"],
  ],
])("the charge rows of Retextion with %o", (change, rows) => {
  // The change applies to the list record only. The detail keeps its billing date throughout, so a
  // next payment of "--" comes from the status alone.
  const { charges, nextPayment } = retextionView({ ...retextion, ...change }, detail);
  // Drops hidden rows as the screen does; that is why "Paused Until" is expected for "PAUSED"
  // only.
  const shown = charges?.filter(({ hidden }) => !hidden);
  expect(shown?.map(({ label, value }) => `${label}: ${value}`)).toEqual(rows);
  // Each case that sets a status sets one other than "ACTIVE", so having a status in the change is
  // enough to expect "--".
  expect(nextPayment).toBe(change.status ? "--" : "Apr 5, 2024");
});

// Blanks all fields but the ids and puts the results of both partners into one text, so a single
// pattern covers them.
test("what the services leave out shows nothing odd", () => {
  const texts = JSON.stringify([
    rechargeCard(empty(recharge)),
    retextionCard(empty(retextion)),
    rechargeView(empty(recharge), {
      subscription: empty(recharge),
      charges: [empty(charge("a", 1))],
    }),
    retextionView(empty(retextion), empty(detail)),
    chargeLine(empty(charge("a", 1))),
  ]);
  // JSON leaves out keys that are undefined, so parts not yet loaded pass, while an "undefined"
  // inside a sentence is caught. NaN as a value would be written as null and is caught too, and
  // 1970 would betray a null read as time zero.
  expect(texts).not.toMatch(/undefined|null|NaN|Invalid|1970/);
});
