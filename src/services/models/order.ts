/*
 * Reads orders through GraphQL and lets an agent work on those of a Shopify store. Reads come from
 * this.query, which gets a name, typed variables and a selection put together from the field lists
 * above the class. Work at the store comes from shopAction, which gets functions that turn the
 * caller's one argument object into a path and a body. Where an id passes through numberOf, a bad
 * one throws instead of reaching the store. The class holds no order data: its static fields are
 * built when the module loads, so the constants they use must stand above it.
 */
import type { OrderLineItem, OrderRecord } from "@/foundation/records/order";
import { ORDER_TOKENS, type OrderTokenValues } from "@/foundation/records/orderTokens";
import { path } from "../http/transport";
import { UCPGraphQL } from "./graphql";
import { shopAction } from "./shopAction";

/**
 * Ids arrive as numbers or as text. GraphQL's ID type takes both, while paths built with numberOf
 * need a whole number.
 */
type Id = number | string;

interface Customer {
  /** The customer's person id. */
  uid: string;
}
/** A store, by the name that its connector has. */
interface Store {
  name: string;
  connectorName?: string;
}
/** The connector's name in lower case: "shopify". */
interface Connector extends Store {
  /**
   * Narrowed from optional to required: the actions marked onlyShopify demand it, so the compiler
   * refuses a call that does not name the connector.
   */
  connectorName: string;
}

/**
 * The lists grow out of each other: DRAFT is part of TIMELINE, TIMELINE of CARD, and CARD of FULL.
 * A field added here is therefore asked for drafts and full orders alike, and GraphQL refuses a
 * whole query over one field that the type lacks.
 */
const DRAFT =
  "id appClientId orderDbKey orderNumber createdAt updatedAt itemsCount isDraft status amount";
const TIMELINE = `${DRAFT} orderName paymentStatus fulfillmentStatus presentmentAmount`;
/**
 * Kept apart from CARD because the query for the last Shopify order joins it to DRAFT directly.
 */
const DELIVERY = `discountAmount paymentMethod shippingMethod
  billingPostcode billingAddressLine1 billingAddressLine2 billingCity billingRegion billingState
  billingCountry billingPhone
  shippingPostcode shippingFirstName shippingLastName shippingAddressLine1 shippingAddressLine2
  shippingCity shippingRegion shippingState shippingCountry shippingPhone`;
const CARD = `${TIMELINE} ${DELIVERY}
  orderType firstName lastName email note tags giftCards totalGiftCardsPrice taxesIncluded refunds
  transactions agentUserId sourceName presentmentCurrency presentmentCurrencySymbol`;
/**
 * Added to FULL and to the last Shopify order, but not to CARD, so lists of orders do without it.
 * The entry "fields" is an object and needs its own inner selection.
 */
const COSTS = `tenantId shippingAmount taxAmount deviceType trackingUrl totalPaid
  shippingLineCode1 shippingLineTitle1 shippingLinePrice1 shippingLineDiscountedPrice1
  shippingLineSource1
  shippingLineCode2 shippingLineTitle2 shippingLinePrice2 shippingLineDiscountedPrice2
  shippingLineSource2
  taxLineTitle1 taxLinePrice1 taxLineRate1 taxLineTitle2 taxLinePrice2 taxLineRate2
  fields { label value }`;
const FULL = `${CARD} ${COSTS}
  statusUrl tipAmount currencySymbol totalRefundedAmount paidByCustomer presentmentSubtotal
  presentmentTaxAmount presentmentDiscountAmount presentmentShippingAmount
  presentmentTaxOnShippingAmount presentmentTipAmount taxOnShippingAmount so netsuiteInternalId netsuiteAccountId
  internalNotes boltReference purchaseOrderData completeOrder`;

/** The store itself carries out what agents do to an order, and that takes a while. */
const CHANGE_TIMEOUT = 60_000;

/**
 * Ends without a slash, since each path joined to it begins with one.
 */
const CONNECTOR = "v2/velmarion-shopify-connector";

/** A customer's shop orders, and what an agent can do with those of a Shopify store. */
export class Order extends UCPGraphQL {
  static getAll = this.query<OrderRecord[], [Customer & { page?: number }]>({
    name: "orders",
    field: "ordersByUID",
    variables: { uid: "ID!", page: "Int" },
    selection: `${CARD} version`,
  });
  static getAllDrfatOrders = this.query<OrderRecord[], [Customer & { page?: number }]>({
    name: "draftOrders",
    field: "draftOrdersByUID",
    variables: { uid: "ID!", page: "Int" },
    selection: DRAFT,
  });
  /**
   * The caller passes a bare uid here, not an object as in getAll; "inOrder" goes with such plain
   * arguments.
   */
  static getAllOrdersByUid = this.query<OrderRecord[], [uid: string]>({
    name: "orders",
    field: "ordersByUIDForTimeline",
    variables: { uid: "ID!" },
    values: "inOrder",
    selection: TIMELINE,
  });
  static getCount = this.query<number, [Customer]>({
    name: "ordersCountByUID",
    variables: { uid: "ID!" },
  });
  static getDraftOrdersCount = this.query<number, [Customer]>({
    name: "draftOrdersCountByUID",
    variables: { uid: "ID!" },
  });
  static getProductsInOrder = this.query<
    OrderLineItem[],
    [{ orderId?: Id; order_id?: Id; id?: Id; appClientId?: string }]
  >({
    name: "getProductsInOrder",
    field: "productsInOrder",
    variables: { order: "OrderInput!" },
    // The first id that is not empty or 0 wins: { order_id: 7, id: 3 } asks for order 7. The
    // variable is a single input object, so the flat argument has to be nested under "order".
    values: ({ orderId, order_id, id, appClientId }) => ({
      order: { id: orderId || order_id || id, appClientId },
    }),
    selection: `id productId name price presentmentPrice imageURL quantity url stockId locationId
      fulfillmentStatus fulfillableQuantity lineItemId totalDiscount presentmentTotalDiscount
      taxPrice presentmentTaxPrice completeProduct`,
  });
  /**
   * The arguments stand in the same order as the variables, id before appClientId. Keep both lists
   * in step, as both can be text and a swap would pass the compiler.
   */
  static getOne = this.query<OrderRecord | null, [id: Id, appClientId: string]>({
    name: "orders",
    field: "fullOrder",
    variables: { id: "ID!", appClientId: "String!" },
    values: "inOrder",
    selection: FULL,
    isSentOnce: true,
  });
  /**
   * The list of tokens is itself the selection, so a name added to ORDER_TOKENS is asked of the
   * service at once and must exist there as a plain field.
   */
  static getFormattedOrderTokensData = this.query<
    OrderTokenValues | null,
    [id: Id, appClientId: string]
  >({
    name: "getOrderObjectData",
    variables: { id: "ID!", appClientId: "String!" },
    values: "inOrder",
    selection: `${ORDER_TOKENS.join(" ")}
      remainingData {
        id tenantId appClientId createdAt updatedAt itemsCount status amount discountAmount
        shippingAmount taxAmount
      }`,
    isSentOnce: true,
  });
  /**
   * Private, so that callers go through getLastShopifyOrder, which first checks that there is an
   * app id. A single id is enough for the list type, as GraphQL reads one value as a list of one.
   */
  private static lastShopifyOrder = this.query<
    OrderRecord[] | null,
    [uid: string, appId: string | string[]]
  >({
    name: "getLastShopifyOrder",
    variables: { uid: "ID!", appId: "[String]" },
    values: "inOrder",
    selection: `${DRAFT} orderName paymentStatus ${DELIVERY} ${COSTS}`,
    isSentOnce: true,
  });
  /** The last order first; nothing for a customer of no Shopify store. */
  static async getLastShopifyOrder(uid: string, appId?: string | string[]) {
    // No app id, an empty text and an empty list all end here with undefined, before any request
    // is made.
    return appId?.length ? this.lastShopifyOrder(uid, appId) : undefined;
  }

  static createDraftOrder = shopAction<Connector & { order: unknown; id?: Id; cookieId?: string }>({
    onlyShopify: "Draft Order creation",
    on: "api",
    // With id 55 the path ends in "/HD-draftOrders/55"; without an id, or with 0, it ends in
    // "/HD-draftOrders".
    path: ({ id }) => `${CONNECTOR}/HD-draftOrders${id ? path`/${id}` : ""}`,
    // An empty cookieId becomes undefined, and JSON leaves out such a key.
    body: ({ name, order, cookieId }) => ({
      name,
      draftOrder: order,
      did: cookieId || undefined,
    }),
  });
  static cancelAndCreateOrder = shopAction<Connector & { id: Id; order: unknown }>({
    onlyShopify: "Cancel and create Order",
    on: "api",
    // An id that is no exact whole number throws while the path is built, so no order is cancelled
    // under a rounded id.
    path: ({ id }) => `${CONNECTOR}/HD-cancelAndCreateOrder/${numberOf(id)}`,
    body: ({ name, order }) => ({ name, order }),
  });
  static cancelOrder = shopAction<
    Connector & {
      id: Id;
      cancelOrder: unknown;
      order?: unknown;
      products?: unknown;
      customerId?: string;
      conversationData?: unknown;
    }
  >({
    onlyShopify: "Cancel Order",
    on: "ws",
    path: ({ id }) => `shopify/cancel-order/${numberOf(id)}`,
    timeout: CHANGE_TIMEOUT,
    // The order's id travels in the path alone; the optional parts that the caller leaves out are
    // undefined here and vanish from the JSON.
    body: ({ name, cancelOrder, order, products, customerId, conversationData }) => ({
      name,
      cancelOrder,
      order,
      products,
      customerId,
      conversationData,
    }),
  });
  static refundOrder = shopAction<
    Connector & {
      id: Id;
      orderId?: Id;
      refund: unknown;
      REFUND_TYPE: string;
      conversationData?: unknown;
    }
  >({
    onlyShopify: "Refund Order",
    on: "ws",
    path: "shopify/refund",
    timeout: CHANGE_TIMEOUT,
    // The path is fixed, so the id goes in the body, as a number: "450" is sent as 450. orderId is
    // passed on as it came.
    body: ({ id, orderId, name, refund, REFUND_TYPE, conversationData }) => ({
      id: numberOf(id),
      orderId,
      name,
      refund,
      REFUND_TYPE,
      conversationData,
    }),
  });
  static fetchShopifyStoreLocation = shopAction<Store & { appClientId?: string }>({
    on: "ws",
    path: "shopify/get-store-locations",
    isRead: true,
    body: ({ name, appClientId }) => ({ name, appClientId }),
  });
  static updateOrderFromShopify = shopAction<
    Store & { id: Id; orderDbKey?: Id; appClientId?: string }
  >({
    on: "ws",
    path: ({ id }) => `shopify/sync-order/${numberOf(id)}`,
    // The id goes out twice: as a checked number in the path and unchanged in the body.
    body: ({ id, appClientId, name, orderDbKey }) => ({ id, appClientId, name, orderDbKey }),
  });
  static duplicateOrderData = shopAction<Store & { id: Id; orderDbKey: Id; appClientId?: string }>({
    on: "ws",
    // The path names the order by orderDbKey, not by id. With id 11 and orderDbKey 22 it ends in
    // "/22", and the body holds id 11 and orderId 22.
    path: ({ orderDbKey }) => `shopify/fetch-shopify-order/${numberOf(orderDbKey)}`,
    body: ({ id, appClientId, name, orderDbKey }) => ({
      id,
      appClientId,
      name,
      orderId: orderDbKey,
    }),
  });
  static editOrder = shopAction<
    Store & { orderDbKey: Id; appClientId?: string; data: unknown; customerId?: string }
  >({
    on: "ws",
    keepsSwitch: true,
    // Takes orderDbKey where updateShopifyOrder takes id; the two must not be exchanged.
    path: ({ orderDbKey }) => `shopify/edit-order/${numberOf(orderDbKey)}`,
    timeout: CHANGE_TIMEOUT,
    body: ({ orderDbKey, appClientId, name, customerId, data }) => ({
      orderDbKey,
      appClientId,
      name,
      customerId,
      data,
    }),
  });
  static updateShippingAddress = shopAction<Connector & { id: Id; shippingAddress: unknown }>({
    onlyShopify: "Update Shipping Address",
    on: "ws",
    path: ({ id }) => `shopify/change-shipping-address/${numberOf(id)}`,
    body: ({ name, shippingAddress }) => ({ name, shippingAddress }),
  });
  static updateShopifyOrder = shopAction<Store & { id: Id; order: unknown }>({
    on: "ws",
    path: ({ id }) => `shopify/update-order/${numberOf(id)}`,
    timeout: CHANGE_TIMEOUT,
    body: ({ name, order }) => ({ name, order }),
  });
  static fetchMaximumRefundableAmount = shopAction<Store & { id: Id; currency?: string }>({
    on: "ws",
    path: ({ id }) => `shopify/maximum-refundable-amount/${numberOf(id)}`,
    isRead: true,
    body: ({ id, name, currency }) => ({ name, currency, id }),
  });
  static sendDraftOrderEmailInvoice = shopAction<
    Connector & { id: Id; data: unknown; bcc?: unknown }
  >({
    onlyShopify: "Draft Order invoice",
    on: "ws",
    path: ({ id }) => `shopify/${numberOf(id)}/invoice`,
    // The caller's "data" is sent under the key "invoice".
    body: ({ name, data, bcc }) => ({ name, invoice: data, bcc }),
  });
  static fetchOrderStoreName = shopAction<{ connectorName: string; appClientId: string }>({
    onlyShopify: "Store name",
    on: "api",
    method: "GET",
    // A GET without a body, so the app id goes into the query string.
    path: ({ appClientId }) => CONNECTOR + path`/HDWN-name?appclientid=${appClientId}`,
  });
  static draftOrderComplete = shopAction<Connector & { id: Id; paymentPendingStatus?: unknown }>({
    onlyShopify: "Draft Order completion",
    on: "api",
    method: "PUT",
    // The id is put in as it is, without numberOf, just as in createDraftOrder.
    path: ({ id }) => CONNECTOR + path`/HD-draftOrders/${id}/complete`,
    // Only a truthy paymentPendingStatus is sent; false, 0 and an empty text leave the key out.
    body: ({ name, paymentPendingStatus }) => ({
      name,
      paymentPendingStatus: paymentPendingStatus || undefined,
    }),
  });
}

/** Beyond what a number holds exactly, an id would name another order. */
function numberOf(id: Id): number {
  // "123" gives 123. "12.5" gives a fraction and "abc" gives NaN, and both are refused below.
  // "9007199254740993" would be rounded to 9007199254740992, which lies beyond the safe range and
  // is refused too.
  const number = Number(id);
  if (!Number.isSafeInteger(number)) throw new Error(`"${id}" is not the id of an order.`);
  return number;
}
