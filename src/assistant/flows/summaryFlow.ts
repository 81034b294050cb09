/*
 * Folds the service's streamed events into the state of a summary. Pieces are appended while it
 * streams, and the RESPONSE event settles the text.
 */
import type { AssistStreamEvent } from "@/services/assistant/assistStreamEvent";
import { ASSIST_STATE, EVENT_TYPES } from "@/services/assistant/vocabulary";
import { type Flow, type FlowRules, followFailure, IDLE_FLOW, pieceOf, stateOf } from "./flow";

const { STREAMING, COMPLETED } = ASSIST_STATE;

const error = "Error generating summary! Please try again.";

export const summaryRules: FlowRules<Flow> = {
  idle: IDLE_FLOW,
  begun: { ...IDLE_FLOW, state: STREAMING },
  error,
  follow: followSummary,
};

function followSummary(summary: Flow, event: AssistStreamEvent): Flow {
  const piece = pieceOf(event);
  switch (event.event_type) {
    case EVENT_TYPES.SUMMARIZED_RESPONSE:
      return { ...summary, text: summary.text + piece, state: stateOf(event, STREAMING) };
    case EVENT_TYPES.RESPONSE:
      // Here the piece is the whole text, so it replaces what was gathered instead of being
      // appended; an empty one keeps the gathered text.
      return { ...summary, text: piece || summary.text, state: stateOf(event, COMPLETED) };
    case EVENT_TYPES.INTERMEDIATE_STAGE:
      // The end of a stage completes the summary without touching its text.
      return event.state === "complete" ? { ...summary, state: COMPLETED } : summary;
    default:
      return followFailure(summary, event, error) ?? summary;
  }
}
