/*
 * The record travels through the store and only `firstPage` through the route.
 */
import { openInHome } from "@/foundation/navigation/navigationRef";
import type { ConversationRouteParams } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { useAppDispatch } from "@/store/hooks";

/** Opens a conversation from places that hold only its record. */
export function useGoToConversation(): (
  conversation?: ConversationRecord,
  params?: Pick<ConversationRouteParams, "firstPage">,
) => void {
  const dispatch = useAppDispatch();
  return (conversation, params) => {
    if (!conversation) return;
    // The selection is dispatched before the screen is opened, so the store already holds this
    // conversation when navigation starts. Without a record neither step runs.
    dispatch(SetSelectedConversation(conversation));
    openInHome("Conversation", params);
  };
}
