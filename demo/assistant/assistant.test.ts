/*
 * Checks the writing assistant of the demo backend over real HTTP: drafts, reworks, hints and
 * summaries, then streams that fail or are held, and requests that are refused. One server serves
 * all tests, and its demo is reset before each, which the counts of noted problems rely on. ask
 * signs in and sends a request, eventsIn turns the streamed answer into events, and lastOf keeps
 * the final one, where the complete result stands.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { serve } from "../serve.ts";
import { createDemo } from "../server.ts";
import type { Fault } from "../traffic.ts";
import type { StreamedEvent } from "./streamedEvents.ts";

const demo = createDemo({ now: () => Date.parse("2026-03-02T10:00:00Z") });
const { origin, close } = await serve(demo);

beforeEach(() => demo.commands.reset());
afterAll(close);

const post = (path: string, body: unknown, headers = {}) =>
  fetch(`${origin}/${path}`, {
    method: "POST",
    headers: { "content-type": "application/json", ...headers },
    body: JSON.stringify(body),
  });

async function headersOf(name: string) {
  const account = { userEmail: `${name}@demo.test`, password: "demo-demo" };
  const device = { rememberMe: true, userAgent: "", shouldRemember: false };
  const { data } = await (await post("auth", { ...account, ...device })).json();
  const { token, refresh } = data;
  return {
    authorization: `Bearer ${token}`,
    "x-refresh": refresh,
    "x-tenant": "tenant-tidewick",
  };
}

const common = (number: number) => ({
  conversationId: `conversation-${number}`,
  brandId: "brand-tidewick",
  agent: { id: "agent-ann", name: "Ann Whitlock" },
  language: "english",
});
const style = { tone: "professional", channel: "email" };
/**
 * What is passed in more comes last and wins, so a test can replace a field or add an unknown one.
 */
const draftOf = (number: number, more = {}) => ({
  ...{ ...common(number), ...style, dataRequested: [], type: "draft", instructions: "" },
  ...{ responseId: "", ...more },
});

const ask = async (route: string, body: unknown) =>
  post(`brevanto/${route}`, body, await headersOf("ann"));

/**
 * Events are parted by a blank line. The one after the last event leaves an empty piece, which the
 * filter drops, and the prefix is cut before the JSON is read.
 */
const eventsIn = (text: string): StreamedEvent[] =>
  text
    .split("\n\n")
    .filter(Boolean)
    .map((event) => JSON.parse(event.replace("data: ", "")));

async function lastOf(route: string, body: unknown) {
  const events = eventsIn(await (await ask(route, body)).text());
  // An answer without events gives empty fields, so a test fails on its expectation and not on
  // undefined.
  return events.at(-1) ?? { event_type: "", state: "" };
}

/** The conversation of a topic, by what its customer has. */
function conversationAbout(topic: string) {
  const { conversations, customers } = demo.state.workspaces[0];
  const found = [...conversations.values()].find(
    ({ scenarioId, status, creator, creatorId = "" }) =>
      scenarioId === topic &&
      status === "OPEN" &&
      creator?.type === "user" &&
      customers.get(creatorId)?.orders.length,
  );
  // The id conversation-146 gives 146, and a topic without a match gives NaN.
  return Number(found?.id.replace("conversation-", ""));
}

test("a reply grows out of pieces, cut anywhere, and answers with the topic and the order", async () => {
  const answer = await ask("v1/draft", draftOf(conversationAbout("topic-returns")));
  const chunks: Uint8Array[] = [];
  for await (const chunk of answer.body as unknown as AsyncIterable<Uint8Array>) chunks.push(chunk);
  expect(chunks.length).toBeGreaterThan(10);
  // Decoded alone, a chunk shows this mark where a character of several bytes was cut in two. At
  // least one such cut must occur to bear out the test's name.
  expect(chunks.some((chunk) => Buffer.from(chunk).toString().includes("\uFFFD"))).toBe(true);

  const events = eventsIn(Buffer.concat(chunks).toString());
  const grown = events.filter(({ event_type }) => event_type === "drafting_drafted_response");
  const last = events.at(-1);
  expect(grown.map(({ data }) => data).join("")).toBe(last?.drafted_response);
  expect(last?.drafted_response).toMatch(/^Hello \S+,\n\nThank you.*60 days.*Order #\d+ \("/s);
  expect(JSON.parse(String(last?.source))).toContainEqual({ type: "faq", id: "topic-returns" });
  expect(JSON.parse(String(last?.source))[0]).toMatchObject({ type: "conversation" });
  expect(demo.problems).toEqual([]);
});

test("without an answer the reply is generic, and without an order it asks for the number", async () => {
  expect(await lastOf("v1/draft", draftOf(146))).toMatchObject({
    generic_response: expect.stringContaining("number of your order"),
    data_requested: ["Order number"],
  });
});

test("a rework keeps what the agent wrote and changes the rest", async () => {
  // The first paragraph is a greeting that may be rewritten; the second, with its braces and angle
  // bracket, must come back unchanged.
  const rework = { ...common(247), ...style, type: "tone", response: "Hello Zoë,\n\nMine {<}." };
  const texts = [
    await lastOf("rephrase", { ...rework, tone: "pirate" }),
    await lastOf("rephrase", { ...rework, language: "german" }),
    await lastOf("rephrase", { ...rework, type: "instruct", instructions: "Ring twice" }),
  ].map(({ rephrased_response }) => String(rephrased_response));
  for (const text of texts) expect(text).toContain("\n\nMine {<}.\n\n");
  expect(texts[0]).toContain("Ahoy!");
  expect(texts[1]).toMatch(/^Guten Tag .*Viele Grüße,\nAnn Whitlock$/s);
  expect(texts[2]).toContain("Ring twice");
});

test("hints grow to a list, and a summary tells the code in a mail as text", async () => {
  const broken = conversationAbout("topic-damaged");
  const hints = await lastOf("hint-option", { ...common(broken), stream: true });
  expect(hints).toMatchObject({
    state: "complete",
    data: expect.arrayContaining(["Send a new one"]),
  });
  const { tone } = style;
  const summary = await lastOf("summarize", { ...common(172), tone, responseId: "" });
  expect(summary.data).toMatch(/“Final warning”\.\n.*<img [^>]*onerror/s);
});

// Three endings: a last event with the state fatal, a stream that stops while still drafting, and
// a connection that breaks so that reading the text fails.
test.each<[Fault, (text: string) => void]>([
  [{ after: 0.5, ends: "error" }, (text) => expect(eventsIn(text).at(-1)?.state).toBe("fatal")],
  [
    { after: 0.5, ends: "early" },
    (text) => expect(eventsIn(text).at(-1)?.event_type).toMatch(/^drafting/),
  ],
  [{ after: 200, drop: "answer" }, (text) => expect(text).toBe("broken")],
])("trouble in mid-stream: %o", async (fault, check) => {
  demo.commands.fault({ path: "brevanto/v1/draft", ...fault });
  const answer = await ask("v1/draft", draftOf(247));
  check(await answer.text().catch(() => "broken"));
});

test("a stream waits half way for a test, and notes an app that turns away", async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  const hold = { path: "brevanto/v1/draft", after: 0.5, until: promise };
  demo.commands.fault(hold);
  const held = await ask("v1/draft", draftOf(247));
  const whole = held.text();
  // The timer wins the race only if the stream is held: after 100 ms it yields "held", while a
  // finished answer would yield its own text.
  expect(await Promise.race([whole, new Promise((later) => setTimeout(later, 100, "held"))])).toBe(
    "held",
  );
  resolve();
  expect(eventsIn(await whole).at(-1)?.event_type).toBe("response");

  // This promise never settles, so the answer cannot end before the client cancels it.
  demo.commands.fault({ ...hold, until: new Promise(() => {}) });
  await (await ask("v1/draft", draftOf(247))).body?.cancel();
  // Polled, since the server learns of the cancel some time later; a status of 0 marks the request
  // as given up.
  await expect.poll(() => demo.requests.at(-1)?.status).toBe(0);
});

test("fields and values that the service does not know are refused and noted", async () => {
  // Each body has one thing wrong: an unknown field, a type that belongs to a rework, a tone with
  // a capital letter, and an agent other than the one signed in.
  const wrong = [
    draftOf(247, { genericResponse: "x" }),
    draftOf(247, { type: "tone" }),
    draftOf(247, { tone: "Friendly" }),
    draftOf(247, { agent: { id: "agent-ben", name: "Ben" } }),
  ];
  for (const body of wrong) expect((await ask("v1/draft", body)).status).toBe(400);
  expect((await post("brevanto/v1/draft", draftOf(247))).status).toBe(401);
  // Four bodies and the request without a session make five: the 401 is noted too.
  expect(demo.problems).toHaveLength(5);
});
