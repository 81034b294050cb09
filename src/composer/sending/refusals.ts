import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { showAlert } from "@/platform/alert";
import type { RootState } from "@/store/store";
import { getBlockEditorData } from "./replyWindow";

/** Whether a reply cannot reach the customer on a channel. The agent is told why. */
export function refusesChannel(
  conversation: ConversationRecord,
  channel: string | undefined,
  { conversationAttributes }: RootState,
): boolean {
  const values = conversationAttributes[conversation.id]?.attributes;
  const { shouldBlockEditor, blockEditorMessage } = getBlockEditorData(
    conversation,
    channel,
    values,
  );
  if (shouldBlockEditor) showAlert("Oops!", blockEditorMessage || GENERIC_ERROR_MESSAGE);
  return shouldBlockEditor;
}

/** For an agent who may not write to this customer. The owner can give more rights. */
export function tellNotesOnly(ownerEmail = ""): void {
  showAlert(
    "You are only authorised to leave private notes.",
    `Please contact admin ${ownerEmail} to request additional permissions.`,
  );
}
