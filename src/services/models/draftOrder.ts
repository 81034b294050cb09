/*
 * Reaches a Shopify store's data through the connector in two ways. Draft orders are fetched with
 * GET requests whose paths carry the store's name, by way of `shopAction`; discounts, collections
 * and products come from one POST address, where `actionName` says what is wanted.
 */
import type { DraftOrderRecord } from "@/foundation/records/order";
import { path } from "../http/transport";
import { UCPGraphQLAPI } from "./graphql";
import { shopAction } from "./shopAction";

interface Store {
  /** The platform in lower case; only "shopify" has draft orders. */
  connectorName: string;
  /** The store's own name. */
  name: string;
}

interface Part {
  /** 10 when it is missing, and then written here. */
  limit?: number;
  sinceId?: number | string;
  page?: number;
}

interface Shop {
  name: string;
  appClientId: string;
  tenantId: string;
}

const CONNECTOR = "v2/velmarion-shopify-connector";
const DRAFTS = `${CONNECTOR}/HD-draftOrders`;

/**
 * `as const` keeps "api" and "GET" as literal types; spread into a row without it, they would
 * widen to plain strings.
 */
const common = {
  onlyShopify: "Draft Order creation",
  on: "api",
  method: "GET",
  keepsSwitch: true,
} as const;

/**
 * Builds the query string that the list and the count share: a store "s" with `{ sinceId: 9 }`
 * gives `?limit=10&name=s&sinceId=9`. The page is left to the list, since a count has none.
 */
function partOf(name: string, options: Part): string {
  options.limit ??= 10;
  // A `sinceId` of 0 or an empty one counts as not given.
  const since = options.sinceId ? path`&sinceId=${options.sinceId}` : "";
  return path`?limit=${options.limit}&name=${name}` + since;
}

/** The draft orders of a Shopify store, read from the store itself. */
export class DraftOrder extends UCPGraphQLAPI {
  static fetchSignleDraftOrder = shopAction<
    Store & { id: number | string },
    { data?: DraftOrderRecord | null }
  >({
    ...common,
    path: ({ id, name }) => DRAFTS + path`/${id}?name=${name}`,
  });
  static fetchAllDraftOrders = shopAction<Store & { options?: Part }, unknown>({
    ...common,
    path: ({ name, options = {} }) =>
      DRAFTS + partOf(name, options) + (options.page ? path`&page=${options.page}` : ""),
  });
  static fullAllDraftOrdersCount = shopAction<Store & { options?: Omit<Part, "page"> }, unknown>({
    ...common,
    path: ({ name, options = {} }) => `${DRAFTS}/count${partOf(name, options)}`,
  });

  static getDiscountCollection = this.shopData<Shop>("getDiscountCollectionDetails", () => ({}));
  static getCollectByProductId = this.shopData<Shop & { productId: string }>(
    "getCollectionFromProductId",
    ({ productId }) => ({ productId }),
  );
  static getDefaultRecommendatedProduct = this.shopData<Shop & { collectionId: string }>(
    "getProductsInsideACollection",
    ({ collectionId }) => ({ collectionId }),
  );
  /** Brings the discount rules of one particular customer's store up to date. */
  static syncDiscountRulesForDravonel = this.rest<unknown, [{ name: string }]>(
    "POST",
    "shopify/dravonel/syncdiscount",
    { body: ({ name }) => ({ name }) },
  );

  /**
   * The fields above can call this although it stands below them, because static methods exist
   * before static fields are set.
   */
  private static shopData<Given extends Shop>(actionName: string, data: (given: Given) => object) {
    // Marked as a read in spite of the POST, which lets it be sent again after a failure such as a
    // 503.
    return this.rest<unknown, [Given]>("POST", `${CONNECTOR}/call-shopify-for-data`, {
      isRead: true,
      body: (given) => {
        const { tenantId, appClientId, name } = given;
        // Picks the three fields by name, so that extra arguments such as `productId` travel only
        // in `data`.
        const identificationDetails = { tenantId, appClientId, name };
        return { actionName, identificationDetails, data: data(given) };
      },
    });
  }
}
