import { useEffect, useEffectEvent } from "react";
import { useGoToConversation } from "@/customer/conversations/useGoToConversation";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { onNotificationPress, takeLaunchNotification } from "@/platform/notifications";
import { useAppDispatch } from "@/store/hooks";
import { releaseTabs } from "@/store/startup/switchWorkspace";
import type { AppStore } from "@/store/store";
import { openFromOutside } from "../openFromOutside";
import { notifiedConversation } from "./notifiedConversation";

/** Opens the conversation of each notification that is pressed, the app's own and the backend's. */
export function useNotificationEventHandlers(): void {
  const openChat = useOpenChatFromNotification();
  const onPress = useEffectEvent((data: unknown) => {
    const conversationData = notifiedConversation(data);
    if (conversationData) openChat({ conversationData });
  });
  useEffect(() => onNotificationPress((data) => onPress(data)), []);
}

let launch: ConversationRecord | undefined;

/**
 * For an agent who is signed in, before the first drawing: without a launching notification the tabs are in it.
 */
export function lookForLaunch({ getState, dispatch }: AppStore): void {
  if (!getState().auth.token) return;
  launch = launchConversation();
  if (!launch) dispatch(releaseTabs());
}

/** The tabs wait for this: it ends the loader, at once or behind the launching notification's conversation. */
export function useNotificationFromOpenAndQuitState(): void {
  const dispatch = useAppDispatch();
  const openChat = useOpenChatFromNotification();
  const checkLaunch = useEffectEvent(() => {
    const conversationData = launch ?? launchConversation();
    launch = undefined;
    if (conversationData) openChat({ conversationData });
    else dispatch(releaseTabs());
  });
  useEffect(() => checkLaunch(), []);
}

function useOpenChatFromNotification() {
  const goToConversation = useGoToConversation();
  return ({ conversationData }: { conversationData: ConversationRecord }) => {
    const destination = { tenantId: conversationData.tenantId, load: async () => conversationData };
    return openFromOutside(async () => destination, goToConversation);
  };
}

function launchConversation(): ConversationRecord | undefined {
  try {
    return notifiedConversation(takeLaunchNotification());
  } catch {
    return undefined;
  }
}
