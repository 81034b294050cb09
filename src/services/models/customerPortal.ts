/*
 * Reads customer portal data over REST: the settings of one brand, or the status list for all.
 */
import type { HelpCenterStatus } from "@/foundation/records/workspace";
import { path } from "../http/transport";
import { HelpdeskGraphQL } from "./graphql";

interface PortalSettings {
  /** The brand's favourite topics, in display order. */
  agentFavourites?: string[];
  [field: string]: unknown;
}

export class BrandCustomerPortalSettings extends HelpdeskGraphQL {
  static getInfo = this.restBody<PortalSettings, [brandId: string]>(
    "GET",
    (brandId) => this.url + path`/customerportal/settings/${brandId}`,
  );
  /**
   * This address is fixed when the class is created, whereas `getInfo` reads `this.url` anew on
   * each call.
   */
  static getInfoForAll = this.restBody<HelpCenterStatus[], []>(
    "GET",
    `${this.url}/customerportal/status/all`,
  );
}
