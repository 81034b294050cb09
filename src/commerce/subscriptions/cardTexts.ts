/*
 * Builds the compact card of a subscription, one function for each partner's record. Both fill the
 * same two sections, number with dates and status first, price with item count second, and share
 * `priceAndItems` for the latter. They differ in how the number, the next payment and the currency
 * symbol are found.
 */
import { formatTime } from "@/foundation/dates";
import { getCurrencySymbol, money } from "@/foundation/money";
import type {
  RetextionSubscriptionRecord,
  SubscriptionRecord,
} from "@/foundation/records/subscription";
import { type CompactCardData, statusChipOf } from "../compactCards/compactCard";

/** The service writes letters before a number: "gid://shop/1207" is 1207. */
export const numberIn = (id: string | null | undefined): string => id?.replace(/^\D+/, "") ?? "";

/** `symbol` is the workspace's, which Recharge's prices stand behind. */
export function rechargeCard(
  { id, startDate, nextPaymentDate, status, amount, items }: SubscriptionRecord,
  symbol = "",
): CompactCardData {
  return {
    sectionOne: {
      valueOne: `#${id}`,
      valueTwo: `Start: ${formatTime(startDate, "MMM D, YY")}`,
      valueThree: `Next Payment: ${formatTime(nextPaymentDate, "MMM D, YY")}`,
      ...statusChipOf(status),
    },
    sectionTwo: priceAndItems(symbol + money(amount), items),
  };
}

/** `symbol` stands in where the currency of the subscription is not known. */
export function retextionCard(
  subscription: RetextionSubscriptionRecord,
  symbol = "",
): CompactCardData {
  const { subscriptionId, createdAt, nextBillingDate, status, price, currency } = subscription;
  // The comparison is exact: "PAUSED" and also "active" in small letters drop the date, and the
  // card then reads "Next Payment: --".
  const nextPayment = status === "ACTIVE" ? nextBillingDate : undefined;
  // A price of "29.90" in "EUR" gives "€29.90"; without a currency and with "$" as `symbol` it
  // gives "$29.90".
  return {
    sectionOne: {
      valueOne: `#${numberIn(subscriptionId)}`,
      valueTwo: `Start: ${formatTime(createdAt, "MMM D, YY")}`,
      valueThree: `Next Payment: ${formatTime(nextPayment, "MMM DD, YYYY")}`,
      ...statusChipOf(status),
    },
    sectionTwo: priceAndItems(
      (getCurrencySymbol(currency) ?? symbol) + money(price),
      subscription.lineItems,
    ),
  };
}

/**
 * Counts the entries of the list, not their quantities; a missing list counts as 0.
 */
const priceAndItems = (price: string, items: unknown[] | null | undefined) => ({
  firstItemHeading: "Order Total",
  firstItemValue: price,
  secondItemHeading: "Items",
  secondItemValue: String(items?.length ?? 0),
});
