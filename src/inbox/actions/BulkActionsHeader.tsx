/*
 * Runs the bulk actions on the selected conversations and shows the bar, the pickers and the
 * loader that belong to them. A press in BulkBar either opens a picker or goes straight to one of
 * two runners: change starts an act and ends the selection at once, changeAndWait shows the loader
 * and ends the selection only if the act reports that it is over. Both look up the records at the
 * moment of the press, through the store and the conversation map.
 */
import { useFocusEffect } from "@react-navigation/native";
import { useState } from "react";
import { BackHandler } from "react-native";
import { useStore } from "react-redux";
import { ActionContainer } from "@/conversation/pickers/ActionContainer";
import { PickerModal } from "@/conversation/pickers/PickerModal";
import type { ConversationStatus } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";
import { unlessRunning } from "@/foundation/unlessRunning";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { RootState } from "@/store/store";
import type { ConversationMap } from "../conversationMap";
import { useMultiSelectConversations } from "../row/useMultiSelectConversations";
import { BulkBar } from "./BulkBar";
import {
  assignAll,
  raisePriorityOfAll,
  selectedRecords,
  tagAll,
  toggleArchivedOfAll,
  toggleStatusOfAll,
} from "./bulkActions";

interface BulkActionsProps {
  map: ConversationMap;
  /** That of the list. */
  status: ConversationStatus;
}

/** What can be done to all selected conversations; nothing while none can be selected. */
export function BulkActionsHeader(props: BulkActionsProps) {
  // Leaving selection mode unmounts BulkActions, so an open picker, the chosen tags and the
  // loading flag do not survive into the next selection.
  const isActive = useAppSelector(({ conversationList }) => conversationList.multiSelectActive);
  return isActive ? <BulkActions {...props} /> : null;
}

function BulkActions({ map, status }: BulkActionsProps) {
  const { getState } = useStore<RootState>();
  const dispatch = useAppDispatch();
  const { disableMultiSelect } = useMultiSelectConversations();
  const hasSelection = useAppSelector(
    ({ conversationList }) => conversationList.selectedConversations.length > 0,
  );
  const [picker, setPicker] = useState<"assign" | "tag">();
  // Held here and not in the picker, because tagAll needs the tags when the agent confirms.
  const [selectedTags, setSelectedTags] = useState<string[]>([]);
  const [isLoading, setIsLoading] = useState(false);
  const inbox = { map, getState, dispatch };
  const closePicker = () => setPicker(undefined);
  useCloseOnLeave(picker !== undefined, closePicker);

  useFocusEffect(() => {
    // Back ends the selection and leaves the screen where it is: true tells React Native that the
    // press has been dealt with. The listener goes when the inbox loses focus, so other screens
    // keep their own way back.
    const { remove } = BackHandler.addEventListener("hardwareBackPress", () => {
      disableMultiSelect();
      return true;
    });
    return remove;
  });

  // For acts that give nothing to wait for. The selection ends even if no selected record is left
  // to act on.
  const change = (act: (records: ConversationRecord[]) => void) => {
    const records = selectedRecords(inbox, status);
    if (records.length) act(records);
    disableMultiSelect();
  };
  // Delete, close and tag share this one task name, so while one of them runs a press on another
  // does nothing.
  const changeAndWait = (act: (records: ConversationRecord[]) => Promise<boolean>) =>
    unlessRunning("change the selected conversations", async () => {
      const records = selectedRecords(inbox, status);
      setIsLoading(true);
      // With no records left the act is skipped and counts as over. An act that gives false, as
      // tagAll does on failure, keeps the selection for another try.
      const isOver = !records.length || (await act(records));
      setIsLoading(false);
      if (isOver) disableMultiSelect();
    });

  return (
    <>
      <BulkBar
        isDisabled={!hasSelection}
        onAssign={() => setPicker("assign")}
        onDelete={() => changeAndWait((records) => toggleArchivedOfAll(inbox, records))}
        onClose={() => changeAndWait((records) => toggleStatusOfAll(inbox, records))}
        onRaisePriority={() => change((records) => raisePriorityOfAll(inbox, records))}
        onTag={() => setPicker("tag")}
      />
      <PickerModal isOpen={picker !== undefined} onClose={closePicker}>
        {picker === "tag" ? (
          <ActionContainer
            activeActionType="tag"
            fromBulkAction
            closeActionModals={closePicker}
            setSelectedTags={setSelectedTags}
            onEditTagsBulk={() => {
              // The picker closes without waiting for the request, and the loader shows the
              // progress from then on.
              changeAndWait((records) => tagAll(records, selectedTags));
              closePicker();
            }}
          />
        ) : (
          <ActionContainer
            activeActionType="assign"
            fromBulkAction
            closeActionModals={closePicker}
            onSaveAssigneeBulk={(assignee) =>
              change((records) => assignAll(inbox, records, assignee))
            }
          />
        )}
      </PickerModal>
      <VMLoader isLoading={isLoading} setisLoading={setIsLoading} />
    </>
  );
}
