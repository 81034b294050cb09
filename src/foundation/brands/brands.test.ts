/*
 * Checks how a conversation is traced to a brand, and how brand records, sender addresses, colours
 * and applicable stores are chosen. The conversation and store tests read one shared `config` and
 * `channels`, built so that a result reveals which lookup produced it. The address test builds its
 * own small workspaces instead.
 */
import { expect, test } from "vitest";
import { BRAND_COLORS } from "../constants";
import type { ChannelLists, WorkspaceConfig } from "../records/workspace";
import {
  getBrandDetailsFromBrandId,
  getBrandIdAndDetails,
  getDefaultEmailFromBrandId,
  getRGBVals,
} from "./brands";
import { getApplicableShopifyStores } from "./connectors";

/**
 * B1 can come only from the mailbox and B2 only from the store `shop`. `bare` has no brand, `off`
 * is inactive and `other` spells its connector name in lower case, so each one exercises a
 * different condition.
 */
const config: WorkspaceConfig = {
  "get/emails": { a: { emailId: "help@one.test", brandId: "B1" } },
  "get/connector": {
    shop: { appClientId: "shop", brandId: "B2", connectorName: "Shopify", isActive: true },
    bare: { appClientId: "bare", connectorName: "Shopify", isActive: true },
    off: { appClientId: "off", connectorName: "Shopify", isActive: false },
    other: { appClientId: "other", connectorName: "shopify", isActive: true },
  },
  "get/brands": [{ brandId: "B1" }, { brandId: "B2" }],
  "get/brand/single": { brandId: "own" },
};
/**
 * Every list holds the same channel id "C", so only the brand letter tells which list was
 * searched.
 */
const list = (brand: string) => [{ channelId: "C", businessBrandId: brand }];
const channels: ChannelLists = {
  facebookChannels: list("F"),
  smsIntegrations: list("S"),
  attentiveChannels: list("T"),
  whatsappChannels: list("W"),
  aircallChannels: list("A"),
};

// A store's brand wins over the mailbox's, and the mailbox is asked only when the store has none.
// Page posts have no channel list, so even the known id "C" gives the empty text.
test.each([
  [{ type: "email", email: "help@one.test" }, "B1"],
  [{ type: "email_from_widget", email: "help@one.test" }, "B1"],
  [{ type: "messenger", appClientId: "shop", email: "help@one.test" }, "B2"],
  [{ type: "api", appClientId: "bare", email: "help@one.test" }, "B1"],
  [{ type: "messenger", appClientId: "bare" }, ""],
  [{ type: "facebook_feed_comment", email: "C" }, "F"],
  [{ type: "instagram_message", email: "C" }, "F"],
  [{ type: "facebook_message", email: "unknown page" }, ""],
  [{ type: "twilio-sms", email: "C" }, "S"],
  [{ type: "attentive", email: "C" }, "T"],
  [{ type: "whatsapp", email: "C" }, "W"],
  [{ type: "phone", email: "C" }, "A"],
  [{ type: "facebook_feed_post", email: "C" }, ""],
])("brand of the conversation %o", (conversation, brandId) => {
  expect(getBrandIdAndDetails(conversation, config, channels).brandId).toBe(brandId);
});

test("an unknown brand gets the workspace's own record", () => {
  expect(getBrandDetailsFromBrandId(config, "B2")).toEqual({ brandId: "B2" });
  expect(getBrandIdAndDetails({ type: "email" }, config, undefined)).toEqual({
    brandId: "",
    brandDetails: { brandId: "own" },
  });
  // `toEqual` ignores properties that are undefined, so the `brandDetails` key may be present
  // without a value.
  expect(getBrandIdAndDetails({ type: "email" }, undefined, undefined)).toEqual({ brandId: "" });
});

// "three" owns no address, so it borrows from the branded ones, where the marked address beats the
// earlier "first@two".
test.each([
  ["", "plain@"],
  ["one", "marked@one"],
  ["two", "first@two"],
  ["three", "marked@one"],
])("the brand %j writes from %s", (brandId, address) => {
  const emails = [
    { emailId: "plain@" },
    { emailId: "first@two", brandId: "two" },
    { emailId: "first@one", brandId: "one" },
    { emailId: "marked@one", brandId: "one", isDefaultBrandEmail: true },
  ];
  const configOf = (list: typeof emails) => ({
    "get/emails": Object.fromEntries(list.map((one) => [one.emailId, one])),
  });
  expect(getDefaultEmailFromBrandId(configOf(emails), brandId)).toBe(address);
  // Only the unbranded address is left here, and it serves every brand as the last resort.
  expect(getDefaultEmailFromBrandId(configOf(emails.slice(0, 1)), brandId)).toBe("plain@");
  expect(getDefaultEmailFromBrandId({}, brandId)).toBeUndefined();
});

test("a colour outside the palette gives way to that of the name", () => {
  expect(getRGBVals({ brandName: "x", brandColor: "118, 170, 34" })).toBe("118, 170, 34");
  // "AB" sums to 131
  expect(getRGBVals({ brandName: "AB", brandColor: "118,170,34" })).toBe(BRAND_COLORS[11]);
  // Without a brand the name counts as empty, the sum is 0 and the first colour is taken.
  expect(getRGBVals(undefined)).toBe(BRAND_COLORS[0]);
});

test("active Shopify stores in which the customer is known", () => {
  const ids = (shops: Parameters<typeof getApplicableShopifyStores>[1]) =>
    getApplicableShopifyStores(config, shops).map(({ appClientId }) => appClientId);
  // The stores come back in the order of the workspace's connectors, not in that of the customer's
  // ids.
  expect(ids({ appClientIdList: ["off", "other", "shop"], appClientId: "bare" })).toEqual([
    "shop",
    "bare",
  ]);
  expect(ids({ lastOrderAppClientId: "bare" })).toEqual(["bare"]);
  expect(ids(undefined)).toEqual([]);
});
