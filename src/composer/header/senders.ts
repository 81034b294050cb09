import { getBrandIdAndDetails } from "@/foundation/brands/brands";
import {
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_MESSENGER_AND_EMAIL,
  CONVERSATION_TYPE_TWILIO_SMS,
} from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type {
  ChannelRecord,
  ConnectorRecord,
  EmailChannelRecord,
} from "@/foundation/records/workspace";
import type { ChosenSenders } from "@/store/editor/editorContent";
import type { RootState } from "@/store/store";

type Workspace = Pick<RootState["auth"], "config"> & Pick<RootState, "channels">;

export const storeKey = ({ brandId, appClientId }: ConnectorRecord) => `${brandId} ${appClientId}`;

/** From where a message of a conversation leaves: as the agent has chosen, else as the customer wrote. */
export function sendersOf(
  conversation: ConversationRecord,
  chosen: ChosenSenders = {},
  { config, channels }: Workspace,
) {
  const { email: writtenTo = "" } = conversation;
  const mailboxes = Object.values(config?.["get/emails"] ?? {}).filter(({ emailId }) => emailId);
  const stores = Object.values(config?.["get/connector"] ?? {});
  const { brandId } = getBrandIdAndDetails(conversation, config, channels);
  return {
    mailboxes,
    stores,
    mailbox: getInitialEmail(chosen.mailbox ?? writtenTo, mailboxes, brandId)?.emailId,
    number: getInitialNumber(chosen.number ?? writtenTo, channels.smsIntegrations)?.channelId,
    store:
      stores.find((entry) => storeKey(entry) === chosen.store) ??
      stores.find((entry) => brandId && entry.brandId === brandId) ??
      stores[0],
  };
}

/** What the From line lets the agent choose on a channel. */
export function senderKind(channel: string): "email" | "sms" | "store" {
  if (channel === CONVERSATION_TYPE_EMAIL || channel === CONVERSATION_TYPE_MESSENGER_AND_EMAIL)
    return "email";
  return channel === CONVERSATION_TYPE_TWILIO_SMS ? "sms" : "store";
}

/** The mailbox that the customer wrote to, else the brand's default, else the workspace's. */
export function getInitialEmail(
  writtenTo: string,
  senders: readonly EmailChannelRecord[],
  brandId?: string,
) {
  return (
    senders.find(({ emailId }) => emailId === writtenTo) ??
    defaultOf(ownedBy(brandId, senders)) ??
    senders.find(({ isDefault }) => isDefault) ??
    senders[0]
  );
}

const ownedBy = (brandId: string | undefined, mailboxes: readonly EmailChannelRecord[]) =>
  mailboxes.filter((mailbox) => brandId && mailbox.brandId === brandId);

const defaultOf = (ofBrand: EmailChannelRecord[]) =>
  ofBrand.find(({ isDefaultBrandEmail }) => isDefaultBrandEmail) ?? ofBrand[0];

/** From which a forward leaves: one of the chosen store's. The reply's mailbox often is one. */
export function mailboxOf(
  store: ConnectorRecord | undefined,
  ofReply: string | undefined,
  mailboxes: readonly EmailChannelRecord[],
) {
  const own = ownedBy(store?.brandId, mailboxes);
  if (!own.length || own.some(({ emailId }) => emailId === ofReply)) return ofReply;
  return defaultOf(own)?.emailId;
}

/** The number that the customer wrote to, else the first. */
export function getInitialNumber(writtenTo: string, senders: readonly ChannelRecord[]) {
  return senders.find(({ channelId }) => channelId === writtenTo) ?? senders[0];
}
