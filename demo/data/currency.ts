/** Amounts are whole numbers of a currency's smallest unit. */
export interface Currency {
  code: string;
  symbol: string;
  decimals: number;
  /** What a dollar costs. */
  rate: number;
}

/** What the shops reckon in. */
export const DOLLARS: Currency = { code: "USD", symbol: "$", decimals: 2, rate: 1 };
export const RUPEES: Currency = { code: "INR", symbol: "₹", decimals: 2, rate: 83.27 };
export const DINARS: Currency = { code: "KWD", symbol: "KD", decimals: 3, rate: 0.3071 };
export const YEN: Currency = { code: "JPY", symbol: "¥", decimals: 0, rate: 151.4 };

export function exchange(amount: number, from: Currency, to: Currency): number {
  if (from === to) return amount;
  return Math.round((amount * to.rate * 10 ** (to.decimals - from.decimals)) / from.rate);
}

/** "12.50" */
export const money = (amount: number, { decimals } = DOLLARS) =>
  (amount / 10 ** decimals).toFixed(decimals);
