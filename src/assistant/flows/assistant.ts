/*
 * Runs the suggested reply, the instructed reply and the summary of one conversation, and keeps
 * their states, the hints, the choices and the open tab in one observable. A public method builds
 * an input from the host, the store and the choices, puts the flow into its starting state and
 * sends the request. Each event is then folded into the latest state by the rules of that flow,
 * and the end of the request settles what is still unfinished. Flow updates pass through `change`,
 * which also reports completion and failure to analytics.
 */
import type { ComposerMessage } from "@/composer/composerMessage";
import { createObservable, type Observable } from "@/foundation/observable";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { EventProperties } from "@/platform/analytics";
import { randomId } from "@/platform/randomId";
import type { AssistRequestInput } from "@/services/assistant/requests";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import { agentRecord } from "@/store/session/agent";
import type { StoreApi } from "@/store/store";
import { AI_EVENTS, createFireEvent, FAILED, FAILED_FLOWS } from "../results/analytics";
import { type AssistTab, PROMPT, SUGGEST_REPLY, SUMMARIZE } from "../tabs";
import { type DraftFlow, draftRules } from "./draftFlow";
import {
  beginRework,
  type Flow,
  type FlowRules,
  followRework,
  type ReplyFlow,
  settle,
  settleRework,
} from "./flow";
import { followHints, type Hints, instructRules } from "./instructFlow";
import { type AssistOption, type Choices, firstChoices, getChannelType } from "./options";
import { Requests, type Route } from "./requests";
import { summaryRules } from "./summaryFlow";

const { IDLE, COMPLETED } = ASSIST_STATE;

/** The conversation that the assistant writes for, as it is now. */
export interface AssistedConversation {
  conversationDetails: ConversationRecord;
  brandDetails?: { brandId: string };
  /** The composer's. */
  currentChannel: string;
  /** Answers with false where the message has not left, and the agent has been told why. */
  sendConversationMessage: (message: ComposerMessage) => Promise<boolean>;
  /** Has the composer write a private note. */
  setPrivateNote: () => void;
}

interface AssistantHost extends AssistedConversation {
  isSendMessageAllowed?: boolean;
  /** Who can give the agent more rights. */
  ownerEmail?: string;
}

interface Flows {
  draft: DraftFlow;
  instruct: ReplyFlow;
  summary: Flow;
}
export type FlowName = keyof Flows;
export type ReplyName = "draft" | "instruct";

interface Overlay {
  kind: "hint" | "edit" | "tone" | "language" | "sources";
  /** The reply that it was opened from. */
  name: ReplyName;
}

interface AssistantState extends Flows, Choices {
  /** The empty text while the panel is collapsed. */
  selectedTab: AssistTab["id"] | "";
  hints: Hints;
  /** What lies over the panel. */
  overlay?: Overlay;
}

/** What becomes of a flow with each event, and when its request is over. */
interface Course<Any extends Flow> extends Pick<FlowRules<Any>, "follow"> {
  /**
   * Called when the request is over, to turn a flow that never completed into a failed or restored
   * one.
   */
  settle: (flow: Any) => Any;
}

/** What can be asked of a finished reply. */
type Rework =
  | { type: "tone"; tone: string }
  | { type: "language"; language: string }
  | { type: "channel"; channel: string }
  | { type: "instruct"; instructions: string }
  | { type: "info_received" };

/**
 * Leads from a kind of choice to the field of the state that holds it, so `choose` can serve all
 * three.
 */
export const CHOICES = {
  tone: "selectedTone",
  language: "selectedLanguage",
  channel: "selectedAiChannel",
} as const;

/**
 * The mapped type ties each name to the rules for its own kind of flow, which lets the generic
 * methods below look them up by name.
 */
const RULES: { [Name in FlowName]: FlowRules<Flows[Name]> } = {
  draft: draftRules,
  instruct: instructRules,
  summary: summaryRules,
};

/** The flows of one open conversation. Each goes on while another tab is open. */
export class Assistant {
  host: AssistantHost;
  readonly store: StoreApi;
  private readonly state: Observable<AssistantState>;
  private readonly requests: Requests<FlowName | "hints">;
  private readonly last: Partial<
    Record<ReplyName, { isRework: boolean; input: AssistRequestInput }>
  > = {};
  /** For analytics. A reworked reply keeps its own. */
  private readonly responseIds = { draft: "", instruct: "", summary: "" };

  constructor(host: AssistantHost, store: StoreApi) {
    this.host = host;
    this.store = store;
    this.requests = new Requests(store);
    this.state = createObservable<AssistantState>({
      ...firstChoices(store.getState(), host.conversationDetails.type),
      selectedTab: "",
      draft: draftRules.idle,
      instruct: instructRules.idle,
      summary: summaryRules.idle,
      hints: { options: [], isLoading: false },
    });
  }

  get = (): AssistantState => this.state.get();

  subscribe = (listener: () => void): (() => void) => this.state.subscribe(listener);

  /**
   * Later calls read the host afresh, so the next request uses the new details; inputs already
   * stored for a retry stay as they were.
   */
  follow = (host: AssistantHost): void => {
    this.host = host;
  };

  /** Asks for the hints. Gives what ends all that runs. */
  open = (): (() => void) => {
    this.set({ hints: { options: [], isLoading: true } });
    // Tone and channel are taken out because the hints are asked for without them.
    const { tone, channel, ...request } = this.baseRequest();
    void this.requests.start("hints", "getInstructOptions", request, {
      onEvent: (event) => this.set({ hints: followHints(this.get().hints, event) }),
      // Ends the loading even where no event has marked the list as complete.
      onEnd: () => this.set({ hints: { ...this.get().hints, isLoading: false } }),
    });
    return this.requests.stopAll;
  };

  /** A flow begins when its tab is opened, not because it is idle: a failure would repeat itself. */
  selectTab = (selectedTab: AssistantState["selectedTab"]): void => {
    const { draft, summary, selectedTab: before } = this.get();
    // Choosing the open tab again must not start anything, even if its flow is idle after a
    // failure.
    if (selectedTab === before) return;
    this.set({ selectedTab });
    // A running or finished flow is not IDLE and is simply shown again. A failed first answer is
    // IDLE, so opening its tab anew tries once more.
    if (selectedTab === SUMMARIZE.id && summary.state === IDLE) this.summarize();
    if (selectedTab === SUGGEST_REPLY.id && draft.state === IDLE) this.suggest("draft");
  };

  openOverlay = (kind: Overlay["kind"], name: ReplyName): void =>
    this.set({ overlay: { kind, name } });

  /** The panel may have closed below it. */
  closeOverlay = (): void => {
    const { overlay } = this.get();
    // Goes back to the tab that the overlay was opened from. If that tab is still open,
    // `selectTab` returns early and nothing starts.
    if (overlay) this.selectTab(overlay.name === "instruct" ? PROMPT.id : SUGGEST_REPLY.id);
    this.set({ overlay: undefined });
  };

  /** From past conversations and topics, or one that fits any customer. */
  suggest = (type: "draft" | "generic"): void =>
    this.write("draft", { ...this.baseRequest(), type });

  writeFrom = (instructions: string): void => {
    // Blank instructions send nothing; others go out as typed, without being trimmed.
    if (!instructions.trim()) return;
    this.write("instruct", { ...this.baseRequest(), type: "instruct", instructions });
  };

  summarize = (): void => {
    // Has to come before `run`, since events are added to the state that is set here and reported
    // under the new id.
    this.begin("summary", AI_EVENTS.summary.begun);
    this.run("summary", "getSummarizeStream", this.baseRequest());
  };

  rework = (name: ReplyName, how: Rework): void => {
    // The text must be read before `sendRework`, which empties it in the state.
    const { text: response } = this.get()[name];
    if (!response.trim()) return;
    // `how` is spread last, so what was asked for wins over the choices in the base: with a
    // "professional" tone selected, `{ type: "tone", tone: "friendly" }` sends "friendly".
    this.sendRework(name, { ...this.baseRequest(), response, ...how });
    const events: Partial<Record<Rework["type"], string>> = AI_EVENTS[name];
    this.fire(name, events[how.type]);
  };

  /** The choice holds for all later requests, and the reply is reworked by it. */
  choose = (name: ReplyName, type: keyof typeof CHOICES, option: AssistOption): void => {
    // Set before the rework, which does nothing for an empty reply; the choice is kept even then.
    this.set({ [CHOICES[type]]: option });
    this.rework(name, { type, [type]: option.id } as Rework);
  };

  retry = (name: FlowName): void => {
    if (name === "summary") {
      this.summarize();
      return;
    }
    // Read before the repeat, because a reply written anew gets a new id in `begin`. The retry is
    // thus recorded for the response that was given up, not for its successor.
    const responseId = this.responseIds[name];
    this.repeat(name);
    this.fireEvent(AI_EVENTS[name].retried, { responseId });
  };

  /** The agent's own words: what may still come of the answer must not write over them. */
  edit = (name: ReplyName, text: string): void => {
    // Stopping the request keeps late pieces and a late failure out of the edited text. The state
    // becomes COMPLETED even if the answer was still streaming, so the text can be reworked and
    // reopening the tab does not replace it.
    this.requests.stop(name);
    this.change(name, { ...this.get()[name], text, state: COMPLETED, error: "" });
  };

  /**
   * Only records the step; it neither sends the reply nor changes the flow.
   */
  accept = (name: FlowName, accepted_type: "send" | "edit" | "note"): void => {
    const { isGeneric } = this.get().draft;
    this.fire(name, AI_EVENTS[name].accepted, {
      accepted_type,
      ...(name === "draft" && { isGeneric }),
    });
  };

  discard = (name: FlowName): void => {
    // Read and reported before the reset, since the idle draft has `isGeneric` false and the wrong
    // event would be chosen.
    const isGeneric = name === "draft" && this.get().draft.isGeneric;
    this.fire(name, isGeneric ? AI_EVENTS.draft.discardedGeneric : AI_EVENTS[name].discarded);
    this.requests.stop(name);
    this.change(name, RULES[name].idle);
    this.set({ selectedTab: "" });
  };

  /**
   * Field initialisers run before the body of the constructor, when host and store are not yet
   * set. The common fields are therefore read in a function that must not be called before then.
   * Without a token, the tenant and agent are left out.
   */
  private readonly fireEvent = createFireEvent(() => {
    const { token } = this.store.getState().auth;
    return {
      selectedConversationId: this.host.conversationDetails.id,
      ...(token && {
        tenantId: token.tenantId,
        agentId: token.operatorId,
        agentName: token.operatorName,
      }),
    };
  });

  private fire(name: FlowName, event = "", payload?: EventProperties): void {
    // The id comes last, so a payload cannot replace it.
    this.fireEvent(event, { ...payload, responseId: this.responseIds[name] });
  }

  private write(name: ReplyName, input: AssistRequestInput): void {
    // Has to be read before `begin`, which resets the draft and with it `isGeneric`.
    const isAfterGeneric = name === "draft" && this.get().draft.isGeneric;
    this.last[name] = { isRework: false, input };
    this.begin(name, isAfterGeneric ? AI_EVENTS.draft.begunAfterGeneric : AI_EVENTS[name].begun);
    this.run(name, "getDraftReplyStream", input);
  }

  /**
   * Skips `begin`, so the reworked reply keeps its response id. The text from before travels in
   * `input.response` and serves twice: the service rewrites it, and it is put back if the rework
   * fails.
   */
  private sendRework(name: ReplyName, input: AssistRequestInput): void {
    this.last[name] = { isRework: true, input };
    this.change(name, beginRework(this.get()[name]));
    const { error } = RULES[name];
    const settled = (reply: Flows[typeof name]) => settleRework(reply, input.response ?? "", error);
    this.run(name, "rephraseResponse", input, {
      follow(reply, event) {
        const next = followRework(reply, event, error);
        // A failure makes the reply IDLE. It is settled at once instead of at the end of the
        // request, so the former text returns with the error and the tab does not take the draft
        // for one that never began.
        return next.state === IDLE ? settled(next) : next;
      },
      settle: settled,
    });
  }

  /**
   * Sends the stored input unchanged, so choices made since then have no part in it. Does nothing
   * if no request was made for this reply.
   */
  private repeat(name: ReplyName): void {
    const request = this.last[name];
    if (request?.isRework) this.sendRework(name, request.input);
    else if (request) this.write(name, request.input);
  }

  private begin<Name extends FlowName>(name: Name, event: string): void {
    // The id must be new before the event is fired, or the start would be counted for the previous
    // response.
    this.responseIds[name] = randomId();
    this.fire(name, event);
    this.change(name, RULES[name].begun);
  }

  private run<Name extends FlowName>(
    name: Name,
    route: Route,
    input: AssistRequestInput,
    course: Course<Flows[Name]> = {
      follow: RULES[name].follow,
      settle: (flow) => settle(flow, RULES[name].error),
    },
  ): void {
    // Looked up for each event and not kept in a variable: pieces are appended, so a stale flow
    // would lose those that came in between.
    const latest = () => (this.get() as Flows)[name];
    void this.requests.start(name, route, input, {
      onEvent: (event) => this.change(name, course.follow(latest(), event)),
      onEnd: () => this.change(name, course.settle(latest())),
    });
  }

  /**
   * Runs for each event and again at the end, so a completed flow is reported more than once here;
   * repeats for the same response are dropped behind `fireEvent`. A failed rework is COMPLETED and
   * has an error, so it passes both checks.
   */
  private change<Name extends FlowName>(name: Name, flow: Flows[Name]): void {
    this.set({ [name]: flow });
    const { isGeneric } = this.get().draft;
    if (flow.state === COMPLETED) {
      this.fire(name, AI_EVENTS[name].completed, name === "draft" ? { isGeneric } : undefined);
    }
    if (flow.error) this.fire(name, FAILED, { type: FAILED_FLOWS[name] });
  }

  private set(fields: Partial<AssistantState>): void {
    // A shallow merge: a flow or the hints must be handed over whole, since a partial one would
    // replace the rest.
    this.state.set({ ...this.get(), ...fields });
  }

  /** What every request says. */
  private baseRequest(): AssistRequestInput {
    const { conversationDetails, brandDetails, currentChannel } = this.host;
    const state = this.store.getState();
    const { token } = state.auth;
    const { selectedTone, selectedLanguage } = this.get();
    const agent = agentRecord(state);
    // `||` lets an empty full name fall through to the parts: "Ann" and no last name give "Ann"
    // after the trim. If nothing is left, the operator name is used below.
    const name = agent?.fullName || `${agent?.firstName ?? ""} ${agent?.lastName ?? ""}`.trim();
    return {
      conversationId: conversationDetails.id,
      // The records of the agents may still be missing; the session knows who is signed in.
      ...(token && { agentId: token.operatorId, agentName: name || token.operatorName }),
      tone: selectedTone?.id,
      language: selectedLanguage.id,
      channel: getChannelType(currentChannel),
      brandId: brandDetails?.brandId,
    };
  }
}
