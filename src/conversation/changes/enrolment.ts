import type { Store } from "@reduxjs/toolkit";
import { dropMacroSearch } from "@/composer/inserts/dropMacroSearch";
import { base64 } from "@/foundation/base64";
import { navigationRef } from "@/foundation/navigation/navigationRef";
import { createObservable, type ReadonlyObservable } from "@/foundation/observable";
import type { MacroRecord } from "@/foundation/records/macro";
import { renderErrorToast, showToast } from "@/foundation/toasts";
import { showAlert } from "@/platform/alert";
import { RequestFailure } from "@/services/http/transport";
import { Conversation } from "@/services/models/conversation";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { agentOf } from "@/store/session/agent";
import type { RootState } from "@/store/store";
import { type OpenConversation, screensOf } from "../openConversation";
import { tellOfFailures } from "../sending/failedMessages";
import { isStillThere } from "./nextConversation";
import { showChange } from "./outcome";

type Change = "enrol" | "unenrol";
type Running = Record<string, Change | undefined>;

const running = createObservable<Running>({});

/** By conversation, since a request outlives the picker and the screen that it came from. */
export const runningEnrolments: ReadonlyObservable<Running> = running;

/** The conversations whose last enrolment the service may have carried out without saying so. */
const unanswered = new Set<string>();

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
    if (unanswered.has(id) && !(await wantsToSendAgain())) return false;
    await Conversation.enrollSeq({
      conversationId: id,
      enrolledBy: agentOf(conversation.getState()).operatorId,
      sequenceData: base64.btoa(encodeURIComponent(JSON.stringify(macro))),
      newEncodingFormat: true,
    }).catch((failure) => {
      if (isAnswerLost(failure)) unanswered.add(id);
      throw failure;
    });
    unanswered.delete(id);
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
    showChange(conversation, { creator });
    tellSuccess("Customer unenrolled.");
    return true;
  });
}

/** False while another change runs, and after a failure, which is told. */
async function runAlone(id: string, change: Change, task: () => Promise<boolean>) {
  if (running.get()[id]) return false;
  running.set({ ...running.get(), [id]: change });
  try {
    return await task();
  } catch {
    renderErrorToast();
    return false;
  } finally {
    const { [id]: _, ...others } = running.get();
    running.set(others);
  }
}

const tellSuccess = (description: string) =>
  showToast({ status: "success", title: "Success", description });

/** With 502 and 504 a gateway says that it has got none either. */
const isAnswerLost = (failure: unknown) =>
  failure instanceof RequestFailure && [undefined, 502, 504].includes(failure.response?.status);

/** The service gives no way to find an enrolment again, so the agent has to look. */
const wantsToSendAgain = () =>
  new Promise<boolean>((resolve) =>
    showAlert(
      "The macro may have been sent",
      "The last attempt got no answer. If the conversation shows its first message, sending again gives it to the customer twice.",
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
