import { type ReactNode, useEffect } from "react";
import { StyleSheet, View } from "react-native";
import { useAnimatedStyle, useSharedValue, withSpring } from "react-native-reanimated";
import { Animated } from "@/foundation/ui/animated";
import { turnOf } from "./gauges";

/** What the spring takes to come to rest at speed 1. */
const REST_MS = 900;

interface SemiCircleProgressProps {
  percentage?: number;
  circleRadius?: number;
  progressWidth?: number;
  progressColor?: string;
  progressShadowColor?: string;
  interiorCircleColor?: string;
  animationSpeed?: number;
  /** Where the animation starts when the gauge first shows. */
  initialPercentage?: number;
  children?: ReactNode;
}

/** Half a ring that fills from the left: a half disc turns up from below, under a smaller one. */
export function SemiCircleProgress({
  percentage,
  circleRadius = 100,
  progressWidth = 10,
  progressColor = "steelblue",
  progressShadowColor = "silver",
  interiorCircleColor = "white",
  animationSpeed = 1,
  initialPercentage = 0,
  children,
}: SemiCircleProgressProps) {
  const target = turnOf(percentage);
  const turn = useSharedValue(turnOf(initialPercentage));
  useEffect(() => {
    // One that swung beyond a full arc would show a gap at its beginning.
    turn.set(withSpring(target, { duration: REST_MS / animationSpeed, dampingRatio: 1 }));
  }, [turn, target, animationSpeed]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));

  const outer = { width: 2 * circleRadius, height: circleRadius };
  const radius = circleRadius - progressWidth;
  return (
    <View
      style={[
        styles.outer,
        outer,
        topRounded(circleRadius),
        { backgroundColor: progressShadowColor },
      ]}
    >
      <Animated.View
        style={[
          styles.fill,
          outer,
          {
            top: circleRadius,
            borderBottomLeftRadius: circleRadius,
            borderBottomRightRadius: circleRadius,
            backgroundColor: progressColor,
          },
          turned,
        ]}
      />
      <View
        style={[
          styles.inner,
          { width: 2 * radius, height: radius, backgroundColor: interiorCircleColor },
          topRounded(radius),
        ]}
      >
        {children}
      </View>
    </View>
  );
}

const topRounded = (radius: number) => ({
  borderTopLeftRadius: radius,
  borderTopRightRadius: radius,
});

const styles = StyleSheet.create({
  outer: { alignItems: "center", justifyContent: "flex-end", overflow: "hidden" },
  fill: { position: "absolute", left: 0, transformOrigin: "top" },
  inner: { alignItems: "center", justifyContent: "flex-end" },
});
