import type { BrandRecord, WorkspaceConfig } from "@/foundation/records/workspace";

const isRecord = (value: unknown) => value instanceof Object;

/** The records of a map; what else a service has put between them can be drawn by no screen. */
export const recordsIn = <Item>(records: Record<string, Item>): Record<string, Item> =>
  Object.fromEntries(Object.entries(records).filter(([, one]) => isRecord(one)));

const listOf = <Item>(list: Item[] | undefined): Item[] =>
  Array.isArray(list) ? list.filter(isRecord) : [];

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

/**
 * Where the service leaves an entry out, there is none of it. Screens take one that is missing here for
 * one that could not be loaded.
 */
const NONE: WorkspaceConfig = {
  "get/brands": [],
  "get/teams": {},
  "get/connector": {},
  "get/emails": {},
  "get/attributes/conversation": {},
};

/** The entries that have come, together with what was known of those that were refused. */
export function completeConfig(
  config: WorkspaceConfig,
  kept: WorkspaceConfig,
  known: WorkspaceConfig = {},
): WorkspaceConfig {
  const sent = Object.entries(config).filter(([, entry]) => entry);
  const complete = soundConfig({ ...NONE, ...Object.fromEntries(sent), ...kept });
  const isBrandRefused = "get/brand/single" in kept;
  if (!isBrandRefused && !Object.keys(complete["get/brand/single"] ?? {}).length) {
    complete["get/brand/single"] = standIn(complete["get/brands"], known["get/brand/single"]);
  }
  return complete;
}

/**
 * For a workspace that does not name its own brand: the one that it had, or the first. Its rules are not
 * known, so nobody refunds where any brand forbids it, or where these were refused.
 */
function standIn(brands: BrandRecord[] | undefined, known?: BrandRecord): BrandRecord {
  const last = known?.brandId ? known : undefined;
  const own = last
    ? { ...last, ...brands?.find(({ brandId }) => brandId === last.brandId) }
    : brands?.[0];
  const restrictRefund = !brands || [last, ...brands].some((brand) => brand?.restrictRefund);
  return { brandId: "", ...own, restrictRefund };
}

/** Screens are made of these entries, and could not be drawn from anything else. */
export function soundConfig(config: WorkspaceConfig): WorkspaceConfig {
  const sound = { ...config };
  const {
    "get/brands": brands,
    "get/teams": teams,
    "get/connector": connectors,
    "get/emails": mailboxes,
    "get/attributes/conversation": attributes,
  } = config;
  if (brands) sound["get/brands"] = listOf(brands);
  if (teams) {
    sound["get/teams"] = {
      teams: Object.values(teams.teams ?? {}).filter(isRecord),
      teamsAndUsers: listOf(teams.teamsAndUsers),
    };
  }
  if (connectors) sound["get/connector"] = recordsIn(connectors);
  if (mailboxes) sound["get/emails"] = recordsIn(mailboxes);
  if (attributes) {
    sound["get/attributes/conversation"] = {
      globalAttributes: listOf(attributes.globalAttributes),
      customAttributes: listOf(attributes.customAttributes),
    };
  }
  return sound;
}
