import type { ConnectorRecord, WorkspaceConfig } from "../records/workspace";

function connectorsOf(config: WorkspaceConfig | undefined): ConnectorRecord[] {
  return Object.values(config?.["get/connector"] ?? {});
}

/** Shops whose subscriptions run through Recharge. */
export function getRechargeClientIDs(config: WorkspaceConfig | undefined): string[] {
  return connectorsOf(config)
    .filter((connector) => connector.isRechargeAppEnable)
    .map(({ appClientId }) => appClientId);
}

/** Shops whose loyalty points run through Smile. */
export function getSmileClientIDs(config: WorkspaceConfig | undefined): string[] {
  return connectorsOf(config)
    .filter((connector) => connector.isSmileEnabled)
    .map(({ appClientId }) => appClientId);
}

/** Property values of a customer that tell the shops in which the customer is known. */
export interface CustomerShops {
  appClientIdList?: string[];
  lastOrderAppClientId?: string;
  appClientId?: string;
}

/** The active Shopify stores in which the customer is known. */
export function getApplicableShopifyStores(
  config?: WorkspaceConfig,
  { appClientIdList, lastOrderAppClientId, appClientId }: CustomerShops = {},
): ConnectorRecord[] {
  const known = [...(appClientIdList ?? []), lastOrderAppClientId, appClientId];
  return connectorsOf(config).filter(
    (connector) =>
      connector.connectorName === "Shopify" &&
      connector.isActive &&
      known.includes(connector.appClientId),
  );
}
