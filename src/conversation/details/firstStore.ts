import { SHOPIFY_CONNECTOR_ID } from "@/foundation/constants";
import type { ConnectorRecord } from "@/foundation/records/workspace";

interface StoreHints {
  /** The store that the conversation came through, and that of its order. */
  conversationDetails: { appClientId?: string };
  linkedOrder?: { appClientId?: string };
}

/** The store in which products are searched first: the conversation's, else one that works. */
export function firstStore(
  connectors: ConnectorRecord[],
  { conversationDetails, linkedOrder }: StoreHints,
): ConnectorRecord | undefined {
  const stores = connectors.filter(({ connectorId }) => connectorId === SHOPIFY_CONNECTOR_ID);
  const storeOf = (appClientId: string | undefined) =>
    stores.find((store) => appClientId && store.appClientId === appClientId);
  return (
    storeOf(conversationDetails.appClientId) ??
    storeOf(linkedOrder?.appClientId) ??
    stores.find(({ isActive }) => isActive) ??
    stores[0]
  );
}
