/*
 * Changes the priority of an open conversation: the service is asked first, and showChange puts
 * the new value on screen and in the lists once it has accepted. The flag isChangingPriority in
 * the conversation's state spans the whole save, so that overlapping calls end early.
 */
import { CONVERSATION_HIGH_PRIORITY, CONVERSATION_LOW_PRIORITY } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { showChange } from "./outcome";
import { savePriority } from "./saveChanges";

export type PriorityOutcome = "ALREADY_SAME" | "CHANGED" | "ERROR";

/**
 * Takes the priority in any case, and never fails. Yields nothing for a conversation that has none,
 * and for a second press.
 */
export async function setConversationPriority(
  conversation: OpenConversation,
  wanted: string,
): Promise<PriorityOutcome | undefined> {
  const { conversationDetails, isChangingPriority } = conversation.get();
  if (!conversationDetails.priority || isChangingPriority) return undefined;
  // Whatever is not the low value counts as high, so an unknown word raises the priority.
  const isLow = wanted.toUpperCase() === CONVERSATION_LOW_PRIORITY;
  const priority = isLow ? CONVERSATION_LOW_PRIORITY : CONVERSATION_HIGH_PRIORITY;
  if (conversationDetails.priority.toUpperCase() === priority) return "ALREADY_SAME";

  // Set before the first await: a second press cannot slip in between the check and the flag.
  conversation.set({ isChangingPriority: true });
  try {
    await savePriority(conversationDetails, priority, agentOf(conversation.getState()));
    showChange(conversation, { priority });
    return "CHANGED";
  } catch {
    renderErrorToast({ description: "The priority could not be changed." });
    return "ERROR";
  } finally {
    conversation.set({ isChangingPriority: false });
  }
}
