/*
 * Turns the service's streamed events into the state of a reply written from a hint, and into the
 * list of hints on offer. Each event is folded into the state so far, giving a new object, or the
 * same one where the event changes nothing. Pieces are appended as they come; the RESPONSE event
 * then puts whole texts in their place.
 */
import type { AssistStreamEvent } from "@/services/assistant/assistStreamEvent";
import { ASSIST_STATE, EVENT_TYPES } from "@/services/assistant/vocabulary";
import {
  type FlowRules,
  followFailure,
  IDLE_REPLY,
  pieceOf,
  type ReplyFlow,
  sourcesOf,
  stateOf,
  textsOf,
} from "./flow";

const { STREAMING, COMPLETED } = ASSIST_STATE;

const error = "Error getting prompt response! Please try again.";

/** The reply that the service writes from the agent's hint. */
export const instructRules: FlowRules<ReplyFlow> = {
  idle: IDLE_REPLY,
  begun: { ...IDLE_REPLY, state: STREAMING, contactReasonState: STREAMING },
  error,
  follow: followInstruct,
};

function followInstruct(reply: ReplyFlow, event: AssistStreamEvent): ReplyFlow {
  const piece = pieceOf(event);
  const state = stateOf(event, STREAMING);
  switch (event.event_type) {
    // Its end is not the reply's, which has yet to begin.
    case EVENT_TYPES.DRAFTING_CONTACT_REASON:
      return { ...reply, contactReason: reply.contactReason + piece, contactReasonState: state };
    case EVENT_TYPES.DRAFTING_RESPONSE:
    case EVENT_TYPES.DRAFTING_GENERIC_RESPONSE:
    case EVENT_TYPES.DRAFTING_DRAFTED_RESPONSE:
    case "instructed_response":
      // Moves the contact reason's state too, since its own events leave the reply's state alone.
      return { ...reply, text: reply.text + piece, state, contactReasonState: state };
    case EVENT_TYPES.RESPONSE:
      // An empty final text keeps the streamed one: "Hi" stays "Hi". An empty list of sources,
      // though, does replace the earlier list.
      return {
        ...reply,
        state: stateOf(event, COMPLETED),
        text: event.drafted_response || event.instructed_response || reply.text,
        contactReason: event.contact_reason || reply.contactReason,
        sources: sourcesOf(event) ?? reply.sources,
      };
    default:
      return followFailure(reply, event, error) ?? reply;
  }
}

/** The hints that the service offers for a conversation. */
export interface Hints {
  options: string[];
  isLoading: boolean;
}

export function followHints(hints: Hints, event: AssistStreamEvent): Hints {
  const isLast = event.state === "complete";
  if (event.event_type !== "suggested_hints" || !(isLast || event.state === "streaming"))
    return hints;
  // Replaces the earlier options and drops repeats in order: a, b, a gives a, b. Loading can only
  // end here, never start.
  return { options: [...new Set(textsOf(event.data))], isLoading: !isLast && hints.isLoading };
}
