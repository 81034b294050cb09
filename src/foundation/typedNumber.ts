/** Keypads offer the mark of the phone's language, and often no other. */
const writesDecimalComma = () => (1.5).toLocaleString().includes(",");

/**
 * A typed or pasted number as its field holds it; nothing for a text that is no number so far. The marks
 * between thousands go: "12,000" is no 12. Where the mark may still become one, it stays as it is typed.
 */
export function typedNumber(
  text: string,
  decimals = Number.POSITIVE_INFINITY,
  hasDecimalComma = writesDecimalComma(),
): string | undefined {
  const thousands = hasDecimalComma ? /\.(?=\d{3}(?!\d))/g : /,(?=\d{3}(?!\d))/g;
  let typed = text.trim();
  // There is nothing that a comma could part.
  if (decimals === 0) typed = typed.replace(hasDecimalComma ? /[.,]/g : /,/g, "");
  // Behind "0," stand no thousands.
  if (!/^-?0*[.,]/.test(typed)) typed = typed.replace(thousands, "");
  typed = typed.replace(/^[.,]/, "0$&");
  const [, fraction = ""] = typed.split(/[.,]/);
  return /^-?\d*[.,]?\d*$/.test(typed) && fraction.length <= decimals ? typed : undefined;
}

/** The same with a point, as services take it. */
export const withPoint = (typed: string) => typed.replace(",", ".");

/** A stored number as it would be typed, so that its point is not taken for one between thousands. */
export const asTyped = (stored: string, hasDecimalComma = writesDecimalComma()) =>
  hasDecimalComma && /^-?\d+\.\d+$/.test(stored) ? stored.replace(".", ",") : stored;
