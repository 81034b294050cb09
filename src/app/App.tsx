import { useEffect, useState } from "react";
import { Provider } from "react-redux";
import { loadFonts } from "@/foundation/theme/fonts";
import { persistor, store } from "@/store/store";
import { ReportingBoundary } from "./ReportingBoundary";
import { SubApp } from "./SubApp";

/** Draws nothing until the stored state is back: a signed-in agent never sees the sign-in screen. */
export function App() {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    const fonts = loadFonts().catch((failure) => console.warn("Fonts are missing", failure));
    Promise.all([persistor.restoring, fonts]).then(() => setReady(true));
  }, []);
  return (
    <ReportingBoundary>
      <Provider store={store}>{isReady && <SubApp />}</Provider>
    </ReportingBoundary>
  );
}
