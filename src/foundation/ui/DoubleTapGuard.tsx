import { type ReactNode, useEffect, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";

/** The phones count two taps within 300 ms as one double tap. */
export const DOUBLE_TAP_MS = 350;

interface DoubleTapGuardProps {
  /** Another value says that the controls have appeared again. With one, they hear at once the first time. */
  appearance?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** For controls that act at once and appear under the finger: they miss the second half of a double tap. */
export function DoubleTapGuard({ appearance, style, children }: DoubleTapGuardProps) {
  const [shown, setShown] = useState({ appearance, isDeaf: appearance === undefined });
  // At once, however short the time was in which they were away.
  if (shown.appearance !== appearance) setShown({ appearance, isDeaf: true });
  useEffect(() => {
    const timer = setTimeout(() => setShown({ appearance, isDeaf: false }), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [appearance]);
  const { isDeaf } = shown;
  return (
    <View pointerEvents={isDeaf ? "box-only" : "auto"} style={style}>
      {children}
      {/* In a browser, lists and their rows hear what a view above them does not let through. */}
      {isDeaf && <View pointerEvents="auto" style={StyleSheet.absoluteFill} />}
    </View>
  );
}
