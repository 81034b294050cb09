import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast, showToast } from "@/foundation/toasts";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { showAlert } from "@/platform/alert";
import { currentCreator } from "@/store/properties/creator";
import { agentRecord } from "@/store/session/agent";
import { repeatFailedLoads } from "@/store/startup/startup";
import type { RootState, StoreApi } from "@/store/store";
import { NOTE_CHANNEL } from "../channels";
import { getBlockEditorData } from "./replyWindow";
import { untilSent } from "./untilSent";

const RIGHTS_NOT_LOADED = "Your permissions could not be loaded yet. Please try again in a moment.";

/** Whether a reply cannot reach the customer on a channel. The agent is told why. */
export function refusesChannel(
  conversation: ConversationRecord,
  channel: string | undefined,
  state: RootState,
): boolean {
  // A note reaches colleagues only.
  if (channel === NOTE_CHANNEL) return false;
  const creator = currentCreator(conversation, state);
  const { shouldBlockEditor, blockEditorMessage } = getBlockEditorData(conversation, channel, {
    creator,
  });
  if (shouldBlockEditor) showAlert("Oops!", blockEditorMessage || GENERIC_ERROR_MESSAGE);
  return shouldBlockEditor;
}

/** For a text with a token that has no value. Those that have not come are asked for again. Gives the toast. */
export function tellMissingProperties(areUnseen: boolean): number {
  if (areUnseen) retryFailedWidgets();
  return showToast({
    status: "error",
    title: "Missing Properties",
    description: areUnseen
      ? "Properties highlighted in red could not be loaded yet. Please try again in a moment."
      : "Properties highlighted in red are not available. You can either remove it or add the property in user profile",
  });
}

/** For an agent who may not write to this customer. The owner can give more rights. */
export function tellNotesOnly({ dispatch, getState }: StoreApi, ownerEmail = ""): void {
  if (!agentRecord(getState())) {
    // Nobody knows yet what the agent may do.
    void dispatch(repeatFailedLoads());
    untilSent(renderErrorToast({ description: RIGHTS_NOT_LOADED }));
    return;
  }
  showAlert(
    "You are only authorised to leave private notes.",
    `Please contact admin ${ownerEmail} to request additional permissions.`,
  );
}
