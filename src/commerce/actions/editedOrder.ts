import { parseJson } from "@/foundation/json";
import type {
  OrderLineItem,
  OrderRecord,
  ShopProduct,
  ShopVariant,
} from "@/foundation/records/order";
import { numberOf, roundToCents } from "../order/amounts";
import type { ChosenLineItem, CompleteOrderDetails } from "../order/completeOrder";
import { decimalsOf } from "../order/decimals";
import { isSameLine, setInitialQuantity } from "../order/quantities";
import { lineName } from "./orderState";

export type AddedProduct = ShopVariant & { title: string; updatedQuantity: number };

/** The lines of an order that is being edited. */
export interface EditedLines {
  fulfilled: OrderLineItem[];
  unfulfilled: ChosenLineItem[];
  added: AddedProduct[];
}

export function couponsOf({ completeOrder }: Partial<OrderRecord>): unknown[] {
  const whole = parseJson(completeOrder) as { coupons?: unknown } | null | undefined;
  return Array.isArray(whole?.coupons) ? whole.coupons : [];
}

/** A variant under the name that it has beside other products. */
export const titledVariant = (product: ShopProduct, variant: ShopVariant) => ({
  ...variant,
  title: `${product.title || product.name || ""} ${variant.name || ""}`,
});

export const isAdded = (added: readonly ShopVariant[], { id }: ShopVariant): boolean =>
  added.some((one) => String(one.id) === String(id));

/** The added products without the variant ("-") or with one of it. */
export function toggleProduct(
  added: AddedProduct[],
  variant: ShopVariant & { title: string },
  sign: string,
): AddedProduct[] {
  if (sign === "-") return added.filter(({ id }) => String(id) !== String(variant.id));
  return isAdded(added, variant) ? added : [...added, { ...variant, updatedQuantity: 1 }];
}

export const isChanged = ({ updatedQuantity, quantity }: ChosenLineItem): boolean =>
  updatedQuantity !== quantity;

/** A line that the agent has changed, with how many of it the order is to have in all. */
export type WantedLine = OrderLineItem & { inAll: number };

type SplitLines = Pick<CompleteOrderDetails, "unfulfilledProducts" | "fulfilledProducts">;

const shippedOf = (fulfilled: OrderLineItem[], line: OrderLineItem): number =>
  fulfilled.find((one) => isSameLine(one, line))?.quantity ?? 0;

/** The lines of which something is still to be sent. What has left since the agent chose counts too. */
export const withWanted = (
  { unfulfilledProducts, fulfilledProducts }: SplitLines,
  wanted: WantedLine[],
): ChosenLineItem[] =>
  setInitialQuantity(unfulfilledProducts, false).map((line) => {
    const inAll = wanted.find((one) => isSameLine(one, line))?.inAll;
    if (inAll === undefined) return line;
    const updatedQuantity = Math.max(0, inAll - shippedOf(fulfilledProducts, line));
    return { ...line, updatedQuantity };
  });

export const wantedOf = (
  lines: ChosenLineItem[],
  fulfilledProducts: OrderLineItem[],
): WantedLine[] =>
  lines.filter(isChanged).map((line) => ({
    ...line,
    inAll: shippedOf(fulfilledProducts, line) + line.updatedQuantity,
  }));

/** What the order has after the edit of all that the agent has chosen; nothing for an edit of nothing. */
export function editSummary(wanted: WantedLine[], lines: EditedLines, due = ""): string {
  const changes = [
    ...wanted.map((one) => {
      const line = lines.unfulfilled.find((each) => isSameLine(each, one));
      if (!line) return `${lineName(one)} stays as it is`;
      return `${shippedOf(lines.fulfilled, line) + line.updatedQuantity} ${lineName(one)} in all`;
    }),
    ...lines.added.map((one) => `${one.updatedQuantity} ${lineName(one)} added`),
  ];
  return changes.length ? [`Your edit: ${changes.join(", ")}.`, due].filter(Boolean).join(" ") : "";
}

export const isEdited = ({ added, unfulfilled }: EditedLines): boolean =>
  added.length > 0 || unfulfilled.some(isChanged);

type Figures = Pick<
  CompleteOrderDetails,
  "fullOrderDetails" | "productDetails" | "taxLines" | "paidByCustomer" | "refunded"
>;

/** What these lines, with the rest of the order, come to in the currency that the customer pays in. */
function computedTotal(
  { fullOrderDetails: order, productDetails, taxLines }: Figures,
  { fulfilled, unfulfilled, added }: EditedLines,
): number {
  const chosen = [...unfulfilled, ...added].map(({ price, updatedQuantity }) => ({
    price,
    quantity: updatedQuantity,
  }));
  const items = [...fulfilled, ...chosen].reduce(
    (sum, { price, quantity }) => sum + numberOf(price) * numberOf(quantity),
    0,
  );
  const discount = numberOf(order.discountAmount);
  const tax = taxLines.reduce((sum, { rate }) => sum + (items - discount) * numberOf(rate), 0);
  const extras = numberOf(order.tipAmount) + numberOf(order.shippingAmount) - discount;
  return (items + (order.taxesIncluded ? 0 : tax) + extras) * exchangeRate(order, productDetails);
}

/** From the shop's currency, in which lines have their price, to the customer's. */
function exchangeRate({ presentmentAmount, amount }: OrderRecord, lines: OrderLineItem[]): number {
  if (presentmentAmount === undefined || presentmentAmount === null) return 1;
  // An order that has come to nothing does not tell it, but its lines keep both prices.
  const rates = [
    Number(presentmentAmount) / Number(amount),
    ...lines.map((line) => Number(line.presentmentPrice) / Number(line.price)),
  ];
  return rates.find((rate) => rate > 0 && Number.isFinite(rate)) ?? 1;
}

/** What an edit does to the order's total, and what is due then: below 0, the customer gets it back. */
export function editedTotals(figures: Figures, lines: EditedLines) {
  const { paidByCustomer, refunded, fullOrderDetails: order } = figures;
  const rounded = (amount: number) => roundToCents(amount, decimalsOf(order.presentmentCurrency));
  const unfulfilled = lines.unfulfilled.map((line) => ({
    ...line,
    updatedQuantity: line.quantity ?? 0,
  }));
  const computed = computedTotal(figures, { ...lines, unfulfilled, added: [] });
  // The order's own total has the tax on shipping too, and each line's tax rounded by itself.
  const before = numberOf((order.presentmentAmount || order.amount) ?? computed);
  // A fixed discount can be more than what is left.
  const total = rounded(Math.max(computedTotal(figures, lines) + before - computed, 0));
  // What has been paid back is not due again, while refunded goods that stay in the order are not owed.
  const paid = rounded(Math.min(paidByCustomer, Math.max(paidByCustomer - refunded, before)));
  // Money that was given out of goodwill cannot be given back once more.
  const left = Math.max(paidByCustomer - refunded, 0);
  return { total, paid, due: rounded(Math.max(total - paid, -left)) };
}

export function summaryRows(
  { total, paid, due }: ReturnType<typeof editedTotals>,
  addCurrencySymbol: (value: unknown) => string,
) {
  const rows = [
    { key: "Updated total", value: addCurrencySymbol(total) },
    { key: "Paid by customer", value: addCurrencySymbol(paid) },
  ];
  if (due === 0) return rows;
  const key = due > 0 ? "Amount to collect" : "Amount to refund";
  return [...rows, { key, value: addCurrencySymbol(Math.abs(due)), isBold: true }];
}

/** What the send button is called, and what the agent reads above it. */
export function editNotice(due: number, notify: boolean): { buttonText: string; message: string } {
  if (due < 0) {
    return {
      buttonText: "Update Order",
      message: "You’ll need to refund your customer after you update this order.",
    };
  }
  return notify
    ? {
        buttonText: "Send Invoice",
        message: "Your order will be updated when you send the invoice.",
      }
    : { buttonText: "Update Order", message: "Your customer won’t be notified of these changes." };
}

/** Lines that stay as they are go along: the shop takes them as its new list. */
export function editRequest(
  {
    fullOrderDetails: { orderDbKey, appClientId },
    connectorStoreNameFormatted,
    customerId,
  }: Pick<CompleteOrderDetails, "fullOrderDetails" | "connectorStoreNameFormatted" | "customerId">,
  { unfulfilled, added }: EditedLines,
  { notify, note }: { notify: boolean; note: string },
) {
  return {
    // Without the shop's own id this is refused before it is sent.
    orderDbKey: orderDbKey || Number.NaN,
    appClientId,
    name: connectorStoreNameFormatted,
    customerId,
    data: {
      notifyCustomer: notify,
      staffNote: note,
      addedProducts: added.map((product) => ({ ...product, quantity: product.updatedQuantity })),
      updatedProducts: unfulfilled.map(({ lineItemId, updatedQuantity }) => ({
        lineItemId,
        quantity: updatedQuantity,
      })),
    },
  };
}
