/*
 * Answers questions about a customer's orders, drafts, products and parcels, and changes nothing
 * in the workspace. Questions by customer go through recordsOf, which lets the caller choose from
 * the customer's lists and turns only the chosen orders into records. Questions by order go
 * through findByName, which yields the order along with what orderRecord, orderTokens and
 * addressOf need. Parcels are not stored: they are worked out from the shipped quantity of each
 * order line.
 */
import { ORDER_TOKENS } from "../../src/foundation/records/orderTokens.ts";
import type { Customer } from "../data/customers.ts";
import {
  addressOf,
  findOrder,
  lineItem,
  orderRecord,
  orderTokens,
  recordIdOf,
  trackingOf,
} from "../data/orderRecords.ts";
import type { Order, OrderLine } from "../data/orders.ts";
import type { Call } from "../rows.ts";
import { customerOf } from "./people.ts";
import type { Subject } from "./subject.ts";

/**
 * Orders per page. The counts below cover the whole list, so a customer with 5 orders has three
 * pages.
 */
const PAGE = 2;

/** A customer's orders, their products and their parcels. */
export const orders: Subject = {
  typeDefs: `
    extend type Query {
      ordersByUID(uid: ID!, page: Int): [Order!]!
      draftOrdersByUID(uid: ID!, page: Int): [Order!]!
      ordersByUIDForTimeline(uid: ID!): [Order!]!
      ordersCountByUID(uid: ID!): Int!
      draftOrdersCountByUID(uid: ID!): Int!
      productsInOrder(order: OrderInput!): [OrderProduct!]!
      fullOrder(id: ID!, appClientId: String!): Order
      getOrderObjectData(id: ID!, appClientId: String!): OrderTokens
      getLastShopifyOrder(uid: ID!, appId: [String]): [Order!]!
      getFulfillmentDetailsByOrderId(orderId: String!, appId: String!): [Fulfillment!]!
    }
    input OrderInput { id: ID!, appClientId: String }

    type Order {
      id: ID!, tenantId: ID, appClientId: ID, orderDbKey: String, orderNumber: String
      orderName: String, createdAt: Float, updatedAt: Float, itemsCount: Int, isDraft: Boolean
      status: String, paymentStatus: String, fulfillmentStatus: String, orderType: String
      firstName: String, lastName: String, email: String
      amount: String, discountAmount: String, shippingAmount: String, taxAmount: String
      taxOnShippingAmount: String, tipAmount: String, totalPaid: String, paidByCustomer: String
      totalRefundedAmount: String, totalGiftCardsPrice: String, currencySymbol: String
      taxesIncluded: Boolean
      presentmentAmount: String, presentmentSubtotal: String, presentmentDiscountAmount: String
      presentmentShippingAmount: String, presentmentTaxAmount: String
      presentmentTaxOnShippingAmount: String, presentmentTipAmount: String
      presentmentCurrency: String
      presentmentCurrencySymbol: String
      billingPostcode: String, billingAddressLine1: String, billingAddressLine2: String
      billingCity: String, billingRegion: String, billingState: String, billingCountry: String
      billingPhone: String
      shippingPostcode: String, shippingFirstName: String, shippingLastName: String
      shippingAddressLine1: String, shippingAddressLine2: String, shippingCity: String
      shippingRegion: String, shippingState: String, shippingCountry: String, shippingPhone: String
      paymentMethod: String, shippingMethod: String
      shippingLineCode1: String, shippingLineTitle1: String, shippingLinePrice1: String
      shippingLineDiscountedPrice1: String, shippingLineSource1: String
      shippingLineCode2: String, shippingLineTitle2: String, shippingLinePrice2: String
      shippingLineDiscountedPrice2: String, shippingLineSource2: String
      taxLineTitle1: String, taxLinePrice1: String, taxLineRate1: Float
      taxLineTitle2: String, taxLinePrice2: String, taxLineRate2: Float
      deviceType: String, trackingUrl: String, statusUrl: String, fields: [OrderField!]
      note: String, tags: String, agentUserId: ID, sourceName: String, version: Int
      giftCards: String, refunds: String, transactions: String, completeOrder: String
      so: String, netsuiteInternalId: String, netsuiteAccountId: String, internalNotes: String
      boltReference: String, purchaseOrderData: String
    }
    type OrderField { label: String!, value: String }

    type OrderProduct {
      id: ID!, productId: ID, name: String, price: String, presentmentPrice: String
      imageURL: [String!], quantity: Int, url: String, stockId: ID, locationId: ID
      fulfillmentStatus: String, fulfillableQuantity: Int, lineItemId: ID, totalDiscount: String
      presentmentTotalDiscount: String, taxPrice: String, presentmentTaxPrice: String
      completeProduct: String
    }

    type OrderTokens { ${ORDER_TOKENS.map((token) => `${token}: String`).join(" ")} remainingData: Order }

    type Fulfillment {
      id: ID!, appClientId: ID, orderId: ID, name: String, firstName: String, lastName: String
      email: String, quantity: Int, weight: Float, createdAt: Float, updatedAt: Float
      billingAddress: String, billingCity: String, billingCountry: String, billingPhone: String
      billingPostcode: String, billingRegion: String
      shippingAddress: String, shippingCity: String, shippingCountry: String, shippingPhone: String
      shippingPostcode: String, shippingRegion: String, shippingDate: Float
      status: String, fulfillmentStatus: String, isRemainingProduct: Boolean
      trackingCompany: String, trackingNumber: String, trackingUrl: String
      latitude: Float, longitude: Float
      trackings: [Tracking!]!, products: [FulfilledProduct!]!
    }
    type Tracking {
      appClientId: ID, fulfillmentId: ID, velmarionTrackingId: ID, shippingDate: Float
      trackingCompany: String, trackingNumber: String, trackingUrl: String
    }
    type FulfilledProduct {
      id: ID!, productId: ID, name: String, price: String, url: String, imageURL: [String!]
      quantity: Int, stockId: ID, locationId: ID, completeProduct: String
    }
  `,
  resolvers: {
    Query: {
      // Orders and drafts are separate lists on the customer, and each has a paged query and a
      // count of its own. The count must read the same list as its pages, or paging would end too
      // early or too late.
      ordersByUID: (_, { uid, page }: Page, call) =>
        recordsOf(call, uid, (customer) => pageOf(customer.orders, page)),
      draftOrdersByUID: (_, { uid, page }: Page, call) =>
        recordsOf(call, uid, (customer) => pageOf(customer.drafts, page)),
      // The timeline takes the whole list at once, without pages.
      ordersByUIDForTimeline: (_, { uid }: Page, call) =>
        recordsOf(call, uid, ({ orders }) => orders),
      // An unknown customer counts as having none, in line with the empty list from recordsOf.
      ordersCountByUID: (_, { uid }: Page, { workspace }) =>
        customerOf(workspace, uid)?.orders.length ?? 0,
      draftOrdersCountByUID: (_, { uid }: Page, { workspace }) =>
        customerOf(workspace, uid)?.drafts.length ?? 0,
      // Gives the ordered quantities as lineItem reports them, shipped or not;
      // getFulfillmentDetailsByOrderId is the one that splits them. An unknown order has no
      // products.
      productsInOrder(_, { order: { id } }: { order: { id: string } }, { workspace }) {
        const order = findByName(workspace, id)?.order;
        return order ? order.lines.map((line) => lineItem(order, line)) : [];
      },
      fullOrder(_, { id }: { id: string }, { workspace }) {
        const placed = findByName(workspace, id);
        // An order that is not found passes straight through as the empty answer, which the schema
        // allows since Order is nullable here.
        return placed && orderRecord(workspace, placed);
      },
      // The OrderTokens type gets one String field for each entry of ORDER_TOKENS, so orderTokens
      // has to return its values under those same names.
      getOrderObjectData(_, { id }: { id: string }, { workspace }) {
        const placed = findByName(workspace, id);
        return placed && orderTokens(workspace, placed);
      },
      // Filters by shop before cutting to one; the other way round, a first order from another
      // shop would hide the match. The first match in list order is taken, so the list has to
      // stand newest first for it to be the last order. The answer is a list of one order or none.
      getLastShopifyOrder: (_, { uid, appId }: { uid: string; appId: string[] }, call) =>
        recordsOf(call, uid, ({ orders }) =>
          orders.filter(({ appClientId }) => appId.includes(appClientId)).slice(0, 1),
        ),
      // Splits an order into what has shipped and what has not. A line of 3 with 1 shipped puts 1
      // in the parcel and 2 in the rest, so one product can appear in both.
      getFulfillmentDetailsByOrderId(_, { orderId }: { orderId: string }, { workspace }) {
        const placed = findByName(workspace, orderId);
        if (!placed) return [];
        const { order } = placed;
        const { street, city, state, country, postcode } = addressOf(placed);
        // Shared by both halves. The orderId is repeated as it was asked, be it the record's id or
        // the number, and fulfillmentStatus describes the whole order, while each half has its own
        // status.
        const common = {
          appClientId: order.appClientId,
          orderId,
          createdAt: order.placedAt,
          shippingAddress: [street, city, state, postcode, country].join(", "),
          fulfillmentStatus: orderRecord(workspace, placed).fulfillmentStatus,
        };
        const tracking = trackingOf(order);
        // The id follows the spreads so that nothing in the tracking can replace it. It is built
        // from the order's number and so stays the same from one request to the next. Without
        // tracking the spread adds nothing, and trackings is still a list, as the schema demands.
        const parcel = {
          ...common,
          ...tracking,
          id: `parcel-${order.number}`,
          status: "shipped",
          isRemainingProduct: false,
          trackings: tracking ? [tracking] : [],
          products: productsIn(order, ({ shipped }) => shipped),
        };
        const rest = {
          ...common,
          id: `rest-${order.number}`,
          status: "unfulfilled",
          isRemainingProduct: true,
          trackings: [],
          products: productsIn(order, ({ quantity, shipped }) => quantity - shipped),
        };
        // A half without products is left out: a fully shipped order gives only the parcel, an
        // unshipped one only the rest.
        return [parcel, rest].filter(({ products }) => products.length);
      },
    },
  },
};

interface Page {
  uid: string;
  /**
   * Counted from 1. The counts and the timeline take the same type and leave it out.
   */
  page?: number;
}

/**
 * Page 1 is slice(0, 2) and page 3 is slice(4, 6), which for 5 orders holds the last one. A page
 * past the end is empty.
 */
const pageOf = (list: Order[], page = 1) => list.slice((page - 1) * PAGE, page * PAGE);

/**
 * The choice is made on plain orders, before the conversion, so filters and pages see the stored
 * fields and no record is built in vain. An unknown customer gives an empty list without calling
 * choose.
 */
function recordsOf({ workspace }: Call, uid: string, choose: (customer: Customer) => Order[]) {
  const customer = customerOf(workspace, uid);
  if (!customer) return [];
  return choose(customer).map((order) => orderRecord(workspace, { customer, order }));
}

/** By the service's own id or by the order's number. */
const findByName = (workspace: Call["workspace"], id: string) =>
  findOrder(workspace, (order) => recordIdOf(order) === id || String(order.number) === id);

/**
 * The count replaces the quantity from lineItem, so it has to follow the spread. Lines that come
 * to zero are dropped.
 */
const productsIn = (order: Order, count: (line: OrderLine) => number) =>
  order.lines
    .map((line) => ({ ...lineItem(order, line), quantity: count(line) }))
    .filter(({ quantity }) => quantity > 0);
