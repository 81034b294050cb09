/*
 * Shows a picker for as long as the conversation's activeActionType is set, and closes by clearing
 * that field. The composer's tag button or its macro key can therefore open it without a link to
 * this component. What is chosen goes back through the same conversation, as a changed record, an
 * assignee or a switch of mode.
 */
import { useState } from "react";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { setConversationAssignee } from "../changes/assignee";
import type { OpenConversation } from "../openConversation";
import { ActionContainer } from "../pickers/ActionContainer";
import { PickerModal } from "../pickers/PickerModal";
import { leaveEmptyNote } from "../reply/leaveEmptyNote";
import { useLastOrder } from "../useLastOrder";
import { useEnrolment } from "./useEnrolment";

/** The picker of tags, assignees or macros, laid over the conversation. */
export function ActionsTray({ conversation }: { conversation: OpenConversation }) {
  const kind = useObservable(conversation, (state) => state.activeActionType);
  const only = useObservable(conversation, (state) => state.assignmentTypeModal);
  const record = useObservable(conversation, (state) => state.conversationDetails);
  const lastOrder = useLastOrder(conversation);
  const enrolment = useEnrolment(conversation);
  // The kind is gone as soon as the tray closes, but the modal still has to know what it is
  // closing. After "macro" turns to undefined, isAmidTyping stays true.
  const [lastKind, setLastKind] = useState(kind);
  // Setting state while rendering makes React render again at once, before the children. The
  // comparison ends that after one extra pass.
  if (kind && kind !== lastKind) setLastKind(kind);
  const close = () => conversation.set({ activeActionType: undefined });
  return (
    <PickerModal isOpen={kind !== undefined} onClose={close} isAmidTyping={lastKind === "macro"}>
      {kind && (
        <ActionContainer
          activeActionType={kind}
          fromBulkAction={false}
          assignmentTypeModal={only}
          conversationDetails={record}
          setconversationDetails={conversation.setconversationDetails}
          setConversationAssignee={async (_, assignee) => {
            // The conversation is already known here, so the first argument goes unused.
            await setConversationAssignee(conversation, assignee);
          }}
          {...lastOrder}
          setPrivateNote={() => conversation.set({ isPrivate: true })}
          resetPrivateNote={() => leaveEmptyNote(conversation)}
          enrolment={enrolment}
          setisActionsTrayOpen={close}
        />
      )}
    </PickerModal>
  );
}
