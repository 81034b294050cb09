import type { Amount } from "@/foundation/records/order";

/** Zero for what is no number. */
export const numberOf = (value: unknown): number => {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
};

/**
 * Every computed amount passes through here before it is compared or shown. A sum only loses the tail
 * of digits that adding leaves: no currency has more than three decimals.
 */
export function roundToCents(amount: number, decimals = 3): number {
  const units = 10 ** decimals;
  // 8.165 is stored as a little less: without its last digits it is a half again, and goes up.
  return Math.round(Number((numberOf(amount) * units).toPrecision(12))) / units;
}

/** "7.5": the number as it is, "0" for none. */
export const plainAmount = (value: unknown): string => String(numberOf(value));

interface Priced {
  price?: Amount;
  presentmentPrice?: Amount;
}

/** What the customer paid for one, in the customer's currency where that is known. */
export const unitPriceOf = ({ presentmentPrice, price }: Priced): number =>
  numberOf(presentmentPrice || price);

/** What the customer paid for all of them. */
export const itemsTotalOf = (items: readonly (Priced & { quantity?: Amount })[]): number =>
  items.reduce((sum, item) => sum + unitPriceOf(item) * numberOf(item.quantity), 0);
