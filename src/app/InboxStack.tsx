import { ConversationScreen } from "@/conversation/ConversationScreen";
import type { HomeRoutes } from "@/foundation/navigation/routes";
import { createHomeStack } from "./homeStack";
import { PlaceholderModal } from "./Placeholder";
import { useInitStartup, useNotificationFromOpenAndQuitState } from "./startUp";
import { TabStack } from "./TabStack";
import { useSocketsConnections } from "./useSocketsConnections";

const Stack = createHomeStack<HomeRoutes>();

/** The signed-in home. Everything that works for the session starts and ends with it. */
export function InboxStack() {
  useInitStartup();
  useSocketsConnections();
  useNotificationFromOpenAndQuitState();
  return (
    <Stack.Navigator initialRouteName="Home" screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Home" component={TabStack} />
      <Stack.Screen name="Conversation" getComponent={() => ConversationScreen} />
      <Stack.Screen name="CustomerProfile" component={PlaceholderModal} />
    </Stack.Navigator>
  );
}
