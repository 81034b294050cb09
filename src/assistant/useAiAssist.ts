import { useEffect, useLayoutEffect, useState } from "react";
import { useStore } from "react-redux";
import { NOTE_CHANNEL, needsComposer } from "@/composer/channels";
import type { ComposerMessage } from "@/composer/composerMessage";
import { insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { refusesChannel, tellNotesOnly } from "@/composer/sending/refusals";
import { pushInHome } from "@/foundation/navigation/navigationRef";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { useGetOwnerDetails, useRolesAndAbilites } from "@/services/abilities/useAbilities";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { useAppDispatch } from "@/store/hooks";
import { toggleAiAssist } from "@/store/screens/aiAssistSlice";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import type { RootState } from "@/store/store";
import type { AssistOption } from "./assistData";
import { Assistant, type AssistedConversation } from "./flows/assistant";
import { isReply } from "./flows/draftFlow";
import type { ReplyFlow } from "./flows/flow";
import {
  getAllChannelOptions,
  getAllLanguageOptions,
  getAllToneOptions,
  pickList,
} from "./flows/options";
import { getMessageDetails } from "./results/messageDetails";
import { useSources } from "./results/useSources";
import { PROMPT, SUGGEST_REPLY, SUMMARIZE } from "./tabs";

export interface AiAssistInputs extends AssistedConversation {
  /** Answers with false where the message has not left, and the agent has been told why. */
  sendConversationMessage: (message: ComposerMessage) => Promise<boolean>;
  /** Has the composer write a private note. */
  setPrivateNote: () => void;
  /** The agent writes in the reply editor. A dialog's own field does not count. */
  isFocused: boolean;
}

type Dialog = "prompt" | "draft" | "instruct";

/** The assistant of an open conversation, as its panel shows and uses it. */
export function useAiAssist(inputs: AiAssistInputs) {
  const { conversationDetails, currentChannel, setPrivateNote, isFocused } = inputs;
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const [assistant] = useState(() => new Assistant(inputs, { dispatch, getState }));
  const state = useObservable(assistant);
  const { selectedTab, draft, instruct, summary, hints } = state;
  const { selectedTone, selectedLanguage, selectedAiChannel } = state;

  useLayoutEffect(() => assistant.follow(inputs), [assistant, inputs]);
  useEffect(() => assistant.open(), [assistant]);
  const closeAssist = () => assistant.selectTab("");
  useEffect(() => {
    if (isFocused) assistant.selectTab("");
  }, [isFocused, assistant]);

  const { isSendMessageAllowed } = useRolesAndAbilites({ conversationDetails });
  const ownerEmail = useGetOwnerDetails()?.email;
  const mayReply = () => {
    if (refusesChannel(conversationDetails, currentChannel, getState())) return false;
    if (isSendMessageAllowed || currentChannel === NOTE_CHANNEL) return true;
    tellNotesOnly(ownerEmail);
    return false;
  };
  const insertInEditor = () => {
    const { id: conversationId } = conversationDetails;
    // Not the drawn state: the second half of a double tap comes before the panel has closed.
    const latest = assistant.get();
    if (!latest.selectedTab) return;
    if (latest.selectedTab === SUMMARIZE.id) setPrivateNote();
    const message = getMessageDetails(latest, currentChannel);
    // The text alone: the channel and the copies stay as they are in the composer.
    if (message) insertHtmlInEditor({ conversationId, mediaValue: message.mediaValue }, dispatch);
    if (latest.selectedTab === SUMMARIZE.id) assistant.accept("summary", "note");
    else assistant.accept(latest.selectedTab === PROMPT.id ? "instruct" : "draft", "edit");
    closeAssist();
  };
  const sendResponseAsMessage = async () => {
    if (needsComposer(currentChannel)) {
      insertInEditor();
      return;
    }
    const latest = assistant.get();
    const message = getMessageDetails(latest, currentChannel);
    if (!latest.selectedTab || (message && !mayReply())) return;
    if (message && !(await inputs.sendConversationMessage(message))) return;
    assistant.accept(latest.selectedTab === PROMPT.id ? "instruct" : "draft", "send");
    closeAssist();
  };

  const { openSources, ...sources } = useSources();
  const fetchSourcesDetails = () => {
    const reply = selectedTab === PROMPT.id ? instruct : draft;
    void openSources(reply.sources, getState().topics.allTopics.ALL);
  };
  const onPressSingleConversation = (conversation: ConversationRecord) => {
    sources.sourcesModalData.closeModal();
    dispatch(SetSelectedConversation(conversation));
    pushInHome("Conversation");
  };

  const [dialog, setDialog] = useState<Dialog>();
  const [previousSelectedTab, setPreviousSelectedTab] = useState(selectedTab);
  const [promptInput, onPromptInputChange] = useState("");
  const open = (opened: Dialog) => () => {
    setPreviousSelectedTab(selectedTab);
    setDialog(opened);
  };
  const closeDialog = () => {
    assistant.selectTab(previousSelectedTab);
    setDialog(undefined);
  };
  const generateDraftReplyAfterHint = () => {
    if (!promptInput.trim()) return;
    assistant.rework("draft", { type: "instruct", instructions: promptInput });
    onPromptInputChange("");
  };
  const onSavePromptInpput = () => {
    if (previousSelectedTab === PROMPT.id) assistant.writeFrom(promptInput);
    else generateDraftReplyAfterHint();
    closeDialog();
  };

  const tonesModalData = useModalStates();
  const languageModalData = useModalStates();
  const toneOptions = getAllToneOptions();
  const languageOptions = getAllLanguageOptions();
  const choose =
    (name: "draft" | "instruct", type: "tone" | "language" | "channel") => (option: AssistOption) =>
      assistant.choose(name, type, option);
  const draftToneSelection = choose("draft", "tone");
  const draftLanguageSelection = choose("draft", "language");
  const instructToneSelection = choose("instruct", "tone");
  const instructLanguageSelection = choose("instruct", "language");
  const ofTab = <Selection>(prompt: Selection, suggested: Selection) => {
    if (selectedTab === PROMPT.id) return prompt;
    return selectedTab === SUGGEST_REPLY.id ? suggested : undefined;
  };

  const isDraftedResponseDataExist = isReply(draft.text);
  return {
    selectedTab,
    previousSelectedTab,
    isAssistOpen: selectedTab !== "",
    setSelectedTab: assistant.selectTab,
    closeAssist,
    onPressArrowButton: closeAssist,
    blurEditor: () => dispatch(blurEditorAction()),
    hideAiAssist: () => dispatch(toggleAiAssist(false)),

    contactReasonState: reasonState(draft),
    contactReasonData: draft.contactReason,
    draftResponseState: draft.state,
    draftResponseData: draft.text,
    draftSourcesData: draft.sources,
    requestedData: draft.requestedData,
    draftResponseError: draft.error,
    isDraftResponseGeneric: draft.isGeneric,
    isDraftedResponseDataExist,
    showNoRelevantExamplesFound:
      draft.state === ASSIST_STATE.COMPLETED && !isDraftedResponseDataExist,
    generateGenericDraftResponse: () => assistant.suggest("generic"),
    fetchDraftResponseForRequestedInfo: () => assistant.rework("draft", { type: "info_received" }),
    generateDraftReplyAfterHint,
    retryDraftResponse: () => assistant.retry("draft"),
    discardDraftResponse: () => assistant.discard("draft"),

    instructState: instruct.state,
    instructData: instruct.text,
    instructContactReasonState: reasonState(instruct),
    instructContactReason: instruct.contactReason,
    instructSourcesData: instruct.sources,
    instructError: instruct.error,
    instructOptions: hints.options,
    instructOptionsLoading: hints.isLoading,
    getInstructResponseWithOption: assistant.writeFrom,
    retryInstructResponse: () => assistant.retry("instruct"),
    discardInstructResponse: () => assistant.discard("instruct"),

    summaryState: summary.state,
    summaryData: summary.text,
    summaryError: summary.error,
    summarizeConversation: assistant.summarize,
    discardSummary: () => assistant.discard("summary"),

    toneOptions,
    languageOptions,
    aiChannelOptions: getAllChannelOptions(),
    selectedTone,
    selectedLanguage,
    selectedAiChannel,
    draftToneSelection,
    draftLanguageSelection,
    draftChannelSelection: choose("draft", "channel"),
    instructToneSelection,
    instructLanguageSelection,
    instructChannelSelection: choose("instruct", "channel"),
    tonesModalData,
    languageModalData,
    tonesData: pickList(
      "Select Tone",
      toneOptions,
      selectedTone,
      ofTab(instructToneSelection, draftToneSelection),
    ),
    languageData: pickList(
      "Select Language",
      languageOptions,
      selectedLanguage,
      ofTab(instructLanguageSelection, draftLanguageSelection),
    ),

    promptInput,
    onPromptInputChange,
    isPromptInputModalOpen: dialog === "prompt",
    openPromptInputModal: open("prompt"),
    closePromptInputModal: closeDialog,
    onSavePromptInpput,
    isDraftEditModalOpen: dialog === "draft",
    openDraftEditModal: open("draft"),
    closeDraftEditModal: closeDialog,
    onEditDraftResponse: (text: string) => assistant.edit("draft", text),
    isInstructEditModalOpen: dialog === "instruct",
    openInstructEditModal: open("instruct"),
    closeInstructEditModal: closeDialog,
    onEditInstructResponse: (text: string) => assistant.edit("instruct", text),

    sendResponseAsMessage,
    insertInEditor,
    ...sources,
    fetchSourcesDetails,
    onPressSingleConversation,
  };
}

/** The reason comes before the reply: it is complete when the reply is. */
const reasonState = ({ state, contactReasonState }: ReplyFlow) =>
  state === ASSIST_STATE.STREAMING ? contactReasonState : state;
