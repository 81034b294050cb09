/*
 * Works out what a refund comes to, puts it into words for the agent, and builds the request for
 * the store. The breakdown is computed from the ordered lines and the chosen units, and
 * breakdownRows then formats it. The request takes nothing from the breakdown: its amount is the
 * text in the choices, so the two can differ. Everything here is a pure function without shared
 * state.
 */
import type { Amount, OrderLineItem, OrderRecord } from "@/foundation/records/order";
import type { StoreLocation } from "@/services/models/shopAction";
import { itemsTotalOf, numberOf, roundToCents, unitPriceOf } from "../order/amounts";
import type { ChosenLineItem } from "../order/completeOrder";
import { amountText, decimalsOf } from "../order/decimals";
import { isSameLine } from "../order/quantities";
import { lineName } from "./orderState";

export interface RefundBreakdown {
  items: number;
  /**
   * Held as a positive sum; the total subtracts it.
   */
  discount: number;
  /**
   * Includes the tax on shipping when shipping is refunded, and is filled in even when the prices
   * already include tax.
   */
  taxes: number;
  shipping: number;
  total: number;
}

/** What the chosen units and the shipping come to, in the customer's currency. */
export function breakDownRefund(
  order: OrderRecord,
  products: OrderLineItem[],
  chosen: ChosenLineItem[],
  withShipping: boolean,
): RefundBreakdown {
  const decimals = decimalsOf(order.presentmentCurrency);
  const rounded = (amount: number) => roundToCents(amount, decimals);
  // Kept unrounded, because the discount's share below is taken from it.
  const chosenItems = sum(chosen.map((item) => unitPriceOf(item) * item.updatedQuantity));
  const allItems = itemsTotalOf(products);
  // With ||, an empty or zero amount in the customer's currency also falls back to the shop's.
  const discount = numberOf(order.presentmentDiscountAmount || order.discountAmount);
  const taxes = sum(chosen.map((item) => unitTax(item, products) * item.updatedQuantity));

  const items = rounded(chosenItems);
  // The discount is spread by price: units worth 20 out of 40 carry 4 of a discount of 8. Taxes
  // are summed before they are rounded, so there is one rounding for each row.
  const parts = {
    items,
    discount: rounded((chosenItems / allItems) * discount),
    taxes: rounded(taxes + (withShipping ? shippingTax(order) : 0)),
    shipping: rounded(
      withShipping ? numberOf(order.presentmentShippingAmount || order.shippingAmount) : 0,
    ),
  };
  // Included tax is already in the unit prices, and adding it would count it twice: 20 - 4 gives
  // 16, not 18.
  const added = order.taxesIncluded ? 0 : parts.taxes;
  // Added up from the rounded parts, so that the total agrees with the rows the agent reads.
  return { ...parts, total: rounded(parts.shipping + items + added - parts.discount) };
}

const sum = (amounts: number[]) => amounts.reduce((total, each) => total + each, 0);

/** A line's tax is for all the units that were ordered, whatever has become of them. */
function unitTax(item: OrderLineItem, products: OrderLineItem[]): number {
  // The quantity must come from the ordered line, since a chosen item may hold just a part of it:
  // a tax of 3 on three mugs is 1 a unit, even where the item's own quantity is 1.
  const ordered = products.find((product) => isSameLine(product, item));
  const tax = numberOf(ordered?.presentmentTaxPrice || ordered?.taxPrice);
  // Without a matching line, or with a quantity of zero, the division has no finite result, so the
  // quotient goes through numberOf again.
  return numberOf(tax / numberOf(ordered?.quantity));
}

/**
 * The order's whole tax decides which shipping tax counts: the customer's currency if that tax is
 * not zero there, else the shop's. If both are zero the result is 0, even where the order still
 * names a tax on shipping.
 */
function shippingTax(order: OrderRecord): number {
  if (numberOf(order.presentmentTaxAmount)) return numberOf(order.presentmentTaxOnShippingAmount);
  return numberOf(order.taxAmount) ? numberOf(order.taxOnShippingAmount) : 0;
}

/** The rows that the agent reads. */
export function breakdownRows(breakdown: RefundBreakdown, symbol: string, currency?: string) {
  const row = (key: string, amount: number, isBold = false) => ({
    key,
    value: symbol + amountText(amount, currency),
    isBold,
  });
  return [
    row("Items total", breakdown.items),
    row("Discount", breakdown.discount),
    row("Taxes", breakdown.taxes),
    row("Delivery charges", breakdown.shipping),
    row("Total", breakdown.total, true),
  ];
}

/** Stands where the limit will. */
export const LIMIT_IS_COMING = "(waiting for the store)";

/** The most that the store gives back; nothing where that is not known. */
export function limitOf({ amount }: { amount?: Amount | null }): number | undefined {
  // Number(null) would be 0 and read as a limit of nothing, so a missing amount becomes a word
  // that gives NaN. The empty text also converts to 0 and is caught on the next line.
  const limit = Number(amount ?? "none");
  return amount === "" || Number.isNaN(limit) ? undefined : limit;
}

/** Ends the sentence that names the sum. */
export function goodsText(chosen: ChosenLineItem[]): string {
  // Lines with no chosen units are left out. Two mugs and a cup read " for 2 Mug, 1 Cup.", and no
  // goods leave just the full stop.
  const goods = chosen
    .filter(({ updatedQuantity }) => updatedQuantity > 0)
    .map((item) => `${item.updatedQuantity} ${lineName(item)}`);
  return goods.length ? ` for ${goods.join(", ")}.` : ".";
}

export function reasonsText([first = "", ...others]: string[]): string {
  return others.length ? `${first} + ${others.length} more ` : first;
}

export function locationLabel(location: StoreLocation): string {
  const { address1, address2, city, province, country_name, zip } = location;
  return [address1, address2, city, province, country_name, zip].filter(Boolean).join(", ");
}

export interface RefundChoices {
  fulfilledLineItems: ChosenLineItem[];
  unfulfilledLineItems: ChosenLineItem[];
  restock: boolean;
  /** Where to; without it the products keep the location that they have. */
  locationId?: StoreLocation["id"];
  refundShipping: boolean;
  notify: boolean;
  /**
   * Goes out as it is, also when empty.
   */
  amount: string;
  reasons: string[];
}

export function refundRequest(order: OrderRecord, name: string, choices: RefundChoices) {
  const { restock, locationId, refundShipping, notify, amount, reasons } = choices;
  // Sent both at the top and inside the refund, while orderId is the record's own id in either
  // case.
  const key = order.orderDbKey || order.id;
  // Copies each line, so the dialog's chosen items are not changed by building a request.
  const located = (items: ChosenLineItem[]) =>
    restock ? items.map((item) => ({ ...item, locationId })) : items;
  return {
    connectorName: "shopify",
    id: key,
    orderId: order.id,
    name,
    REFUND_TYPE: "REFUND_WITH_LINEITEMS",
    refund: {
      fulfilledLineItems: located(choices.fulfilledLineItems),
      unfulfilledLineItems: located(choices.unfulfilledLineItems),
      restock,
      refundShipping,
      notify,
      id: key,
      amount,
      reason: reasons.join(" & "),
      currency: order.presentmentCurrency,
    },
  };
}
