/*
 * Fills in one conversation in advance, so that its order, products and properties are there from
 * the start. It follows the conversation to its creator and takes that customer's first order, so
 * conversations, customers and orders must be in the workspace before it runs. If the customer or
 * the order is missing, it leaves the workspace untouched.
 */
import { getTheFormattedOrderData } from "../../../src/foundation/orders/formattedOrder.ts";
import { stored } from "../attachments.ts";
import { lineItem, orderRecord } from "../orderRecords.ts";
import type { ConversationDetails, Workspace } from "../workspace.ts";

/** All that agents can fill in, with an order and two products. */
const FILLED_IN = "conversation-259";

/** What agents have linked to conversations and filled in before the app comes. */
export function showDetails(workspace: Workspace): void {
  const customer = workspace.customers.get(workspace.conversations.get(FILLED_IN)?.creatorId ?? "");
  const [order] = customer?.orders ?? [];
  if (!customer || !order) return;
  const orderInfo = orderRecord(workspace, { customer, order });
  const nothing = { selectedProducts: [], quantities: {}, products: [] };
  // Lines of all orders are joined before two are taken, so a first order with a single line still
  // leaves room for a product from the next.
  const lines = customer.orders.flatMap((one) => one.lines.map((line) => lineItem(one, line)));
  // One piece of each is selected, whatever quantity was bought, so calculatedPrice is simply the
  // price as a number.
  const products = lines.slice(0, 2).map(({ id, imageURL, name, price, productId }) => ({
    itemId: id,
    imageURL,
    itemLabel: name,
    price,
    calculatedPrice: Number(price),
    selectedCount: 1,
    productId,
  }));
  // The property keys match propertyName in CONVERSATION_PROPERTIES, and every value is a string:
  // the photos are a JSON list, and the date is milliseconds in decimal digits. Months count from
  // zero in Date.UTC, so 8 is September.
  const details: ConversationDetails = {
    order: { ...getTheFormattedOrderData({ orderInfo, ...nothing }) },
    products,
    properties: {
      reason: "Damaged",
      solution: "Replacement",
      photos: JSON.stringify(["crack.jpg", "box.jpg"].map((name) => ({ name, url: stored(name) }))),
      callBackOn: String(Date.UTC(2025, 8, 25, 12)),
      isAssembled: "Yes",
    },
  };
  workspace.details.set(FILLED_IN, details);
}
