/*
 * Describes subscriptions from two providers, Recharge and Retextion, as types only, with nothing
 * left at run time. Recharge has one flat record, while Retextion has a flat form for lists and a
 * nested one for the full view. The two Retextion forms are not interchangeable: status, currency,
 * prices and lines sit under other names or in other shapes. Nearly everything but the ids is
 * optional, so callers must handle gaps.
 */
import type { Time } from "./conversation";
import type { Amount } from "./order";

/** A subscription of a customer that runs through Recharge. */
export interface SubscriptionRecord {
  id: string;
  amount?: Amount;
  appClientId?: string;
  status?: string;
  createdAt?: Time;
  updatedAt?: Time;
  startDate?: Time;
  trialEndDate?: Time;
  /** The number 0 when none is due. */
  nextPaymentDate?: Time;
  lastPaymentDate?: Time;
  endDate?: Time;
  /**
   * May arrive as text, so convert it before calculating: "1" + 1 gives "11", not 2.
   */
  orderIntervalFrequency?: number | string;
  orderIntervalUnit?: string;
  addressId?: string;
  customerId?: string;
  isPrepaid?: boolean;
  isSkippable?: boolean;
  /**
   * Has to be narrowed before use, since its shape is not fixed; `errorMessage` is the one typed
   * as text.
   */
  error?: unknown;
  errorMessage?: string;
  cancellationReason?: string;
  cancellationReasonComments?: string;
  cancelledAt?: Time;
  /** Opens the customer's own page at Recharge: never log it. Only a list has it. */
  hash?: string;
  items?: SubscribedItem[];
}

export interface SubscribedItem {
  id: string;
  name?: string;
  price?: Amount;
  imageURL?: string;
  quantity?: number;
}

export interface RechargeAddressRecord {
  id: string;
  address1?: string;
  address2?: string;
  city?: string;
  company?: string;
  country?: string;
  firstName?: string;
  lastName?: string;
  phone?: string;
  province?: string;
  zip?: string;
  updatedAt?: Time;
  createdAt?: Time;
  shippingLinesOverride?: { price?: Amount; title?: string; code?: string }[];
}

/** A subscription of a customer that runs through Retextion, as a list has it. */
export interface RetextionSubscriptionRecord {
  /**
   * Required, unlike `subscriptionId`, which is a separate and optional identifier.
   */
  id: string;
  /** Some letters, then the number. */
  subscriptionId?: string;
  customerId?: string;
  emailAddress?: string;
  createdAt?: Time;
  updatedAt?: Time;
  lastChargeDate?: Time;
  nextBillingDate?: Time;
  pausedUntil?: Time;
  churnedAt?: Time;
  cancelledAt?: Time;
  cancellationReason?: string;
  price?: Amount;
  deliveryPrice?: Amount;
  /** The code of the currency. */
  currency?: string;
  /** "ACTIVE", "PAUSED", "CANCELLED" or another. */
  status?: string;
  orderIntervalFrequency?: number | string;
  orderIntervalUnit?: string;
  /**
   * Leaner than `RetextionLine`: there is no title or image here, and even `lineId` can be absent,
   * so it is no dependable key.
   */
  lineItems?: {
    lineId?: string;
    shopifyProductId?: string;
    shopifyVariantId?: string;
    quantity?: number;
    unitPrice?: Amount;
    subtotalPrice?: Amount;
  }[];
}

/**
 * An amount together with its own currency. The list form instead has bare amounts and one
 * `currency` for the whole subscription.
 */
interface Price {
  amount?: Amount;
  currencyCode?: string;
}

export interface RetextionAddress {
  address1?: string;
  address2?: string;
  city?: string;
  company?: string;
  country?: string;
  countryCode?: string;
  firstName?: string;
  lastName?: string;
  phone?: string;
  province?: string;
  provinceCode?: string;
  zip?: string;
}

interface Interval {
  interval?: string;
  intervalCount?: number;
  anchors?: unknown;
}

interface PricingPolicy {
  adjustmentType?: string;
  adjustmentValue?: { percentage?: number };
}

/** The same subscription in full. */
export interface RetextionSubscriptionDetail {
  id: string;
  createdAt?: Time;
  /**
   * An object here but plain text in the list form, so the text is at `status.status`.
   * `pausedUntil` also moves inside it, where the list form has it at the top level.
   */
  status?: { status?: string; pausedUntil?: Time };
  currencyCode?: string;
  lineCount?: number;
  nextBillingDate?: Time;
  customerPaymentMethod?: { id?: string };
  /**
   * `edges` is untyped, so check that it is an array before counting or looping.
   */
  discounts?: { edges?: unknown };
  deliveryPrice?: Price;
  customer?: { id?: string; firstName?: string; lastName?: string; email?: string };
  billingPolicy?: Interval;
  /**
   * Both addresses have the same shape and either can be absent.
   */
  deliveryMethod?: { address?: RetextionAddress; giftAddress?: RetextionAddress };
  lines?: RetextionLine[];
  assignedPricingPolicy?: PricingPolicy;
  scheduledBillingDate?: Time;
  shopifyOrders?: { createdAt?: Time; shopifyOrderId?: string }[];
  sellingPlanGroupData?: Record<string, unknown>;
  lastChargeDate?: Time;
}

export interface RetextionLine {
  id: string;
  customAttributes?: unknown;
  sellingPlanId?: string;
  productId?: string;
  title?: string;
  variantId?: string;
  variantTitle?: string;
  variantImage?: string;
  sku?: string;
  currentPrice?: Price;
  lineDiscountedPrice?: Price;
  quantity?: number;
  isOneTime?: boolean;
  shouldSkipItem?: boolean;
}
