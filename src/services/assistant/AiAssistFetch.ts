import { Config } from "@/foundation/config";
import type { AuthToken } from "@/foundation/records/session";
import type { Method } from "../http/transport";
import { ActiveModel } from "../models/ActiveModel";
import type { AssistStreamEvent } from "./assistStreamEvent";
import { type AssistRequestInput, bodies } from "./requests";
import { ObjectCutter } from "./streamedObjects";
import { ASSIST_STATE, EVENT_TYPES } from "./vocabulary";

/** The service has gone silent when nothing arrives for so many milliseconds. */
const IDLE_TIMEOUT = 20_000;

export type OnAssistEvent = (event: AssistStreamEvent) => void;

/** A request that was not answered to its end. */
export class AssistFailure extends Error {
  override readonly name = "AssistFailure";
  /** What a refused request was answered: 401 when the session has expired. */
  readonly status?: number;

  constructor(message: string, { status, cause }: { status?: number; cause?: unknown } = {}) {
    super(message, { cause });
    this.status = status;
  }
}

/** The client of the service that drafts, reworks and summarises, and streams what it writes. */
export class AiAssistFetch extends ActiveModel {
  static _headers: Record<string, string> = {};

  /** The requests that follow go out in this session: nothing here refreshes it. */
  static initialize({ token, refresh, tenantId }: AuthToken): void {
    AiAssistFetch._headers = {
      "X-Refresh": refresh,
      Authorization: `Bearer ${token}`,
      "x-tenant": tenantId,
      "content-type": "application/json;charset=UTF-8",
      accept: "application/json, text/plain, */*",
    };
  }

  /**
   * Hands each object of the answer to `onEvent` as it arrives. A failure, an abort included, is told
   * as one "api_error" event; then the promise rejects with an `AssistFailure`.
   */
  static async fetch(
    { route, method = "POST", payload }: { route: string; method?: Method; payload: object },
    onEvent: OnAssistEvent,
    abortController: AbortController,
  ): Promise<void> {
    const { signal } = abortController;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const expectData = () => {
      clearTimeout(timer);
      timer = setTimeout(() => abortController.abort(), IDLE_TIMEOUT);
    };
    let reader: ReadableStreamDefaultReader<Uint8Array> | undefined;
    try {
      expectData();
      const answer = await fetch(Config.KS_URL + route, {
        method,
        headers: AiAssistFetch._headers,
        body: JSON.stringify(payload),
        signal,
      });
      reader = answer.body?.getReader();
      if (!answer.ok || !reader) {
        throw new AssistFailure(`Answered with status ${answer.status}`, answer);
      }
      const decoder = new TextDecoder();
      const cutter = new ObjectCutter();
      for (;;) {
        const { done, value } = await reader.read();
        expectData();
        if (done) break;
        for (const object of cutter.add(decoder.decode(value, { stream: true }))) {
          if (signal.aborted) throw signal.reason;
          onEvent(JSON.parse(object));
        }
      }
      if (cutter.isInsideObject) throw new AssistFailure("The answer ended within an object");
    } catch (cause) {
      clearTimeout(timer);
      tellFailure(onEvent);
      if (cause instanceof AssistFailure) throw cause;
      throw new AssistFailure("The answer broke off", { cause });
    } finally {
      clearTimeout(timer);
      reader?.cancel().catch(() => {});
    }
  }

  static getDraftReplyStream(
    input: AssistRequestInput,
    onEvent: OnAssistEvent,
    abortController: AbortController,
    responseId = "",
  ) {
    const payload = bodies.draft(input, responseId);
    return AiAssistFetch.fetch({ route: "/v1/draft", payload }, onEvent, abortController);
  }

  static getInstructSteam(
    input: AssistRequestInput,
    onEvent: OnAssistEvent,
    abortController: AbortController,
  ) {
    const payload = bodies.instruct(input);
    return AiAssistFetch.fetch({ route: "/instruct", payload }, onEvent, abortController);
  }

  static getSummarizeStream(
    input: AssistRequestInput,
    onEvent: OnAssistEvent,
    abortController: AbortController,
    responseId = "",
  ) {
    const payload = bodies.summarize(input, responseId);
    return AiAssistFetch.fetch({ route: "/summarize", payload }, onEvent, abortController);
  }

  static rephraseResponse(
    input: AssistRequestInput,
    onEvent: OnAssistEvent,
    abortController: AbortController,
  ) {
    const payload = bodies.rephrase(input);
    return AiAssistFetch.fetch({ route: "/rephrase", payload }, onEvent, abortController);
  }

  static getInstructOptions(
    input: AssistRequestInput,
    onEvent: OnAssistEvent,
    abortController: AbortController,
  ) {
    const payload = bodies.hintOptions(input);
    return AiAssistFetch.fetch({ route: "/hint-option", payload }, onEvent, abortController);
  }

  /** Not streamed, and sent with the session of the shared client. */
  static getSourcesDetailsData(input: AssistRequestInput, responseId = "") {
    return AiAssistFetch.axios.post(
      `${Config.KS_URL}/response-log/source`,
      bodies.sources(input, responseId),
      { timeout: IDLE_TIMEOUT },
    );
  }
}

/** The caller may be what has failed: then it gets no say in how the request ends. */
function tellFailure(onEvent: OnAssistEvent): void {
  try {
    onEvent({ event_type: EVENT_TYPES.API_ERROR, state: ASSIST_STATE.COMPLETED });
  } catch {}
}
