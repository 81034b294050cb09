import { createStackNavigator } from "@react-navigation/stack";
import { Fragment, type ReactElement } from "react";
import { DraftOrderModal } from "@/commerce/drafts/DraftOrderModal";
import { OrderModal } from "@/commerce/orderScreen/OrderModal";
import { RechargeWidgetModal } from "@/commerce/subscriptions/RechargeWidgetModal";
import { RetextionWidgetModal } from "@/commerce/subscriptions/RetextionWidgetModal";
import { Compose } from "@/compose/Compose";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { InboxSettings } from "@/settings/inbox/InboxSettings";
import { NotificationSettings } from "@/settings/notifications/NotificationSettings";
import { ProfileSettings } from "@/settings/profile/ProfileSettings";
import { OrganizationSettings } from "@/settings/workspaces/OrganizationSettings";
import { useAppSelector } from "@/store/hooks";
import { ShowHTMLModal } from "@/timeline/html/ShowHTMLModal";
import { FiltersModal } from "@/views/filters/FiltersModal";
import { AuthStack } from "./AuthStack";
import { InboxStack } from "./InboxStack";
import { withScreenBoundary } from "./ScreenBoundary";
import { CodePushUpdate } from "./updates/CodePushUpdate";
import { MandatoryUpdate } from "./updates/MandatoryUpdate";

const Stack = createStackNavigator<RootRoutes>();

/**
 * A card that is tapped while the screen of another still slides in hands that screen its own record. It
 * starts anew then: what the first one is yet to bring must not stand under the second.
 */
function modalLayout({ route, children }: { route: { params?: object }; children: ReactElement }) {
  const { id, orderDbId } = Object(Reflect.get(route.params ?? {}, "orderDetails"));
  return withScreenBoundary({
    children: <Fragment key={`${orderDbId ?? id}`}>{children}</Fragment>,
  });
}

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
        <Stack.Screen name="UpdateScreen" getComponent={() => MandatoryUpdate} />
        <Stack.Screen name="CodePushUpdate" getComponent={() => CodePushUpdate} />
      </Stack.Group>
      {isSignedIn && (
        <Stack.Group
          screenOptions={{ presentation: "modal", animation: "slide_from_bottom" }}
          screenLayout={modalLayout}
        >
          <Stack.Screen name="FiltersModal" getComponent={() => FiltersModal} />
          <Stack.Screen name="OrderModal" getComponent={() => OrderModal} />
          {/* The composer without a conversation; nothing in the app leads here. */}
          <Stack.Screen name="EditorModal" getComponent={() => Compose} />
          <Stack.Screen name="DraftOrderModal" getComponent={() => DraftOrderModal} />
          <Stack.Screen name="RechargeModal" getComponent={() => RechargeWidgetModal} />
          <Stack.Screen name="RetextionModal" getComponent={() => RetextionWidgetModal} />
          <Stack.Screen name="NotificationSettings" getComponent={() => NotificationSettings} />
          <Stack.Screen name="InboxSettings" getComponent={() => InboxSettings} />
          <Stack.Screen name="OrganizationSettings" getComponent={() => OrganizationSettings} />
          <Stack.Screen name="ProfileSettings" getComponent={() => ProfileSettings} />
          <Stack.Screen name="Compose" getComponent={() => Compose} />
          <Stack.Screen name="HTMLModal" getComponent={() => ShowHTMLModal} />
        </Stack.Group>
      )}
    </Stack.Navigator>
  );
}
