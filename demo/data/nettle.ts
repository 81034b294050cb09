import { NETTLE_PRODUCTS } from "./products.ts";
import type { ShopSettings } from "./settings.ts";

/** A second, small workspace, to switch to. */
export const NETTLE: ShopSettings = {
  id: "tenant-nettle",
  brands: [
    {
      brandId: "brand-nettle",
      brandName: "Nettle & Finch",
      brandIcon: "nettle-icon.svg",
      brandLogo: "nettle-logo.svg",
      brandColor: "174,213,129",
      language: "en",
      liveChannelsList: ["messenger"],
      premiumFeatures: { undoMessage: false },
      refundReasons: ["Goodwill"],
      restrictRefund: true,
      topicSelection: true,
      createdAt: "2025-04-14T08:00:00Z",
      workloadManagementVersion: "v1",
    },
  ],
  agents: ["agent-ann", "agent-tomas", "agent-hana"],
  teams: [{ teamId: "team-garden", name: "Garden Desk", members: ["agent-ann", "agent-hana"] }],
  connectors: [
    {
      appClientId: "store-nettle",
      brandId: "brand-nettle",
      connectorId: "70a283fe-fc26-4c76-a9f0-a3379b9d76a9",
      connectorName: "Shopify",
      connectorImageUrl: "/bucket/common/nettle-icon.svg",
      name: "https://nettle-finch.stores.test",
      isActive: true,
    },
  ],
  emails: [{ emailId: "hello@nettle-finch.test", brandId: "brand-nettle", isDefault: true }],
  channels: {
    facebookChannels: [],
    smsIntegrations: [],
    attentiveChannels: [],
    whatsappChannels: [],
    aircallChannels: [],
  },
  httpTargets: [],
  views: [],
  products: NETTLE_PRODUCTS,
};
