import { TONES } from "./vocabulary";

/** What the flows know about a request; each route takes from it what it wants. */
export interface AssistRequestInput {
  conversationId: string;
  brandId?: string;
  agentId?: string;
  agentName?: string;
  /** A name of `AI_LANGUAGES_LIST`. */
  language?: string;
  /** A value of `TONES`. */
  tone?: string;
  /** The id of one of `CHANNELS`. */
  channel?: string;
  /**
   * Of a draft: "draft", "generic" or "instruct". Of a rework: "tone", "language", "channel",
   * "info_received" or "instruct".
   */
  type?: string;
  /** The agent's hint. */
  instructions?: string;
  /** The reply to rework. */
  response?: string;
  genericResponse?: string;
  dataRequested?: string[];
}

const agentOf = ({ agentId, agentName }: AssistRequestInput) => ({ id: agentId, name: agentName });

const placeOf = ({ conversationId, brandId }: AssistRequestInput) => ({ conversationId, brandId });

/** The body of each route. The service reads the fields in this order; absent ones are left out. */
export const bodies = {
  draft: (input: AssistRequestInput, responseId: string) => ({
    ...placeOf(input),
    agent: agentOf(input),
    language: input.language,
    tone: input.tone ?? TONES.PROFESSIONAL,
    channel: input.channel,
    genericResponse: input.genericResponse,
    dataRequested: input.dataRequested ?? [],
    type: input.type ?? "draft",
    instructions: input.instructions ?? "",
    responseId,
  }),
  instruct: (input: AssistRequestInput) => ({
    ...placeOf(input),
    agent: agentOf(input),
    ...styleOf(input),
    instructions: input.instructions,
  }),
  summarize: (input: AssistRequestInput, responseId: string) => ({
    ...placeOf(input),
    agent: agentOf(input),
    ...styleOf(input),
    responseId,
  }),
  rephrase: (input: AssistRequestInput) => ({
    ...placeOf(input),
    type: input.type,
    agent: agentOf(input),
    ...styleOf(input),
    channel: input.channel,
    instructions: input.instructions,
    response: input.response,
  }),
  hintOptions: (input: AssistRequestInput) => ({
    ...placeOf(input),
    language: input.language,
    stream: true,
    agent: agentOf(input),
  }),
  sources: (input: AssistRequestInput, responseId: string) => ({ ...placeOf(input), responseId }),
};

function styleOf({ language = "english", tone = TONES.PROFESSIONAL }: AssistRequestInput) {
  return { language, tone };
}
