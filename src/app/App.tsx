import { startTransition, useEffect, useState } from "react";
import { AppState } from "react-native";
import { Provider } from "react-redux";
import { POSTHOG_API_KEY, POSTHOG_OPTIONS } from "@/foundation/constants";
import { setting } from "@/foundation/settings";
import { loadFonts } from "@/foundation/theme/fonts";
import { askForFirstPage } from "@/inbox/list/firstPage";
import { startAnalytics } from "@/platform/analytics";
import { startCrashReports } from "@/platform/crashReports";
import { keepLiveEvents } from "@/store/live/connection";
import { persistor, store } from "@/store/store";
import { installExceptionHandlers } from "./exceptions";
import { lookForLaunch } from "./notifications/pressedNotifications";
import { ReportingBoundary } from "./ReportingBoundary";
import { SubApp } from "./SubApp";

startCrashReports({
  dsn: setting("EXPO_PUBLIC_SENTRY_DSN"),
  release: setting("EXPO_PUBLIC_RELEASE"),
});
installExceptionHandlers();
startAnalytics(POSTHOG_API_KEY, POSTHOG_OPTIONS);

/** Draws nothing until the stored state is back: a signed-in agent never sees the sign-in screen. */
export function App() {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    let disconnect = () => {};
    persistor.restoring.then(() => {
      // On their way while the screens are drawn. The connection comes first: between the two no message
      // may get lost.
      disconnect = keepLiveEvents(store);
      askForFirstPage(store);
      lookForLaunch(store);
      startTransition(() => setReady(true));
    });
    // The first screen does not wait for them.
    loadFonts().catch((failure) => console.warn("The fonts are missing", failure));

    // A phone may end an app in the background at any moment.
    const leaving = AppState.addEventListener("change", () => persistor.flush());
    // There its timers stand still, and the editor may yet report the last key.
    const stopWriting = store.subscribe(() => {
      if (AppState.currentState === "background") persistor.flush();
    });
    return () => {
      leaving.remove();
      stopWriting();
      disconnect();
    };
  }, []);
  return (
    <ReportingBoundary>
      <Provider store={store}>{isReady && <SubApp />}</Provider>
    </ReportingBoundary>
  );
}
