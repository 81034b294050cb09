import { createContext, type ReactNode, use, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { colors, radii } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Animated } from "@/foundation/ui/animated";
import { scrollsUpAndDown } from "@/foundation/ui/scrollsUpAndDown";

/** A bubble that is let go beyond this is answered. */
const ENOUGH = 28;
const FARTHEST = 64;
/** Swipes that begin on the outer 30 points of a bubble belong to the system. */
const EDGES = { left: -42, right: -42 };

type Pulled = ReturnType<typeof useAnimatedStyle>;

interface Pull {
  distance: SharedValue<number>;
  style: Pulled;
}

interface TouchedBubble {
  follow: (pull?: Pull) => void;
  onReply: () => void;
}

/** Knows the bubble under the finger, and the one that follows the gesture. */
function createFinger() {
  let touched: TouchedBubble | undefined;
  let held: TouchedBubble | undefined;
  return {
    /** Its answer leaves the touch to whoever wants it. */
    touch(bubble?: TouchedBubble): false {
      touched = bubble;
      return false;
    },
    hold(pull?: Pull) {
      held?.follow(undefined);
      held = pull && touched;
      held?.follow(pull);
    },
    reply: () => held?.onReply(),
  };
}

const Finger = createContext(createFinger());
const AllowSwipes = createContext((_isAllowed: boolean) => {});

/** For a part of a bubble that is dragged itself: a swipe would take the finger away from it. */
export const useAllowSwipes = () => use(AllowSwipes);

/** One gesture for the whole list: a gesture for each row would cost more than its bubble. */
export function ReplySwipes({ children }: { children: ReactNode }) {
  const [finger] = useState(createFinger);
  const [enabled, allowSwipes] = useState(true);
  const distance = useSharedValue(0);
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: distance.get() }] }));
  const { reply, hold } = finger;
  const grab = () => hold({ distance, style });
  const touchAnew = () => {
    // What has forbidden them may have left the list under the finger.
    allowSwipes(true);
    return finger.touch();
  };
  const pan = usePanGesture({
    enabled,
    // Later than a scroll view decides: the list comes first.
    activeOffsetX: 20,
    failOffsetY: [-12, 12],
    hitSlop: EDGES,
    testID: "reply-swipe",
    onActivate: () => {
      "worklet";
      scheduleOnRN(grab);
    },
    onUpdate: ({ translationX }) => {
      "worklet";
      distance.set(Math.min(Math.max(0, translationX), FARTHEST));
    },
    onDeactivate: ({ canceled }) => {
      "worklet";
      if (!canceled && distance.get() > ENOUGH) scheduleOnRN(reply);
      distance.set(
        withTiming(0, { duration: 180 }, (isBack) => {
          "worklet";
          if (isBack) scheduleOnRN(hold);
        }),
      );
    },
  });
  return (
    <Finger value={finger}>
      <GestureDetector gesture={pan}>
        <View onStartShouldSetResponderCapture={touchAnew} style={styles.fill}>
          <AllowSwipes value={allowSwipes}>{children}</AllowSwipes>
        </View>
      </GestureDetector>
    </Finger>
  );
}

interface SwipeToReplyProps {
  onReply: () => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Lets a bubble be pulled to the right, which starts a reply to it. */
export function SwipeToReply({ onReply, style, children }: SwipeToReplyProps) {
  const finger = use(Finger);
  const [pull, follow] = useState<Pull>();
  return (
    <Animated.View
      onStartShouldSetResponderCapture={() => finger.touch({ follow, onReply })}
      style={[style, scrollsUpAndDown, pull?.style]}
    >
      {children}
      {pull && <Arrow distance={pull.distance} />}
    </Animated.View>
  );
}

function Arrow({ distance }: Pick<Pull, "distance">) {
  const growth = useAnimatedStyle(() => {
    const share = Math.min(1, distance.get() / ENOUGH);
    return { opacity: share, transform: [{ scale: share }] };
  });
  return (
    <Animated.View style={[styles.arrow, growth]}>
      <AppIcon name="arrow-undo" size={16} color={colors.accent} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  arrow: {
    position: "absolute",
    left: -40,
    top: "50%",
    marginTop: -15,
    padding: 7,
    borderRadius: radii.pill,
    backgroundColor: colors.selected,
  },
});
