import { FILL_REQUIRED_FIELDS } from "@/customer/forms/conversationForms";
import { STATUS_TYPE_CLOSED_VALUE } from "@/foundation/constants";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { sendBotActionMessage } from "../sending/botMessages";
import { getNewStatus } from "./newStatus";
import { onMoveToNextPage } from "./nextConversation";
import { showChange, tellOf } from "./outcome";
import { isMissingRequiredFields } from "./requiredFields";
import { saveStatus } from "./saveChanges";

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
  const save = async () => {
    if (isClosing && (await isMissingRequiredFields(before, conversation))) return undefined;
    return saveStatus(before, status, agentOf(conversation.getState()));
  };
  const saved = await save()
    .catch(tellOf(`The conversation could not be ${isClosing ? "closed" : "reopened"}.`))
    .finally(() => conversation.set({ closingConversation: false }));
  if (!saved) {
    renderErrorToast({ description: FILL_REQUIRED_FIELDS });
    conversation.set({ showError: true });
    return;
  }

  showChange(conversation, { status: saved });
  // Also where the customer has just written: the agent stays to read that.
  if (saved !== STATUS_TYPE_CLOSED_VALUE) return;
  renderSuccessToast({ description: "Conversation closed successfully." });
  if (isQuickAction) {
    sendBotActionMessage(conversation, { actionName: "CONVERSATION_CLOSED", value: "closed" });
  }
  onMoveToNextPage(conversation, listed);
}
