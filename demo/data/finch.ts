/*
 * Derives a small workspace from NETTLE: the spread takes over all its settings, and the fields
 * after it replace what must differ. What is not replaced is the same object in both, so changing
 * it in place would change both workspaces.
 */
import { NETTLE } from "./nettle.ts";
import type { ShopSettings } from "./settings.ts";

/**
 * Brand, store and mailbox must carry the same id, because arriveAt finds addresses by it.
 */
const OUTLET = "brand-finch";

/** A third, tiny workspace: home of the administrator who may enter them all. */
export const FINCH: ShopSettings = {
  ...NETTLE,
  id: "tenant-finch",
  brands: [
    {
      brandId: OUTLET,
      brandName: "Finch Outlet",
      brandIcon: "finch-icon.svg",
      brandLogo: "finch-logo.svg",
      brandColor: "174,213,129",
      language: "en",
      liveChannelsList: ["messenger"],
      premiumFeatures: { undoMessage: false },
    },
  ],
  agents: ["agent-sam"],
  teams: [{ teamId: "team-outlet", name: "Outlet Desk", members: ["agent-sam"] }],
  connectors: NETTLE.connectors.map((store) => ({
    ...store,
    appClientId: "store-finch",
    brandId: OUTLET,
    connectorImageUrl: "/bucket/common/finch-icon.svg",
    name: "https://finch-outlet.stores.test",
  })),
  emails: [{ emailId: "hello@finch-outlet.test", brandId: OUTLET, isDefault: true }],
};
