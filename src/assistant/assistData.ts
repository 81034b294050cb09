/*
 * Describes what the reply assistant's panel gets from `useAiAssist`: texts, their states, and the
 * functions that its buttons and dialogs call. The interfaces each cover one part of the panel,
 * and `AssistData` joins them into a single flat object. Nothing here exists at run time, as the
 * imports and declarations are types only.
 */
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ScenarioRecord } from "@/foundation/records/topic";
import type { PickListItem } from "@/foundation/ui/lists/pickList";
import type { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import type { AssistSource } from "@/services/assistant/assistStreamEvent";
import type { AssistState } from "@/services/assistant/vocabulary";
import type { AssistTab } from "./tabs";

/** A tone, a language or a channel that can be chosen. */
export interface AssistOption {
  id: string;
  label: string;
  icon?: string;
}

/**
 * An option that is also a row of a pick list, so what `onPressItem` receives can be used as an
 * `AssistOption` without conversion.
 */
export type AssistPick = AssistOption & PickListItem;

/** What a `ModalList` shows. */
export interface AssistPickList {
  heading: string;
  list: AssistPick[];
  onPressItem?: (item: AssistPick) => void;
}

/** A topic that a reply was based on. */
export interface FaqSource extends ScenarioRecord {
  /** The names of the topics above it and its own, joined by " > ". */
  scenarioJourneyName?: string;
}

/**
 * Derived from the hook itself, so a change to what `useModalStates` returns shows up here as a
 * type error at the places that use it.
 */
type ModalState = ReturnType<typeof useModalStates>;
/**
 * Takes no argument: whatever the action works on has to be known to the side that supplies it.
 */
type Act = () => void;

interface TabRow {
  /** The empty text while the panel is collapsed. */
  selectedTab: AssistTab["id"] | "";
  isAssistOpen: boolean;
  setSelectedTab: (id: AssistTab["id"]) => void;
  blurEditor: Act;
  onPressArrowButton: Act;
  hideAiAssist: Act;
}

/**
 * The prefix keeps these fields apart from their counterparts in `SuggestedReply` and `Summary`,
 * which end up beside them in one object. A field name used twice would have to satisfy both
 * types.
 */
interface PromptReply {
  /**
   * The type does not tie the state to the texts: `instructError` and `instructData` are strings
   * in every state, so the state has to be read, not inferred from them.
   */
  instructState: AssistState;
  instructError: string;
  instructOptions: string[];
  instructOptionsLoading: boolean;
  instructContactReason: string;
  instructContactReasonState: AssistState;
  instructSourcesData: AssistSource[];
  instructData: string;
  retryInstructResponse: Act;
  getInstructResponseWithOption: (hint: string) => void;
  discardInstructResponse: Act;
}

interface SuggestedReply {
  draftResponseState: AssistState;
  draftResponseError: string;
  contactReasonData: string;
  /**
   * The contact reason has a state of its own, apart from `draftResponseState`, so one may differ
   * from the other.
   */
  contactReasonState: AssistState;
  isDraftResponseGeneric: boolean;
  draftSourcesData: AssistSource[];
  draftResponseData: string;
  requestedData: string[];
  retryDraftResponse: Act;
  fetchDraftResponseForRequestedInfo: Act;
  discardDraftResponse: Act;
}

interface Summary {
  summaryState: AssistState;
  summaryData: string;
  summaryError: string;
  summarizeConversation: Act;
  discardSummary: Act;
}

/** Of the open tab. */
interface Results {
  /**
   * None of these is told the tab or the text, so the supplier must follow `selectedTab` to act on
   * the right result.
   */
  sendResponseAsMessage: Act;
  insertInEditor: Act;
  fetchSourcesDetails: Act;
}

interface Pickers {
  /**
   * Missing while no language is chosen; the same goes for the tone.
   */
  selectedLanguage?: AssistOption;
  selectedTone?: AssistOption;
  languageModalData: ModalState;
  tonesModalData: ModalState;
  languageData: AssistPickList;
  tonesData: AssistPickList;
}

/**
 * Three dialogs with a flag each. The type does not rule out two being open at once; the functions
 * that open them have to see to that.
 */
interface TextDialogs {
  isPromptInputModalOpen: boolean;
  promptInput: string;
  onPromptInputChange: (text: string) => void;
  openPromptInputModal: Act;
  closePromptInputModal: Act;
  onSavePromptInpput: Act;
  isDraftEditModalOpen: boolean;
  onEditDraftResponse: (text: string) => void;
  openDraftEditModal: Act;
  closeDraftEditModal: Act;
  isInstructEditModalOpen: boolean;
  onEditInstructResponse: (text: string) => void;
  openInstructEditModal: Act;
  closeInstructEditModal: Act;
}

interface SourcesSheet {
  sourcesModalData: ModalState;
  /**
   * The lists are arrays at all times, so an empty one does not tell loading or failure from
   * nothing found. These two flags do.
   */
  conversationsLoading: boolean;
  haveSourcesFailed: boolean;
  conversationsList: ConversationRecord[];
  faqsList: FaqSource[];
  onPressSingleConversation: (conversation: ConversationRecord) => void;
}

/** What the panel reads and calls of the result of `useAiAssist`. */
export type AssistData = TabRow &
  PromptReply &
  SuggestedReply &
  Summary &
  Results &
  Pickers &
  TextDialogs &
  SourcesSheet;
