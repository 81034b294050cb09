/*
 * Checks the texts that a draft order shows in its price table, head, summary and card. One shared
 * draft goes through the functions, with single fields replaced where a case needs it. Its symbols
 * differ by source, € from the currency, kr noted on the draft and $ from the workspace, so an
 * expected value also tells which source won.
 */
import { expect, test } from "vitest";
import type { DraftOrderRecord } from "@/foundation/records/order";
import { draftCard, draftHead, draftPriceRows, draftSummary } from "./draftTexts";

/**
 * Month 2 is March in this constructor, and the parts are local time. Product b has no quantity
 * and counts zero times: 19.99 × 3 + 0.13 × 0 = 59.97.
 */
const draft: DraftOrderRecord = {
  id: "D7",
  itemsCount: 3,
  amount: "60.10",
  currency: "EUR",
  currencySymbol: "kr",
  createdAt: new Date(2024, 2, 5, 15, 30).getTime(),
  firstName: "Ida",
  email: "ida@example.com",
  billingCity: "Oslo",
  billingCountry: "Norway",
  billingPhone: "555",
  products: [
    { id: "a", presentmentPrice: "19.99", price: "1", quantity: 3 },
    { id: "b", price: "0.13" },
  ],
  taxesIncluded: true,
  taxAmount: "4.00",
  presentmentTaxAmount: "4.50",
  tipAmount: "0.50",
  presentmentTipAmount: "2.00",
};

/**
 * A change given as undefined overrides the field of the draft too, which is how a case takes a
 * field away.
 */
const rows = (changes: DraftOrderRecord) =>
  draftPriceRows({ ...draft, ...changes }, "$")
    .filter(({ doNotDisplay }) => !doNotDisplay)
    .map(({ key, value }) => `${key} ${value}`);

test("the prices of a draft stand behind the symbol that the shop noted, the total behind its currency's", () => {
  expect(rows({})).toEqual([
    "Items total kr59.97",
    "Taxes kr4.50",
    "Delivery charges kr0",
    "Tip kr2.00",
    "Discount -kr0",
    "Total €60.10",
  ]);
  // The empty presentment tip gives way to 0.50, which is below 1, so the Tip row is left out.
  expect(rows({ currencySymbol: undefined, presentmentTipAmount: "", totalPaid: "61" })).toEqual([
    "Items total $59.97",
    "Taxes $4.50",
    "Delivery charges $0",
    "Discount -$0",
    "Total €61",
  ]);
  // "0.00" is a truthy text, but its number is 0: the amount is shown in its place.
  expect(rows({ totalPaid: "0.00" }).at(-1)).toBe("Total €60.10");
  expect(rows({ currency: "???" }).at(-1)).toBe("Total kr60.10");
});

// Without an id the date is blank; with an id but no creation time it is "--".
test.each<[DraftOrderRecord, object]>([
  [
    draft,
    {
      orderNumber: "Order #D7",
      noOfItems: "3 Items",
      orderAmount: "€60.10",
      orderCreatedDate: "Mar 5, 2024",
    },
  ],
  [
    { ...draft, itemsCount: 1, createdAt: undefined },
    { noOfItems: "1 Item", orderCreatedDate: "--" },
  ],
  [{}, { orderNumber: "Order #", noOfItems: "", orderAmount: "$", orderCreatedDate: "" }],
])("the head of the draft %o", (given, head) => {
  expect(draftHead(given, "$")).toMatchObject(head);
});

test("the addresses of a draft end without a phone number", () => {
  // The last "--" is the shipping address, of which the draft has no field.
  expect(draftSummary(draft).data).toMatchObject([
    { key: "Ida ", value: "ida@example.com" },
    { value: "Oslo, Norway" },
    { value: "--" },
  ]);
  expect(draftSummary({ ...draft, firstName: undefined }).data[0]?.key).toBe("");
});

test("a card without number, status and store", () => {
  expect(draftCard({ id: "D7", amount: "7.5", createdAt: draft.createdAt }, "$")).toEqual({
    sectionOne: {
      valueOne: "D7",
      valueTwo: "Mar 5, 3:30 pm",
      statusText: "",
      statusBackgroundColor: "#fff",
    },
    sectionTwo: {
      firstItemHeading: "Order Total",
      firstItemValue: "$7.50",
      secondItemHeading: "Items",
      secondItemValue: "",
    },
  });
});
