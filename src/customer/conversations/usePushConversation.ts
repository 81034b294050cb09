import { useNavigation } from "@react-navigation/native";
import { pushInHome } from "@/foundation/navigation/navigationRef";
import { createObservable, type ReadonlyObservable } from "@/foundation/observable";
import type { CreatorRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { countOverlays } from "@/foundation/ui/overlays/overlays";
import { Conversation } from "@/services/models/conversation";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { askForNewestMessages } from "@/store/conversations/newestMessages";
import { useAppDispatch } from "@/store/hooks";

interface Opening {
  id: string;
  isWanted: () => boolean;
}

const opening = createObservable<Opening | undefined>(undefined);

/** The conversation that is loaded to be opened, for a card that shows itself busy. */
export const openingConversation: ReadonlyObservable<Opening | undefined> = opening;

/** For when the agent turns to something else: no screen may slide over what is being typed there. */
export const callOffOpening = (): void => opening.set(undefined);

/**
 * Opens a customer's conversation over the screen that is open. It is loaded for that: the list that it
 * stands in leaves out what a reply needs to find its way.
 */
export function usePushConversation(creator: CreatorRecord, onClose?: () => void) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  return async (id: string): Promise<void> => {
    const current = opening.get();
    // An impatient press must not start it all over again.
    if (current?.id === id && current.isWanted()) return;

    const overlays = countOverlays();
    const isWanted = () => navigation.isFocused() && countOverlays() <= overlays;
    const turn = { id, isWanted };
    opening.set(turn);
    const firstPage = askForNewestMessages(id);
    const conversation = await Conversation.getConversationById(id).catch(() => null);
    // The agent may have opened another one or something else, or gone back.
    if (opening.get() !== turn) return;
    opening.set(undefined);
    if (!isWanted()) return;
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
