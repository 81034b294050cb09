/*
 * Reads a store's products and collections from the connector service. The public methods build an
 * escaped address and hand it to `read` with the value to give on failure. Those that check their
 * arguments return that same value without a request when a needed one is empty.
 */
import { Config } from "@/foundation/config";
import type { ShopProduct } from "@/foundation/records/order";
import { path } from "../http/transport";
import { ActiveModel } from "./ActiveModel";

const CONNECTOR = `${Config.URL.API_URL_V2}velmarion-shopify-connector`;

/** What a store sells. Its operations never fail: they give `false` or an empty list instead. */
export class HubspotConnector extends ActiveModel {
  static fetchProducts(name: string, query = "", limit?: number) {
    // A limit of 0 counts as not given and becomes 20 as well.
    const address = path`/HD-products/search?name=${name}&query=${query}&limit=${limit || 20}`;
    return this.read<ShopProduct[], false>(address, false);
  }
  static async fetchSpecificProducts(ids: string, name: string) {
    if (!ids || !name) return false;
    const address = path`/HD-productsSpecific/search?ids=${ids}&name=${name}`;
    return this.read<ShopProduct[], false>(address, false);
  }
  static async fetchAllCollections(name: string) {
    if (!name) return [];
    return this.read<unknown[]>(path`/HD-collections/all-collections?name=${name}`, []);
  }
  static async fetchProductsInCollection(collectionId: string, name: string) {
    if (!name) return [];
    const address = path`/HD-collections/products?name=${name}&collectionId=${collectionId}`;
    return this.read<unknown[]>(address, []);
  }

  /** The connector's own error comes in the place of a result. */
  private static async read<Result, Otherwise = Result>(address: string, otherwise: Otherwise) {
    try {
      const answer = await this.axios.get<{ data?: Result; error?: Result }>(CONNECTOR + address);
      // Only 200 gives `data`. Another successful status, such as 202 with `{ error: "busy" }`,
      // gives "busy", so callers may receive something other than a list.
      return answer.status === 200 ? answer.data.data : answer.data.error;
    } catch (failure) {
      console.error(failure);
      return otherwise;
    }
  }
}
