/*
 * Lets the agent search the macros and passes the chosen one on: a macro of one step goes into the
 * composer and closes the picker, one of several steps replaces the list with the step view. The
 * query joins what was typed in the composer with what was typed in the search field. The
 * hasChosen ref ties the ways out together: it blocks a second choice, and the cleanup on unmount
 * reads it to decide whether the typed text has to go back into the message.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "react-redux";
import { dropMacroSearch } from "@/composer/inserts/dropMacroSearch";
import { insertInComposer } from "@/composer/inserts/embedPayload";
import { getPersonProperties, type TokenSource } from "@/composer/inserts/tokens";
import { useSpecialKey } from "@/composer/inserts/useSpecialKey";
import { hashIconXml } from "@/foundation/icons/hashIcon";
import { capitalize } from "@/foundation/people";
import type { MacroRecord } from "@/foundation/records/macro";
import { spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { idle } from "@/store/asyncAction";
import { useAppSelector } from "@/store/hooks";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import type { RootState } from "@/store/store";
import { PickerFrame, PickerPanel } from "../PickerPanel";
import { PickerRow } from "../PickerRow";
import { type Enrolment, MultiStepMacroModal } from "./MultiStepMacroModal";
import { findMacros, macroElements } from "./macros";
import { type Delays, isMultiStep } from "./sequence";

export interface MacroModalProps extends TokenSource {
  fromBulkAction?: false;
  setPrivateNote: () => void;
  resetPrivateNote: () => void;
  /** The host gives the editor the keyboard back. */
  setisActionsTrayOpen: (isOpen: boolean) => void;
  /** Without it, macros of several steps are not listed. */
  enrolment?: Enrolment;
}

/** Picks a saved reply for the composer, or the steps in which to enrol the customer. */
export function MacroModal(props: MacroModalProps) {
  const { conversationDetails, setPrivateNote, resetPrivateNote, setisActionsTrayOpen, enrolment } =
    props;
  const store = useStore<RootState>();
  const { dispatch, getState } = store;
  const macros = useAppSelector((state) => state.macros.data);
  // Once the store holds macros, the list gets the idle state in place of the real one, so a later
  // load does not show over macros that are already there.
  const load = useStartupLoad((state) => (state.macros.data.length ? idle : state.macros));
  const { isTyped = false, searchQuery: inText = "" } = useSpecialKey() ?? {};
  const [query, setQuery] = useSearch(inText);
  // Without enrolment nothing below would render a macro of several steps: a tap would set the
  // state and the list would stay as it is.
  const found = findMacros(macros, query).filter((macro) => enrolment || !isMultiStep(macro));
  const [multiStepMacro, setMultiStepMacro] = useState<MacroRecord>();
  // Kept here and not in the step view, which unmounts on "Go Back"; the typed delays are still
  // there when the agent opens the steps again.
  const [delays, setDelays] = useState<Delays>({});

  // However the picker goes: without a choice, what was typed behind the "#" belongs in the message.
  const hasChosen = useRef(false);
  // An effect event, because the cleanup below is made once, on mount, and would otherwise see the
  // query and the macro of the first render.
  const handBack = useEffectEvent(() => {
    const { id } = conversationDetails;
    if (hasChosen.current) {
      // An enrolment that still runs has used the search up too.
      if (multiStepMacro) void dropMacroSearch(store, id);
    } else if (query !== inText) {
      // Only a query changed in the search field is handed over. With "th" from the composer and
      // "thank" in the field, "thank" is sent; if the field was not touched, nothing is.
      dispatch(insertInComposer(id, { embedType: "keepsearch", value: query }));
    }
  });
  // No layout effect: in the middle of a commit the editor may be without its page.
  useEffect(() => () => handBack(), []);

  const closeMacrosModal = () => setisActionsTrayOpen(false);
  const insertinEditor = (macro: MacroRecord) => {
    // The picker stays until the host closes it, so a second tap could still arrive and would
    // insert the macro twice.
    if (hasChosen.current) return;
    if (isMultiStep(macro)) {
      setMultiStepMacro(macro);
      return;
    }
    // Has to be set before the picker closes, or the cleanup would put the search text back beside
    // the inserted macro.
    hasChosen.current = true;
    const tab = macro.replies?.[0]?.tab;
    // Any other tab, or none, leaves the composer in the mode it is in.
    if (tab === "note") setPrivateNote();
    if (tab === "reply") resetPrivateNote();
    // Reads the state at the moment of the tap, so this component need not render again whenever a
    // token's source changes.
    const value = macroElements(macro, getPersonProperties(getState(), props));
    dispatch(insertInComposer(conversationDetails.id, { embedType: "macro", value }));
    closeMacrosModal();
  };

  if (multiStepMacro && enrolment) {
    const startMultiStepMacro = async (prepared: MacroRecord) => {
      if (hasChosen.current) return false;
      // Set before the wait, so that a second tap is refused and a picker closed meanwhile counts
      // as one with a choice. The outcome then replaces it: after false the agent can try again,
      // or leave and get the typed text back.
      hasChosen.current = true;
      hasChosen.current = await enrolment.startMultiStepMacro(prepared);
      return hasChosen.current;
    };
    return (
      <PickerFrame title="Macros" onClose={closeMacrosModal}>
        <MultiStepMacroModal
          {...enrolment}
          startMultiStepMacro={startMultiStepMacro}
          macro={multiStepMacro}
          source={props}
          delays={delays}
          setDelays={setDelays}
          goBack={() => setMultiStepMacro(undefined)}
        />
      </PickerFrame>
    );
  }

  // Closing from here leaves hasChosen false, so the cleanup treats the query as plain text of the
  // message.
  const isJustText = isTyped && found.length === 0;
  return (
    <PickerPanel
      title="Macros"
      onClose={closeMacrosModal}
      query={query}
      setQuery={setQuery}
      onSubmit={isJustText ? closeMacrosModal : undefined}
    >
      {isJustText && (
        <View style={styles.onward}>
          <DialogButton primary title="Keep as text and go on writing" onPress={closeMacrosModal} />
        </View>
      )}
      <PickerList
        items={found}
        keyOf={(macro) => String(macros.indexOf(macro))}
        query={query}
        load={load}
        renderRow={(macro) => (
          <PickerRow
            label={capitalize(macro.name?.trim())}
            badge={isMultiStep(macro) ? "Multi-Step" : undefined}
            onPress={() => insertinEditor(macro)}
          >
            <SvgIcon xml={hashIconXml} size={14} />
          </PickerRow>
        )}
      />
    </PickerPanel>
  );
}

/**
 * The editor takes keys until the search field has the focus, and may tell of them later still.
 * They stand in front of those that the field has got.
 */
function useSearch(inText: string) {
  const [edit, setEdit] = useState({ inText: "", text: "" });
  // An edit remembers the composer text it was based on. If "th" was edited to "tha" and the
  // composer then reports "tho", the first two characters of the edit are cut off and the query
  // becomes "tho" + "a". Before the first edit both parts are empty, and the query is the composer
  // text.
  const query = inText === edit.inText ? edit.text : inText + edit.text.slice(edit.inText.length);
  return [query, (text: string) => setEdit({ inText, text })] as const;
}

const styles = StyleSheet.create({
  onward: { paddingHorizontal: spacing.lg, paddingTop: spacing.sm },
});
