import { NavigationContainer } from "@react-navigation/native";
import { StatusBar } from "expo-status-bar";
import { StyleSheet } from "react-native";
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

/** Everything that the screens stand in. */
export function SubApp() {
  const { NavigationTheme } = useTheme();
  const abilities = useCreateAbilityInstance();
  return (
    <GestureHandlerRootView {...notesTaps} style={styles.fill}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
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
  const route = navigationRef.getCurrentRoute()?.name;
  if (!route) return;
  recordRoute(route);
  captureScreen(route);
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
