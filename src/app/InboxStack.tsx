/*
 * Holds the session together: the hooks start its background work, the stack shows the tabs with
 * conversations and customer profiles above them, and two overlays stand beside the stack.
 * ApplicationNavigator mounts it while there is a token, so signing out unmounts all of it and
 * runs the hooks' cleanups.
 */
import { ConversationScreen } from "@/conversation/ConversationScreen";
import { CustomerProfileScreen } from "@/customer/CustomerProfileScreen";
import type { HomeRoutes } from "@/foundation/navigation/routes";
import { MediaViewer } from "@/timeline/media/MediaViewer";
import { conversationOptions, createHomeStack } from "./homeStack";
import { useHandleDeepLink } from "./links/useHandleDeepLink";
import {
  useNotificationEventHandlers,
  useNotificationFromOpenAndQuitState,
} from "./notifications/pressedNotifications";
import { OpeningDialog } from "./OpeningDialog";
import { withScreenBoundary } from "./ScreenBoundary";
import { useInitPosthogIdentity, useInitStartup, useLeftMessages, useSetFcmToken } from "./startUp";
import { TabStack } from "./TabStack";
import { useCheckCodePushUpdates, useCheckForMandatoryUpdates } from "./updates/updateChecks";
import { useWarmUp } from "./warmUp";

/**
 * On iOS this is the native stack, elsewhere the one drawn in JavaScript; conversationOptions
 * comes from the same platform file and fits that stack's options.
 */
const Stack = createHomeStack<HomeRoutes>();

/** The signed-in home. Everything that works for the session starts and ends with it. */
export function InboxStack() {
  useNotificationEventHandlers();
  useSetFcmToken();
  useCheckForMandatoryUpdates();
  useCheckCodePushUpdates();
  useInitStartup();
  useLeftMessages();
  useHandleDeepLink();
  useNotificationFromOpenAndQuitState();
  useInitPosthogIdentity();
  useWarmUp();
  // The overlays are siblings of the stack, not screens in it. OpeningDialog therefore asks for
  // the focus of "Main" in the root navigator, which is lost when a modal covers the home.
  return (
    <>
      <Stack.Navigator
        initialRouteName="Home"
        screenOptions={{ headerShown: false }}
        screenLayout={withScreenBoundary}
      >
        <Stack.Screen name="Home" component={TabStack} />
        <Stack.Screen
          name="Conversation"
          getComponent={() => ConversationScreen}
          options={conversationOptions}
        />
        <Stack.Screen
          name="CustomerProfile"
          getComponent={() => CustomerProfileScreen}
          options={conversationOptions}
        />
      </Stack.Navigator>
      <MediaViewer />
      <OpeningDialog />
    </>
  );
}
