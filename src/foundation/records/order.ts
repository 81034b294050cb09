import type { ShipmentState, Tracking } from "../orders/shipments";
import type { Time } from "./conversation";

/** As the service sends it; read it as a number before computing. */
export type Amount = number | string;

/** A shop order. Which fields it carries depends on the request that fetched it. */
export interface OrderRecord {
  /** The profile service's id. */
  id: string;
  tenantId?: string;
  /** The shop connection that the order came through. */
  appClientId?: string;
  /** The shop's own id. */
  orderDbKey?: number | string;
  orderNumber?: number | string;
  orderName?: string;
  createdAt?: Time;
  updatedAt?: Time;
  itemsCount?: number;
  isDraft?: boolean;
  status?: string;
  paymentStatus?: string;
  fulfillmentStatus?: string;
  orderType?: string;
  firstName?: string;
  lastName?: string;
  email?: string;

  amount?: Amount;
  discountAmount?: Amount;
  shippingAmount?: Amount;
  taxAmount?: Amount;
  taxOnShippingAmount?: Amount;
  tipAmount?: Amount;
  totalPaid?: Amount;
  paidByCustomer?: Amount;
  totalRefundedAmount?: Amount;
  totalGiftCardsPrice?: Amount;
  currencySymbol?: string;
  /** True when the prices of the items include the tax. */
  taxesIncluded?: boolean;

  /** The presentment fields hold the same amounts in the customer's currency. */
  presentmentAmount?: Amount;
  presentmentSubtotal?: Amount;
  presentmentDiscountAmount?: Amount;
  presentmentShippingAmount?: Amount;
  presentmentTaxAmount?: Amount;
  presentmentTaxOnShippingAmount?: Amount;
  presentmentTipAmount?: Amount;
  presentmentCurrency?: string;
  presentmentCurrencySymbol?: string;

  billingPostcode?: string;
  billingAddressLine1?: string;
  billingAddressLine2?: string;
  billingCity?: string;
  billingRegion?: string;
  billingState?: string;
  billingCountry?: string;
  billingPhone?: string;
  shippingPostcode?: string;
  shippingFirstName?: string;
  shippingLastName?: string;
  shippingAddressLine1?: string;
  shippingAddressLine2?: string;
  shippingCity?: string;
  shippingRegion?: string;
  shippingState?: string;
  shippingCountry?: string;
  shippingPhone?: string;

  paymentMethod?: string;
  shippingMethod?: string;
  shippingLineCode1?: string;
  shippingLineTitle1?: string;
  shippingLinePrice1?: Amount;
  shippingLineDiscountedPrice1?: Amount;
  shippingLineSource1?: string;
  shippingLineCode2?: string;
  shippingLineTitle2?: string;
  shippingLinePrice2?: Amount;
  shippingLineDiscountedPrice2?: Amount;
  shippingLineSource2?: string;
  taxLineTitle1?: string;
  taxLinePrice1?: Amount;
  taxLineRate1?: Amount;
  taxLineTitle2?: string;
  taxLinePrice2?: Amount;
  taxLineRate2?: Amount;

  deviceType?: string;
  trackingUrl?: string;
  /** The shop's status page of the order. */
  statusUrl?: string;
  fields?: OrderField[];
  note?: string;
  tags?: string;
  agentUserId?: string;
  sourceName?: string;
  version?: number | string;

  /** JSON texts: the gift cards used, the refunds, the payments, the shop's whole order record. */
  giftCards?: string;
  refunds?: string;
  transactions?: string;
  completeOrder?: string;

  /** What integrations keep on the order. */
  so?: string;
  netsuiteInternalId?: string;
  netsuiteAccountId?: string;
  internalNotes?: string;
  boltReference?: string;
  purchaseOrderData?: string;

  /** Our own requests do not ask for these; an order that has them all the same is shown with them. */
  orderId?: string;
  currency?: string;
  billingProvince?: string;
  billingPincode?: string;
  shippingProvince?: string;
  shippingPincode?: string;
}

/** An order that is prepared in the shop and not yet placed, as the shop holds it. */
export type DraftOrderRecord = Partial<OrderRecord> & { products?: OrderLineItem[] };

/** A pair that the shop adds to the order card. */
export interface OrderField {
  label: string;
  value?: string;
}

/** A product line of an order. */
export interface OrderLineItem {
  /** Refund lines name the same id as their variant. */
  id: string;
  productId?: string;
  name?: string;
  /** Only in lines of refunds and of products that agents add. */
  title?: string;
  price?: Amount;
  presentmentPrice?: Amount;
  /** The first picture is the one shown. */
  imageURL?: string[];
  quantity?: number;
  url?: string;
  stockId?: string;
  locationId?: string;
  fulfillmentStatus?: string;
  fulfillableQuantity?: number;
  /** The shop's id of the line, which order edits name. */
  lineItemId?: string;
  totalDiscount?: Amount;
  presentmentTotalDiscount?: Amount;
  taxPrice?: Amount;
  presentmentTaxPrice?: Amount;
  /** JSON text of the shop's whole product record. */
  completeProduct?: string;
}

/** A parcel of an order, or the products that are in none yet. */
export interface FulfillmentRecord extends ShipmentState {
  id: string;
  appClientId?: string;
  orderId?: string;
  name?: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  quantity?: number;
  weight?: Amount;
  createdAt?: Time;
  updatedAt?: Time;
  billingAddress?: string;
  billingCity?: string;
  billingCountry?: string;
  billingPhone?: string;
  billingPostcode?: string;
  billingRegion?: string;
  /** The whole address as one text. */
  shippingAddress?: string;
  shippingCity?: string;
  shippingCountry?: string;
  shippingPhone?: string;
  shippingPostcode?: string;
  shippingRegion?: string;
  shippingDate?: Time;
  trackingCompany?: string;
  trackingNumber?: string;
  trackingUrl?: string;
  latitude?: Amount;
  longitude?: Amount;
  fulfillmentStatus?: string;
  trackings?: (Tracking & {
    appClientId?: string;
    fulfillmentId?: string;
    velmarionTrackingId?: string;
  })[];
  products?: Pick<
    OrderLineItem,
    | "id"
    | "productId"
    | "name"
    | "price"
    | "url"
    | "imageURL"
    | "quantity"
    | "stockId"
    | "locationId"
    | "completeProduct"
  >[];
}

/** A product as the search of a store finds it. */
export interface ShopProduct {
  id: number | string;
  name?: string;
  title?: string;
  price?: Amount;
  /** The address of one picture. */
  imageURL?: string;
  variants?: ShopVariant[];
}

/** What of a product can be bought. It goes back to the store with all that the store says of it. */
export interface ShopVariant {
  id: number | string;
  name?: string;
  price?: Amount;
  [field: string]: unknown;
}
