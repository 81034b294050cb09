import { navigationRef, replace, returnToInbox } from "@/foundation/navigation/navigationRef";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import type { OpenConversation } from "../openConversation";
import { tellOfFailures } from "../sending/failedMessages";

/**
 * Leaves for the conversation that follows in the inbox, or for the list after the last. A change that
 * takes this one out of the inbox passes the list as it was before.
 */
export function onMoveToNextPage(
  conversation: OpenConversation,
  listed: ConversationRecord[] = conversation.getState().inbox.OPEN,
): void {
  if (!isStillThere(conversation)) return;

  tellOfFailures(conversation);
  const next = listed[listed.findIndex(({ id }) => id === conversation.id) + 1];
  if (next) {
    conversation.dispatch(SetSelectedConversation(next));
    replace("Conversation");
  } else {
    navigationRef.goBack();
  }
}

export function leaveForInbox(conversation: OpenConversation): void {
  if (!isStillThere(conversation)) return;
  tellOfFailures(conversation);
  returnToInbox();
}

/** The agent may have gone elsewhere while the change was under way. */
export const isStillThere = (conversation: OpenConversation) =>
  conversation.isInFront && navigationRef.getCurrentRoute()?.name === "Conversation";
