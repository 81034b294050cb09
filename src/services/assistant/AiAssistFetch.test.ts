/*
 * Tests the streaming client against a made-up backend and answers that the test itself writes,
 * cuts, breaks off or leaves silent. `stream` makes such an answer, and `ask` sends a summary
 * request and gathers the events it tells. Most cases check both ends of the contract: the objects
 * told so far, then one failure event and a rejected promise. Timeouts run on fake timers, so a
 * test moves the clock itself.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { fakeBackend, SILENCE } from "@/testing/fakeBackend";
import { AiAssistFetch } from "./AiAssistFetch";
import type { AssistStreamEvent } from "./assistStreamEvent";

const FAILURE = { event_type: "api_error", state: "COMPLETED" };
/**
 * Hard to cut: its text has a brace that never closes, escaped quotes, a backslash and characters
 * of two and four bytes, and an empty object is nested after it.
 */
const SPOKEN = { event_type: "summarized_response", data: 'Zoë wrote "{" \\ and 🧵', more: {} };

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** An answer that a test writes while it is read. */
function stream() {
  // Set before `stream` returns, since `start` runs within the stream's constructor.
  let body: ReadableStreamDefaultController<Uint8Array>;
  const cancelled = vi.fn();
  const answer = new Response(
    new ReadableStream({
      start(controller) {
        body = controller;
      },
      cancel: cancelled,
    }),
  );
  const bytes = (text: string) => new TextEncoder().encode(text);
  return {
    answer,
    cancelled,
    write: (part: string | Uint8Array) =>
      body.enqueue(typeof part === "string" ? bytes(part) : part),
    // Splits even single characters, so the decoder must hold back their first bytes until the
    // rest arrives.
    writeInBytes: (text: string) => {
      for (const byte of bytes(text)) body.enqueue(new Uint8Array([byte]));
    },
    end: () => body.close(),
    breakOff: () => body.error(new TypeError("network error")),
  };
}

function ask(answer: unknown, onEvent?: (event: AssistStreamEvent) => void) {
  const requests = fakeBackend([answer]);
  const events: AssistStreamEvent[] = [];
  const abort = new AbortController();
  // Notes the event first, so one at which `onEvent` throws is still counted.
  const listen = (event: AssistStreamEvent) => {
    events.push(event);
    onEvent?.(event);
  };
  // Never rejects: a failure becomes the value, which a test can await and examine.
  const done = AiAssistFetch.getSummarizeStream({ conversationId: "c1" }, listen, abort).then(
    () => "ended",
    (failure) => failure,
  );
  return { requests, events, abort, done };
}

test("objects arrive whole and in order, wherever the stream is cut", async () => {
  const { answer, writeInBytes, write, end, cancelled } = stream();
  const { events, done } = ask(answer);
  writeInBytes(`data: ${JSON.stringify(SPOKEN)}\n\n`);
  // The bracket, the commas and the lone "x" lie outside any object and must be skipped, while the
  // brace within "}" must not end one.
  write(`[${JSON.stringify({ a: { b: "}" } })}, "x" ${JSON.stringify(SPOKEN)}`);
  end();
  expect(await done).toBe("ended");
  expect(events).toEqual([SPOKEN, { a: { b: "}" } }, SPOKEN]);
  // The client cancels its reader after a success too, but on a closed stream that no longer
  // reaches the source.
  expect(cancelled).not.toHaveBeenCalled();
});

test.each<[string, (answer: ReturnType<typeof stream>) => void]>([
  ["breaks off", ({ breakOff }) => breakOff()],
  [
    "ends within an object",
    ({ write, end }) => {
      write('{"event_type": "summ');
      end();
    },
  ],
  ["holds an object that is none", ({ write }) => write("{a: 1}{}")],
])("an answer that %s is told as one failure", async (_, spoil) => {
  const answer = stream();
  const { events, done } = ask(answer.answer);
  answer.write("{}");
  // Breaking a stream off discards what is still queued, so the first object must have been told
  // before.
  await vi.waitFor(() => expect(events).toHaveLength(1));
  spoil(answer);
  expect(await done).toMatchObject({ name: "AssistFailure" });
  expect(events).toEqual([{}, FAILURE]);
});

test("a refused request tells its status, and is neither repeated nor refreshed", async () => {
  const { events, done, requests } = ask(new Response("{}", { status: 401 }));
  expect(await done).toMatchObject({ status: 401 });
  expect(events).toEqual([FAILURE]);
  expect(requests).toHaveLength(1);
});

test("a listener that throws ends the request, and hears of it once", async () => {
  const { answer, write, cancelled } = stream();
  const { events, done } = ask(answer, () => {
    throw new Error("No");
  });
  // Both objects come in one piece, yet the second is not told. The listener throws at the failure
  // event as well, and that error is swallowed, so the cause stays the first one.
  write("{}{}");
  expect(await done).toMatchObject({ cause: { message: "No" } });
  expect(events).toEqual([{}, FAILURE]);
  expect(cancelled).toHaveBeenCalled();
});

test("20 seconds of silence end a request, counted anew from each piece", async () => {
  const silent = ask(SILENCE);
  await vi.advanceTimersByTimeAsync(20_000);
  await silent.done;
  expect(silent.events).toEqual([FAILURE]);

  const { answer, write, breakOff } = stream();
  const slow = ask(answer);
  // This answer knows nothing of the request's signal; without this line the pending read would
  // wait on after the abort.
  slow.abort.signal.addEventListener("abort", breakOff);
  // The pieces come at 19, 38, 57 and 76 seconds, far beyond 20 in all, but never 20 apart. A
  // space holds no object, so it renews the time without an event. The end is then due at 96
  // seconds, and the test stops one millisecond short of it first.
  for (let piece = 0; piece < 4; piece++) {
    await vi.advanceTimersByTimeAsync(19_000);
    write(" ");
  }
  await vi.advanceTimersByTimeAsync(19_999);
  expect(slow.events).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  await slow.done;
  expect(slow.events).toEqual([FAILURE]);
});

test("what had arrived before an abort is no longer told", async () => {
  const { answer, write } = stream();
  // The listener aborts at the first object; the signal is looked at before each one, so the
  // second from the same piece is dropped.
  const { events, abort, done } = ask(answer, () => abort.abort());
  write("{}{}");
  await done;
  expect(events).toEqual([{}, FAILURE]);
});

test("each route gets its fields in order, with its own defaults and the session's headers", async () => {
  // A function, since each of the four requests needs a fresh answer: a body can be read only
  // once.
  const requests = fakeBackend(() => new Response(""));
  const texts: string[] = [];
  const send = globalThis.fetch;
  // Notes the raw body and passes the request on to the fetch that was in place. Compared as text,
  // the bodies must agree in the order of their fields too, which `toEqual` ignores in objects.
  vi.stubGlobal("fetch", (url: string, init: RequestInit) => {
    texts.push(String(init.body));
    return send(url, init);
  });
  // Sets a static field of the class, so these headers outlast the test.
  AiAssistFetch.initialize({ token: "id", refresh: "r", tenantId: "t1" } as AuthToken);
  const input = { conversationId: "c", brandId: "b", agentId: "a", agentName: "Ann" };
  const reworked = {
    ...input,
    type: "instruct",
    instructions: "Hi",
    response: "R",
    channel: "email",
  };
  const ask = (route: "getDraftReplyStream" | "getInstructOptions" | "getSummarizeStream") =>
    AiAssistFetch[route](input, () => {}, new AbortController());
  await ask("getDraftReplyStream");
  await ask("getInstructOptions");
  await ask("getSummarizeStream");
  await AiAssistFetch.rephraseResponse(reworked, () => {}, new AbortController());

  const place = '"conversationId":"c","brandId":"b"';
  const agent = '"agent":{"id":"a","name":"Ann"}';
  const style = '"language":"english","tone":"professional"';
  expect(texts).toEqual([
    `{${place},${agent},"tone":"professional","dataRequested":[],"type":"draft","instructions":"","responseId":""}`,
    `{${place},"stream":true,${agent}}`,
    `{${place},${agent},${style},"responseId":""}`,
    `{${place},"type":"instruct",${agent},${style},"channel":"email","instructions":"Hi","response":"R"}`,
  ]);
  expect(requests.map(({ path }) => path)).toEqual(
    ["/v1/draft", "/hint-option", "/summarize", "/rephrase"].map((route) => `/brevanto${route}`),
  );
  expect(requests[0]?.headers).toEqual({
    "x-refresh": "r",
    authorization: "Bearer id",
    "x-tenant": "t1",
    "content-type": "application/json;charset=UTF-8",
    accept: "application/json, text/plain, */*",
  });
});
