import type { Store } from "@reduxjs/toolkit";
import { dropMacroSearch } from "@/composer/inserts/dropMacroSearch";
import { base64 } from "@/foundation/base64";
import { navigationRef } from "@/foundation/navigation/navigationRef";
import type { MacroRecord } from "@/foundation/records/macro";
import { renderErrorToast, showToast } from "@/foundation/toasts";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import { isAnswerLost } from "@/services/http/transport";
import { unanswered } from "@/services/http/unanswered";
import { Conversation } from "@/services/models/conversation";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { agentOf } from "@/store/session/agent";
import type { RootState } from "@/store/store";
import { type OpenConversation, screensOf } from "../openConversation";
import { tellOfFailures } from "../sending/failedMessages";
import { isStillThere } from "./nextConversation";
import { changeLists } from "./outcome";

const CHANGES = ["enrol", "unenrol"] as const;
type Change = (typeof CHANGES)[number];

/** By conversation, since a request outlives the picker and the screen that it came from. */
const taskOf = (change: Change, id: string) => `${change} the customer of ${id}`;

export const runningChange = (tasks: ReadonlySet<string>, id: string): Change | undefined =>
  CHANGES.find((change) => tasks.has(taskOf(change, id)));

/** Stands for the id of the sequence, which only the next load of a list brings. */
const JUST_ENROLLED = "just-enrolled";

/** Enrols the customer in the steps of a macro and leaves the conversation. True where it has. */
export async function startMultiStepMacro(
  conversation: OpenConversation,
  macro: MacroRecord,
  store: Store<RootState>,
): Promise<boolean> {
  const { id } = conversation;
  // A second press may also hit the screen as it slides out.
  if (!conversation.isOnScreen) return false;
  return runAlone(id, "enrol", async () => {
    const { creator } = conversation.get().conversationDetails;
    // A merge takes the conversation's id away, and a sign-in at the shop the customer's.
    const notes = [id, creator?.id ?? id].map((known) => taskOf("enrol", known));
    const note = (isLost: unknown) =>
      Promise.all(notes.map((task) => unanswered.set(task, isLost || undefined)));
    const wasLost = (await Promise.all(notes.map(unanswered.get))).some(Boolean);
    if (wasLost && !(await wantsToSendAgain())) return false;
    await note(true);
    await Conversation.enrollSeq({
      conversationId: id,
      enrolledBy: agentOf(conversation.getState()).operatorId,
      sequenceData: base64.btoa(encodeURIComponent(JSON.stringify(macro))),
      newEncodingFormat: true,
    }).catch(async (failure) => {
      if (!isAnswerLost(failure)) await note(wasLost);
      throw failure;
    });
    await note(false);
    markInLists(conversation, JUST_ENROLLED);
    tellSuccess("Customer enrolled in macro.");
    await leave(id, store);
    return true;
  });
}

/** Takes the customer out of the steps that they are in. */
export async function unenroll(conversation: OpenConversation): Promise<void> {
  await runAlone(conversation.id, "unenrol", async () => {
    await Conversation.unEnrollSeq({
      unEnrolledBy: agentOf(conversation.getState()).operatorId,
      customerId: conversation.get().conversationDetails.creator?.id ?? "",
    });
    const { enrolledSeqId: _, ...creator } = conversation.get().conversationDetails.creator ?? {};
    conversation.patch({ creator });
    markInLists(conversation, undefined);
    tellSuccess("Customer unenrolled.");
    return true;
  });
}

/** No event tells of an enrolment or of its end, and any of the customer's rows may be opened next. */
function markInLists(conversation: OpenConversation, enrolledSeqId: string | undefined): void {
  const customerId = conversation.get().conversationDetails.creator?.id;
  if (!customerId) return;
  changeLists(conversation, (conversations) => {
    for (const listed of Object.values(conversations)) {
      if (listed.creator?.id === customerId) listed.creator = { ...listed.creator, enrolledSeqId };
    }
  });
}

/** False while another change runs, and after a failure, which is told. */
async function runAlone(id: string, change: Change, task: () => Promise<boolean>) {
  if (runningChange(runningTasks.get(), id)) return false;
  const isDone = await unlessRunning(taskOf(change, id), task).catch(() => renderErrorToast());
  return isDone === true;
}

const tellSuccess = (description: string) =>
  showToast({ status: "success", title: "Success", description });

/** The service gives no way to find an enrolment again, so the agent has to look. */
const wantsToSendAgain = () =>
  new Promise<boolean>((resolve) =>
    showAlert(
      "The macro may have been sent",
      "The last attempt got no answer. If a conversation with the customer shows its first message, sending again gives it to them twice.",
      [
        { text: "Cancel", style: "cancel", onPress: () => resolve(false) },
        { text: "Send again", onPress: () => resolve(true) },
      ],
    ),
  );

/** The agent may have left meanwhile, and come back on a new screen. */
async function leave(id: string, store: Store<RootState>): Promise<void> {
  const screen = screensOf(id).find(isStillThere);
  if (!screen) return;
  if (screen.get().activeActionType === "macro") await dropMacroSearch(store, id);
  if (!isStillThere(screen)) return;
  tellOfFailures(screen);
  // Or the composer would take the keyboard back from the picker.
  screen.dispatch(blurEditorAction());
  screen.set({ activeActionType: undefined });
  navigationRef.goBack();
}
