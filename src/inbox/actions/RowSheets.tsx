import { ActionContainer } from "@/conversation/pickers/ActionContainer";
import { PickerModal } from "@/conversation/pickers/PickerModal";
import { SnoozeSheet } from "@/conversation/snooze/SnoozeSheet";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";
import type { ConversationMap } from "../conversationMap";
import { RowActionsSheet } from "./RowActionsSheet";
import type { RowActions, RowSheet } from "./rowActions";

interface RowSheetsProps {
  map: ConversationMap;
  actions: RowActions;
  /** None while it closes; the conversation stays in sight until it is gone. */
  sheet?: RowSheet;
  /** As it was when the sheet opened. */
  conversation: ConversationRecord;
  /** Shows `next`, or nothing, in place of `sheet`, if that one is still open. */
  leave: (sheet: RowSheet, next?: RowSheet) => void;
}

/** The sheets of the row actions, one at a time. */
export function RowSheets({ map, actions, sheet, conversation, leave }: RowSheetsProps) {
  const current = useObservable(map, (all) => all[conversation.id] ?? conversation);
  // Or "Delete" would bring back what a colleague has deleted meanwhile.
  const asOpened = { ...current, isArchived: conversation.isArchived };
  useCloseOnLeave(sheet !== undefined, () => sheet && leave(sheet));
  const closePicker = () => leave("assign", "actions");
  const closeSnooze = () => leave("snooze");
  return (
    <>
      <RowActionsSheet
        isOpen={sheet === "actions"}
        onClose={() => leave("actions")}
        onAssign={() => leave("actions", "assign")}
        conversation={asOpened}
        actions={actions}
      />
      <PickerModal isOpen={sheet === "assign"} onClose={closePicker}>
        <ActionContainer
          activeActionType="assign"
          conversationDetails={current}
          setisActionsTrayOpen={closePicker}
          setConversationAssignee={actions.setConversationAssignee}
        />
      </PickerModal>
      <SnoozeSheet
        isOpen={sheet === "snooze"}
        onClose={closeSnooze}
        conversation={conversation}
        onSnooze={({ snoozedTill, told }) =>
          actions.snoozeConversation(snoozedTill, conversation, told)
        }
        onClear={() => actions.unsnoozeConversation(conversation)}
      />
    </>
  );
}
