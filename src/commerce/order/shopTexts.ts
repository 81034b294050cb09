import { parseJson } from "@/foundation/json";
import type { Amount, OrderLineItem, OrderRecord } from "@/foundation/records/order";

// A shop adds parts of its own record to an order, as JSON texts.

interface Transaction {
  status?: string;
  kind?: string;
  amount?: Amount;
}
interface GiftCard {
  name?: string;
  price?: Amount;
}
export interface RefundLine extends Partial<OrderLineItem> {
  variantId?: Amount;
}

/** The records in a list. A text that is missing or broken counts as an empty one. */
function listIn<Item extends object>(text: unknown): Partial<Item>[] {
  const list = typeof text === "string" ? parseJson(text) : text;
  return Array.isArray(list) ? list.filter((item) => item && typeof item === "object") : [];
}

export const transactionsOf = ({ transactions }: Partial<OrderRecord>) =>
  listIn<Transaction>(transactions);

export const giftCardsOf = ({ giftCards }: Partial<OrderRecord>) => listIn<GiftCard>(giftCards);

export const refundLinesOf = ({ refunds }: Partial<OrderRecord>) =>
  listIn<{ refundLineItems: unknown }>(refunds).flatMap(({ refundLineItems }) =>
    listIn<RefundLine>(refundLineItems),
  );

export function taxLinesOf({ completeOrder }: Partial<OrderRecord>) {
  const whole = parseJson(completeOrder) as { taxLines?: unknown } | null | undefined;
  return listIn<{ rate: Amount }>(whole?.taxLines);
}
