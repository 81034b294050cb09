/**
 * Describes the channels by label and conversation type, and lists which of them allow certain
 * message actions. `allChannels` is the source from which the lookup by type is built, so a
 * channel is added there once.
 */
export interface ChannelConfig {
  label: string;
  /** a conversation type */
  value: string;
  /**
   * False for the first four channels below and true for the other eight.
   */
  canSwitch: boolean;
}

export const allChannels: readonly ChannelConfig[] = [
  { label: "Live Chat", value: "messenger", canSwitch: false },
  { label: "SMS", value: "twilio-sms", canSwitch: false },
  { label: "Email", value: "email", canSwitch: false },
  { label: "Contact Form", value: "email_from_widget", canSwitch: false },
  { label: "FB Comment", value: "facebook_feed_comment", canSwitch: true },
  { label: "FB Message", value: "facebook_message", canSwitch: true },
  { label: "Instagram Dm", value: "instagram_message", canSwitch: true },
  { label: "Instagram Comment", value: "instagram_comment", canSwitch: true },
  { label: "Call", value: "aircall", canSwitch: true },
  { label: "WhatsApp", value: "whatsapp", canSwitch: true },
  { label: "Attentive", value: "attentive", canSwitch: true },
  { label: "Phone", value: "phone", canSwitch: true },
];

/**
 * Keyed by conversation type, so values must be unique: a later duplicate would replace the
 * earlier entry. Types without an entry, such as "api", give undefined.
 */
export const channelsObject: Readonly<Record<string, ChannelConfig>> = Object.fromEntries(
  allChannels.map((channel) => [channel.value, channel]),
);
/**
 * The same object under a second name, not a copy.
 */
export const ALL_CHANNELS_CONFIG = channelsObject;

/** Composer channels on which a sent message can be taken back. */
export const ALLOW_UNDO_SEND_MESSAGE: readonly string[] = ["email"];
/**
 * This list and the next three are empty, so no channel passes a membership test.
 */
export const ALLOW_INLINE_REPLIES: readonly string[] = [];
export const ALLOW_REACTIONS: readonly string[] = [];
export const ALLOW_MESSAGE_DELETE: readonly string[] = [];
export const ALLOW_MESSAGE_COPY: readonly string[] = [];

export const ZENDESK = "zendesk";
export const KUSTOMER = "kustomer";
/** `importedFrom` of conversations that cannot be answered on their own social or SMS channel. */
export const ALL_HELPDESKS: readonly string[] = [ZENDESK, KUSTOMER];
