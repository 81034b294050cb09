import { StyleSheet, View } from "react-native";
import { useReducedMotion } from "react-native-reanimated";
import { Animated } from "../animated";

/** An orange dot: a customer is waiting in a live chat. Rings spread from it as it comes, and then it rests. */
export function AwaitingReplyPulse() {
  const isStill = useReducedMotion();
  return (
    <View accessibilityRole="image" accessibilityLabel="Awaiting reply" style={styles.box}>
      <View style={[styles.ring, styles.resting]} />
      {!isStill && (
        <>
          <Animated.View style={[styles.ring, spread]} />
          <Animated.View style={[styles.ring, spread, { animationDelay: PERIOD_MS / 2 }]} />
        </>
      )}
      <View style={styles.dot} />
    </View>
  );
}

const PERIOD_MS = 1000;

/** Runs outside JavaScript, however many there are. */
const spread = {
  animationName: {
    from: { transform: [{ scale: 0.5 }], opacity: 1 },
    to: { transform: [{ scale: 1.5 }], opacity: 0 },
  },
  animationDuration: PERIOD_MS,
  animationIterationCount: 4,
  animationFillMode: "both",
  animationTimingFunction: "ease-out",
} as const;

const disc = (size: number, backgroundColor: string) => ({
  position: "absolute" as const,
  width: size,
  height: size,
  borderRadius: size / 2,
  backgroundColor,
});

const styles = StyleSheet.create({
  box: { width: 20, height: 20, alignItems: "center", justifyContent: "center" },
  ring: disc(13, "#F8BA82"),
  resting: { opacity: 0.5 },
  dot: disc(7, "#F8A75B"),
});
