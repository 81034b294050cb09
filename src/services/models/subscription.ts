/*
 * Reads customers' subscriptions and charges and asks for changes to them, all through GraphQL
 * queries. The constants come first: selections say which fields to read back, variable sets which
 * arguments an operation takes, and three presets mark the changes. The operations combine these,
 * so an edit to one constant reaches each operation that embeds or spreads it. Reads may be sent
 * again after a lost connection; changes go out once, because the first request may have taken
 * effect even if its answer was lost.
 */
import type { ChargeRecord } from "@/foundation/records/person";
import type {
  RechargeAddressRecord,
  RetextionSubscriptionDetail,
  RetextionSubscriptionRecord,
  SubscriptionRecord,
} from "@/foundation/records/subscription";
import { UCPGraphQL } from "./graphql";

const ITEMS = "items { id name price imageURL quantity }";
/**
 * Selected by the Recharge reads and by its changes alike, so a cancelled or activated
 * subscription comes back with the same state fields as a read one, only without its items.
 */
const STATE = `id amount appClientId status createdAt updatedAt startDate trialEndDate
  nextPaymentDate lastPaymentDate endDate orderIntervalFrequency orderIntervalUnit addressId
  customerId isPrepaid isSkippable error errorMessage cancellationReason
  cancellationReasonComments cancelledAt`;
const CHARGE = `id status shopifyOrderId type updatedAt created_at scheduledAt shipmentsCount
  totalRefunds totalPrice appClientId error errorMessage`;

const RETEXTION = `id subscriptionId customerId emailAddress createdAt updatedAt lastChargeDate
  nextBillingDate pausedUntil churnedAt cancelledAt cancellationReason price deliveryPrice currency
  status orderIntervalFrequency orderIntervalUnit
  lineItems { lineId shopifyProductId shopifyVariantId quantity unitPrice subtotalPrice }`;
const ADDRESS = `address1 address2 city company country countryCode firstName lastName phone province
  provinceCode zip`;
const PRICE = "amount currencyCode";
const INTERVAL = "anchors interval intervalCount";
const PRICING = "adjustmentType adjustmentValue { percentage }";
/**
 * A template string is put together at once, so the smaller pieces above must be declared first.
 * `ADDRESS` serves the delivery and the gift address, `INTERVAL` both billing and delivery.
 */
const RETEXTION_DETAIL = `id createdAt status { status pausedUntil } currencyCode lineCount
  nextBillingDate customerPaymentMethod { id } discounts { edges } deliveryPrice { ${PRICE} }
  customer { id firstName lastName email } billingPolicy { ${INTERVAL} }
  deliveryMethod { address { ${ADDRESS} } giftAddress { ${ADDRESS} } }
  lines {
    id customAttributes sellingPlanId productId title variantId variantTitle variantImage sku
    currentPrice { ${PRICE} } lineDiscountedPrice { ${PRICE} } quantity isOneTime shouldSkipItem
  }
  assignedPricingPolicy { ${PRICING} } scheduledBillingDate
  shopifyOrders { createdAt shopifyOrderId }
  sellingPlanGroupData {
    id createdAt updatedAt customLabel customDescription shopifySellingPlanGroupId bundleMinimum
    bundleMaximum skipOneProductEnabled accountId groupType anchors cutoffDays allowGifting
    prepaidAllowRenewal
    sellingPlans {
      id createdAt updatedAt shopifySellingPlanId billingPolicy { ${INTERVAL} }
      deliveryPolicy { ${INTERVAL} } pricingPolicies { ${PRICING} } options sellingPlanGroupId
    }
  }
  lastChargeDate`;

/**
 * Both ids are optional to TypeScript, but the Retextion changes declare `subscriptionId` as
 * `String!`: without it GraphQL refuses the request.
 */
interface Subscribed {
  appClientId?: string;
  subscriptionId?: string;
}
interface Named {
  id?: string;
  appClientId?: string;
}

/** Whether Retextion has done what it was asked for. */
interface RetextionAnswer {
  /**
   * Separate from the fate of the request: a promise that resolves shows that an answer came, and
   * this field tells whether the change was made.
   */
  success?: boolean;
  error?: unknown;
  errorMessage?: string;
}
/**
 * Changes to a charge also select two error fields, which the plain read of charges in
 * `SourcePerson` does not, hence the wider type.
 */
type ChargeAnswer = ChargeRecord & { error?: unknown; errorMessage?: string };

const named = { id: "String!", appClientId: "String" };
const ofRecharge = { appClientId: "String", subscriptionId: "String" };
const ofRetextion = { appClientId: "String", subscriptionId: "String!" };
/**
 * GraphQL's `Int` has 32 bits with a sign, so a charge id may be 2147483647 at most.
 */
const ofCharge = { ...ofRecharge, chargeId: "Int" };

/**
 * Changes are sent as queries, so the kind of operation does not tell them from reads; `isChange`
 * does, and keeps a failed one from being repeated.
 */
const retextionChange = { selection: "success error errorMessage", isChange: true } as const;
const rechargeChange = { selection: STATE, isChange: true } as const;
const chargeChange = { selection: CHARGE, isChange: true } as const;

/**
 * What customers have subscribed to in the shops, through the partners Recharge and Retextion. The
 * service takes the changes as queries too.
 */
export class Subscription extends UCPGraphQL {
  /**
   * The reply is read from `subscriptionsByUID`, which differs from the operation's name, so
   * `field` has to be given.
   */
  static getAll = this.query<SubscriptionRecord[], [{ uid: string; updatedAt: number }]>({
    name: "subscriptions",
    field: "subscriptionsByUID",
    variables: { uid: "ID!", updatedAt: "Float!" },
    selection: `id amount status updatedAt startDate endDate nextPayment trialEnd nextPaymentDate
      lastPaymentDate lastPayment paymentMethod orderIntervalFrequency orderIntervalUnit appClientId
      ${ITEMS}`,
  });

  /** The id is the customer's email address. */
  static fetchRetextionSubscriptions = this.query<
    { total?: number; data?: RetextionSubscriptionRecord[] } | null,
    [Named]
  >({
    name: "fetchRetextionSubscriptions",
    variables: named,
    selection: `total data { ${RETEXTION} }`,
  });
  static fetchSingleRetextionSubscription = this.query<RetextionSubscriptionDetail | null, [Named]>(
    {
      name: "fetchSingleRetextionSubscription",
      variables: named,
      selection: RETEXTION_DETAIL,
    },
  );
  /**
   * The date travels as text, for example `2024-03-05`, and is required in addition to what
   * `ofRetextion` declares.
   */
  static pauseRetextionSubscription = this.query<
    RetextionAnswer,
    [Subscribed & { pausedDate: string }]
  >({
    name: "pauseRetextionSubscription",
    variables: { ...ofRetextion, pausedDate: "String!" },
    ...retextionChange,
  });
  static cancelRetextionSubscription = this.query<RetextionAnswer, [Subscribed]>({
    name: "cancelRetextionSubscription",
    variables: ofRetextion,
    ...retextionChange,
  });
  static nextBillingRetextionSubscription = this.query<
    RetextionAnswer,
    [Subscribed & { nextBillingDate: string }]
  >({
    name: "nextBillingRetextionSubscription",
    variables: { ...ofRetextion, nextBillingDate: "String!" },
    ...retextionChange,
  });
  static ordernowRetextionSubscription = this.query<RetextionAnswer, [Subscribed]>({
    name: "ordernowRetextionSubscription",
    variables: ofRetextion,
    ...retextionChange,
  });
  static skipRetextionSubscription = this.query<RetextionAnswer, [Subscribed]>({
    name: "skipRetextionSubscription",
    variables: ofRetextion,
    ...retextionChange,
  });

  static fetchRechargeSubscription = this.query<
    SubscriptionRecord[] | null,
    [{ uid: string; appClientIdList: string[] }]
  >({
    name: "fetchRechargeSubscription",
    variables: { id: "String!", appClientIdList: "[String!]" },
    // The query knows the customer as `id`: `{ uid: "p1", appClientIdList: [] }` is sent as `{ id:
    // "p1", appClientIdList: [] }`. Unmapped, the required `id` would be missing.
    values: ({ uid, appClientIdList }) => ({ id: uid, appClientIdList }),
    selection: `${STATE} hash ${ITEMS}`,
  });
  static fetchSingleRechargeSubscription = this.query<SubscriptionRecord | null, [Named]>({
    name: "fetchSingleRechargeSubscription",
    variables: named,
    selection: `${STATE} ${ITEMS}`,
  });
  static fetchRechargeSubscriptionAddress = this.query<
    RechargeAddressRecord[] | null,
    [{ addressId?: string; appClientId?: string; customerId?: string }]
  >({
    name: "fetchRechargeSubscriptionAddress",
    variables: { addressId: "String!", customerId: "String", appClientId: "String" },
    selection: `id address1 address2 city company country firstName lastName phone province zip
      updatedAt createdAt shippingLinesOverride { price title code }`,
  });
  /**
   * The reason, the comments and `sendEmail` are nullable in the query too, so the two ids alone
   * make a complete cancellation.
   */
  static cancelSubscription = this.query<
    SubscriptionRecord,
    [
      Subscribed & {
        cancellationReason?: string;
        cancellationReasonComments?: string;
        sendEmail?: boolean;
      },
    ]
  >({
    name: "cancelSubscription",
    variables: {
      ...ofRecharge,
      cancellationReason: "String",
      cancellationReasonComments: "String",
      sendEmail: "Boolean",
    },
    ...rechargeChange,
  });
  static activateSubscription = this.query<SubscriptionRecord, [Subscribed]>({
    name: "activateSubscription",
    variables: ofRecharge,
    ...rechargeChange,
  });
  static skipCharge = this.query<ChargeAnswer, [Subscribed & { chargeId: number }]>({
    name: "skipCharge",
    variables: ofCharge,
    ...chargeChange,
  });
  static unskipCharge = this.query<ChargeAnswer, [Subscribed & { chargeId: number }]>({
    name: "unskipCharge",
    variables: ofCharge,
    ...chargeChange,
  });
  /**
   * A refund sent twice could pay out twice, so the single sending that `chargeChange` brings
   * matters most here. `amount` is a `Float` and may have a fraction.
   */
  static refundCharge = this.query<
    ChargeAnswer,
    [Subscribed & { chargeId: number; amount: number }]
  >({
    name: "refundCharge",
    variables: { ...ofCharge, amount: "Float" },
    ...chargeChange,
  });
}
