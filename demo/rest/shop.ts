/*
 * Answers what agents ask of Shopify stores: refunds, cancellations, changes of orders, product
 * search and drafts. A request for one order goes through orderOf, which finds the order by its
 * shop id and checks through checkStore that it belongs to the named store. Where the body holds
 * further ids, they are compared with that order before refund, cancel, sendElsewhere or edit
 * makes the change, with the time of the state's clock. The checks must come first, since nothing
 * here undoes a change.
 */
import { done, Problem, Refusal } from "../answers.ts";
import { DOLLARS, money } from "../data/currency.ts";
import {
  type CancelOptions,
  cancel,
  checkCurrency,
  type EditRequest,
  edit,
  type RefundRequest,
  refund,
  type ShopAddress,
  sendElsewhere,
} from "../data/orderChanges.ts";
import {
  findOrder,
  isOfShopify,
  lineItem,
  orderRecord,
  type Placed,
  pictureOf,
  productIdOf,
  recordIdOf,
  shopIdOf,
} from "../data/orderRecords.ts";
import { amountsOf, type Order } from "../data/orders.ts";
import { LOCATIONS } from "../data/stock.ts";
import { type Call, checkFields, type Row } from "../rows.ts";

/** The connector of the Shopify stores: what agents do with orders, products and drafts. */
export const shopRows: Row[] = [
  {
    method: "POST",
    path: "shopify/maximum-refundable-amount/:id",
    body: ["name", "currency?", "id"],
    answer(call) {
      // The app asks for every order, whatever its store.
      const elsewhere = findOrder(call.workspace, withShopId(call.params.id))?.order;
      // Must come before orderOf, which accepts Shopify stores alone and would throw a Problem for
      // such an order instead of this Refusal.
      if (elsewhere && !isOfShopify(call.workspace, elsewhere)) {
        throw new Refusal("Only Shopify stores say what can be refunded.");
      }
      const { order } = orderOf(call, call.params.id, call.body.name);
      checkCurrency(order, call.body.currency);
      const amount = money(amountsOf(order).refundable, order.currency);
      return { status: true, response: { amount } };
    },
  },
  {
    method: "POST",
    path: "shopify/get-store-locations",
    body: ["name", "appClientId?"],
    answer({ workspace, body }) {
      // The name is checked and then plays no further part: each Shopify store gets the same
      // LOCATIONS.
      checkStore(workspace, body.name);
      return { status: true, locations: LOCATIONS };
    },
  },
  {
    method: "POST",
    path: "shopify/refund",
    body: ["id", "orderId", "name", "REFUND_TYPE", "refund"],
    answer(call) {
      const { id, orderId, name, REFUND_TYPE } = call.body;
      const { order } = orderOf(call, id, name);
      const asked = call.body.refund as RefundRequest;
      // orderOf compares ids as text and would take "42" for 42, so the number is demanded here;
      // the id inside the refund may be either.
      if (typeof id !== "number" || String(asked.id) !== String(id)) {
        throw new Problem(`A refund for the order ${id} and for ${asked.id}`);
      }
      // One order has two ids: id is the shop's, orderId is the one that recordIdOf gives.
      if (orderId !== recordIdOf(order)) throw new Problem(`Order ${id} is not ${orderId}`);
      if (REFUND_TYPE !== "REFUND_WITH_LINEITEMS") throw new Problem(`Refunded as ${REFUND_TYPE}`);
      return refund(order, asked, call.workspace.stock, call.state.clock.now());
    },
  },
  {
    method: "POST",
    path: "shopify/cancel-order/:id",
    body: ["name", "cancelOrder", "customerId"],
    answer(call) {
      const placed = orderOf(call, call.params.id, call.body.name);
      checkCustomer(placed, call.body.customerId);
      const { options } = call.body.cancelOrder as { options: CancelOptions };
      return cancel(placed.order, options, call.workspace.stock, call.state.clock.now());
    },
  },
  {
    method: "POST",
    path: "shopify/update-order/:id",
    body: ["name", "order"],
    answer(call) {
      const placed = orderOf(call, call.params.id, call.body.name);
      const asked = call.body.order as { id: number; shipping_address: ShopAddress };
      // Refuses any field besides these two, so a request to change something else fails instead
      // of being partly ignored.
      checkFields("order", { ...asked }, ["id", "shipping_address"]);
      // Compared without conversion, so the text "42" is refused where the order's id is the
      // number 42.
      if (asked.id !== shopIdOf(placed.order)) throw new Problem(`Another order: ${asked.id}`);
      return sendElsewhere(placed, asked.shipping_address, call.state.clock.now());
    },
  },
  {
    method: "POST",
    path: "shopify/edit-order/:id",
    body: ["orderDbKey", "appClientId", "name", "customerId", "data"],
    answer(call) {
      const { orderDbKey, appClientId, name, customerId, data } = call.body;
      const placed = orderOf(call, call.params.id, name);
      checkCustomer(placed, customerId);
      // Ids from the address are text, hence the conversion: an orderDbKey of 42 equals the "42"
      // of the address.
      if (String(orderDbKey) !== call.params.id) throw new Problem(`Another order: ${orderDbKey}`);
      if (appClientId !== placed.order.appClientId) throw new Problem(`Not of ${appClientId}`);
      return edit(placed.order, data as EditRequest, call.workspace, call.state.clock.now());
    },
  },
  {
    method: "GET",
    path: "v2/velmarion-shopify-connector/HD-products/search",
    query: ["name", "query?", "limit"],
    answer({ workspace, query: { name: store, query = "", limit } }) {
      checkStore(workspace, store);
      // An empty or blank query is part of every name, so it finds every product.
      const found = workspace.products.filter(({ name }) =>
        name.toLowerCase().includes(query.trim().toLowerCase()),
      );
      // The limit arrives as text: "2" keeps the first two products found, and a text that is no
      // number keeps none.
      return done(
        found.slice(0, Number(limit)).map((product) => {
          const { name } = product;
          const imageURL = product.hasNoPicture ? "" : pictureOf(product);
          const variants = product.variants.map((variant) => ({
            id: variant.id,
            name: variant.name,
            price: money(variant.price),
            imageURL,
          }));
          // A product shows the price of its first variant, or undefined when it has no variants.
          const { price } = variants[0] ?? {};
          return { id: productIdOf(product), name, title: name, price, imageURL, variants };
        }),
      );
    },
  },
  {
    method: "GET",
    path: "v2/velmarion-shopify-connector/HD-draftOrders/:id",
    query: ["name"],
    answer(call) {
      // checkStore expects the name without its scheme, and the name in this query may carry one.
      const placed = orderOf(call, call.params.id, call.query.name?.replace("https://", ""));
      // An order without a currency counts as one in dollars.
      const { currency = DOLLARS, lines } = placed.order;
      const record = orderRecord(call.workspace, placed);
      // The store writes a draft in one currency, the customer's.
      return done({
        ...record,
        amount: record.presentmentAmount,
        currency: currency.code,
        currencySymbol: currency.symbol,
        products: lines.map((line) => {
          // The item's own price is replaced by the presentment price, to agree with the amount
          // and currency above.
          const item = lineItem(placed.order, line);
          return { ...item, price: item.presentmentPrice };
        }),
      });
    },
  },
];

/**
 * Ids are compared as text, because those from the address are strings and those from a body can
 * be numbers.
 */
const withShopId = (id: unknown) => (order: Order) => String(shopIdOf(order)) === String(id);

/** The shop's own order, asked for by the name of its store. */
function orderOf({ workspace }: Call, id: unknown, store: unknown): Placed {
  const placed = findOrder(workspace, withShopId(id));
  const { appClientId } = checkStore(workspace, store);
  // A missing order leaves placed undefined, so its appClientId differs from the store's and both
  // cases end in the same Problem.
  if (placed?.order.appClientId !== appClientId) throw new Problem(`${store} has no order ${id}`);
  return placed;
}

/** By the customer's id, or by the visitor's that the customer once was. */
function checkCustomer({ customer }: Placed, id: unknown): void {
  // For the customer "c7" both "c7" and "visitor-of-c7" pass.
  if (id !== customer.id && id !== `visitor-of-${customer.id}`) {
    throw new Problem(`The order is of ${customer.id}, not of ${id}`);
  }
}

/** Most requests name a store without the scheme that its connector may have. */
function checkStore({ connectors }: Call["workspace"], name: unknown) {
  // The scheme is removed from the connector's name alone; a caller whose name has one must strip
  // it first.
  const store = connectors.find(
    (one) => one.connectorName === "Shopify" && one.name?.replace("https://", "") === name,
  );
  if (!store) throw new Problem(`There is no store ${name}`);
  return store;
}
