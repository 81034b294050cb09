/**
 * Collects texts that agents read, server messages that are matched, and codes of the sign-in
 * flow. Some strings are thus display copy and others act as identifiers, which must not be
 * reworded. The one function turns a reply-time sentence back into its key.
 */
export const GENERIC_ERROR_MESSAGE = "Something went wrong. Please try again later.";
export const MESSAGES_FETCH_ERROR = "Error fetching messages. Please try again later";
export const CONVERSATION_FETCH_ERROR = "Error fetching conversations. Please try again later";
export const CONVO_DOESNT_EXIST = "Conversation doesn't exist";
export const ERROR_SWITCHING_TENANT = "Error switching tenant";

/** Messages of the server are compared exactly; `_FORMATTED` is what the agent reads instead. */
export const MFA_CODE_REQUIRED = "MFA Code Required";
/**
 * Matched in full, with its final full stop; rewording it would break the match, whereas the text
 * below can change freely.
 */
export const MFA_INVALID_CODE = "Invalid code or auth state for the user.";
export const MFA_INVALID_CODE_FORMATTED = "Incorrect code. Please check the code and try again";
export const MFA_LIMIT_EXCEED =
  "Too many invalid credentials attempts. User temporarily locked. Please try again after few seconds.";
export const MFA_LIMIT_EXCEED_FORMATTED =
  "Too many incorrect attempts. Please try again after some time";
/**
 * Pairs with `MFA_INVALID_SESSION_FORMATTED`, which stands two constants further down, after the
 * expired-token message.
 */
export const MFA_INVALID_SESSION = "Invalid session for the user, session is expired.";
export const ACCESS_TOKEN_EXPIRED = "Access Token has expired";
export const MFA_INVALID_SESSION_FORMATTED = "Please resend code and try again.";
export const MFA_RESEND_CODE_MESSAGE = "Verification code sent.";
export const INVALID_MOBILE_NUMBER =
  "Invalid mobile number. Please check the mobile number and try again";

export const MFA_CODE_LENGTH = 6;

export const FORCE_CHANGE_PASSWORD = "FORCE_CHANGE_PASSWORD";
/**
 * Most values repeat their key, but NO_BRANDS_AVAILABLE holds a sentence, so compare with the
 * value and not with the key's name.
 */
export const GOOGLE_AUTHORIZATION_CODE = {
  FORCE_CHANGE_PASSWORD: "FORCE_CHANGE_PASSWORD",
  USER_NOT_FOUND: "USER_NOT_FOUND",
  NEW_USER_CREATED: "NEW_USER_CREATED",
  GOOGLE_AUTHENTICATION_FAILED: "GOOGLE_AUTHENTICATION_FAILED",
  CUSTOM_CHALLENGE: "CUSTOM_CHALLENGE",
  NO_BRANDS_AVAILABLE: "No brands available",
} as const;

/** Shown when a channel is not connected. */
export const SMS_INSTRUCTIONS = {
  heading: "Please connect your Phone number.",
  text1: "Login via desktop to enable this connection",
  text2: "You can add Phone Number on Velmarion via desktop (Settings > Channels > Sms).",
} as const;
export const EMAIL_INSTRUCTIONS = {
  heading: "Please connect your Email.",
  text1: "Login via desktop to enable this connection",
  text2: "You can add Email on Velmarion via desktop (Settings > Channels > Email).",
} as const;
export const WHATSAPP_INSTRUCTIONS = {
  heading: "Please connect your WhatsApp account.",
  text1: "Login via desktop to enable this connection",
  text2: "You can enable Whatsapp on Velmarion via desktop (Settings > Channels > Whatsapp).",
} as const;

/**
 * The sentences serve as lookup keys, so each must stay identical to the text that is passed in,
 * punctuation included.
 */
const REPLY_TIME_KEYS = new Map([
  ["The team typically replies in a day.", "IN_A_DAY"],
  ["The team typically replies in a few minutes.", "IN_FEW_MINUTES"],
  ["The team typically replies in a few hours.", "IN_FEW_HOURS"],
  // This one has no full stop.
  ["The team will reply as soon as they can", "AS_SOON_AS_THEY_CAN"],
]);

/**
 * Looks the sentence up without trimming or changing case. "The team typically replies in a day."
 * gives "IN_A_DAY"; the same words without the full stop give undefined, as does any other unknown
 * sentence.
 */
export function getKeyForSentence(sentence: string): string | undefined {
  return REPLY_TIME_KEYS.get(sentence);
}
