/*
 * Names the events of the assistant's flows and records them, each at most once for a response.
 * createFireEvent returns a function with its own memory of what has gone out. A recorded step is
 * tracked twice: as the general "ai_action" with the common fields, then under its own name with
 * the payload added.
 */
import { trackEvent } from "@/foundation/ui/hooks/useTrackEvent";
import type { EventProperties } from "@/platform/analytics";

/** What happens to each flow, by the name under which it is recorded. */
export const AI_EVENTS = {
  draft: {
    begun: "ai_draft_reply",
    begunAfterGeneric: "ai_draft_generic_reply",
    completed: "ai_draft_reply_completed",
    tone: "ai_draft_reply_tone_change",
    language: "ai_draft_reply_language_change",
    channel: "ai_draft_reply_channel_change",
    info_received: "ai_draft_reply_requested_data",
    instruct: "ai_draft_reply_add_hint",
    retried: "ai_draft_reply_retry",
    accepted: "ai_draft_reply_accepted",
    discarded: "ai_draft_reply_discarded",
    discardedGeneric: "ai_generic_reply_discarded",
  },
  instruct: {
    begun: "ai_hint_reply",
    completed: "ai_hint_reply_completed",
    tone: "ai_hint_reply_tone_change",
    language: "ai_hint_reply_language_change",
    channel: "ai_hint_reply_channel_change",
    retried: "ai_hint_reply_retry",
    accepted: "ai_hint_reply_accepted",
    discarded: "ai_hint_reply_discarded",
  },
  summary: {
    begun: "ai_summarize",
    completed: "ai_summary_completed",
    accepted: "ai_summarize_accepted",
    discarded: "ai_summarize_discarded",
  },
} as const;

export const FAILED = "ai_failed";
/**
 * Has the same keys as AI_EVENTS, so one flow name finds its entry in both.
 */
export const FAILED_FLOWS = {
  draft: "draft_reply",
  instruct: "prompt_reply",
  summary: "summarize",
} as const;

interface ResponsePayload extends EventProperties {
  /** Each name is recorded once for it. */
  responseId: string;
}

export type FireEvent = (name: string, payload: ResponsePayload) => void;

/** Records the steps of one assistant. `commonFields` go with each of them. */
export function createFireEvent(commonFields: () => EventProperties): FireEvent {
  // Lives as long as the returned function. Another call of createFireEvent starts empty and would
  // record the same steps again.
  const fired = new Set<string>();
  return (name, payload) => {
    // "ai_summarize" for response "r1" gives "ai_summarize r1". A second such call is dropped,
    // while "ai_summarize_accepted" for "r1" still goes out.
    const key = `${name} ${payload.responseId}`;
    // An empty name stops here too, before "ai_action" is tracked.
    if (!name || fired.has(key)) return;
    fired.add(key);
    // Read when the event happens and only once, so both events carry the same current values.
    const common = commonFields();
    trackEvent("ai_action", common);
    // The common fields come last and win where the payload has a field of the same name.
    trackEvent(name, { ...payload, ...common });
  };
}
