import { createStackNavigator } from "@react-navigation/stack";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { ProfileSettings } from "@/settings/ProfileSettings";
import { useAppSelector } from "@/store/hooks";
import { ShowHTMLModal } from "@/timeline/html/ShowHTMLModal";
import { AuthStack } from "./AuthStack";
import { InboxStack } from "./InboxStack";
import { PlaceholderModal } from "./Placeholder";
import { CodePushUpdate } from "./updates/CodePushUpdate";
import { MandatoryUpdate } from "./updates/MandatoryUpdate";

const Stack = createStackNavigator<RootRoutes>();

/** Signed out there is nothing but the sign-in; an empty token takes the whole home down at once. */
export function ApplicationNavigator() {
  const isSignedIn = useAppSelector((state) => state.auth.token !== "");
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      {isSignedIn ? (
        <Stack.Screen name="Main" component={InboxStack} />
      ) : (
        <Stack.Screen name="Auth" component={AuthStack} />
      )}
      {/* They go with the stack under them; the next one looks for updates again. */}
      <Stack.Group navigationKey={String(isSignedIn)} screenOptions={{ gestureEnabled: false }}>
        <Stack.Screen name="UpdateScreen" component={MandatoryUpdate} />
        <Stack.Screen name="CodePushUpdate" component={CodePushUpdate} />
      </Stack.Group>
      {isSignedIn && (
        <Stack.Group screenOptions={{ presentation: "modal", animation: "slide_from_bottom" }}>
          <Stack.Screen name="FiltersModal" component={PlaceholderModal} />
          <Stack.Screen name="OrderModal" component={PlaceholderModal} />
          <Stack.Screen name="EditorModal" component={PlaceholderModal} />
          <Stack.Screen name="MultiStepMacroModal" component={PlaceholderModal} />
          <Stack.Screen name="MacroModal" component={PlaceholderModal} />
          <Stack.Screen name="DraftOrderModal" component={PlaceholderModal} />
          <Stack.Screen name="RechargeModal" component={PlaceholderModal} />
          <Stack.Screen name="RetextionModal" component={PlaceholderModal} />
          <Stack.Screen name="NotificationSettings" component={PlaceholderModal} />
          <Stack.Screen name="InboxSettings" component={PlaceholderModal} />
          <Stack.Screen name="OrganizationSettings" component={PlaceholderModal} />
          <Stack.Screen name="ProfileSettings" component={ProfileSettings} />
          <Stack.Screen name="Compose" component={PlaceholderModal} />
          <Stack.Screen name="HTMLModal" getComponent={() => ShowHTMLModal} />
        </Stack.Group>
      )}
    </Stack.Navigator>
  );
}
