import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast, showToast } from "@/foundation/toasts";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { showAlert } from "@/platform/alert";
import { currentCreator } from "@/store/properties/creator";
import { agentRecord } from "@/store/session/agent";
import { repeatFailedLoads } from "@/store/startup/startup";
import type { RootState, StoreApi } from "@/store/store";
import { isAddressedChannel, isForwardChannel, NOTE_CHANNEL } from "../channels";
import type { ComposerFields } from "../composerFields";
import type { ComposerHost } from "../composerHost";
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

/**
 * A reply goes to those, too, who had a copy of the last message. Until the messages are there nobody
 * knows them, and a reply without them would take them out of all that follow. Yields whether it stays.
 */
export async function lacksCopies(
  { currentChannel, isNewConversation, lastMessageEmails }: ComposerHost,
  { cc }: Pick<ComposerFields, "cc">,
): Promise<boolean> {
  const isReply = isAddressedChannel(currentChannel) && !isForwardChannel(currentChannel);
  if (!isReply || isNewConversation || lastMessageEmails || cc.length) return false;
  return new Promise((resolve) =>
    showAlert(
      "Somebody may miss this mail",
      "The messages are not loaded, so nobody knows who had a copy of them. This one would go to the customer alone.",
      [
        { text: "Cancel", style: "cancel", onPress: () => resolve(true) },
        { text: "Send anyway", onPress: () => resolve(false) },
      ],
    ),
  );
}
