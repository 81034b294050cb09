/*
 * Shows whichever dialog or sheet the assistant's overlay state names: the hint, the edit, the
 * language, the tone or the sources. The overlay's kind picks what opens, and its name tells which
 * reply the outcome goes to. Everything closes through closeOverlay, so the assistant's state
 * alone decides what is open.
 */
import { useState } from "react";
import { useStore } from "react-redux";
import { pushInHome } from "@/foundation/navigation/navigationRef";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { ModalList } from "@/foundation/ui/lists/ModalList";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import type { RootState } from "@/store/store";
import { type Assistant, CHOICES, type ReplyName } from "../flows/assistant";
import { getAllLanguageOptions, getAllToneOptions } from "../flows/options";
import { loadSources } from "../results/sources";
import { ModalTextInput } from "./ModalTextInput";
import { SourcesList } from "./SourcesList";

interface OverlaysProps {
  assistant: Assistant;
}

/** The dialogs and sheets of the panel, which may close below them. */
export function Overlays({ assistant }: OverlaysProps) {
  const overlay = useObservable(assistant, (state) => state.overlay);
  // Kept here and not in the dialog, which unmounts on closing: a hint left by the cross is there
  // again at the next opening. Cancel puts back the text that the dialog opened with.
  const [hint, setHint] = useState("");
  const generate = () => {
    // The hint is passed on as it is and stays for the next opening, unlike in the branch below.
    if (overlay?.name === "instruct") assistant.writeFrom(hint);
    else if (hint.trim()) {
      // Blank text never gets here, though the hint itself is sent untrimmed. It is cleared
      // afterwards so that the next rework starts empty.
      assistant.rework("draft", { type: "instruct", instructions: hint });
      setHint("");
    }
    // Closes in each case, also when a blank hint started nothing.
    assistant.closeOverlay();
  };
  // The text dialogs are mounted only while open, because ModalTextInput remembers its first text.
  // The sheets stay mounted and are told to open or close.
  return (
    <>
      {overlay?.kind === "hint" && (
        <ModalTextInput
          isOpen
          multiline
          heading="Enter 1-2 line prompt for AI"
          value={hint}
          onChangeText={setHint}
          onClose={assistant.closeOverlay}
          buttonOnexText="Cancel"
          buttonOneOnPress={assistant.closeOverlay}
          buttonTwoText="Generate"
          buttonTwoOnPress={generate}
        />
      )}
      {overlay?.kind === "edit" && <EditDialog assistant={assistant} name={overlay.name} />}
      <ChoiceSheet assistant={assistant} type="language" />
      <ChoiceSheet assistant={assistant} type="tone" />
      <BottomSheet
        label="Sources"
        isOpen={overlay?.kind === "sources"}
        onClose={assistant.closeOverlay}
        backgroundColor={colors.background}
      >
        <Sources assistant={assistant} />
      </BottomSheet>
    </>
  );
}

/**
 * Each change goes straight into the reply, so Done has only to close. Cancel works because
 * ModalTextInput first sends the starting text through onChangeText.
 */
function EditDialog({ assistant, name }: OverlaysProps & { name: ReplyName }) {
  const text = useObservable(assistant, (state) => state[name].text);
  return (
    <ModalTextInput
      isOpen
      multiline
      heading="Edit"
      value={text}
      onChangeText={(edited) => assistant.edit(name, edited)}
      onClose={assistant.closeOverlay}
      buttonOnexText="Cancel"
      buttonOneOnPress={assistant.closeOverlay}
      buttonTwoText="Done"
      buttonTwoOnPress={assistant.closeOverlay}
    />
  );
}

/**
 * Built once when the module loads, as these options do not depend on the state.
 */
const SHEETS = {
  language: { heading: "Select Language", options: getAllLanguageOptions() },
  tone: { heading: "Select Tone", options: getAllToneOptions() },
};

function ChoiceSheet({ assistant, type }: OverlaysProps & { type: keyof typeof SHEETS }) {
  const overlay = useObservable(assistant, (state) => state.overlay);
  // CHOICES gives the state's key for this type. The tone may be undefined, and then no row is
  // marked.
  const selected = useObservable(assistant, (state) => state[CHOICES[type]]);
  const { heading, options } = SHEETS[type];
  return (
    <ModalList
      heading={heading}
      isOpen={overlay?.kind === type}
      onClose={assistant.closeOverlay}
      listData={{
        list: options.map((option) => ({
          ...option,
          heading: option.label,
          isSelected: option.id === selected?.id,
        })),
        // The overlay's name says which reply the choice is for; without an overlay a press does
        // nothing.
        onPressItem: (option) => overlay && assistant.choose(overlay.name, type, option),
      }}
    />
  );
}

/** What the reply was based on, loaded anew at each opening. */
function Sources({ assistant }: OverlaysProps) {
  const { dispatch, getState } = useStore<RootState>();
  const { isLoading, hasFailed, result } = useFirstLoad(() => {
    // Read once at loading and not observed, so a later change to the reply does not reload an
    // open list.
    const { overlay, draft, instruct } = assistant.get();
    const { sources } = overlay?.name === "instruct" ? instruct : draft;
    return loadSources(sources, getState().topics.allTopics.ALL);
  });
  return (
    <SourcesList
      {...result}
      loading={isLoading}
      hasFailed={hasFailed}
      onPressSingleConversation={(conversation) => {
        // The selection is dispatched before the push, so that the conversation's screen does not
        // open on the earlier one.
        assistant.closeOverlay();
        dispatch(SetSelectedConversation(conversation));
        pushInHome("Conversation");
      }}
    />
  );
}
