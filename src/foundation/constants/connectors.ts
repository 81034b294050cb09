/**
 * Ids of the backend's connector catalogue. They are compared exactly; several do not have the
 * form of a UUID and are right as they are.
 */
export const SHOPIFY_CONNECTOR_ID = "70a283fe-fc26-4c76-a9f0-a3379b9d76a9";
export const HUBSPOT_CONNECTOR_IDS: readonly string[] = [
  "c5054175-673f-4de5-88da-445c68691844",
  "91d2f5cc-f3f7-472f-82dd-195fe1798a2e",
];
export const SEGMENT_CONNECTOR_IDS: readonly string[] = ["b85b9f8c-3170-11ea-978f-2e728ce88125"];
export const MAGENTO_CONNECTOR_ID = "ea960e28-3647-49cb-877c-bbadc5110e4f";
export const MAGENTO_2X_CONNECTOR_ID = "be753937-853a-4964-86e0-7ddc57dd81d7";
export const WOO_COMMERCE_CONNECTOR_ID = "d8aa157b-7e90-4616-9550-c60f946b0898";
export const AMAZON_CONNECTOR_ID = "290a283fe-fc26-4c76-a9f0-a3379b9d76a9";
export const RETURN_PRIME_ID = "HjJ4e14v-PCdP-axDS-XTqa-or90-n2ZgwVkx";
export const RETURN_LOGIC_APP_ID = "Dsj2154G-uJDo-nvU3-ZNrM-zgaXFCz0TuEd";
export const RETURNLY_APP_ID = "d6f5da88-d5b9-4f6c-8495-7af10d639dd5";
export const LOOP_RETURNS_APP_ID = "p2d3da88-d5b9-4f6c-8495-7af10d630ada3";
export const SMILE_IO_APP_ID = "6461f1df-27bc-4b8c-930e-75835143b99d";
export const SUBSCRIPTION_BY_RECHARGE_APP_ID = "c5d48e49-858e-4f03-8bda-4c080559689b";
export const SUBSCRIPTION_BY_RETEXTION_APP_ID = "gphi7m6k-62za-ot5u-4lqq-b92j8mbpccng";
export const AFTERSHIP_APP_ID = "d947944e-bbe0-4a66-9e4b-a2718d66da9c";
export const STELLA_CONNECT_APP_ID = "88984b0b-d797-4fcd-b1de-7880c092a84d";
export const SHIP_STATION_APP_ID = "rpG4tEPG-5bGW-SeqY-75Fc-GmCF8tqmtKCm";

/** The maker's own connectors; the app reads none of them. */
export const CUSTOM_JS_CONNECTOR_ID = "";
export const MOBILE_SDK_CONNECTOR_ID = "";
export const CUSTOM_ORDER_TRACKING_ID = "";
