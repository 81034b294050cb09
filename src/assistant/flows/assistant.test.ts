/*
 * Drives an Assistant while four request methods of AiAssistFetch are replaced by fakes that
 * record each call in `asked` and leave its promise pending. A test then plays the service by
 * hand: `say` delivers an event, while `end` and `fail` settle the promise and wait until the work
 * that hangs on it has run. `asked` and `token` are shared by the tests and set back before each
 * one. `newest` looks up the last recorded request at each call, so a test that needs an earlier
 * one has to keep it in a variable.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { captureEvent } from "@/platform/analytics";
import {
  AiAssistFetch,
  AssistFailure,
  type OnAssistEvent,
} from "@/services/assistant/AiAssistFetch";
import type { AssistRequestInput } from "@/services/assistant/requests";
import type { AppDispatch, RootState } from "@/store/store";
import { SUGGEST_REPLY, SUMMARIZE } from "../tabs";
import { Assistant } from "./assistant";

vi.mock("@/platform/analytics", () => ({ captureEvent: vi.fn() }));
// A plain string takes the place of the action, so a test can tell from the calls of `dispatch`
// that a refresh was asked for.
vi.mock("@/store/session/session", () => ({ refreshSession: () => "refresh" }));

interface Asked {
  route: string;
  input: AssistRequestInput;
  /** The id token in whose name it went out. */
  token?: string;
  signal: AbortSignal;
  say: (event_type: string, data?: string, state?: string) => void;
  end: () => Promise<void>;
  fail: (status?: number) => Promise<void>;
}
let asked: Asked[] = [];
/**
 * Tests replace this object instead of changing it; `getState` reads the variable at each call and
 * so hands out the current one.
 */
let token = { token: "old", refresh: "r", tenantId: "t1", operatorId: "u1", operatorName: "Ann" };
const newest = () => asked.at(-1) as Asked;
/**
 * A timer fires after the promise callbacks that are already queued, so the assistant has dealt
 * with the end of a request by then.
 */
const settled = () => new Promise<void>((resolve) => setTimeout(resolve));

function answer(route: string) {
  return (input: AssistRequestInput, onEvent: OnAssistEvent, { signal }: AbortController) => {
    const { promise, resolve, reject } = Promise.withResolvers<void>();
    const end = (how: () => void) => {
      how();
      return settled();
    };
    const say = (event_type: string, data?: string, state = "streaming") =>
      onEvent({ event_type, data, state });
    // The header is read during the call, so the record shows the token that was in force when the
    // request went out, not a later one.
    asked.push({
      route,
      input,
      token: AiAssistFetch._headers.Authorization,
      signal,
      say,
      end: () => end(resolve),
      fail: (status) =>
        end(() => {
          // The event comes before the rejection: the flow hears of the failure as an event first,
          // and the status follows with the rejected promise.
          say("api_error", undefined, "COMPLETED");
          reject(new AssistFailure("refused", { status }));
        }),
    });
    return promise;
  };
}

beforeEach(() => {
  asked = [];
  token = { ...token, token: "old" };
  // The mock is made once for the whole module, so without this the events of one test would be
  // counted in the next.
  vi.mocked(captureEvent).mockClear();
  vi.spyOn(AiAssistFetch, "getDraftReplyStream").mockImplementation(answer("draft"));
  vi.spyOn(AiAssistFetch, "rephraseResponse").mockImplementation(answer("rephrase"));
  vi.spyOn(AiAssistFetch, "getSummarizeStream").mockImplementation(answer("summarize"));
  vi.spyOn(AiAssistFetch, "getInstructOptions").mockImplementation(answer("hints"));
});

function start(users = { u1: { id: "u1", firstName: "Ann", lastName: "Ek" } }) {
  // Stays pending until a test resolves it, which holds a session refresh open for as long as the
  // test needs.
  const refreshed = Promise.withResolvers<void>();
  const dispatch = vi.fn(() => refreshed.promise);
  const auth = () => ({
    token,
    currentTenant: {},
    currentUser: {},
    users,
  });
  const assistant = new Assistant(
    {
      conversationDetails: { id: "c1" },
      brandDetails: { brandId: "b1" },
      currentChannel: "whatsapp",
      sendConversationMessage: async () => true,
      setPrivateNote: () => {},
    },
    {
      getState: () => ({ auth: auth() }) as unknown as RootState,
      dispatch: dispatch as unknown as AppDispatch,
    },
  );
  return { assistant, dispatch, refreshed };
}

/**
 * Gives an assistant whose draft is COMPLETED with the given text: one piece carries the whole
 * text and the state "complete", then the request ends. One request has been recorded by then.
 */
async function withReply(text: string) {
  const started = start();
  started.assistant.selectTab(SUGGEST_REPLY.id);
  newest().say("drafting_response", text, "complete");
  await newest().end();
  return started;
}

test("a tab starts its flow once, and again after a failure", async () => {
  const { assistant } = await withReply("Hello");
  expect(newest()).toMatchObject({
    route: "draft",
    token: "Bearer old",
    input: {
      conversationId: "c1",
      brandId: "b1",
      agentId: "u1",
      agentName: "Ann Ek",
      tone: "professional",
      language: "english",
      channel: "messenger",
      type: "draft",
    },
  });
  // A finished draft is not idle, so collapsing the panel and opening the tab again sends nothing.
  assistant.selectTab("");
  assistant.selectTab(SUGGEST_REPLY.id);
  expect(asked).toHaveLength(1);

  assistant.selectTab(SUMMARIZE.id);
  await newest().fail();
  // The failure leaves the summary idle, and no new request follows until the tab is opened again:
  // the count goes from 2 to 3 only after that.
  expect(assistant.get().summary.state).toBe("IDLE");
  expect(asked).toHaveLength(2);
  assistant.selectTab("");
  assistant.selectTab(SUMMARIZE.id);
  expect(asked).toHaveLength(3);
});

test("an agent whose record is missing is named by the session", () => {
  // Without a record there is no full, first or last name, so the operator name of the token is
  // used.
  start({} as Parameters<typeof start>[0]).assistant.summarize();
  expect(newest().input).toMatchObject({ agentId: "u1", agentName: "Ann" });
});

test("nothing lands of a request that was discarded or has lost its panel", async () => {
  const { assistant } = start();
  const close = assistant.open();
  const hints = newest();
  assistant.selectTab(SUGGEST_REPLY.id);
  const first = newest();
  first.say("drafting_response", "Hel");
  assistant.discard("draft");
  expect(first.signal.aborted).toBe(true);
  assistant.selectTab(SUGGEST_REPLY.id);
  // This piece belongs to the aborted request. If it landed, the new draft would read "lo" instead
  // of being empty.
  first.say("drafting_response", "lo");
  await first.fail();
  expect(assistant.get().draft).toMatchObject({ state: "STREAMING", text: "", error: "" });

  newest().say("drafting_response", "Good day");
  close();
  // Closing ends the hints and the draft alike, though they were started separately.
  expect([hints.signal.aborted, newest().signal.aborted]).toEqual([true, true]);
  await newest().fail();
  expect(assistant.get().draft).toMatchObject({ text: "Good day", error: "" });
});

test("a failed rework gives the agent's own words back, and is repeated with them", async () => {
  const { assistant } = await withReply("Hello");
  assistant.edit("draft", "Hello Zoë");
  assistant.choose("draft", "tone", { id: "pirate", label: "Pirate" });
  const input = { type: "tone", tone: "pirate", response: "Hello Zoë" };
  expect(newest()).toMatchObject({ route: "rephrase", input });
  newest().say("rephrased_response", "Ah");
  newest().say("error", undefined, "fatal");
  // The fatal error does not leave the reply idle: the text from before the rework is back at
  // once, with the message above it.
  const kept = { state: "COMPLETED", text: "Hello Zoë", error: expect.stringContaining("Error") };
  expect(assistant.get().draft).toMatchObject(kept);
  // Neither a later piece nor the end of the request may change the restored text, or "oy" would
  // be added to the agent's words.
  newest().say("rephrased_response", "oy");
  await newest().end();
  assistant.selectTab("");
  assistant.selectTab(SUGGEST_REPLY.id);
  expect(assistant.get().draft).toMatchObject(kept);

  assistant.retry("draft");
  // The retry sends the stored input again, so `response` is still "Hello Zoë" and not a piece of
  // the failed answer.
  expect(newest()).toMatchObject({ route: "rephrase", input });
  newest().say("rephrased_response", "Ahoy Zoë", "complete");
  await newest().end();
  expect(assistant.get().draft).toMatchObject({ state: "COMPLETED", text: "Ahoy Zoë", error: "" });
  expect(asked).toHaveLength(3);

  assistant.discard("draft");
  assistant.selectTab(SUGGEST_REPLY.id);
  // Discarding resets the reply but not the chosen tone, which the next draft takes along.
  expect(newest()).toMatchObject({ route: "draft", input: { type: "draft", tone: "pirate" } });
});

test("what comes late does not write over an edited reply", async () => {
  const { assistant } = start();
  assistant.selectTab(SUGGEST_REPLY.id);
  newest().say("drafting_response", "Hello", "complete");
  // The edit stops the request, so the piece and the failure below reach a flow that no longer
  // listens to it.
  assistant.edit("draft", "Hello Zoë");
  newest().say("drafting_response", " there");
  await newest().fail();
  expect(assistant.get().draft).toMatchObject({ state: "COMPLETED", text: "Hello Zoë", error: "" });
});

test("an emptied reply leaves nothing to rework", async () => {
  const { assistant } = await withReply("Hello");
  assistant.edit("draft", " ");
  // A blank text counts as empty, so no rework goes out, yet the tone is kept for later requests.
  assistant.choose("draft", "tone", { id: "pirate", label: "Pirate" });
  expect(asked).toHaveLength(1);
  expect(assistant.get().selectedTone?.id).toBe("pirate");
});

test("after an expired session, the next request waits for the new one", async () => {
  const { assistant, dispatch, refreshed } = start();
  assistant.selectTab(SUGGEST_REPLY.id);
  await newest().fail(401);
  expect(dispatch.mock.calls).toEqual([["refresh"]]);
  assistant.retry("draft");
  await settled();
  // The retry is held back while the refresh is pending; the first request is still the only one.
  expect(asked).toHaveLength(1);
  token = { ...token, token: "new" };
  refreshed.resolve();
  await settled();
  expect(newest().token).toBe("Bearer new");
  expect(asked).toHaveLength(2);
});

test("each step is recorded once for a response, behind its companion", async () => {
  const { assistant } = await withReply("Hello");
  const tone = { id: "pirate", label: "Pirate" };
  // The steps below are repeated on purpose: a second tone change, completion and acceptance of
  // the same response must add no further event.
  assistant.choose("draft", "tone", tone);
  await newest().fail();
  assistant.retry("draft");
  newest().say("rephrased_response", "Ahoy", "complete");
  assistant.choose("draft", "tone", tone);
  newest().say("rephrased_response", "Ahoy", "complete");
  assistant.accept("draft", "send");
  assistant.accept("draft", "edit");
  assistant.discard("draft");

  const events = vi.mocked(captureEvent).mock.calls;
  const common = { tenantId: "t1", selectedConversationId: "c1", agentId: "u1", agentName: "Ann" };
  // The calls come in pairs: even places hold "ai_action" with the common fields, odd places the
  // named event. Building the expected list from the odd half also checks that both halves are
  // equally long.
  expect(events.filter((_, place) => place % 2 === 0)).toEqual(
    events.filter((_, place) => place % 2 === 1).map(() => ["ai_action", common]),
  );
  const named = events.filter((_, place) => place % 2 === 1);
  expect(named.map(([name]) => name)).toEqual([
    "ai_draft_reply",
    "ai_draft_reply_completed",
    "ai_draft_reply_tone_change",
    "ai_failed",
    "ai_draft_reply_retry",
    "ai_draft_reply_accepted",
    "ai_draft_reply_discarded",
  ]);
  // The id is random, so it is read from the first event and then expected in later ones: a rework
  // and its retry belong to the same response.
  const responseId = named[0]?.[1]?.responseId;
  expect(responseId).toBeTruthy();
  expect(named[3]?.[1]).toEqual({ ...common, responseId, type: "draft_reply" });
  expect(named[5]?.[1]).toEqual({
    ...common,
    responseId,
    accepted_type: "send",
    isGeneric: false,
  });
});
