/*
 * Shows a searchable list of assignees and hands the picked id to one of two flows. For selected
 * conversations the id goes straight to the host, which also does the closing. For one
 * conversation, AssignConversation waits for the host's promise under a loader and closes the
 * picker only when that is fulfilled. Both draw the same AssigneePicker, which keeps the query and
 * its matches as one state and works them out anew on typing or when the store's assignees change.
 */
import { useEffect, useRef, useState } from "react";
import { triggerHapticFeedback } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { Portrait } from "@/foundation/ui/avatars/Portrait";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { unlessRunning } from "@/foundation/unlessRunning";
import { useAppSelector } from "@/store/hooks";
import { agentsLoad } from "@/store/session/authSlice";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { assigneeChoices, findChoices } from "./assigneeChoices";
import { PickerPanel } from "./PickerPanel";
import { PickerRow } from "./PickerRow";

interface ForOneConversation {
  /**
   * Absent counts as false: AssignModal takes the single flow for both.
   */
  fromBulkAction?: false;
  conversationDetails: ConversationRecord;
  /** Rejects where the conversation could not be assigned: the picker then stays open. */
  setConversationAssignee: (conversation: ConversationRecord, assigneeId: string) => Promise<void>;
  isActionsTrayOpen?: boolean;
  setisActionsTrayOpen: (isOpen: boolean) => void;
}

interface ForSelectedConversations {
  fromBulkAction: true;
  /**
   * Its result is not awaited and the picker does not close after it: that is left to the host.
   */
  onSaveAssigneeBulk: (assigneeId: string) => void;
  closeActionModals: () => void;
}

/** "users" or "teams" leaves out the others. */
type Kind = { assignmentTypeModal?: string };

export type AssignModalProps = (ForOneConversation | ForSelectedConversations) & Kind;

/** Picks an agent or a team, for one conversation or for all that are selected. */
export function AssignModal(props: AssignModalProps) {
  if (!props.fromBulkAction) return <AssignConversation {...props} />;
  return (
    <AssigneePicker
      assignmentTypeModal={props.assignmentTypeModal}
      onPick={props.onSaveAssigneeBulk}
      onClose={props.closeActionModals}
    />
  );
}

function AssignConversation({
  assignmentTypeModal,
  conversationDetails,
  setConversationAssignee,
  isActionsTrayOpen,
  setisActionsTrayOpen,
}: ForOneConversation & Kind) {
  const [isAssigning, setAssigning] = useState(false);
  // Turned true in the effect and not at the start: React may run the cleanup and the effect again
  // on the same component, and the ref must then be true once more.
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  // The key holds the conversation's id, so a pick for another conversation does not count as the
  // same task.
  const assign = (assigneeId: string) =>
    unlessRunning(`pick an assignee for ${conversationDetails.id}`, async () => {
      setAssigning(true);
      try {
        await setConversationAssignee(conversationDetails, assigneeId);
        triggerHapticFeedback();
        // The host may have closed the picker already and opened it for another conversation.
        if (isShown.current) setisActionsTrayOpen(false);
      } catch {
        // Whoever assigns says what went wrong.
      }
      // Reached after success and failure alike, since the catch swallows the rejection; otherwise
      // the loader would stay.
      setAssigning(false);
    });
  return (
    <>
      <AssigneePicker
        assignmentTypeModal={assignmentTypeModal}
        currentAssignee={conversationDetails.assignee}
        isOpen={isActionsTrayOpen}
        onPick={assign}
        onClose={() => setisActionsTrayOpen(false)}
      />
      <VMLoader isLoading={isAssigning} setisLoading={setAssigning} />
    </>
  );
}

interface AssigneePickerProps extends Kind {
  /**
   * Absent for a bulk choice: no row is then marked, and each can be pressed.
   */
  currentAssignee?: string;
  isOpen?: boolean;
  onPick: (assigneeId: string) => void;
  onClose: () => void;
}

function AssigneePicker({
  assignmentTypeModal,
  currentAssignee,
  isOpen,
  onPick,
  onClose,
}: AssigneePickerProps) {
  // The fallback {} is made in find: in the selector it would be a new object each time, and so a
  // change at each store update.
  const agent = useAppSelector(({ auth }) => auth.token || undefined);
  const find = (query: string) => ({
    query,
    choices: findChoices(assigneeChoices(agent ?? {}, assignmentTypeModal, currentAssignee), query),
  });
  // Kept from one search to the next: no row moves under the thumb when a colleague assigns.
  const [{ query, choices }, setFound] = useState(() => find(""));
  const load = useStartupLoad(agentsLoad);
  // Assignees that arrive after the picker has opened get in here, filtered by the text already
  // typed.
  useOnChange(
    useAppSelector(({ auth }) => auth.assignees),
    () => setFound(find(query)),
  );
  return (
    <PickerPanel
      title="Assign"
      onClose={onClose}
      isOpen={isOpen}
      query={query}
      setQuery={(text) => setFound(find(text))}
    >
      <PickerList
        items={choices}
        keyOf={({ value }) => value}
        query={query}
        load={load}
        renderRow={({ value, label }) => (
          <PickerRow
            role="radio"
            label={label}
            isChosen={value === currentAssignee}
            onPress={value === currentAssignee ? undefined : () => onPick(value)}
          >
            <Portrait id={value} label={label} />
          </PickerRow>
        )}
      />
    </PickerPanel>
  );
}
