/*
 * Finds the brand behind a conversation and derives from a brand its record, sender address and
 * colour. A conversation is resolved through its mailbox, its store or the channel list for its
 * type, and the resulting id then selects the record. The functions only read the workspace data
 * they are given and keep no state. Missing data leads to a fallback or an empty result, not an
 * error.
 */
import {
  BRAND_COLORS,
  CONVERSATION_TYPE_AIRCALL,
  CONVERSATION_TYPE_API,
  CONVERSATION_TYPE_ATTENTIVE,
  CONVERSATION_TYPE_CONTACT_FORM,
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_FACEBOOK,
  CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT,
  CONVERSATION_TYPE_FACEBOOK_MESSAGE,
  CONVERSATION_TYPE_INSTAGRAM,
  CONVERSATION_TYPE_INSTAGRAM_COMMENT,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_MESSENGER,
  CONVERSATION_TYPE_PHONE,
  CONVERSATION_TYPE_TWILIO_SMS,
  CONVERSATION_TYPE_WHATSAPP,
} from "../constants";
import type { ConversationRecord } from "../records/conversation";
import type {
  BrandRecord,
  ChannelLists,
  HelpCenterStatus,
  WorkspaceConfig,
} from "../records/workspace";

/** The list that knows the channel of a conversation; its `email` holds the channel's id. */
const CHANNEL_LISTS: Readonly<Record<string, keyof ChannelLists>> = {
  [CONVERSATION_TYPE_FACEBOOK]: "facebookChannels",
  [CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT]: "facebookChannels",
  [CONVERSATION_TYPE_FACEBOOK_MESSAGE]: "facebookChannels",
  [CONVERSATION_TYPE_INSTAGRAM]: "facebookChannels",
  [CONVERSATION_TYPE_INSTAGRAM_COMMENT]: "facebookChannels",
  [CONVERSATION_TYPE_INSTAGRAM_MESSAGE]: "facebookChannels",
  [CONVERSATION_TYPE_TWILIO_SMS]: "smsIntegrations",
  [CONVERSATION_TYPE_ATTENTIVE]: "attentiveChannels",
  [CONVERSATION_TYPE_WHATSAPP]: "whatsappChannels",
  [CONVERSATION_TYPE_AIRCALL]: "aircallChannels",
  [CONVERSATION_TYPE_PHONE]: "aircallChannels",
};

/**
 * `email` is a mail address for mail, but a channel id for the types in `CHANNEL_LISTS`.
 */
type ChannelOfConversation = Pick<ConversationRecord, "type" | "email" | "appClientId">;

/**
 * Gives undefined when nothing matches; `getBrandIdAndDetails` turns that into the empty text.
 */
function brandIdOf(
  { type = "", email, appClientId = "" }: ChannelOfConversation,
  config: WorkspaceConfig | undefined,
  channels: Partial<ChannelLists> | undefined,
): string | undefined {
  // A function, so that the mailboxes are searched only in the branches that need them.
  const brandIdOfMailbox = () =>
    Object.values(config?.["get/emails"] ?? {}).find(({ emailId }) => emailId === email)?.brandId;

  switch (type) {
    case CONVERSATION_TYPE_EMAIL:
    case CONVERSATION_TYPE_CONTACT_FORM:
      return brandIdOfMailbox();
    case CONVERSATION_TYPE_MESSENGER:
    case CONVERSATION_TYPE_API:
      // `||` rather than `??`, so a store whose brand is an empty text also falls back to the
      // mailbox.
      return config?.["get/connector"]?.[appClientId]?.brandId || brandIdOfMailbox();
  }
  // A type without a list, such as a page post or the default "", gives undefined here and ends
  // the search.
  const list = CHANNEL_LISTS[type];
  return list && channels?.[list]?.find(({ channelId }) => channelId === email)?.businessBrandId;
}

/** The brand's record; the workspace's own for a brand that is not known. */
export function getBrandDetailsFromBrandId(
  config: WorkspaceConfig | undefined,
  brandId: string | undefined,
): BrandRecord | undefined {
  // The empty id of an unresolved conversation normally matches no brand, which leads to the
  // workspace's own record.
  const brand = config?.["get/brands"]?.find((candidate) => candidate.brandId === brandId);
  return brand ?? config?.["get/brand/single"];
}

export function getBrandIdAndDetails(
  conversation: ChannelOfConversation,
  config: WorkspaceConfig | undefined,
  channels: Partial<ChannelLists> | undefined,
): { brandId: string; brandDetails?: BrandRecord } {
  // The id stays "" even when `brandDetails` holds the workspace's own record, so callers can
  // still tell that no brand was found.
  const brandId = brandIdOf(conversation, config, channels) ?? "";
  return { brandId, brandDetails: getBrandDetailsFromBrandId(config, brandId) };
}

/** The brand of a store; the empty text where it has none. */
export function getBrandIdFromAppClientId(
  config: WorkspaceConfig | undefined,
  appClientId: string,
): string {
  return config?.["get/connector"]?.[appClientId]?.brandId ?? "";
}

/** The address from which a brand writes. One without an address borrows another brand's. */
export function getDefaultEmailFromBrandId(
  config: WorkspaceConfig | undefined,
  brandId: string,
): string | undefined {
  const addresses = Object.values(config?.["get/emails"] ?? {});
  // Without a brand id this stays empty, so the workspace's first address is used even if that one
  // belongs to a brand.
  const branded = brandId ? addresses.filter((address) => address.brandId) : [];
  const own = branded.filter((address) => address.brandId === brandId);
  // The default mark is looked for only within the chosen group: another brand's marked address
  // never displaces an unmarked address of the brand itself.
  const choice = own.length > 0 ? own : branded;
  const marked = choice.find((address) => address.isDefaultBrandEmail);
  return (marked ?? choice[0] ?? addresses[0])?.emailId;
}

type BrandLook = Pick<BrandRecord, "brandName" | "brandColor">;

/** A colour that the brand's name alone decides. */
export function brandBgColor(brand: BrandLook | undefined): string {
  // The sum of the UTF-16 units modulo the palette's 20 colours: "AB" is 65 + 66 = 131, which
  // gives index 11. Capitals count, and reordering or extending the palette changes the colours of
  // existing names.
  let sum = 0;
  const name = brand?.brandName ?? "";
  for (let index = 0; index < name.length; index++) sum += name.charCodeAt(index);
  return BRAND_COLORS[sum % BRAND_COLORS.length] ?? "";
}

/** The brand's own colour if the palette has it, as "red,green,blue". */
export function getRGBVals(brand: BrandLook | undefined): string {
  const own = brand?.brandColor;
  // The texts must match exactly, blanks included: the palette has "118, 170, 34", so "118,170,34"
  // falls back to the colour of the name.
  return own && BRAND_COLORS.includes(own) ? own : brandBgColor(brand);
}

/**
 * False for a brand without a status. When no brand id is passed, only a status whose own
 * `brandId` is "" can match.
 */
export function isHelpcenterEnabled(statuses: HelpCenterStatus[] = [], brandId = ""): boolean {
  return statuses.find((status) => status.brandId === brandId)?.helpcenterStatus ?? false;
}
