/*
 * Builds the rows of an order's two price tables, that of its card and that of its screen. Both
 * begin with the same cost rows and go on with what was paid, refunded and is still owed. The card
 * is handed its payments and writes all amounts behind one symbol, while the screen works its
 * payments out itself and chooses between two currencies. The card gives only the rows to be
 * shown; the screen gives hidden ones too, so its caller has to heed `doNotDisplay`.
 */
import type { Amount, OrderLineItem, OrderRecord } from "@/foundation/records/order";
import { itemsTotalOf, numberOf, plainAmount, roundToCents } from "./amounts";
import type { OrderPriceRow } from "./completeOrder";
import { amountText } from "./decimals";
import { giftCardsOf, transactionsOf } from "./shopTexts";

type Order = Partial<OrderRecord>;
type PricedLine = Pick<OrderLineItem, "price" | "presentmentPrice" | "quantity">;

/**
 * `refunded` is subtracted in the sums and gets its minus sign only when it is written.
 */
interface Payments {
  paid: number;
  refunded: number;
}

/** Amounts as small as that are not worth a row. */
const isSmall = (amount: unknown) => numberOf(amount) < 1;

/**
 * The customer's amount goes first. A 0 or an empty text falls through to the shop's amount and at
 * last to 0, but the text "0.00" counts as an amount and stays.
 */
export const totalOf = ({ presentmentAmount, amount }: Order): Amount =>
  presentmentAmount || amount || 0;

/** What a Shopify order's card counts: its transactions, where they are known. */
export function shopifyPayments(order: Order): Payments {
  const transactions = transactionsOf(order).filter(({ status }) => status === "success");
  // Rounds once, after adding, so that 0.1 and 0.2 make 0.3 without a tail. A transaction without
  // a kind matches none of those asked for below.
  const sumOf = (...kinds: string[]) =>
    roundToCents(
      transactions.reduce(
        (sum, { kind = "", amount }) => sum + (kinds.includes(kind) ? numberOf(amount) : 0),
        0,
      ),
    );
  // All transactions count for this choice, not just the successful ones: an order whose only sale
  // failed has paid 0, whatever `totalPaid` says. Without any transaction `totalPaid` stands in,
  // and there is no refund to sum.
  return {
    paid: transactionsOf(order).length ? sumOf("sale", "capture") : numberOf(order.totalPaid),
    refunded: sumOf("refund"),
  };
}

/** What the other platforms say themselves. */
export const reportedPayments = (order: Order): Payments => ({
  paid: numberOf(order.paidByCustomer || order.totalPaid),
  refunded: numberOf(order.totalRefundedAmount),
});

/** The symbols of the shop's currency and of the one that the customer pays in. */
export interface CurrencySymbols {
  shop: string;
  customer: string;
}

/** An amount in the customer's currency goes before the shop's own, and stands behind its symbol. */
export const shownAmount = (
  { shop, customer }: CurrencySymbols,
  presentment: Amount | undefined,
  plain: Amount | undefined,
) =>
  presentment
    ? { symbol: customer, amount: presentment }
    : { symbol: shop, amount: plain ?? presentment };

/** That of the products' prices. */
export const itemsSymbol = (
  products: readonly PricedLine[],
  { shop, customer }: CurrencySymbols,
): string => (products.some((product) => product.presentmentPrice) ? customer : shop);

/** The rows with which every price table begins. */
function costRows(order: Order, products: readonly PricedLine[], symbols: CurrencySymbols) {
  const shown = (presentment: Amount | undefined, plain: Amount | undefined) =>
    shownAmount(symbols, presentment, plain);
  // Each cost chooses its currency by itself, so one table can mix them: a `presentmentTaxAmount`
  // of 7.2 gives "€7.2" beside a plain delivery of "$5".
  const taxes = shown(order.presentmentTaxAmount, order.taxAmount);
  const delivery = shown(order.presentmentShippingAmount, order.shippingAmount);
  const tip = shown(order.presentmentTipAmount, order.tipAmount);
  const rows: OrderPriceRow[] = [
    {
      key: "Items total",
      value: itemsSymbol(products, symbols) + plainAmount(roundToCents(itemsTotalOf(products))),
    },
    {
      key: "Taxes",
      subtitle: order.taxesIncluded ? "(Included in Items total)" : "",
      value: taxes.symbol + plainAmount(taxes.amount),
    },
    { key: "Delivery charges", value: delivery.symbol + plainAmount(delivery.amount) },
    {
      key: "Tip",
      value: tip.symbol + plainAmount(tip.amount),
      doNotDisplay: isSmall(tip.amount),
    },
  ];
  // The discount comes apart from the rows because the tables differ in it: the card hides it
  // below 1 and fills up its decimals, the screen shows it at any size.
  return { rows, discount: shown(order.presentmentDiscountAmount, order.discountAmount) };
}

interface Shown {
  order: Order;
  products: readonly PricedLine[];
  /**
   * Without it neither table shows a net payment or a balance.
   */
  isShopifyOrder: boolean;
}

/** The table of an order's card. */
export function cardPriceRows(
  { order, products, isShopifyOrder }: Shown,
  { paid, refunded }: Payments,
  symbol: string,
): OrderPriceRow[] {
  const plain = (amount: unknown) => symbol + plainAmount(amount);
  // Fills up the decimals, which `plain` does not: 20 becomes "$20.00" here and "$20" there.
  const written = (amount: Amount | undefined) =>
    symbol + amountText(amount, order.presentmentCurrency);
  // The same symbol twice, so the card looks alike whichever of the two amounts is chosen for a
  // cost.
  const { rows, discount } = costRows(order, products, { shop: symbol, customer: symbol });
  const total = totalOf(order);
  const net = roundToCents(paid - refunded);
  const owedToCustomer = roundToCents(net - numberOf(total));
  // A refund lowers both balances: with a total of 100, 100 paid and 20 refunded, each comes to
  // -20 and neither is shown. As long as refunds are not negative, the two can't both be above 0.
  const owedByCustomer = roundToCents(numberOf(total) - refunded - paid);

  // Balances show from the first cent here, whereas the screen leaves out those below 1. The gift
  // cards have no such limit, and each gets a row, even one without a name.
  const table: OrderPriceRow[] = [
    ...rows,
    {
      key: "Discount",
      value: `-${written(discount.amount)}`,
      doNotDisplay: isSmall(discount.amount),
    },
    { key: "Paid by customer", value: plain(paid), doNotDisplay: isSmall(paid) },
    { key: "Refunded", value: `-${written(refunded)}`, doNotDisplay: isSmall(refunded) },
    { key: "Net payment", value: plain(net), doNotDisplay: !isShopifyOrder || net === 0 },
    {
      key: "Balance (you owe customer)",
      value: plain(owedToCustomer),
      doNotDisplay: !isShopifyOrder || owedToCustomer <= 0,
    },
    {
      key: "Balance (customer owes you)",
      value: written(owedByCustomer),
      doNotDisplay: !isShopifyOrder || owedByCustomer <= 0,
    },
    ...giftCardsOf(order).map(({ name, price }) => ({
      key: `Gift card (${name ?? ""})`,
      value: `-${written(price)}`,
    })),
    { key: "Total", value: plain(total), isBold: true },
  ];
  return table.filter(({ doNotDisplay }) => !doNotDisplay);
}

/** The table of the order's screen, which knows other rows and no refunds of Shopify. */
export function screenPriceRows(
  { order, products, isShopifyOrder }: Shown,
  symbols: CurrencySymbols,
): OrderPriceRow[] {
  // Only the transactions tell what has been paid in the customer's currency.
  const isCustomers =
    isShopifyOrder && Boolean(order.presentmentAmount) && transactionsOf(order).length > 0;
  // For Shopify the refunds are fixed at 0 here, so the net equals what was paid. Other platforms
  // bring both sums themselves.
  const { paid, refunded } = isShopifyOrder
    ? { paid: isCustomers ? shopifyPayments(order).paid : numberOf(order.totalPaid), refunded: 0 }
    : reportedPayments(order);
  const plain = (amount: unknown) =>
    (isCustomers ? symbols.customer : symbols.shop) + plainAmount(amount);
  const { rows, discount } = costRows(order, products, symbols);
  // Must follow the same switch as `paid`, or the balance would mix currencies: 100 less the 90
  // paid leaves 10, while the shop's 110 would leave 20.
  const amount = numberOf(isCustomers ? order.presentmentAmount : order.amount);
  const net = roundToCents(paid - refunded);
  const owedToCustomer = roundToCents(net - amount);
  const owedByCustomer = roundToCents(amount - refunded - paid);

  // The total is what has been paid, and the order's amount only where that is 0 or missing: 50
  // paid of 100 gives a total of 50 and a balance of 50. For other platforms it looks at
  // `totalPaid`, not at `paidByCustomer`.
  return [
    ...rows,
    { key: "Discount", value: `-${discount.symbol}${plainAmount(discount.amount)}` },
    { key: "Total", value: plain((isCustomers ? paid : order.totalPaid) || amount) },
    { key: "Paid by customer", value: plain(paid), doNotDisplay: isSmall(paid) },
    { key: "Refunded", value: `-${plain(refunded)}`, doNotDisplay: isSmall(refunded) },
    { key: "Net payment", value: plain(net), doNotDisplay: !isShopifyOrder || net === 0 },
    {
      key: "Balance",
      subtitle: "(you owe customer)",
      value: plain(owedToCustomer),
      doNotDisplay: !isShopifyOrder || isSmall(owedToCustomer),
    },
    {
      key: "Balance*",
      subtitle: "(customer owe you)",
      value: plain(owedByCustomer),
      doNotDisplay: !isShopifyOrder || isSmall(owedByCustomer),
    },
  ];
}
