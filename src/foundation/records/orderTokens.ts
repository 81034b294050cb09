/*
 * Keeps the order property names in one readonly tuple and derives from it the type that holds
 * their values. Because of `as const` each entry stays a literal type, so adding or removing a
 * name changes the keys that `OrderTokenValues` accepts without a second edit. Each token value is
 * an optional string, so a reader has to allow for one that is absent.
 */
import type { OrderRecord } from "./order";

/** The order properties that replies and macros can name. */
export const ORDER_TOKENS = [
  "orderNumber",
  "orderAmount",
  "orderTaxAmount",
  "orderShippingAmount",
  "orderStatusUrl",
  "orderShippingMethod",
  "orderPaymentMethod",
  "orderDiscountAmount",
  "orderStatus",
  "orderPaymentStatus",
  "orderCreatedDate",
  "orderShippingSummary",
  "orderShippingStatus",
  "orderTrackingNumber",
  "orderTrackingCompany",
  "orderTrackingUrl",
  "orderShippingDate",
  "orderCoupons",
  "orderCancelReason",
  "orderCancelledAt",
  "orderBillingAddress1",
  "orderBillingAddress2",
  "orderBillingCity",
  "orderBillingCountry",
  "orderBillingState",
  "orderBillingPhone",
  "orderBillingPostcode",
  "orderBillingRegion",
  "orderShippingAddress1",
  "orderShippingAddress2",
  "orderShippingCity",
  "orderShippingState",
  "orderShippingCountry",
  "orderShippingPhone",
  "orderShippingPostcode",
  "orderShippingRegion",
  "orderNote",
  "orderPaymentGatewayNames",
  "orderProcessedAt",
  "orderProcessingMethod",
  "orderTipAmount",
  "orderTags",
  "orderShippingAddress",
  "orderBillingAddress",
  "orderEstimatedDeliveryDate",
  "orderCurrencySymbol",
  "orderPresentmentCurrencySymbol",
  "orderCurrency",
  "orderPresentmentCurrency",
  "orderId",
  "orderDbKey",
] as const;

/** The values of those properties, formatted by the service. */
export type OrderTokenValues = { [token in (typeof ORDER_TOKENS)[number]]?: string } & {
  /**
   * Not a name in `ORDER_TOKENS`, so a loop over that list does not reach it. It is an object
   * whose fields keep their types from `OrderRecord`.
   */
  remainingData?: Pick<
    OrderRecord,
    | "id"
    | "tenantId"
    | "appClientId"
    | "createdAt"
    | "updatedAt"
    | "itemsCount"
    | "status"
    | "amount"
    | "discountAmount"
    | "shippingAmount"
    | "taxAmount"
  >;
};
