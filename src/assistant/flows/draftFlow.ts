/*
 * Turns the events of a suggested reply into its next state, without changing the draft it is
 * given. Pieces are appended to the contact reason or the text, stage news moves the states, and
 * the final record replaces what the pieces built up. Anything else is checked for a failure and
 * otherwise ignored.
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

/** The reply that the service suggests on its own. */
export interface DraftFlow extends ReplyFlow {
  /** What the agent should ask the customer for. */
  requestedData: string[];
  /** Nothing like it was found, so the reply says what fits any customer. */
  isGeneric: boolean;
}

const error = "Error generating suggested reply response! Please try again.";
const idle: DraftFlow = { ...IDLE_REPLY, requestedData: [], isGeneric: false };

export const draftRules: FlowRules<DraftFlow> = {
  idle,
  begun: { ...idle, state: STREAMING, contactReasonState: STREAMING },
  error,
  follow: followDraft,
};

/** The service writes "none" where it has no reply. */
export const isReply = (text = "") => !["", "none"].includes(text.trim().toLowerCase());

/**
 * The contact reason and the reply have separate states, so the end of the reason does not
 * complete the reply.
 */
function followDraft(draft: DraftFlow, event: AssistStreamEvent): DraftFlow {
  const piece = pieceOf(event);
  const state = stateOf(event, STREAMING);
  switch (event.event_type) {
    case EVENT_TYPES.DRAFTING_CONTACT_REASON:
      return { ...draft, contactReason: draft.contactReason + piece, contactReasonState: state };
    case EVENT_TYPES.DRAFTING_RESPONSE:
    case EVENT_TYPES.DRAFTING_GENERIC_RESPONSE:
    case EVENT_TYPES.DRAFTING_DRAFTED_RESPONSE:
      // Just the bare piece "none" is dropped; " none" within a sentence stays. Its state still
      // counts, so "none" with "complete" gives a completed draft with an empty text.
      return { ...draft, text: draft.text + (piece === "none" ? "" : piece), state };
    case EVENT_TYPES.INTERMEDIATE_STAGE:
      return followStage(draft, event);
    case EVENT_TYPES.RESPONSE:
      return finish(draft, event);
    default:
      return followFailure(draft, event, error) ?? draft;
  }
}

function followStage(draft: DraftFlow, event: AssistStreamEvent): DraftFlow {
  // Other states are passed over, because `stateOf` would fall back to STREAMING and could reopen
  // a finished reply.
  const isKnown = event.state === "complete" || event.state === "initiate";
  const state = stateOf(event, STREAMING);
  switch (event.data) {
    // The service's own spelling: it tells this news from the stage below.
    case "drafting_genric_response":
      return { ...draft, isGeneric: true, contactReason: "", state: STREAMING };
    case "drafting_contact_reason":
      return isKnown ? { ...draft, contactReasonState: state } : draft;
    case "drafting_generic_response":
    case "drafting_drafted_response":
      return isKnown ? { ...draft, state } : draft;
    default:
      return draft;
  }
}

function finish(draft: DraftFlow, event: AssistStreamEvent): DraftFlow {
  const { contact_reason: contactReason, drafted_response, generic_response } = event;
  // The drafted text goes first, then the generic one: "none" and "Hello!" give "Hello!". If
  // neither is a reply, the text from the pieces stays.
  const text = [drafted_response, generic_response].find(isReply) ?? draft.text;
  // With no text from either source the state is left alone, and a draft still streaming then
  // fails when its request ends. A missing list keeps the former one, while an unreadable one
  // becomes empty.
  return {
    ...draft,
    ...(contactReason && { contactReason, contactReasonState: COMPLETED }),
    text,
    ...((drafted_response || generic_response || text) && { state: COMPLETED }),
    sources: sourcesOf(event) ?? draft.sources,
    requestedData:
      textsOf(event.requested_data_point) ?? textsOf(event.data_requested) ?? draft.requestedData,
  };
}
