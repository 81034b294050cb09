import { AppState } from "react-native";
import type { ToastRequest } from "@/foundation/toasts";
import { conversationInFront } from "./onScreen";
import type { OpenConversation } from "./openConversation";

/** The screen of a conversation, where the agent sees it now. */
export function inFront(id: string): OpenConversation | undefined {
  const screen = conversationInFront();
  return screen?.id === id ? screen : undefined;
}

/** The agent is busy with the next customer by now. */
const TOLD_FOR_MS = 8000;

/**
 * Tells of a conversation that the agent may have left. In their pocket a toast would be over before
 * anybody has seen it.
 */
export function tellElsewhere(render: (toast: ToastRequest) => void, description: string): void {
  const show = () => render({ description, duration: TOLD_FOR_MS });
  if (AppState.currentState !== "background") {
    show();
    return;
  }
  const waiting = AppState.addEventListener("change", (state) => {
    if (state !== "active") return;
    waiting.remove();
    show();
  });
}
