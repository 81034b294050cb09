import { type ReactNode, useEffect, useState } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

/** The phones count two taps within 300 ms as one double tap. */
const DEAF_MS = 350;

interface DoubleTapGuardProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** For controls that act at once and appear under the finger: they miss the second half of a double tap. */
export function DoubleTapGuard({ style, children }: DoubleTapGuardProps) {
  const [isDeaf, setDeaf] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setDeaf(false), DEAF_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View pointerEvents={isDeaf ? "box-only" : "auto"} style={style}>
      {children}
    </View>
  );
}
