import { useEffect, useEffectEvent } from "react";
import { useGoToConversation } from "@/customer/conversations/useGoToConversation";
import { onNotificationPress, takeLaunchNotification } from "@/platform/notifications";
import { Conversation } from "@/services/models/conversation";
import { useAppDispatch } from "@/store/hooks";
import { releaseTabs } from "@/store/startup/switchWorkspace";
import type { AppStore } from "@/store/store";
import { type Destination, openFromOutside } from "../openFromOutside";
import { notifiedConversation } from "./notifiedConversation";

/** Opens the conversation of each notification that is pressed, the app's own and the backend's. */
export function useNotificationEventHandlers(): void {
  const openChat = useOpenChatFromNotification();
  const onPress = useEffectEvent((data: unknown) => {
    const destination = destinationOf(data);
    if (destination) openChat(destination);
  });
  useEffect(() => onNotificationPress((data) => onPress(data)), []);
}

let launch: Destination | undefined;

/**
 * For an agent who is signed in, before the first drawing: the tabs are in it, unless a launching notification
 * leads to another workspace, and its conversation is on its way meanwhile.
 */
export function lookForLaunch({ getState, dispatch }: AppStore): void {
  const { token } = getState().auth;
  if (!token) return;
  launch = launchDestination();
  if (launch?.tenantId && launch.tenantId !== token.tenantId) return;
  dispatch(releaseTabs());
  launch?.load().catch(() => {});
}

/** The tabs wait for this: it ends the loader, at once or in the workspace of the launching notification. */
export function useNotificationFromOpenAndQuitState(): void {
  const dispatch = useAppDispatch();
  const openChat = useOpenChatFromNotification();
  const checkLaunch = useEffectEvent(() => {
    const destination = launch ?? launchDestination();
    launch = undefined;
    if (destination) openChat(destination);
    else dispatch(releaseTabs());
  });
  useEffect(() => checkLaunch(), []);
}

function useOpenChatFromNotification() {
  const goToConversation = useGoToConversation();
  return (destination: Destination) => openFromOutside(async () => destination, goToConversation);
}

function launchDestination(): Destination | undefined {
  try {
    return destinationOf(takeLaunchNotification());
  } catch {
    return undefined;
  }
}

function destinationOf(data: unknown): Destination | undefined {
  const notified = notifiedConversation(data);
  if (!notified) return undefined;
  let asked: ReturnType<Destination["load"]> | undefined;
  const load = () => {
    asked ??= Conversation.getsingleConversationsByIdV2(notified.id);
    return asked;
  };
  return { ...notified, load };
}
