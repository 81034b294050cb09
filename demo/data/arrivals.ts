/*
 * Decides by weighted chance on which channel a conversation arrives and at which of the brand's
 * addresses. The drawn channel is looked up in the shop's channel lists; where the brand has no
 * entry, the conversation becomes a mail to one of its mailboxes. The channel that comes out, not
 * the one first drawn, then decides how the customer is addressed and which social fields the
 * record gets.
 */
import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { ChannelLists } from "../../src/foundation/records/workspace";
import type { Customer } from "./customers.ts";
import type { Random } from "./random.ts";
import type { ShopSettings } from "./settings.ts";

/** How many of a hundred conversations arrive on each channel. */
const SHARES = {
  email: 34,
  messenger: 20,
  email_from_widget: 6,
  whatsapp: 9,
  facebook_message: 5,
  facebook_feed_comment: 4,
  instagram_message: 7,
  instagram_comment: 4,
  "twilio-sms": 5,
  attentive: 2,
  aircall: 4,
};
export type Channel = keyof typeof SHARES;

/**
 * Each channel stands here as often as its share says, "email" 34 times, so that an even pick from
 * the list is a weighted one.
 */
const ARRIVALS = Object.entries(SHARES).flatMap(([channel, share]) =>
  Array<Channel>(share).fill(channel as Channel),
);

/**
 * Facebook and Instagram share one list. The mail channels and "messenger" have no entry, as
 * arriveAt handles them without one.
 */
const LIST_OF: Partial<Record<Channel, keyof ChannelLists>> = {
  whatsapp: "whatsappChannels",
  facebook_message: "facebookChannels",
  facebook_feed_comment: "facebookChannels",
  instagram_message: "facebookChannels",
  instagram_comment: "facebookChannels",
  "twilio-sms": "smsIntegrations",
  attentive: "attentiveChannels",
  aircall: "aircallChannels",
};

export const isMail = (channel: Channel) => channel.startsWith("email");

/** How the customer is known there. */
export function addressOn(channel: Channel, { id, email, phone }: Customer): string {
  if (["whatsapp", "twilio-sms", "attentive", "aircall"].includes(channel)) return phone;
  return isMail(channel) || channel === "messenger" ? email : `profile-of-${id}`;
}

/** Where a message for a brand comes in; by e-mail when the brand lacks the channel. */
export function arriveAt(random: Random, shop: ShopSettings, brandId = "") {
  const channel = random.pick(ARRIVALS);
  if (channel === "messenger") return { channel, address: "" };
  const list = LIST_OF[channel];
  const address = list && shop.channels[list].find((one) => one.businessBrandId === brandId);
  if (address) return { channel, address: address.channelId };
  // The brand must own at least one mailbox, since the address is read from the picked one without
  // a check.
  const mailbox = random.pick(shop.emails.filter((one) => one.brandId === brandId));
  // A drawn "email_from_widget" stays what it is, while "whatsapp" without an address turns into
  // "email".
  return { channel: isMail(channel) ? channel : ("email" as const), address: mailbox.emailId };
}

/** The fields of conversations on social networks. */
export function socialFields(
  channel: Channel,
  page: string,
  number: number,
): Partial<ConversationRecord> {
  // Comments gather under seven posts per page: with the page "p", the conversations 3 and 10 both
  // belong to "p_3".
  const post = `${page}_${number % 7}`;
  switch (channel) {
    case "facebook_message":
      return { facebookConversationType: channel };
    case "instagram_message":
      return { instagramConversationType: channel };
    case "facebook_feed_comment":
      return {
        facebookPostId: post,
        facebookPostUrl: `https://social.example/posts/${post}`,
        facebookCommentId: `${post}_comment-${number}`,
      };
    case "instagram_comment":
      return {
        instagramPostId: post,
        instagramPostUrl: `https://social.example/pictures/${post}`,
        instagramCommentId: `${post}_comment-${number}`,
        instagramPostCaption: "Slow Sunday. New colours in store now.",
      };
    default:
      return {};
  }
}
