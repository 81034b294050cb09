import {
  assistChatIconXml,
  assistEmailIconXml,
  assistSmsIconXml,
  assistSocialIconXml,
} from "./icons";

/** The channels that a reply can be written for; the first serves where none fits. */
export const CHANNELS = [
  { id: "email", label: "Email", icon: assistEmailIconXml },
  { id: "messenger", label: "Chat", icon: assistChatIconXml },
  { id: "twilio-sms", label: "SMS", icon: assistSmsIconXml },
  { id: "social/others", label: "Social", icon: assistSocialIconXml },
] as const;

/** By the code that the agent's record holds; in the order of the picker. */
export const AI_LANGUAGES_MAP: Partial<Record<string, string>> = {
  en: "english",
  es: "spanish",
  fr: "french",
  it: "italian",
  de: "german",
  pt: "portuguese",
  ar: "arabic",
  tr: "turkish",
  nl: "dutch",
  hu: "hungarian",
  hr: "croatian",
  sk: "slovakian",
  el: "greek",
  sl: "slovenian",
  ru: "russian",
  hi: "hindi",
  cs: "czech",
  da: "danish",
  he: "hebrew",
  no: "norwegian",
  ro: "romanian",
  ja: "japanese",
  ko: "korean",
  zh: "chinese",
  sv: "swedish",
  ur: "urdu",
  pl: "polish",
};

/** The languages that the assistant writes in; the first is the default. */
export const AI_LANGUAGES_LIST = Object.values(AI_LANGUAGES_MAP) as string[];
