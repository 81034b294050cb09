import type { Time } from "./conversation";

/** A customer, as the customer-profile service knows them across all shops. */
export interface PersonRecord {
  id: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  phone?: string;
  billingEmail?: string;
  billingPhone?: string;
  shippingEmail?: string;
  shippingPhone?: string;
  facebook?: string;
  twitter?: string;
  ip?: string;
  updatedAt?: Time;
  createdAt?: Time;
  imageURL?: string;
  visits?: number;
  /** All that the customer has spent. */
  ltv?: number;
  ordersCount?: number;
  /** Average order value. */
  aov?: number;
  /** Shown for a customer without a name. */
  fakeName?: string;
  /** "user" for a customer; anything else is a visitor. */
  type?: string;
  city?: string;
  state?: string;
  country?: string;
  postcode?: string;
}

/** One shop's own record of a customer. */
export interface SourcePersonRecord {
  uid?: string;
  appClientId?: string;
  updatedAt?: Time;
  firstName?: string;
  lastName?: string;
  email?: string;
  phone?: string;
  billingEmail?: string;
  billingPhone?: string;
  shippingEmail?: string;
  shippingPhone?: string;
  facebook?: string;
  twitter?: string;
  imageURL?: string;
}

/** A customer's property values by property name. */
export type PersonProperties = Record<string, unknown>;

/** A customer's membership in a shop's loyalty programme. */
export interface LoyaltyRecord {
  id: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  dateOfBirth?: string;
  pointsBalance?: number;
  referralUrl?: string;
  state?: string;
  vipTierId?: string;
  createdAt?: Time;
  updatedAt?: Time;
  appClientId?: string;
}

/** What a customer has bought so far. */
export interface CustomerMetrics {
  orders?: number | null;
  sessions?: number | null;
  /** Lifetime value: all that they have spent. */
  ltv?: number | null;
  /** Average order value. */
  aov?: number | null;
  conversations?: number | null;
}

/** The same for all customers of the workspace, on average. */
export interface SiteAverages {
  avgOrders?: number | null;
  avgSessions?: number | null;
  /** Milliseconds from order to order. */
  avgFrequency?: number | null;
  avgLTV?: number | null;
  avgAOV?: number | null;
}

/** One charge of a subscription. */
export interface ChargeRecord {
  id: number | string;
  status?: string;
  shopifyOrderId?: string;
  type?: string;
  updatedAt?: Time;
  /** With an underscore on the wire, unlike its neighbours. */
  created_at?: Time;
  scheduledAt?: Time;
  shipmentsCount?: number;
  totalRefunds?: number | string;
  totalPrice?: number | string;
  appClientId?: string;
}
