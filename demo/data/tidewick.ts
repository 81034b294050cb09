/*
 * Sets up one demo shop as plain data: its brands, staff, stores, addresses, channels, saved views
 * and products. createWorkspace copies it with structuredClone, which throws on functions, so only
 * cloneable values may stand here. Records refer to each other by id: stores, addresses and
 * channels name a brand, teams name agents, and shared views name teams or agents. Nothing here
 * checks those ids, and an agent id that AGENTS does not hold is dropped without an error.
 * configOf turns teams, connectors and addresses into lookups by id, so of two entries with one id
 * just the later would remain.
 */
import {
  MAGENTO_2X_CONNECTOR_ID,
  WOO_COMMERCE_CONNECTOR_ID,
} from "../../src/foundation/constants/connectors.ts";
import { RARE_TIDEWICK_PRODUCTS, TIDEWICK_PRODUCTS } from "./products.ts";
import type { ShopSettings } from "./settings.ts";

/**
 * The brand with this id stands first in brands, and that place matters: configOf answers
 * "get/brand/single" with brands[0] and takes the active language from it, here "en". Putting
 * another brand before it would change both answers. The same id ties the outlet and trade stores,
 * two addresses and the SMS, Attentive, WhatsApp and Aircall channels to this brand.
 */
const HOME = "brand-tidewick";
/**
 * workspace.ts writes this id out once more, as the key under which CATALOGUE.brandTopics holds
 * KIDS_TOPICS. If the value changes here alone, that key no longer fits the brand's id, and a
 * lookup by the id finds no topics of the brand's own. The brand's store, Facebook page and
 * default address use the constant and follow by themselves.
 */
const KIDS = "brand-little-tide";
/**
 * Both stores in connectors share this connectorId, since it stands for the kind of shop system
 * and not for one store. What tells them apart is appClientId: configOf keys connectors by it, so
 * "store-tidewick" and "store-little-tide" give two entries, where keying by connectorId would
 * leave one. createWorkspace appends the two otherStores, which makes four connectors, so an
 * appClientId must be unique across both lists.
 */
const SHOPIFY = "70a283fe-fc26-4c76-a9f0-a3379b9d76a9";

/** The demo's shop: furniture and home goods, with a second brand for children's rooms. */
export const TIDEWICK: ShopSettings = {
  id: "tenant-tidewick",
  brands: [
    {
      brandId: HOME,
      brandName: "Tidewick",
      brandIcon: "tidewick-icon.svg",
      brandLogo: "tidewick-logo.svg",
      brandColor: "77,182,172",
      language: "en",
      liveChannelsList: ["messenger", "whatsapp", "facebook_message", "instagram_message"],
      premiumFeatures: { undoMessage: true, sms: true },
      topicSelection: false,
      isAiAssistEnabled: true,
      refundReasons: ["Damaged", "Lost on the way", "Wrong item", "Did not like it", "Goodwill"],
      taskbotProfile: { taskbotName: "Wick" },
    },
    {
      brandId: KIDS,
      brandName: "Little Tide",
      brandIcon: "little-tide-icon.svg",
      brandLogo: "little-tide-logo.svg",
      brandColor: "255,138,101",
      language: "en",
      liveChannelsList: ["messenger"],
      premiumFeatures: { undoMessage: true, sms: true },
      taskbotProfile: { taskbotName: "Pebble" },
    },
  ],
  agents: [
    "agent-ann",
    "agent-ben",
    "agent-mia",
    "agent-new",
    "agent-tomas",
    "agent-priya",
    "agent-lucas",
    "agent-hana",
  ],
  teams: [
    {
      teamId: "team-orders",
      name: "Orders & Delivery",
      members: ["agent-ben", "agent-priya", "agent-lucas"],
    },
    { teamId: "team-returns", name: "Returns & Repairs", members: ["agent-mia", "agent-new"] },
    { teamId: "team-advice", name: "Product Advice", members: ["agent-ann", "agent-hana"] },
  ],
  connectors: [
    {
      appClientId: "store-tidewick",
      brandId: HOME,
      connectorId: SHOPIFY,
      connectorName: "Shopify",
      connectorImageUrl: "/bucket/common/tidewick-icon.svg",
      name: "tidewick.stores.test",
      isActive: true,
      isRechargeAppEnable: true,
      isSmileEnabled: true,
    },
    {
      appClientId: "store-little-tide",
      brandId: KIDS,
      connectorId: SHOPIFY,
      connectorName: "Shopify",
      connectorImageUrl: "/bucket/common/little-tide-icon.svg",
      name: "little-tide.stores.test",
      isActive: true,
      isSmileEnabled: true,
    },
  ],
  otherStores: [
    {
      appClientId: "store-tidewick-outlet",
      brandId: HOME,
      connectorId: WOO_COMMERCE_CONNECTOR_ID,
      connectorName: "Woo Commerce",
      connectorImageUrl: "/bucket/common/tidewick-icon.svg",
      name: "outlet.tidewick.test",
      isActive: true,
    },
    {
      appClientId: "store-tidewick-trade",
      brandId: HOME,
      connectorId: MAGENTO_2X_CONNECTOR_ID,
      connectorName: "Magento 2.x",
      connectorImageUrl: "/bucket/common/tidewick-icon.svg",
      name: "trade.tidewick.test",
      adminURL: "https://trade.tidewick.test/back-office",
      isActive: true,
    },
  ],
  emails: [
    { emailId: "hello@tidewick.test", brandId: HOME, isDefault: true, isDefaultBrandEmail: true },
    { emailId: "returns@tidewick.test", brandId: HOME },
    { emailId: "hello@littletide.test", brandId: KIDS, isDefaultBrandEmail: true },
  ],
  channels: {
    facebookChannels: [
      { channelId: "page-tidewick", businessBrandId: HOME, businessName: "Tidewick" },
      { channelId: "page-little-tide", businessBrandId: KIDS, businessName: "Little Tide" },
    ],
    smsIntegrations: [
      { channelId: "+15550100020", businessBrandId: HOME, isActive: true },
      { channelId: "+15550100030", businessBrandId: HOME, isActive: true },
      { channelId: "+15550100040", businessBrandId: HOME, isActive: false },
    ],
    attentiveChannels: [{ channelId: "attentive-tidewick", businessBrandId: HOME }],
    whatsappChannels: [
      { channelId: "+15550100021", businessBrandId: HOME, status: "VERIFIED" },
      { channelId: "+15550100031", businessBrandId: HOME, status: "PENDING" },
    ],
    aircallChannels: [{ channelId: "+15550100022", businessBrandId: HOME }],
  },
  httpTargets: [
    { id: "target-warehouse", title: "Tell the warehouse" },
    { id: "target-courier", title: "Book a courier" },
  ],
  views: [
    {
      id: "view-urgent",
      name: "Urgent orders",
      emoji: "🔥",
      filters: [
        { property: "tags", values: ["tag-damaged", "tag-address", "tag-cancel"] },
        { property: "priority", values: ["HIGH"] },
      ],
      sharing: { type: "PUBLIC", sharedWith: [] },
    },
    {
      id: "view-returns",
      name: "Returns & repairs",
      emoji: "return_1",
      filters: [{ property: "tags", values: ["tag-return", "tag-refund", "tag-repair"] }],
      sharing: { type: "SHARED", sharedWith: ["team-returns", "agent-ann"] },
    },
    {
      id: "view-little-tide",
      name: "Little Tide",
      emoji: "package",
      filters: [{ property: "appClientId", values: [KIDS] }],
      sharing: { type: "PUBLIC", sharedWith: [] },
    },
    {
      id: "view-asked",
      name: "Where I was asked",
      emoji: "💬",
      filters: [{ filterBy: "mentions", property: "mentions", values: ["agent-ann"] }],
      sharing: { type: "PUBLIC", sharedWith: [] },
    },
    {
      id: "view-ann",
      name: "Follow up today",
      emoji: "☕",
      filters: [
        { property: "assignee", values: ["current-user"] },
        { property: "lastMessageSenderType", values: ["operator"] },
      ],
      sharing: { type: "PRIVATE", sharedWith: ["agent-ann"] },
    },
    {
      id: "view-ben",
      name: "Left at the checkout",
      emoji: "empty-cart",
      filters: [{ property: "tags", values: ["tag-cancel"] }],
      sharing: { type: "PRIVATE", sharedWith: ["agent-ben"] },
    },
  ],
  products: TIDEWICK_PRODUCTS,
  rareProducts: RARE_TIDEWICK_PRODUCTS,
};
