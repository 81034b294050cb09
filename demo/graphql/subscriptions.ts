/*
 * Answers questions about subscriptions from two partners, Recharge and Retextion. Resolvers pass
 * through inRecharge or inRetextion, which compare the store asked for with the one that has the
 * partner and give an empty list when it differs. What remains is narrowed by customer, email
 * address, subscription id or address id. So a wrong store and an unknown id look alike to the
 * app: an empty list, or null where a single subscription is asked for. Nothing is kept here
 * between calls; customers and the time come from the call.
 */
import {
  type RechargeSubscription,
  rechargeSubscriptions,
  retextionSubscriptions,
} from "../data/subscriptions.ts";
import type { Call } from "../rows.ts";
import { customerOf } from "./people.ts";
import type { Subject } from "./subject.ts";

/** The store that sells its subscriptions through Retextion; those with Recharge say so themselves. */
const RETEXTION_STORE = "store-little-tide";

/** What customers have subscribed to, through the shops' two partners. */
export const subscriptions: Subject = {
  typeDefs: `
    extend type Query {
      subscriptionsByUID(uid: ID!, updatedAt: Float!): [Subscription!]
      fetchRechargeSubscription(id: String!, appClientIdList: [String!]): [Subscription!]
      fetchSingleRechargeSubscription(id: String!, appClientId: String): Subscription
      fetchRechargeSubscriptionAddress(
        addressId: String!, customerId: String, appClientId: String
      ): [RechargeAddress!]
      cancelSubscription(
        appClientId: String, subscriptionId: String, cancellationReason: String
        cancellationReasonComments: String, sendEmail: Boolean
      ): Subscription
      activateSubscription(appClientId: String, subscriptionId: String): Subscription
      skipCharge(appClientId: String, subscriptionId: String, chargeId: Int): ChangedCharge
      unskipCharge(appClientId: String, subscriptionId: String, chargeId: Int): ChangedCharge
      refundCharge(
        appClientId: String, subscriptionId: String, chargeId: Int, amount: Float
      ): ChangedCharge

      fetchRetextionSubscriptions(id: String!, appClientId: String): RetextionSubscriptions
      fetchSingleRetextionSubscription(id: String!, appClientId: String): RetextionDetail
      pauseRetextionSubscription(
        appClientId: String, subscriptionId: String!, pausedDate: String!
      ): RetextionAnswer
      cancelRetextionSubscription(appClientId: String, subscriptionId: String!): RetextionAnswer
      nextBillingRetextionSubscription(
        appClientId: String, subscriptionId: String!, nextBillingDate: String!
      ): RetextionAnswer
      ordernowRetextionSubscription(appClientId: String, subscriptionId: String!): RetextionAnswer
      skipRetextionSubscription(appClientId: String, subscriptionId: String!): RetextionAnswer
    }

    type Subscription {
      id: ID!, amount: String, appClientId: ID, status: String, createdAt: Float, updatedAt: Float
      startDate: Float, trialEndDate: Float, trialEnd: Float, nextPaymentDate: Float
      nextPayment: Float, lastPaymentDate: Float, lastPayment: Float, endDate: Float
      paymentMethod: String, orderIntervalFrequency: String, orderIntervalUnit: String
      addressId: ID, customerId: ID, isPrepaid: Boolean, isSkippable: Boolean, error: Boolean
      errorMessage: String, cancellationReason: String, cancellationReasonComments: String
      cancelledAt: Float, hash: String, items: [SubscribedItem!]
    }
    type SubscribedItem { id: ID!, name: String, price: String, imageURL: String, quantity: Int }
    type RechargeAddress {
      id: ID!, address1: String, address2: String, city: String, company: String, country: String
      firstName: String, lastName: String, phone: String, province: String, zip: String
      updatedAt: Float, createdAt: Float, shippingLinesOverride: [ShippingLine!]
    }
    type ShippingLine { price: String, title: String, code: String }
    type ChangedCharge {
      id: Int!, status: String, shopifyOrderId: ID, type: String, updatedAt: Float
      created_at: Float, scheduledAt: Float, shipmentsCount: Int, totalRefunds: String
      totalPrice: String, appClientId: ID, error: Boolean, errorMessage: String
    }

    type RetextionSubscriptions { total: Int, data: [RetextionSubscription!] }
    type RetextionSubscription {
      id: ID!, subscriptionId: String, customerId: ID, emailAddress: String, createdAt: String
      updatedAt: String, lastChargeDate: String, nextBillingDate: String, pausedUntil: String
      churnedAt: String, cancelledAt: String, cancellationReason: String, price: String
      deliveryPrice: String, currency: String, status: String, orderIntervalFrequency: String
      orderIntervalUnit: String, lineItems: [RetextionItem!]
    }
    type RetextionItem {
      lineId: ID, shopifyProductId: ID, shopifyVariantId: ID, quantity: Int, unitPrice: String
      subtotalPrice: String
    }
    type RetextionDetail {
      id: ID!, createdAt: String, status: RetextionStatus, currencyCode: String, lineCount: Int
      nextBillingDate: String, customerPaymentMethod: PaymentMethod, discounts: Discounts
      deliveryPrice: Price, customer: RetextionCustomer, billingPolicy: Interval
      deliveryMethod: DeliveryMethod, lines: [RetextionLine!], assignedPricingPolicy: PricingPolicy
      scheduledBillingDate: String, shopifyOrders: [RetextionOrder!]
      sellingPlanGroupData: SellingPlanGroup, lastChargeDate: String
    }
    type RetextionStatus { status: String, pausedUntil: String }
    type PaymentMethod { id: ID }
    type Discounts { edges: JSON }
    type Price { amount: String, currencyCode: String }
    type RetextionCustomer { id: ID, firstName: String, lastName: String, email: String }
    type Interval { interval: String, intervalCount: Int, anchors: JSON }
    type DeliveryMethod { address: RetextionAddress, giftAddress: RetextionAddress }
    type RetextionAddress {
      address1: String, address2: String, city: String, company: String, country: String
      countryCode: String, firstName: String, lastName: String, phone: String, province: String
      provinceCode: String, zip: String
    }
    type RetextionLine {
      id: ID!, customAttributes: JSON, sellingPlanId: ID, productId: ID, title: String
      variantId: ID, variantTitle: String, variantImage: String, sku: String, currentPrice: Price
      lineDiscountedPrice: Price, quantity: Int, isOneTime: Boolean, shouldSkipItem: Boolean
    }
    type PricingPolicy { adjustmentType: String, adjustmentValue: AdjustmentValue }
    type AdjustmentValue { percentage: Float }
    type RetextionOrder { createdAt: String, shopifyOrderId: ID }
    type SellingPlanGroup {
      id: ID, createdAt: String, updatedAt: String, customLabel: String, customDescription: String
      shopifySellingPlanGroupId: ID, bundleMinimum: Int, bundleMaximum: Int
      skipOneProductEnabled: Boolean, accountId: ID, groupType: String, anchors: JSON
      cutoffDays: Int, allowGifting: Boolean, prepaidAllowRenewal: Boolean
      sellingPlans: [SellingPlan!]
    }
    type SellingPlan {
      id: ID, createdAt: String, updatedAt: String, shopifySellingPlanId: ID
      billingPolicy: Interval, deliveryPolicy: Interval, pricingPolicies: [PricingPolicy!]
      options: JSON, sellingPlanGroupId: ID
    }
    type RetextionAnswer { success: Boolean, error: Boolean, errorMessage: String }
  `,
  resolvers: {
    Query: {
      fetchRechargeSubscription(_, { id, appClientIdList }: InStores, call) {
        // Here the id leads to a customer, not to a subscription. If none is found, customer?.id
        // is undefined, which equals no customerId that is set, so the list comes out empty rather
        // than failing.
        const customer = customerOf(call.workspace, id);
        return inRecharge(call, appClientIdList)
          .filter(({ customerId }) => customerId === customer?.id)
          .map(({ record }) => record);
      },
      fetchSingleRechargeSubscription(_, { id, appClientId }: InStore, call) {
        // Unlike in the list query, the id is the subscription's own. The single store is wrapped
        // in an array because inRecharge takes a list of stores.
        const found = inRecharge(call, [appClientId]).find(({ record }) => record.id === id);
        // Without a match, found is undefined and the field becomes null. Otherwise the spread
        // makes a copy, so that setting hash leaves the record itself alone; hash has to come
        // after the spread to win over the record's value.
        return found && { ...found.record, hash: null };
      },
      // Reaches an address through the subscriptions delivered to it. Two subscriptions of one
      // customer may share an address and would yield it twice, so slice keeps the first match.
      // The result stays a list, as the schema wants: one address or none.
      fetchRechargeSubscriptionAddress: (_, { addressId, customerId, appClientId }: Lives, call) =>
        inRecharge(call, [appClientId])
          .filter(({ address, record }) => {
            // Both ids must fit. An existing address id together with another customer's id finds
            // nothing.
            return address.id === addressId && record.customerId === customerId;
          })
          .slice(0, 1)
          .map(({ address }) => address),
      fetchChargeSubscription: (_, { id, appClientId }: InStore, call) =>
        inRecharge(call, [appClientId]).find(({ record }) => record.id === id)?.charges ?? [],

      fetchRetextionSubscriptions(_, { id, appClientId }: InStore, call) {
        const data = inRetextion(call, appClientId)
          .map(({ record }) => record)
          .filter(({ emailAddress }) => emailAddress === id);
        // The total is counted after the filter and there is no paging, so it equals the length of
        // data. A customer without subscriptions gets 0 and an empty list, not null.
        return { total: data.length, data };
      },
      // Looks up by the record's id but returns the detail, which has another shape than the
      // list's entries. The status, for instance, is a plain string in RetextionSubscription and
      // an object with status and pausedUntil in RetextionDetail.
      fetchSingleRetextionSubscription: (_, { id, appClientId }: InStore, call) =>
        inRetextion(call, appClientId).find(({ record }) => record.id === id)?.detail,
    },
  },
};

/**
 * What id means depends on the query: a subscription for the single lookups, an email address for
 * the Retextion list. An appClientId left out matches no store, so those queries find nothing.
 */
interface InStore {
  id: string;
  appClientId: string;
}
/**
 * For the Recharge list, which may ask for several stores at once; id is resolved to a customer.
 */
interface InStores {
  id: string;
  appClientIdList: string[];
}
/**
 * The address query needs all three: the store to reach its subscriptions, and both ids to choose
 * the address among them.
 */
interface Lives {
  addressId: string;
  customerId: string;
  appClientId: string;
}

/** Of the stores asked for, only those with Recharge switched on have any. */
function inRecharge({ workspace, state }: Call, stores: string[]): RechargeSubscription[] {
  // Takes the first connector with Recharge switched on, and that store alone counts. If
  // connectors b and c both have it, in this order, store is b, and asking for c alone gives
  // nothing.
  const store = workspace.connectors.find((one) => one.isRechargeAppEnable)?.appClientId;
  // Covers two cases: no connector has Recharge, or its store was not asked for. With Recharge on
  // b, the stores [a] give an empty list, while [a, b] go on to b's subscriptions.
  if (!store || !stores.includes(store)) return [];
  // The time is that of the demo's clock, not the system's, so whatever is reckoned from it agrees
  // with the rest of the demo when the clock is set.
  return rechargeSubscriptions(workspace.customers, store, state.clock.now());
}

/**
 * The counterpart of inRecharge for one store. The partner is tied to a constant here instead of a
 * connector's switch, so changing connectors has no effect on it.
 */
function inRetextion({ workspace, state }: Call, store: string) {
  if (store !== RETEXTION_STORE) return [];
  return retextionSubscriptions(workspace.customers, state.clock.now());
}
