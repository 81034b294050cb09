import { formatTime } from "@/foundation/dates";
import { getCurrencySymbol, money } from "@/foundation/money";
import { capitalize } from "@/foundation/people";
import { asText, type Fields, fieldsOf, isRecord } from "@/foundation/reports/recordFields";

/** A heading with its value, or a product with its price. */
export interface Figure {
  label: string;
  value: string;
}

/** What the card of an order says. What the record lacks is empty. */
export interface OrderCard {
  logo: string;
  title: string;
  date: string;
  status: string;
  badgeColor: string;
  amount: Figure;
  quantity: Figure;
  itemsHeader: string;
  items: Figure[];
}

const BADGES = [
  {
    color: "#d3e4fd",
    statuses: "processing processed shipped delivered packed confirmed unfulfilled".split(" "),
  },
  { color: "#ffefd5", statuses: ["on-hold", "pending"] },
  { color: "#ffd5df", statuses: ["cancelled", "failed"] },
  { color: "#c8f5ba", statuses: ["fulfilled", "completed"] },
  { color: "white", statuses: [""] },
];

const badgeColorOf = (status: string) =>
  BADGES.find(({ statuses }) => statuses.includes(status.toLowerCase()))?.color ?? "#EAEAEC";

export function orderCardOf(order: Fields): OrderCard {
  const sign = signOf(asText(order.currency));
  const [amount, qty] = [fieldsOf(order.amount), fieldsOf(order.qty)];
  const { header, items } = fieldsOf(order.selectedItems);
  const number = asText(order.orderId);
  const status = asText(order.status);
  return {
    logo: asText(order.storeLogoURL),
    title: joined(asText(order.orderLabel), number && `#${number}`) || "Order",
    date: formatTime(asText(order.createdAt), "MMM D, YYYY", ""),
    status: capitalize(status),
    badgeColor: badgeColorOf(status),
    amount: { label: asText(amount.label) || "Amount", value: sign + money(asText(amount.value)) },
    quantity: { label: asText(qty.label) || "Items", value: asText(qty.value) || "-" },
    itemsHeader: asText(header),
    items: Array.isArray(items) ? items.filter(isRecord).map((one) => lineOf(one, sign)) : [],
  };
}

/** An order names its currency by a code or by a sign. Letters stand apart from the digits. */
function signOf(currency: string): string {
  const sign = getCurrencySymbol(currency) || currency || "$";
  return /[a-z]$/i.test(sign) ? `${sign} ` : sign;
}

function lineOf(
  { itemLabel, selectedCount, calculatedPrice: price }: Fields,
  sign: string,
): Figure {
  const count = asText(selectedCount);
  // Not rounded to cents, only rid of a multiplication's noise: 3 × 19.99 is stored as 59.96999999999999.
  const digits = asText(typeof price === "number" ? Number(price.toPrecision(12)) : price);
  return { label: joined(asText(itemLabel), count && `x${count}`), value: digits && sign + digits };
}

const joined = (...words: string[]) => words.filter(Boolean).join(" ");
