import {
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_MESSENGER_AND_EMAIL,
  CONVERSATION_TYPE_TWILIO_SMS,
} from "@/foundation/constants";
import type {
  ChannelRecord,
  ConnectorRecord,
  EmailChannelRecord,
} from "@/foundation/records/workspace";

/** What the From line lets the agent choose on a channel. */
export function senderKind(channel: string): "email" | "sms" | "store" {
  if (channel === CONVERSATION_TYPE_EMAIL || channel === CONVERSATION_TYPE_MESSENGER_AND_EMAIL)
    return "email";
  return channel === CONVERSATION_TYPE_TWILIO_SMS ? "sms" : "store";
}

/** The mailbox that the customer wrote to, else the workspace's default. */
export function getInitialEmail(writtenTo: string, senders: readonly EmailChannelRecord[]) {
  return (
    senders.find(({ emailId }) => emailId === writtenTo) ??
    senders.find(({ isDefault }) => isDefault) ??
    senders[0]
  );
}

/** From which a forward leaves: one of the chosen store's. The reply's mailbox often is one. */
export function mailboxOf(
  store: ConnectorRecord | undefined,
  ofReply: string | undefined,
  mailboxes: readonly EmailChannelRecord[],
) {
  const own = mailboxes.filter(({ brandId }) => brandId && brandId === store?.brandId);
  if (!own.length || own.some(({ emailId }) => emailId === ofReply)) return ofReply;
  return (own.find(({ isDefaultBrandEmail }) => isDefaultBrandEmail) ?? own[0])?.emailId;
}

/** The number that the customer wrote to, else the first. */
export function getInitialNumber(writtenTo: string, senders: readonly ChannelRecord[]) {
  return senders.find(({ channelId }) => channelId === writtenTo) ?? senders[0];
}
