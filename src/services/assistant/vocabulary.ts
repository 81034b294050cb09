/** The state of one flow: a suggested reply, a reply from a hint, a summary. */
export const ASSIST_STATE = {
  /** Nothing is asked yet, or the flow was discarded or has failed. */
  IDLE: "IDLE",
  STREAMING: "STREAMING",
  IN_PROGRESS: "IN_PROGRESS",
  COMPLETED: "COMPLETED",
} as const;

export type AssistState = (typeof ASSIST_STATE)[keyof typeof ASSIST_STATE];

/** "initiate" and "fatal" have no entry: what they mean is up to the flow. */
export const EVENT_STATE_TO_ASSIST_STATE_MAP: Partial<Record<string, AssistState>> = {
  streaming: ASSIST_STATE.STREAMING,
  complete: ASSIST_STATE.COMPLETED,
};

export const EVENT_TYPES = {
  RESPONSE: "response",
  INTERMEDIATE_STAGE: "intermediate_stage",
  SUMMARIZED_RESPONSE: "summarized_response",
  ERROR: "error",
  DRAFTING_CONTACT_REASON: "drafting_contact_reason",
  DRAFTING_RESPONSE: "drafting_response",
  DRAFTING_GENERIC_RESPONSE: "drafting_generic_response",
  DRAFTING_DRAFTED_RESPONSE: "drafting_drafted_response",
  /** Made by the client when a request fails. */
  API_ERROR: "api_error",
} as const;

export const ASSIST_ERROR_CODE = {
  NO_REPLY_FOUND: "NO_REPLY_FOUND",
  MORE_INFO_REQUIRED: "MORE_INFO_REQUIRED",
  API_ERROR: "API_ERROR",
} as const;

/** In the order of the picker. */
export const TONES = {
  PROFESSIONAL: "professional",
  FRIENDLY: "friendly",
  CARING: "caring",
  CASUAL: "casual",
  HIP: "hip",
  AUTHORITATIVE: "authoritative",
  FUNNY: "funny",
  MOTIVATIONAL: "motivational",
  PIRATE: "pirate",
  SEXY: "sexy",
} as const;
