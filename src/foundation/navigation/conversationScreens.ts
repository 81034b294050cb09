import { useRoute } from "@react-navigation/native";
import { useEffect } from "react";
import { closeInHome } from "./navigationRef";

/** What each open screen of a conversation shows, by the key of its route. */
const shown = new Map<string, string>();

/** Closes the screens of conversations, also those that others cover. */
export function closeConversations(ids: string[], exceptKey?: string): void {
  closeInHome((key) => {
    const id = shown.get(key);
    return key !== exceptKey && id !== undefined && ids.includes(id);
  });
}

/** A conversation has one screen, the newest: a second composer would overwrite its draft. */
export function useOnlyScreenOf(conversationId: string): void {
  const { key } = useRoute();
  useEffect(() => {
    closeConversations([conversationId], key);
    shown.set(key, conversationId);
    return () => {
      shown.delete(key);
    };
  }, [key, conversationId]);
}
