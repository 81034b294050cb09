import type { AttributeLayout, WidgetLayout } from "@/foundation/records/workspace";
import { path } from "../http/transport";
import { ActiveModel } from "./ActiveModel";

const TAGS = "/shopify/customer-tags";

/** The layout of the customer profile, an agent's own preferences, and customer tags. */
export class UCPWidgets extends ActiveModel {
  static override API_URL = "/tenant/ucp-widgets";

  static setVisibleAttributes = this.restBody<
    unknown,
    [userId: string, attributes: AttributeLayout]
  >("PUT", (userId) => path`/tenant/ucp-widgets/attributes/${userId}`, {
    body: (_, attributes) => ({ attributes }),
  });
  static setWidgetsOrder = this.restBody<unknown, [userId: string, widgets: WidgetLayout]>(
    "PUT",
    (userId) => path`/tenant/ucp-widgets/widgets/${userId}`,
    { body: (_, widgets) => ({ widgets }) },
  );
  static setTenantAttributes = this.restBody<unknown, [attributes: AttributeLayout]>(
    "PUT",
    "/tenant/ucp-widgets/globalTenantAttributes",
    { body: (attributes) => ({ attributes }) },
  );
  static setTenantWidgets = this.restBody<unknown, [widgets: WidgetLayout]>(
    "PUT",
    "/tenant/ucp-widgets/globalTenantWidgets",
    { body: (widgets) => ({ widgets }) },
  );
  static setAgentAttribute = this.restBody<
    unknown,
    [userId: string, fieldName: string, fieldValue: unknown]
  >("PUT", (userId) => path`/tenant/ucp-widgets/set-agent-attribute/${userId}`, {
    body: (_, fieldName, fieldValue) => ({ fieldName, fieldValue }),
  });

  static updateTenantCustomerTags = this.restBody<unknown, [customerTags: unknown]>(
    "PUT",
    "/tenant/ucp-widgets/customer-tags",
    { body: (customerTags) => ({ customerTags }) },
  );
  static updateCustomerTags = this.restBody<
    unknown,
    [shopName: string | undefined, personId: string, customerId: string | undefined, tags: unknown]
  >("POST", `${TAGS}/update-customer-tags`, {
    body: (shopName = "", personId, customerId = "", tags) => ({
      customerId,
      personId,
      tags,
      // The shop has the customer only when both are known.
      shopifyUpdate: shopName && customerId,
      shopName,
      velmarionUpdate: true,
    }),
  });

  static async getShopifyCustomerTags(first: string, second: string): Promise<unknown> {
    if (!first || !second) return {};
    return this.read(path`/get-customer-tags/${second}/${first}`);
  }
  static async getShopCustomerTags(value: string): Promise<unknown> {
    return value ? this.read(path`/get-shop-customer-tags/${value}`) : {};
  }
  static async checkCustomer(first: string, second: string): Promise<unknown[] | undefined> {
    if (!first || !second) return [];
    const to = path`/check-customer-present/${second}/${first}`;
    return (await this.read<{ customers?: unknown[] }>(to)).customers;
  }
  static async getCustomerTagsVelmarion(id: string): Promise<unknown[]> {
    const to = path`/get-velmarion-customer-tags/${id}`;
    const tags = (await this.read<{ tags?: { cTags?: unknown } }>(to)).tags?.cTags;
    return Array.isArray(tags) ? tags : [];
  }

  private static async read<Result>(to: string): Promise<Result> {
    return (await this.axios.get<Result>(TAGS + to)).data;
  }
}
