import { done, Problem } from "../answers.ts";
import {
  cancel,
  type EditRequest,
  edit,
  type RefundRequest,
  refund,
  type ShopAddress,
  sendElsewhere,
} from "../data/orderChanges.ts";
import {
  findOrder,
  lineItem,
  money,
  orderRecord,
  type Placed,
  pictureOf,
  shopIdOf,
  variantIdOf,
} from "../data/orderRecords.ts";
import { amountsOf } from "../data/orders.ts";
import type { Call, Row } from "../rows.ts";

const PLACE = { country_name: "United States" };
const LOCATIONS = [
  { id: 71001, address1: "12 Dock Road", city: "Portland", province: "Oregon", zip: "97209" },
  { id: 71002, address1: "4 Mill Lane", city: "Austin", province: "Texas", zip: "78702" },
].map((place) => ({ ...place, ...PLACE }));

/** The connector of the Shopify stores: what agents do with orders, products and drafts. */
export const shopRows: Row[] = [
  {
    method: "POST",
    path: "shopify/maximum-refundable-amount/:id",
    body: ["name", "currency?", "id"],
    answer(call) {
      const { order } = orderOf(call, call.params.id, call.body.name);
      return { status: true, response: { amount: money(amountsOf(order).refundable) } };
    },
  },
  {
    method: "POST",
    path: "shopify/get-store-locations",
    body: ["name", "appClientId?"],
    answer({ workspace, body }) {
      checkStore(workspace, body.name);
      return { status: true, locations: LOCATIONS };
    },
  },
  {
    method: "POST",
    path: "shopify/refund",
    body: ["id", "orderId", "name", "REFUND_TYPE", "refund", "conversationData?"],
    answer(call) {
      const { order } = orderOf(call, call.body.id, call.body.name);
      return refund(order, call.body.refund as RefundRequest, call.state.clock.now());
    },
  },
  {
    method: "POST",
    path: "shopify/cancel-order/:id",
    body: ["name", "cancelOrder", "order?", "products?", "customerId?", "conversationData?"],
    answer(call) {
      const { order } = orderOf(call, call.params.id, call.body.name);
      const { options } = call.body.cancelOrder as { options: Parameters<typeof cancel>[1] };
      return cancel(order, options, call.state.clock.now());
    },
  },
  {
    method: "POST",
    path: "shopify/update-order/:id",
    body: ["name", "order"],
    answer(call) {
      const { order } = orderOf(call, call.params.id, call.body.name);
      const { shipping_address } = call.body.order as { shipping_address: ShopAddress };
      return sendElsewhere(order, shipping_address, call.state.clock.now());
    },
  },
  {
    method: "POST",
    path: "shopify/edit-order/:id",
    body: ["orderDbKey", "appClientId", "name", "customerId?", "data"],
    answer(call) {
      const { order } = orderOf(call, call.params.id, call.body.name);
      const { data } = call.body as { data: EditRequest };
      return edit(order, data, call.workspace.products, call.state.clock.now());
    },
  },
  {
    method: "GET",
    path: "v2/velmarion-shopify-connector/HD-products/search",
    query: ["name", "query?", "limit"],
    answer({ workspace, query: { name: store, query = "", limit } }) {
      checkStore(workspace, store);
      const found = workspace.products.filter(({ name }) =>
        name.toLowerCase().includes(query.trim().toLowerCase()),
      );
      return done(
        found.slice(0, Number(limit)).map((product) => {
          const { name } = product;
          const common = { price: money(product.price * 100), imageURL: pictureOf(product) };
          const id = variantIdOf(product);
          const variants = [{ ...common, id, name: "Standard" }];
          return { ...common, id: `9${id}`, name, title: name, variants };
        }),
      );
    },
  },
  {
    method: "GET",
    path: "v2/velmarion-shopify-connector/HD-draftOrders/:id",
    query: ["name"],
    answer(call) {
      const placed = orderOf(call, call.params.id, call.query.name);
      const products = placed.order.lines.map((line) => lineItem(placed.order, line));
      return done({ ...orderRecord(call.workspace, placed), currency: "USD", products });
    },
  },
];

/** The shop's own order, asked for by the name of its store. */
function orderOf({ workspace }: Call, id: unknown, store: unknown): Placed {
  const placed = findOrder(workspace, (order) => String(shopIdOf(order)) === String(id));
  const { appClientId } = checkStore(workspace, store);
  if (placed?.order.appClientId !== appClientId) throw new Problem(`${store} has no order ${id}`);
  return placed;
}

function checkStore({ connectors }: Call["workspace"], name: unknown) {
  const store = connectors.find((one) => one.name === name);
  if (!store) throw new Problem(`There is no store ${name}`);
  return store;
}
