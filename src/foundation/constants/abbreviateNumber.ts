const SUFFIXES = ["", "k", "m", "b", "t"];

/** 1234 is "1.2k", 123456 "0.1m"; below 1000 the number itself. */
export function abbreviateNumber(value: number): number | string {
  if (!(value >= 1000)) return value;
  const whole = Math.round(value);
  const digits = String(whole).length;
  const power = Math.min(Math.floor(digits / 3), SUFFIXES.length - 1);
  const unit = 1000 ** power;
  // Rounding the whole number, not the quotient, keeps halves exact: 1150 is "1.2k".
  const step = digits > 14 ? unit : 10 ** (digits - (digits % 3 === 0 ? 1 : 2));
  return `${(Math.round(whole / step) * step) / unit}${SUFFIXES[power]}`;
}
