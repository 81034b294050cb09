import { FILL_REQUIRED_FIELDS } from "@/customer/forms/conversationForms";
import { type ConversationStatus, STATUS_TYPE_CLOSED_VALUE } from "@/foundation/constants";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { sendBotActionMessage } from "../sending/botMessages";
import { getNewStatus } from "./newStatus";
import { onMoveToNextPage } from "./nextConversation";
import { showChange, tellAndFail } from "./outcome";
import { isMissingRequiredFields } from "./requiredFields";
import { announceStatus } from "./saveChanges";

/**
 * Closes the conversation and moves on, or reopens a closed one; a quick action only ever closes. A
 * failure is told, and fails the call.
 */
export async function setConversationStatus(
  conversation: OpenConversation,
  isQuickAction = false,
): Promise<void> {
  const { conversationDetails: before, closingConversation } = conversation.get();
  const status = getNewStatus(before.status);
  const isClosing = status === STATUS_TYPE_CLOSED_VALUE;
  // A second press may also hit the screen as it slides out, and would reopen what the first closed.
  const isMeant = isQuickAction ? isClosing : conversation.isOnScreen;
  if (closingConversation || !isMeant) return;

  const listed = conversation.getState().inbox.OPEN;
  conversation.set({ closingConversation: true });
  const isSaved = await saveStatus(conversation, status)
    .catch(tellAndFail)
    .finally(() => conversation.set({ closingConversation: false }));
  if (!isSaved) {
    renderErrorToast({ description: FILL_REQUIRED_FIELDS });
    conversation.set({ showError: true });
    return;
  }

  showChange(conversation, { status });
  announceStatus(before, status);
  if (!isClosing) return;
  renderSuccessToast({ description: "Conversation closed successfully." });
  if (isQuickAction) {
    sendBotActionMessage(conversation, { actionName: "CONVERSATION_CLOSED", value: "closed" });
  }
  onMoveToNextPage(conversation, listed);
}

/** False for a close that is refused. */
async function saveStatus(conversation: OpenConversation, status: ConversationStatus) {
  const isClosing = status === STATUS_TYPE_CLOSED_VALUE;
  if (isClosing && (await isMissingRequiredFields(conversation))) return false;
  const { operatorId } = agentOf(conversation.getState());
  await Conversation.updateConversationStatus({ id: conversation.id, operatorId, status });
  return true;
}
