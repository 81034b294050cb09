import type { Amount } from "./records/order";
import { CURRENCIES } from "./reference/currencies";

/** Two decimals by the exact value of the number, a half going away from zero. */
function twoDecimals(value: number): string {
  // From here on `toFixed` answers in exponents.
  if (Math.abs(value) >= 1e21) return `${BigInt(value)}.00`;
  const text = value.toFixed(2);
  return text === "-0.00" ? "0.00" : text;
}

export function money(amount: Amount | null | undefined): string {
  const value = Number(amount);
  return Number.isFinite(value) ? twoDecimals(value) : "0.00";
}

/** `currency` is a code ("EUR 12.00") or a symbol ("€12.00"). */
export function moneyWithCurrency(
  amount: Amount | null | undefined,
  currency?: string,
  shorten = false,
  showCurrency = true,
): string {
  const full = money(amount);
  const text = shorten && Number(full) > 999 ? `${twoDecimals(Number(full) / 1000)}K` : full;
  if (!currency || !showCurrency) return text;
  return currency.length === 3 ? `${currency} ${text}` : currency + text;
}

export function getCurrencySymbol(code: string | undefined): string | undefined {
  return code === undefined ? undefined : CURRENCIES[code]?.symbol;
}

/** A count as short as a tab shows it: 1234 is 1.23K. What is no number comes back as it is. */
export function convertToKMFormat<Count extends Amount | null | undefined>(
  count: Count,
): Count | string {
  const value = typeof count === "number" ? Math.trunc(count) : Number.parseInt(`${count}`, 10);
  if (value >= 1_000_000) return `${Number((value / 1_000_000).toFixed(2))}M`;
  if (value >= 1000) return `${Number((value / 1000).toFixed(2))}K`;
  return count;
}
