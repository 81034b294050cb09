import { AiAssistFetch } from "@/services/assistant/AiAssistFetch";
import type { AssistStreamEvent } from "@/services/assistant/assistStreamEvent";
import type { AssistRequestInput } from "@/services/assistant/requests";
import { refreshSession } from "@/store/session/session";
import type { RootState, StoreApi } from "@/store/store";

export type Route =
  "getDraftReplyStream" | "rephraseResponse" | "getSummarizeStream" | "getInstructOptions";

interface Listener {
  onEvent: (event: AssistStreamEvent) => void;
  /** After the last event, unless the request was stopped. */
  onEnd: () => void;
}

/** The assistant's running requests, one for each flow. Nothing of a stopped one lands any more. */
export class Requests<Flow extends string> {
  private readonly store: StoreApi;
  private readonly running = new Map<Flow, AbortController>();
  private refreshing?: Promise<unknown>;

  constructor(store: StoreApi) {
    this.store = store;
  }

  /** In place of the flow's last request. Never fails. */
  async start(flow: Flow, route: Route, request: AssistRequestInput, listener: Listener) {
    this.stop(flow);
    const controller = new AbortController();
    this.running.set(flow, controller);
    const isWanted = () => this.running.get(flow) === controller;
    const onEvent = (event: AssistStreamEvent) => {
      if (isWanted()) listener.onEvent(event);
    };
    // Asked for again after an expired session, it waits for the new one.
    if (this.refreshing) await this.refreshing;
    if (!isWanted()) return;
    const { token } = this.store.getState().auth;
    try {
      if (token) {
        AiAssistFetch.initialize(token);
        await AiAssistFetch[route](request, onEvent, controller);
      }
    } catch (failure) {
      if ((failure as { status?: number }).status === 401) this.refresh(token);
    }
    if (!isWanted()) return;
    this.running.delete(flow);
    listener.onEnd();
  }

  stop(flow: Flow): void {
    const controller = this.running.get(flow);
    this.running.delete(flow);
    controller?.abort();
  }

  stopAll = (): void => {
    for (const flow of [...this.running.keys()]) this.stop(flow);
  };

  /** Unless somebody else has done so since the request went out. */
  private refresh(refused: RootState["auth"]["token"]): void {
    if (this.store.getState().auth.token !== refused) return;
    this.refreshing ??= this.store.dispatch(refreshSession()).finally(() => {
      this.refreshing = undefined;
    });
  }
}
