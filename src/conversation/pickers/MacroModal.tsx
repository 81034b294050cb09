import { useEffect, useEffectEvent, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "react-redux";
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
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { RootState } from "@/store/store";
import { findMacros, macroElements } from "./macros";
import { PickerPanel } from "./PickerPanel";
import { PickerRow } from "./PickerRow";

export interface MacroModalProps extends TokenSource {
  fromBulkAction?: false;
  setPrivateNote: () => void;
  resetPrivateNote: () => void;
  /** The host gives the editor the keyboard back. */
  setisActionsTrayOpen: (isOpen: boolean) => void;
}

/** Picks a saved reply for the composer. */
export function MacroModal(props: MacroModalProps) {
  const { conversationDetails, setPrivateNote, resetPrivateNote, setisActionsTrayOpen } = props;
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const macros = useAppSelector((state) => state.macros.data);
  const { isTyped = false, searchQuery: inText = "" } = useSpecialKey() ?? {};
  const [query, setQuery] = useSearch(inText);
  const found = findMacros(macros, query);

  // However the picker goes: without a choice, what was typed behind the "#" belongs in the message.
  const hasChosen = useRef(false);
  const handBack = useEffectEvent(() => {
    if (hasChosen.current || query === inText) return;
    dispatch(insertInComposer(conversationDetails.id, { embedType: "keepsearch", value: query }));
  });
  // No layout effect: in the middle of a commit the editor may be without its page.
  useEffect(() => () => handBack(), []);

  const closeMacrosModal = () => setisActionsTrayOpen(false);
  const insertinEditor = (macro: MacroRecord) => {
    if (hasChosen.current) return;
    hasChosen.current = true;
    const tab = macro.replies?.[0]?.tab;
    if (tab === "note") setPrivateNote();
    if (tab === "reply") resetPrivateNote();
    const value = macroElements(macro, getPersonProperties(getState(), props));
    dispatch(insertInComposer(conversationDetails.id, { embedType: "macro", value }));
    closeMacrosModal();
  };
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
        renderRow={(macro) => (
          <PickerRow label={capitalize(macro.name)} onPress={() => insertinEditor(macro)}>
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
  const query = inText === edit.inText ? edit.text : inText + edit.text.slice(edit.inText.length);
  return [query, (text: string) => setEdit({ inText, text })] as const;
}

const styles = StyleSheet.create({
  onward: { paddingHorizontal: spacing.lg, paddingTop: spacing.sm },
});
