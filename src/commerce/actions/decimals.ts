import { money } from "@/foundation/money";
import type { Amount } from "@/foundation/records/order";
import { CURRENCIES } from "@/foundation/reference/currencies";

/** How many decimals an amount can have: three in a few currencies, else two. */
export function decimalsOf(currency: string | undefined): 2 | 3 {
  return CURRENCIES[currency?.trim() ?? ""]?.ISOdigits === 3 ? 3 : 2;
}

/** Without its symbol. */
export function amountText(amount: Amount | undefined, currency: string | undefined): string {
  const value = Number(amount);
  return decimalsOf(currency) === 3 && Number.isFinite(value) ? value.toFixed(3) : money(amount);
}
