import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

interface SwipeToReplyProps {
  isAgents: boolean;
  onReply: () => void;
  children: ReactNode;
}

/** Swipes that begin here belong to the system. */
const EDGES = { customer: { left: -30 }, agent: { right: -30 } };

/** Lets a bubble be pulled to the right, which starts a reply to it. */
export function SwipeToReply({ isAgents, onReply, children }: SwipeToReplyProps) {
  const pull = useSharedValue(0);
  const pulled = useAnimatedStyle(() => ({ transform: [{ translateX: pull.get() }] }));
  const pan = usePanGesture({
    // Later than a scroll view decides: the list and a wide table come first.
    activeOffsetX: 20,
    failOffsetY: [-12, 12],
    hitSlop: isAgents ? EDGES.agent : EDGES.customer,
    onUpdate: ({ translationX }) => {
      "worklet";
      pull.set(Math.min(Math.max(0, translationX), 72));
    },
    onDeactivate: ({ canceled }) => {
      "worklet";
      if (!canceled && pull.get() > 24) scheduleOnRN(onReply);
      pull.set(withTiming(0, { duration: 180 }));
    },
  });
  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <Animated.View style={[isAgents ? styles.right : styles.left, pulled]}>
        {children}
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  left: { alignSelf: "flex-start", maxWidth: "100%" },
  right: { alignSelf: "flex-end", maxWidth: "100%" },
});
