import type { ViewRecord } from "../../src/foundation/records/view";
import type {
  BrandRecord,
  ChannelLists,
  ConnectorRecord,
  EmailChannelRecord,
  TeamRecord,
} from "../../src/foundation/records/workspace";
import type { Product } from "./products.ts";

/** What somebody set up for a shop; the rest of its workspace is made up from the seed. */
export interface ShopSettings {
  id: string;
  /** The first is the workspace's own. */
  brands: (BrandRecord & { premiumFeatures: Record<string, boolean> })[];
  /** Their ids. */
  agents: string[];
  teams: (TeamRecord & { members: string[] })[];
  connectors: ConnectorRecord[];
  /** Stores of other platforms, where only chosen customers have bought. */
  otherStores?: ConnectorRecord[];
  emails: (EmailChannelRecord & { isDefault?: boolean })[];
  channels: ChannelLists;
  httpTargets: { id: string; title: string }[];
  views: ViewRecord[];
  products: Product[];
  /** What the shop sells besides, and no customer buys unless told to. */
  rareProducts?: Product[];
}
