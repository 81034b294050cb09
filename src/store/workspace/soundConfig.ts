import type { WorkspaceConfig } from "@/foundation/records/workspace";

const isRecord = (value: unknown) => value instanceof Object;

const recordsIn = <Item>(records: Record<string, Item>): Record<string, Item> =>
  Object.fromEntries(Object.entries(records).filter(([, one]) => isRecord(one)));

/** What screens go by. The rest may well be refused to an agent for ever. */
const ENTRIES = [
  "get/brand/single",
  "get/brands",
  "get/teams",
  "get/connector",
  "get/emails",
  "get/localization",
  "get/attributes/people",
  "get/attributes/conversation",
];

/** Each entry of a configuration is the answer to a request of its own. These were refused. */
export const refusedEntries = (config: WorkspaceConfig): string[] =>
  ENTRIES.filter((name) => {
    const { status, data, errors } = Object(config[name]);
    return (status === false && data?.message) || (Array.isArray(errors) && errors.length > 0);
  });

/** Screens are made of these entries, and could not be drawn from anything else. */
export function soundConfig(config: WorkspaceConfig): WorkspaceConfig {
  const sound = { ...config };
  const { "get/brands": brands, "get/connector": connectors, "get/emails": mailboxes } = config;
  if (brands) sound["get/brands"] = Array.isArray(brands) ? brands.filter(isRecord) : [];
  if (connectors) sound["get/connector"] = recordsIn(connectors);
  if (mailboxes) sound["get/emails"] = recordsIn(mailboxes);
  return sound;
}
