import { formatTime } from "@/foundation/dates";
import { getCurrencySymbol, money } from "@/foundation/money";
import { getOrderId } from "@/foundation/orders/orderLabels";
import type { Amount, DraftOrderRecord, OrderRecord } from "@/foundation/records/order";
import { type CompactCardData, statusChipOf } from "../compactCards/compactCard";
import { itemsTotalOf, numberOf, plainAmount, roundToCents } from "../order/amounts";
import type { OrderPriceRow } from "../order/completeOrder";
import { itemsCountText, summarySection } from "../orderScreen/orderSections";

/** `symbol` is the workspace's: a list does not say the currency of a draft. */
export function draftCard(draft: OrderRecord, symbol = ""): CompactCardData {
  return {
    sectionOne: {
      valueOne: getOrderId(draft),
      valueTwo: formatTime(draft.createdAt, "MMM D, h:mm a"),
      ...statusChipOf(draft.status || draft.fulfillmentStatus),
    },
    sectionTwo: {
      firstItemHeading: "Order Total",
      firstItemValue: symbol + money(draft.amount),
      secondItemHeading: "Items",
      secondItemValue: String(draft.itemsCount ?? ""),
    },
  };
}

/** The symbols of a draft's prices: that of its currency, and the one that the shop has noted on it. */
function symbolsOf({ currency, currencySymbol }: DraftOrderRecord, workspaceSymbol: string) {
  const own = currencySymbol || workspaceSymbol;
  return { own, ofCurrency: getCurrencySymbol(currency) || own };
}

/** The line under the number. The draft is empty until it has come. */
export function draftHead(draft: DraftOrderRecord, workspaceSymbol = "") {
  const { id, amount, createdAt } = draft;
  return {
    orderNumber: `Order #${id ?? ""}`,
    noOfItems: itemsCountText(draft),
    orderAmount: symbolsOf(draft, workspaceSymbol).ofCurrency + (amount ?? ""),
    orderCreatedDate: id ? formatTime(createdAt, "MMM D, YYYY") : "",
  };
}

/** The customer and both addresses. A draft is on its way to nobody yet: no phone number ends them. */
export const draftSummary = (draft: DraftOrderRecord) =>
  summarySection({ ...draft, billingPhone: "", shippingPhone: "" });

export function draftPriceRows(draft: DraftOrderRecord, workspaceSymbol = ""): OrderPriceRow[] {
  const { own, ofCurrency } = symbolsOf(draft, workspaceSymbol);
  const items = itemsTotalOf(draft.products ?? []);
  // As the shop wrote them.
  const written = (...amounts: (Amount | undefined)[]) => String(amounts.find(Boolean) ?? 0);
  const tip = written(draft.presentmentTipAmount, draft.tipAmount);
  return [
    { key: "Items total", value: own + plainAmount(roundToCents(items)) },
    {
      key: "Taxes",
      subtitle: draft.taxesIncluded ? "(Included in Items total)" : undefined,
      value: own + written(draft.presentmentTaxAmount, draft.taxAmount),
    },
    {
      key: "Delivery charges",
      value: own + written(draft.presentmentShippingAmount, draft.shippingAmount),
    },
    { key: "Tip", value: own + tip, doNotDisplay: numberOf(tip) < 1 },
    {
      key: "Discount",
      value: `-${own}${written(draft.presentmentDiscountAmount, draft.discountAmount)}`,
    },
    // Nothing has been paid for most drafts: some shops then write "0.00".
    {
      key: "Total",
      value: ofCurrency + written(numberOf(draft.totalPaid) ? draft.totalPaid : draft.amount),
    },
  ];
}
