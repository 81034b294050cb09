import { useEffect } from "react";
import { StyleSheet } from "react-native";
import { useAnimatedStyle, useSharedValue, withRepeat, withSpring } from "react-native-reanimated";
import { Animated } from "@/foundation/ui/animated";

/** Stands behind a text that is being written, and blinks anew with each piece of it. */
export function BlinkingCursor({ text }: { text: string }) {
  const opacity = useSharedValue(1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new piece is the reason to begin again
  useEffect(() => {
    opacity.set(withRepeat(withSpring(0, { damping: 2, stiffness: 40, mass: 1 }), -1, true));
  }, [opacity, text]);
  const blink = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View aria-hidden style={[styles.bar, blink]} />;
}

const styles = StyleSheet.create({
  bar: { width: 4, height: 12, backgroundColor: "black", transform: [{ translateY: 1 }] },
});
