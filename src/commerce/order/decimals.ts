import { getCurrencySymbol, money } from "@/foundation/money";
import type { Amount, OrderRecord } from "@/foundation/records/order";
import { CURRENCIES } from "@/foundation/reference/currencies";
import { numberOf } from "./amounts";

/**
 * Of the currency that the customer has paid in, and that a refund is asked for in. Where a shop names that
 * currency without its symbol, any other symbol would belong to another sum.
 */
export function customerSymbol(order: Partial<OrderRecord>, shopSymbol = ""): string {
  const currency = order.presentmentCurrency?.trim();
  return (
    order.presentmentCurrencySymbol ||
    getCurrencySymbol(currency) ||
    currency ||
    order.currencySymbol ||
    shopSymbol
  );
}

/** How many decimals an amount has: two in most currencies, three in some, and none in others. */
export const decimalsOf = (currency: string | undefined): number =>
  CURRENCIES[currency?.trim() ?? ""]?.ISOdigits ?? 2;

/** Without its symbol. */
export function amountText(amount: Amount | undefined, currency: string | undefined): string {
  const decimals = decimalsOf(currency);
  return decimals === 2 ? money(amount) : numberOf(amount).toFixed(decimals);
}
