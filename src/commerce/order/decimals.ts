import { money } from "@/foundation/money";
import type { Amount } from "@/foundation/records/order";
import { CURRENCIES } from "@/foundation/reference/currencies";
import { numberOf } from "./amounts";

/** How many decimals an amount has: two in most currencies, three in some, and none in others. */
export const decimalsOf = (currency: string | undefined): number =>
  CURRENCIES[currency?.trim() ?? ""]?.ISOdigits ?? 2;

/** Without its symbol. */
export function amountText(amount: Amount | undefined, currency: string | undefined): string {
  const decimals = decimalsOf(currency);
  return decimals === 2 ? money(amount) : numberOf(amount).toFixed(decimals);
}
