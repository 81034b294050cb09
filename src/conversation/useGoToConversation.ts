import { navigate, navigationRef, replace } from "@/foundation/navigation/navigationRef";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { useAppDispatch } from "@/store/hooks";

/** Opens a conversation from places that hold only its record. */
export function useGoToConversation(): (conversation?: ConversationRecord) => void {
  const dispatch = useAppDispatch();
  return (conversation) => {
    if (!conversation) return;
    dispatch(SetSelectedConversation(conversation));
    // Opened from inside another, it takes that one's place, so that screens do not pile up.
    const isInConversation = navigationRef.getCurrentRoute()?.name === "Conversation";
    (isInConversation ? replace : navigate)("Conversation");
  };
}
