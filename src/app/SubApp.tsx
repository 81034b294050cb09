/*
 * Wraps the navigator in what its screens rely on: gestures, safe areas, navigation, analytics,
 * abilities and popovers. The order of nesting matters, as each layer can use only the contexts
 * around it. Every change of route is passed on to the crash reports and to analytics by name.
 */
import { NavigationContainer } from "@react-navigation/native";
import { StatusBar } from "expo-status-bar";
import { Dimensions, StyleSheet } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import { initialWindowMetrics, SafeAreaProvider } from "react-native-safe-area-context";
import { navigationRef } from "@/foundation/navigation/navigationRef";
import { useTheme } from "@/foundation/theme/useTheme";
import { PopoverHost } from "@/foundation/ui/overlays/Popover";
import { notesTaps, TapShield } from "@/foundation/ui/overlays/TapShield";
import { ToastHost } from "@/foundation/ui/toasts/ToastHost";
import { AnalyticsProvider, captureScreen } from "@/platform/analytics";
import { recordRoute } from "@/platform/crashReports";
import { AbilityContext } from "@/services/abilities/AbilityContext";
import { useCreateAbilityInstance } from "@/services/abilities/useAbilities";
import { ApplicationNavigator } from "./ApplicationNavigator";

/**
 * Measured once, when the module loads, and used only where the platform gives no initial metrics.
 */
const { width, height } = Dimensions.get("window");

/** A browser names its insets only once something is drawn; the screens need not wait for that. */
const firstMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, width, height },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/** Everything that the screens stand in. */
export function SubApp() {
  const { NavigationTheme } = useTheme();
  // Created above the navigator, so that all screens share one instance.
  const abilities = useCreateAbilityInstance();
  // Toasts and the tap shield come after the navigation container and thus lie above the screens,
  // modals included. Being outside it, they cannot use the navigation hooks. onReady is needed
  // beside onStateChange, which does not fire for the first route.
  return (
    <GestureHandlerRootView {...notesTaps} style={styles.fill}>
      <SafeAreaProvider initialMetrics={firstMetrics}>
        <NavigationContainer
          ref={navigationRef}
          theme={NavigationTheme}
          documentTitle={{ formatter: () => "Velmarion" }}
          onReady={reportRoute}
          onStateChange={reportRoute}
        >
          <AnalyticsProvider>
            <StatusBar style="dark" />
            <AbilityContext value={abilities}>
              <PopoverHost>
                <ApplicationNavigator />
              </PopoverHost>
            </AbilityContext>
          </AnalyticsProvider>
        </NavigationContainer>
        <ToastHost />
        <TapShield />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

/** Names alone: the parameters of a route may hold a password. */
function reportRoute() {
  // Gives the innermost focused route: within the Search tab "ConversationSearch", not "Search".
  // It is undefined as long as no navigator is mounted.
  const route = navigationRef.getCurrentRoute()?.name;
  if (!route) return;
  recordRoute(route);
  captureScreen(route);
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
