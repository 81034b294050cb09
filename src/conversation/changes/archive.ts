import { triggerHapticFeedback } from "@/foundation/constants";
import type { OpenConversation } from "../openConversation";
import { onMoveToNextPage } from "./nextConversation";
import { showChange, tellAndFail } from "./outcome";
import { saveArchived } from "./saveChanges";

/** Archives the conversation and moves on, or takes an archived one back. A failure is told, and fails the call. */
export async function toggleArchived(conversation: OpenConversation): Promise<void> {
  const { conversationDetails: before, isArchiving } = conversation.get();
  // A second press may also hit the sheet as it fades, and would take back what the first did.
  if (isArchiving || !conversation.isOnScreen) return;

  const isArchived = !before.isArchived;
  const listed = conversation.getState().inbox.OPEN;
  conversation.set({ isArchiving: true });
  await saveArchived(before, isArchived)
    .catch(tellAndFail)
    .finally(() => conversation.set({ isArchiving: false }));
  triggerHapticFeedback();
  showChange(conversation, { isArchived });
  if (isArchived) onMoveToNextPage(conversation, listed);
}
