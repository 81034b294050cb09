/*
 * Supplies the tones, languages and channels that can be chosen, and works out the ones a panel
 * starts with. firstChoices reads the tenant, the current user and the conversation's type, turns
 * each into an id, and looks up or builds the option for it. Tone and channel are searched for in
 * the full lists, while the language option is built directly from its name.
 */
import {
  CONVERSATION_TYPE_ATTENTIVE,
  CONVERSATION_TYPE_CONTACT_FORM,
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_FACEBOOK,
  CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT,
  CONVERSATION_TYPE_FACEBOOK_FEED_POST,
  CONVERSATION_TYPE_FACEBOOK_MESSAGE,
  CONVERSATION_TYPE_INSTAGRAM,
  CONVERSATION_TYPE_INSTAGRAM_COMMENT,
  CONVERSATION_TYPE_INSTAGRAM_MENTION,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_MESSENGER,
  CONVERSATION_TYPE_TWILIO_SMS,
  CONVERSATION_TYPE_WHATSAPP,
} from "@/foundation/constants";
import { capitalize } from "@/foundation/people";
import { TONES } from "@/services/assistant/vocabulary";
import type { RootState } from "@/store/store";
import { AI_LANGUAGES_LIST, AI_LANGUAGES_MAP, CHANNELS } from "../choices";

/** A tone, a language or a channel that can be chosen. */
export interface AssistOption {
  id: string;
  label: string;
  icon?: string;
}

/** Every other channel is written for like a mail. */
const CHANNEL_TYPES: Partial<Record<string, string>> = {
  [CONVERSATION_TYPE_EMAIL]: "email",
  [CONVERSATION_TYPE_CONTACT_FORM]: "email",
  [CONVERSATION_TYPE_TWILIO_SMS]: "twilio-sms",
  [CONVERSATION_TYPE_MESSENGER]: "messenger",
  [CONVERSATION_TYPE_WHATSAPP]: "messenger",
  [CONVERSATION_TYPE_FACEBOOK]: "social/others",
  [CONVERSATION_TYPE_FACEBOOK_MESSAGE]: "social/others",
  [CONVERSATION_TYPE_FACEBOOK_FEED_POST]: "social/others",
  [CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT]: "social/others",
  [CONVERSATION_TYPE_INSTAGRAM]: "social/others",
  [CONVERSATION_TYPE_INSTAGRAM_COMMENT]: "social/others",
  [CONVERSATION_TYPE_INSTAGRAM_MENTION]: "social/others",
  [CONVERSATION_TYPE_INSTAGRAM_MESSAGE]: "social/others",
  [CONVERSATION_TYPE_ATTENTIVE]: "social/others",
};

/** The assistant's channel for one of a conversation. */
export const getChannelType = (type = ""): string => CHANNEL_TYPES[type] ?? CHANNELS[0].id;

/**
 * The id is what gets compared and the label is derived from it, so options built twice from one
 * id still match by id.
 */
const optionOf = (id: string): AssistOption => ({ id, label: capitalize(id) });

export const getAllToneOptions = () => Object.values(TONES).map(optionOf);
export const getAllLanguageOptions = () => AI_LANGUAGES_LIST.map(optionOf);
/**
 * A new array on each call, so sorting or filtering it leaves CHANNELS as it was; the options
 * inside are shared.
 */
export const getAllChannelOptions = (): AssistOption[] => [...CHANNELS];

export interface Choices {
  /** None where the workspace's own voice is not among the tones. */
  selectedTone?: AssistOption;
  selectedLanguage: AssistOption;
  selectedAiChannel: AssistOption;
}

/** What a panel starts with: the workspace's voice, the agent's language, the conversation's channel. */
export function firstChoices({ auth }: Pick<RootState, "auth">, type?: string): Choices {
  const { aiAssistBrandVoice: voice } = auth.currentTenant;
  // Lower-cased to match the tone ids: "Friendly" finds "friendly". A voice that is empty or not a
  // string counts as unset and becomes the professional tone.
  const tone = typeof voice === "string" && voice ? voice.toLowerCase() : TONES.PROFESSIONAL;
  // A user who is not signed in or not yet in the map gives undefined here, and so the first
  // language of the list.
  const code = auth.users[auth.currentUser.id ?? ""]?.language;
  const language = typeof code === "string" ? AI_LANGUAGES_MAP[code] : undefined;
  // For "whatsapp" this is "messenger", which is then looked up among the channels.
  const channel = getChannelType(type);
  return {
    selectedTone: getAllToneOptions().find(({ id }) => id === tone),
    selectedLanguage: optionOf(language ?? AI_LANGUAGES_LIST[0] ?? ""),
    selectedAiChannel: getAllChannelOptions().find(({ id }) => id === channel) ?? CHANNELS[0],
  };
}
