import { type ReactNode, useEffect, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";

/** The phones count two taps within 300 ms as one double tap. */
const DEAF_MS = 350;

interface DoubleTapGuardProps {
  /** Another value says that the controls have appeared again. With one, they hear at once the first time. */
  appearance?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** For controls that act at once and appear under the finger: they miss the second half of a double tap. */
export function DoubleTapGuard({ appearance, style, children }: DoubleTapGuardProps) {
  const [hearing, setHearing] = useState<{ appearance?: boolean } | undefined>(
    appearance === undefined ? undefined : { appearance },
  );
  useEffect(() => {
    const timer = setTimeout(() => setHearing({ appearance }), DEAF_MS);
    return () => clearTimeout(timer);
  }, [appearance]);
  const isDeaf = !hearing || hearing.appearance !== appearance;
  return (
    <View pointerEvents={isDeaf ? "box-only" : "auto"} style={style}>
      {children}
      {/* In a browser, lists and their rows hear what a view above them does not let through. */}
      {isDeaf && <View pointerEvents="auto" style={StyleSheet.absoluteFill} />}
    </View>
  );
}
