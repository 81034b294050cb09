/*
 * Checks the rules of the flows as plain functions, with no request or store. Small builders make
 * the events, which are folded one by one into a starting state, and the settling step then plays
 * the end of the request. The tables compare just the fields they name, so a case can leave out
 * what does not matter to it.
 */
import { expect, test } from "vitest";
import type { AssistStreamEvent } from "@/services/assistant/assistStreamEvent";
import { draftRules } from "./draftFlow";
import { beginRework, type Flow, type FlowRules, followRework, settle, settleRework } from "./flow";
import { followHints, instructRules } from "./instructFlow";
import { summaryRules } from "./summaryFlow";

const piece = (event_type: string, data?: string | string[], state = "streaming") => ({
  event_type,
  state,
  data,
});
const stage = (data: string, state?: string) => piece("intermediate_stage", data, state);
/**
 * Complete unless told otherwise; the fields lie beside the state, as a final record carries its
 * texts under names of their own.
 */
const final = (fields: Partial<AssistStreamEvent>, state = "complete") => ({
  event_type: "response",
  state,
  ...fields,
});
/**
 * The state says "COMPLETED", yet the flow must go by the type of the event and treat it as a
 * failure.
 */
const LOST = { event_type: "api_error", state: "COMPLETED" };
/**
 * A flow survives this error unless the state is "fatal".
 */
const complaint = (state = "streaming") => ({ event_type: "error", state });

/** A flow after all the events of a request, and after its end. */
function run<Any extends Flow>({ begun, follow, error }: FlowRules<Any>, ...events: object[]): Any {
  // The fold starts from `begun`, as a flow does when its request goes out, so no events at all
  // still leave a streaming flow to settle.
  const flow = (events as AssistStreamEvent[]).reduce(follow, begun);
  return settle(flow, error);
}

const reason = piece("drafting_contact_reason", "late parcel");
const text = piece("drafting_response", "Hello Zoë");
const more = piece("drafting_drafted_response", ", it is on its way.");
/**
 * Adds no text; it merely marks the reply as complete.
 */
const end = piece("drafting_drafted_response", "", "complete");
/**
 * Equals the data of `text` and `more` joined, so the pieces and the final record can be held
 * against the same words.
 */
const WHOLE = "Hello Zoë, it is on its way.";
/**
 * Repeated here because the flow module does not export it; the two must stay the same.
 */
const BROKEN_OFF = "The answer broke off and is incomplete. Please try again.";
const failed = { state: "IDLE", error: draftRules.error };

// The message depends on whether any reply text has come. With `text` and `more` but no end, the
// flow is still STREAMING and gets the message about a broken-off answer. With a contact reason
// alone the text is empty, so the general error is shown instead.
test.each<[string, object[], object]>([
  [
    "its pieces",
    [reason, text, more, end],
    { state: "COMPLETED", text: WHOLE, contactReason: "late parcel" },
  ],
  [
    "a piece that only says that there is none",
    [text, piece("drafting_response", "none")],
    { text: text.data },
  ],
  [
    "the word where it is written",
    [text, piece("drafting_response", " none")],
    { text: "Hello Zoë none" },
  ],
  [
    "a final record",
    [text, final({ contact_reason: "a parcel", drafted_response: WHOLE })],
    { state: "COMPLETED", text: WHOLE, contactReason: "a parcel" },
  ],
  ["a final record without text", [text, final({})], { state: "COMPLETED", text: text.data }],
  [
    "a final record whose only text is the generic one",
    [final({ drafted_response: "none", generic_response: "Hello!" })],
    { state: "COMPLETED", text: "Hello!" },
  ],
  [
    "no reply at all",
    [piece("drafting_response", "none", "complete")],
    { state: "COMPLETED", text: "", error: "" },
  ],
  [
    "the news that it is generic",
    [reason, stage("drafting_genric_response", "initiate"), text],
    { isGeneric: true, contactReason: "", text: text.data },
  ],
  [
    "the end of its generic stage",
    [reason, text, stage("drafting_generic_response", "complete")],
    { isGeneric: false, contactReason: "late parcel", state: "COMPLETED" },
  ],
  [
    "lists as text",
    [text, final({ source: '[{"type":"faq","id":"7"},null]', data_requested: '["size"]' })],
    { sources: [{ type: "faq", id: "7" }], requestedData: ["size"] },
  ],
  [
    "lists that cannot be read, and the better one of two",
    [text, final({ sources: "[{", data_requested: ["size"], requested_data_point: ["colour"] })],
    { sources: [], requestedData: ["colour"] },
  ],
  ["no end", [reason, text, more], { state: "IDLE", error: BROKEN_OFF }],
  ["nothing", [], failed],
  ["a contact reason alone", [reason], failed],
  ["a lost connection", [text, LOST], failed],
  ["a fatal error", [text, complaint("fatal")], failed],
  ["an error that it survives", [complaint(), text, end], { state: "COMPLETED", text: text.data }],
  [
    "a connection that is lost when all is there",
    [piece("drafting_response", WHOLE, "complete"), LOST],
    { state: "COMPLETED", text: WHOLE, error: "" },
  ],
])("a suggested reply takes in %s", (_, events, expected) => {
  expect(run(draftRules, ...events)).toMatchObject(expected);
});

// Some cases feed in `text`, a piece of the drafting kind, and expect an instructed reply to take
// it as well as its own pieces.
test.each<[string, object[], object]>([
  [
    "its pieces",
    [reason, piece("instructed_response", "Hello"), piece("instructed_response", "!", "complete")],
    { state: "COMPLETED", text: "Hello!", contactReason: "late parcel" },
  ],
  [
    "a final record",
    [final({ instructed_response: WHOLE, sources: [{ type: "faq", id: "7" }] })],
    { state: "COMPLETED", text: WHOLE, sources: [{ type: "faq", id: "7" }] },
  ],
  [
    "a final record without text",
    [reason, text, final({})],
    { text: text.data, contactReason: "late parcel" },
  ],
  ["a failure", [text, LOST], { state: "IDLE", error: instructRules.error }],
])("a reply from a hint takes in %s", (_, events, expected) => {
  expect(run(instructRules, ...events)).toMatchObject(expected);
});

test("the end of the contact reason is not that of the reply", () => {
  // The event completes the reason alone. If it completed the reply too, an empty text would pass
  // for a finished one.
  const reply = instructRules.follow(instructRules.begun, { ...reason, state: "complete" });
  expect(reply).toMatchObject({ state: "STREAMING", contactReasonState: "COMPLETED" });
});

const summed = piece("summarized_response", "Zoë asks\nfor a size.");
// Pieces by themselves never finish a summary here: the two copies end as a broken-off answer. The
// closing stage keeps the text so far, while a final record with data replaces it, so "Shorter."
// stands alone.
test.each<[string, object[], object]>([
  ["its pieces alone", [summed, summed], { state: "IDLE", error: BROKEN_OFF }],
  ["its last stage", [summed, stage("", "complete")], { state: "COMPLETED", text: summed.data }],
  [
    "a final record",
    [summed, final({ data: "Shorter." })],
    { state: "COMPLETED", text: "Shorter." },
  ],
  ["a final record without text", [summed, final({})], { state: "COMPLETED", text: summed.data }],
  ["a fatal error", [summed, complaint("fatal")], { state: "IDLE", error: summaryRules.error }],
])("a summary takes in %s", (_, events, expected) => {
  expect(run(summaryRules, ...events)).toMatchObject(expected);
});

const ahoy = piece("rephrased_response", "Ahoy");
/**
 * What a failed rework must give back: the text of the finished reply, together with the error.
 */
const asBefore = { text: "Hello Zoë", error: draftRules.error };
// The last case has a "complete" record but no text in it or before it. That leaves the rework
// streaming, so settling it restores the former reply instead of showing an empty one.
test.each<[string, object[], object]>([
  ["its pieces", [ahoy, piece("rephrased_response", "!"), final({})], { text: "Ahoy!", error: "" }],
  [
    "a final record",
    [ahoy, final({}, "streaming"), final({ rephrased_response: "Ahoy!" })],
    { text: "Ahoy!", error: "" },
  ],
  ["a failure", [LOST], asBefore],
  ["no end", [ahoy], asBefore],
  ["an end without a text", [final({})], asBefore],
])("a rework takes in %s, and keeps what the reply was written from", (_, events, expected) => {
  // The final record has sources but no text, so the reply completes with "Hello Zoë" from its
  // piece. It then has a reason and a source for the rework to preserve.
  const reply = run(draftRules, reason, text, final({ source: [{ type: "faq", id: "7" }] }));
  const reworked = (events as AssistStreamEvent[]).reduce(
    (flow, event) => followRework(flow, event, draftRules.error),
    beginRework(reply),
  );
  // Settling is part of each case, for a rework that failed or stopped midway gets its old text
  // back in this step.
  expect(settleRework(reworked, reply.text, draftRules.error)).toMatchObject({
    state: "COMPLETED",
    contactReason: "late parcel",
    sources: [{ id: "7" }],
    ...expected,
  });
});

test("each list of hints takes the place of the last, until one is complete", () => {
  let hints = { options: [] as string[], isLoading: true };
  // The error between the two lists must change nothing, and the second list replaces the first:
  // appending would give "a", "a", "b".
  for (const event of [
    piece("suggested_hints", ["a"]),
    complaint(),
    piece("suggested_hints", ["a", "b"]),
  ])
    hints = followHints(hints, event);
  expect(hints).toEqual({ options: ["a", "b"], isLoading: true });
  // A complete event without a list empties the options and ends the loading, so earlier hints do
  // not linger.
  expect(followHints(hints, piece("suggested_hints", undefined, "complete"))).toEqual({
    options: [],
    isLoading: false,
  });
});
