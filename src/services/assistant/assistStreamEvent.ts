/** A reference to what a reply was based on. */
export interface AssistSource {
  /** "conversation" or "faq". */
  type: string;
  /** Of a conversation, or the `scenarioId` of a topic. */
  id: string;
}

/** One object of the assistant's streamed answer. */
export interface AssistStreamEvent {
  /** One of `EVENT_TYPES`, "instructed_response", "rephrased_response" or "suggested_hints". */
  event_type: string;
  /** "initiate", "streaming", "complete" or "fatal"; "COMPLETED" with "api_error". */
  state?: string;
  /** The next piece of a text, the name of a stage, a whole text, or the list of hints. */
  data?: string | string[];
  contact_reason?: string;
  drafted_response?: string;
  generic_response?: string;
  instructed_response?: string;
  rephrased_response?: string;
  /** A list, or its JSON text; `sources` and the two lists below too. */
  source?: AssistSource[] | string;
  sources?: AssistSource[] | string;
  /** What the agent should ask the customer for. */
  data_requested?: string[] | string;
  requested_data_point?: string[] | string;
}
