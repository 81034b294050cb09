/*
 * Answers four POST routes with texts that arrive piece by piece. Each route lets begin check the
 * request and read the conversation, has the writer compose the whole text, and wraps it in
 * StreamedEvents: first the pieces, then one closing event with the full result. As the text is
 * finished before the stream is written, a Problem is thrown before any header or event has gone
 * out. The hint route differs in that its list grows from event to event.
 */
import { Problem } from "../answers.ts";
import type { Body, Call, Row } from "../rows.ts";
import { conversationOf } from "../timeline.ts";
import { CHANNELS, LANGUAGES, TONES } from "./phrases.ts";
import { pieces, StreamedEvents } from "./streamedEvents.ts";
import * as writer from "./writer.ts";

/**
 * The fields that all four routes share; begin reads each of them, so a route that left them out
 * would fail its checks.
 */
const COMMON = ["conversationId", "brandId", "agent", "language"];

/**
 * Marks where a phase starts or ends. The phase is named in data here, while the pieces between
 * the two marks carry the same name as their event_type.
 */
const stage = (data: string, state: "initiate" | "complete") => ({
  event_type: "intermediate_stage",
  state,
  data,
});
/**
 * The fields are spread last, so one called event_type or state would replace the value set here.
 */
const response = (fields: Body) => ({ event_type: "response", state: "complete", ...fields });

/** The assistant that writes for the agents. Its texts are scripted. */
export const assistantRows: Row[] = [
  {
    method: "POST",
    path: "brevanto/v1/draft",
    body: [
      ...[...COMMON, "tone", "channel", "dataRequested", "type", "instructions", "responseId"],
    ],
    answer(call) {
      const { reading, style, body } = begin(call, ["draft", "generic", "instruct"]);
      const reason = writer.contactReason(reading);
      // Leaves before the phases below: a reply from a hint has its own, shorter run of events.
      if (body.type === "instruct") return fromHint(reading, reason, body.instructions, style);

      // Undefined has two causes, the type "generic" and a topic without an answer. Both end in
      // the generic reply, so asking for a draft does not guarantee a drafted_response.
      const knowledge = body.type === "draft" ? writer.knowledgeFor(reading) : undefined;
      // Follows the same test as the draft itself, which asks for the number in its text when
      // there is no order.
      const data_requested = reading.order ? [] : ["Order number"];
      const reasonPieces = [
        stage("drafting_contact_reason", "initiate"),
        ...pieces("drafting_contact_reason", reason),
        stage("drafting_contact_reason", "complete"),
      ];
      // In this answer data_requested is a list, while the drafted one below sends it, and its
      // sources, as JSON text: ["Order number"] here is a string there.
      if (!knowledge) {
        const reply = writer.genericReply(reading, style);
        return new StreamedEvents([
          ...reasonPieces,
          stage("drafting_genric_response", "initiate"),
          ...pieces("drafting_generic_response", reply),
          stage("drafting_generic_response", "complete"),
          response({ contact_reason: reason, generic_response: reply, data_requested }),
        ]);
      }
      const reply = writer.draft(reading, knowledge.answer, style);
      return new StreamedEvents([
        ...reasonPieces,
        stage("drafting_drafted_response", "initiate"),
        ...pieces("drafting_drafted_response", reply),
        stage("drafting_drafted_response", "complete"),
        response({
          contact_reason: reason,
          drafted_response: reply,
          source: JSON.stringify(knowledge.sources),
          data_requested: JSON.stringify(data_requested),
        }),
      ]);
    },
  },
  {
    method: "POST",
    path: "brevanto/rephrase",
    body: [...COMMON, "type", "tone", "channel", "instructions?", "response"],
    answer(call) {
      const types = ["tone", "language", "channel", "info_received", "instruct"];
      const { reading, style, body } = begin(call, types);
      // A missing reply has become an empty string in begin, so this one test catches both.
      if (!body.response) throw new Problem("There is no reply to rework");
      const reply = writer.rework(reading, body, style);
      // Opens with a response event without text; its state "streaming" tells it apart from the
      // closing one.
      return new StreamedEvents([
        { event_type: "response", state: "streaming" },
        ...pieces("rephrased_response", reply),
        response({ rephrased_response: reply }),
      ]);
    },
  },
  {
    method: "POST",
    path: "brevanto/summarize",
    body: [...COMMON, "tone", "responseId"],
    answer(call) {
      // Passes no list of types, so begin compares the type with itself and lets it through.
      const summary = writer.summary(begin(call).reading);
      return new StreamedEvents([
        ...pieces("summarized_response", summary),
        stage("summarizing", "complete"),
        response({ data: summary }),
      ]);
    },
  },
  {
    method: "POST",
    path: "brevanto/hint-option",
    body: [...COMMON, "stream"],
    answer(call) {
      const hints = writer.hintsFor(begin(call).reading);
      // Each event repeats the hints before it, so a reader replaces its list instead of adding to
      // it. Five hints make five events with one to five entries, the last of them "complete".
      return new StreamedEvents(
        hints.map((_, index) => ({
          event_type: "suggested_hints",
          state: index + 1 < hints.length ? "streaming" : "complete",
          data: hints.slice(0, index + 1),
        })),
      );
    },
  },
];

function fromHint(reading: writer.Reading, reason: string, hint: string, style: writer.Style) {
  if (!hint) throw new Problem("There is no hint to write from");
  const reply = writer.replyFromHint(reading, hint, style);
  // The sources belong to the topic, not to the hint, and the list is empty if the topic has no
  // answer.
  const sources = writer.knowledgeFor(reading)?.sources ?? [];
  return new StreamedEvents([
    ...pieces("drafting_contact_reason", reason),
    ...pieces("instructed_response", reply),
    response({ contact_reason: reason, instructed_response: reply, sources }),
  ]);
}

/** Takes only what the service knows, and reads the conversation. */
function begin({ workspace, agent, body }: Call, types?: string[]) {
  const { conversationId, brandId, language, tone, channel, type } = body;
  const writingAgent = body.agent as { id?: string; name?: string };
  // Each row holds a field, its value and the values allowed. Both sides are compared as strings,
  // so a brandId may come as a number or as text. A missing tone or channel is tested as
  // "professional" or "email", which lets routes pass that do not take these fields. The agent has
  // to be the one who makes the call.
  const known: [string, unknown, string[]][] = [
    ["brandId", brandId, workspace.brands.map((brand) => String(brand.brandId))],
    ["agent.id", writingAgent.id, [agent.id]],
    ["language", language, Object.keys(LANGUAGES)],
    ["tone", tone ?? "professional", Object.keys(TONES)],
    ["channel", channel ?? "email", Object.keys(CHANNELS)],
    ["type", type, types ?? [String(type)]],
  ];
  for (const [field, value, values] of known) {
    if (!values.includes(String(value))) throw new Problem(`The assistant got ${field} "${value}"`);
  }
  // The first brand decides for the whole workspace, whichever brandId was sent. This comes after
  // the table, so an unknown value is reported before a missing assistant.
  if (!workspace.brands[0]?.isAiAssistEnabled) {
    throw new Problem("The workspace has no assistant", 403);
  }
  return {
    reading: writer.read(workspace, conversationOf(workspace, String(conversationId))),
    style: {
      language: String(language),
      tone: String(tone),
      channel: String(channel),
      agentName: String(writingAgent.name),
    },
    body: {
      type: String(type),
      instructions: String(body.instructions ?? ""),
      response: String(body.response ?? ""),
    },
  };
}
