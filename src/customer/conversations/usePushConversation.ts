import { useNavigation } from "@react-navigation/native";
import { pushInHome } from "@/foundation/navigation/navigationRef";
import { createTurns } from "@/foundation/newestRequest";
import type { CreatorRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { requestHistoryPage } from "@/services/models/messageHistory";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { useAppDispatch } from "@/store/hooks";

const startTurn = createTurns();

/**
 * Opens a customer's conversation over the screen that is open. It is loaded for that: the list that it
 * stands in leaves out what a reply needs to find its way.
 */
export function usePushConversation(creator: CreatorRecord, onClose?: () => void) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  return async (id: string): Promise<void> => {
    const isNewest = startTurn();
    const firstPage = requestHistoryPage(id);
    // Its failure is the screen's to tell.
    firstPage.catch(() => {});
    const conversation = await Conversation.getConversationById(id).catch(() => null);
    // The agent may have opened another one or gone back.
    if (!isNewest() || !navigation.isFocused()) return;
    if (!conversation) {
      renderErrorToast();
      return;
    }
    onClose?.();
    dispatch(
      SetSelectedConversation({ ...conversation, creator: conversation.creator ?? creator }),
    );
    pushInHome("Conversation", { firstPage });
  };
}
