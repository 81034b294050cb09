/*
 * Defines one query that fetches the parcels of an order, each with its trackings and products.
 */
import type { FulfillmentRecord } from "@/foundation/records/order";
import { UCPGraphQL } from "./graphql";

/** The parcels of an order. */
export class Shipment extends UCPGraphQL {
  /**
   * Both variables are of type String, so the order's id must be passed as text: GraphQL refuses a
   * number there, while the ID type used for orders takes either. The result can be null, which
   * callers must tell from an empty list.
   */
  static getFulfillmentDetailsByOrderId = this.query<
    FulfillmentRecord[] | null,
    [{ orderId: string; appId: string }]
  >({
    name: "getFulfillmentDetailsByOrderId",
    variables: { orderId: "String!", appId: "String!" },
    selection: `appClientId billingAddress billingCity billingCountry billingPhone billingPostcode
      billingRegion createdAt email firstName id lastName name orderId quantity shippingAddress
      shippingCity shippingCountry shippingDate shippingPhone shippingPostcode shippingRegion status
      trackingCompany trackingNumber trackingUrl updatedAt weight isRemainingProduct latitude
      longitude fulfillmentStatus
      trackings {
        appClientId fulfillmentId velmarionTrackingId shippingDate trackingCompany trackingNumber
        trackingUrl
      }
      products {
        id productId name price url imageURL quantity stockId locationId completeProduct
      }`,
  });
}
