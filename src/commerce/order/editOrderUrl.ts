import type { OrderRecord } from "@/foundation/records/order";
import type { ConnectorRecord } from "@/foundation/records/workspace";

interface Admin {
  /** Below the store's domain; an admin address of its own has it already. */
  suffix: string;
  pageOf: (key: string) => string;
}

const magento: Admin = { suffix: "/admin", pageOf: (key) => `/sales/order/view/order_id/${key}` };

/** The admin pages of the platforms, by their names. */
const ADMINS = new Map<string | undefined, Admin>([
  ["Shopify", { suffix: "/admin", pageOf: (key) => `/orders/${key}` }],
  ["Woo Commerce", { suffix: "/wp-admin", pageOf: (key) => `/post.php?post=${key}&action=edit` }],
  ["Magento 2.x", magento],
  ["Magento", magento],
]);

/** The order's page in the admin of its store; of an unknown platform, the store alone. */
export function generateEditOrderURL(
  { orderDbKey, id }: Partial<Pick<OrderRecord, "orderDbKey" | "id">>,
  connector: Pick<ConnectorRecord, "connectorName" | "name" | "adminURL"> | undefined,
): string | undefined {
  const { connectorName, name, adminURL } = connector ?? {};
  const admin = ADMINS.get(connectorName);
  const page = admin?.pageOf(encodeURIComponent(orderDbKey || id || "")) ?? "";
  if (adminURL && connectorName !== "Shopify") return adminURL + page;
  if (!name) return undefined;
  const store = /^https?:\/\//i.test(name) ? name : `https://${name}`;
  return store + (admin?.suffix ?? "") + page;
}
