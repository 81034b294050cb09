/** A row of the box "Charges". */
export interface ChargeSummaryRow {
  label: string;
  value: string;
  hidden?: boolean;
}

/**
 * What the screen of a subscription says, whichever partner it runs through. What is absent has not come
 * yet.
 */
export interface SubscriptionView {
  title: string;
  /** The number of items and the price. */
  headerLine: string;
  date: string;
  status: string;
  name?: string;
  address?: string;
  startDate: string;
  frequency?: string;
  amount: string;
  nextPayment?: string;
  items?: { id: string; name: string; price: string }[];
  charges?: ChargeSummaryRow[];
}

export const joinWords = (...words: (string | null | undefined)[]) =>
  words.filter(Boolean).join(" ");
export const joinParts = (...parts: (string | null | undefined)[]) =>
  parts.filter(Boolean).join(", ");
