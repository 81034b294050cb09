import type { WorkspaceConfig } from "@/foundation/records/workspace";

const isRecord = (value: unknown) => value instanceof Object;

const recordsIn = <Item>(records: Record<string, Item>): Record<string, Item> =>
  Object.fromEntries(Object.entries(records).filter(([, one]) => isRecord(one)));

/**
 * Each entry of a configuration is the answer to a request of its own, and one may have been refused.
 * Screens are made of these, and could not be drawn.
 */
export function soundConfig(config: WorkspaceConfig): WorkspaceConfig {
  const sound = { ...config };
  const { "get/brands": brands, "get/connector": connectors, "get/emails": mailboxes } = config;
  if (brands) sound["get/brands"] = Array.isArray(brands) ? brands.filter(isRecord) : [];
  if (connectors) sound["get/connector"] = recordsIn(connectors);
  if (mailboxes) sound["get/emails"] = recordsIn(mailboxes);
  return sound;
}
