import { AppState } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { getSession } from "@/foundation/storeAccess";
import { showNotification } from "@/platform/notifications";
import type { Notice } from "./notices";

/**
 * Gives what shows a notification that opens a conversation. Only an open app shows its own: in the
 * background the backend's pushes tell the same.
 */
export function useDisplayNotification() {
  return displayNotification;
}

async function displayNotification(notice: Notice, conversation: ConversationRecord) {
  if (AppState.currentState !== "active") return;
  const record = { ...conversation, tenantId: getSession()?.tenantId };
  try {
    await showNotification({
      ...notice,
      data: { conversationData: JSON.stringify(record) },
      threadId: conversation.id,
    });
  } catch (failure) {
    console.log("No notification", failure);
  }
}
