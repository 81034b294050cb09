import { useEffect, useState } from "react";
import { useStore } from "react-redux";
import { MESSAGE_FROM_CUSTOMER } from "@/foundation/constants";
import { useLiveEvents } from "@/store/live/liveEvents";
import type { RootState } from "@/store/store";

const SETTLE_MS = 1000;
const CLEAR_MS = 25_000;

/** What stands in the customer's message box, once the fingers have rested for a moment. */
export function useCustomerTyping(conversationId: string) {
  const store = useStore<RootState>();
  const [text, setText] = useState("");
  // Each message that the customer sends empties the box.
  const [lastSent, setLastSent] = useState("");
  useLiveEvents({
    conversation_new_message_added: (message) => {
      if (message.conversationId !== conversationId) return;
      if (message.senderType !== MESSAGE_FROM_CUSTOMER) return;
      setText("");
      setLastSent(message.id);
    },
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what still waits was typed before that message
  useEffect(() => {
    // The last event from before may be hours old.
    let seen = store.getState().customerTyping.currentEvent;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // Not a selector: of two customers who type within one drawing it would see only the second.
    const unsubscribe = store.subscribe(() => {
      const event = store.getState().customerTyping.currentEvent;
      if (event === seen || event?.conversationId !== conversationId) return;
      seen = event;
      clearTimeout(timer);
      timer = setTimeout(() => {
        setText(event.text ?? "");
        timer = setTimeout(() => setText(""), CLEAR_MS);
      }, SETTLE_MS);
    });
    return () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }, [store, conversationId, lastSent]);
  return { isTyping: text !== "", text };
}
