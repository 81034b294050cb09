import { parseJson } from "@/foundation/json";
import type { AssistSource, AssistStreamEvent } from "@/services/assistant/assistStreamEvent";
import {
  ASSIST_STATE,
  type AssistState,
  EVENT_STATE_TO_ASSIST_STATE_MAP,
  EVENT_TYPES,
} from "@/services/assistant/vocabulary";

const { IDLE, STREAMING, COMPLETED } = ASSIST_STATE;

/** A text that the service writes piece by piece. */
export interface Flow {
  state: AssistState;
  text: string;
  /** Shown in place of an idle flow, and above a reply that a failed rework has left as it was. */
  error: string;
}

/** A reply to the customer, with what it was written from. */
export interface ReplyFlow extends Flow {
  contactReason: string;
  /** Counts only while the reply is being written. */
  contactReasonState: AssistState;
  sources: AssistSource[];
}

export const IDLE_FLOW: Flow = { state: IDLE, text: "", error: "" };

export const IDLE_REPLY: ReplyFlow = {
  ...IDLE_FLOW,
  contactReason: "",
  contactReasonState: IDLE,
  sources: [],
};

/** What sets one kind of flow apart. */
export interface FlowRules<Any extends Flow> {
  idle: Any;
  /** As it is when its request goes out. */
  begun: Any;
  /** What a failure says. */
  error: string;
  follow: (flow: Any, event: AssistStreamEvent) => Any;
}

/** The event's own state where it has one that a flow knows. */
export const stateOf = ({ state = "" }: AssistStreamEvent, otherwise: AssistState) =>
  EVENT_STATE_TO_ASSIST_STATE_MAP[state] ?? otherwise;

export const pieceOf = ({ data }: AssistStreamEvent) => (typeof data === "string" ? data : "");

/** The service sends its lists as they are or as JSON text. Nothing where there is none. */
function listOf(list: unknown): unknown[] | undefined {
  if (list === undefined || list === null) return undefined;
  const read = typeof list === "string" ? parseJson(list) : list;
  return Array.isArray(read) ? read : [];
}

export const textsOf = (list: unknown) =>
  listOf(list)?.filter((text): text is string => typeof text === "string");

export const sourcesOf = ({ source, sources }: AssistStreamEvent) =>
  listOf(source ?? sources)?.filter(
    (one): one is AssistSource => typeof (one as AssistSource | null)?.id === "string",
  );

/** What a failure makes of a flow; nothing for any other event. */
export function followFailure<Any extends Flow>(
  flow: Any,
  event: AssistStreamEvent,
  error: string,
): Any | undefined {
  const { event_type: type, state } = event;
  if (type !== EVENT_TYPES.API_ERROR && type !== EVENT_TYPES.ERROR) return undefined;
  // The agent may be reading a finished text when the rest of the answer is lost.
  if (flow.state === COMPLETED && flow.text) return flow;
  const isOver = type === EVENT_TYPES.API_ERROR || state === "fatal";
  return isOver ? { ...flow, error, state: IDLE } : flow;
}

const BROKEN_OFF = "The answer broke off and is incomplete. Please try again.";

/** A flow whose request is over. Without an event that completes it, its text lacks an end. */
export function settle<Any extends Flow>(flow: Any, error: string): Any {
  if (flow.state !== STREAMING) return flow;
  return { ...flow, state: IDLE, error: flow.text.trim() ? BROKEN_OFF : error };
}

/** The reply is written anew; what it was first written from stays. */
export const beginRework = <Reply extends ReplyFlow>(reply: Reply): Reply => ({
  ...reply,
  state: STREAMING,
  contactReasonState: COMPLETED,
  text: "",
  error: "",
});

export function followRework<Reply extends ReplyFlow>(
  reply: Reply,
  event: AssistStreamEvent,
  error: string,
): Reply {
  if (reply.error) return reply;
  const { event_type: type, rephrased_response: whole } = event;
  if (type === "rephrased_response") {
    return { ...reply, text: reply.text + pieceOf(event), state: stateOf(event, STREAMING) };
  }
  if (type === EVENT_TYPES.RESPONSE) {
    if (event.state === "streaming") return { ...reply, state: STREAMING };
    const text = whole || reply.text;
    if (event.state === "complete" && text) return { ...reply, text, state: COMPLETED };
  }
  return followFailure(reply, event, error) ?? reply;
}

/** Without a whole text, a rework gives back the one before, which may hold the agent's own words. */
export function settleRework<Reply extends ReplyFlow>(
  reply: Reply,
  before: string,
  error: string,
): Reply {
  const isWhole = reply.state === COMPLETED && reply.text.trim() !== "";
  return isWhole ? reply : { ...reply, state: COMPLETED, text: before, error };
}
