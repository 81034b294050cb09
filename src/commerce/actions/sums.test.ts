/*
 * Checks, in several currencies, that the sums which the refund and edit dialogs name agree with
 * what the demo store books for the same request. Each test has placeOrder reshape a demo order,
 * reads that order back as a record, computes the figures from the record and sends the request
 * through Order. It then looks at the demo order itself, which the request has changed. The tests
 * share one signed-in demo state, so placeOrder sets lines, refunds, tip, discount, shipping and
 * paid sum anew for each run.
 */
import { expect, test } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";
import { DINARS, DOLLARS, RUPEES, YEN } from "../../../demo/data/currency";
import { recordIdOf } from "../../../demo/data/orderRecords";
import { amountsOf, lineOf } from "../../../demo/data/orders";

// Has to come before the modules below are loaded. Static imports would be evaluated ahead of this
// await, which is why the rest is imported dynamically.
await signInToDemo();
const { Order } = await import("@/services/models/order");
const { amountText, decimalsOf } = await import("../order/decimals");
const { shopifyPayments } = await import("../order/priceTables");
const { splitProducts } = await import("../order/productSplits");
const { setInitialQuantity } = await import("../order/quantities");
const { taxLinesOf } = await import("../order/shopTexts");
const { editedTotals, editRequest } = await import("./editedOrder");
const { breakDownRefund, refundRequest } = await import("./refund");

const STORE = "tidewick.stores.test";

/** An order with everything that makes a sum, of which one unit has been sent. */
async function placeOrder(currency: typeof DOLLARS) {
  const [{ customers, products: goods }] = demo.state.workspaces;
  const customer = [...customers.values()].find(({ orders }) => orders.length > 0);
  const [order] = customer?.orders ?? [];
  if (!customer || !order) throw new Error("Nobody has an order");
  const lines = goods.slice(0, 3).map((product, place) => lineOf(product, place + 2));
  Object.assign(order, { currency, lines, refunds: [], appClientId: "store-tidewick" });
  // Counted in the currency's smallest unit, as the comparisons with unitsOf show: 695 stands for
  // 6.95 where there are two decimals, and for 695 where there are none.
  Object.assign(order, { tip: 300, discount: 1119, shipping: 695, isShippingTaxed: true });
  for (const line of lines) line.shipped = 1;
  // Comes after the lines and the sums above, since the total is worked out from them. The order
  // is then paid in full, tip included.
  order.paid = amountsOf(order).total;
  // Read only now, so that the record is made from the order as changed above.
  const record = await Order.getOne(recordIdOf(order), order.appClientId);
  if (!record) throw new Error("The order is not served");
  const products = await Order.getProductsInOrder(record);
  return { customer, order, record, products, split: splitProducts(record, products) };
}

const CURRENCIES = [DOLLARS, RUPEES, DINARS, YEN].map((one) => [one.code, one] as const);
/**
 * Rounds because the product of a decimal fraction can miss the whole number: 19.99 * 100 gives
 * 1998.9999999999998, which has to count as 1999.
 */
const unitsOf = (amount: number, code: string) => Math.round(amount * 10 ** decimalsOf(code));

test.each(CURRENCIES)(
  "in %s a refund of all comes to what the dialog names, and leaves the tip",
  async (code, currency) => {
    const { order, record, products, split } = await placeOrder(currency);
    const fulfilledLineItems = setInitialQuantity(split.fulfilledProducts, false);
    const unfulfilledLineItems = setInitialQuantity(split.unfulfilledProducts, false);
    const chosen = [...fulfilledLineItems, ...unfulfilledLineItems];
    // The last argument counts the shipping in. It has to agree with refundShipping in the
    // request, or the named sum and the request would speak of different refunds.
    const { total } = breakDownRefund(record, products, chosen, true);
    const request = refundRequest(record, STORE, {
      fulfilledLineItems,
      unfulfilledLineItems,
      restock: false,
      refundShipping: true,
      notify: false,
      amount: amountText(total, code),
      reasons: [],
    });
    expect(await Order.refundOrder(request)).toMatchObject({ data: { status: true } });
    // placeOrder has emptied the refunds, so the first one is the one just made.
    expect(order.refunds[0]?.amount).toBe(unitsOf(total, code));
    expect(order.paid - unitsOf(total, code)).toBe(amountsOf(order).tip);
  },
);

test.each(CURRENCIES)(
  "in %s an edited order comes to what the dialog has named",
  async (code, currency) => {
    const { customer, order, record, split } = await placeOrder(currency);
    const lines = setInitialQuantity(split.unfulfilledProducts, false);
    // One unit more on each open line, so that the edit really changes the order.
    const unfulfilled = lines.map((line) => ({
      ...line,
      updatedQuantity: line.updatedQuantity + 1,
    }));
    const edited = { fulfilled: split.fulfilledProducts, unfulfilled, added: [] };
    const { paid: paidByCustomer, refunded } = shopifyPayments(record);
    const figures = { taxLines: taxLinesOf(record), paidByCustomer, refunded };
    const shown = { fullOrderDetails: record, productDetails: split.unfulfilledProducts };
    const { total } = editedTotals({ ...shown, ...figures }, edited);
    const place = { connectorStoreNameFormatted: STORE, customerId: customer.id };
    const request = editRequest({ fullOrderDetails: record, ...place }, edited, {
      notify: false,
      note: "",
    });
    expect(await Order.editOrder(request)).toMatchObject({ data: { status: true } });
    // The shop rounds the tax of each line by itself.
    expect(Math.abs(amountsOf(order).total - unitsOf(total, code))).toBeLessThanOrEqual(1);
  },
);
