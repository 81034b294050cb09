/*
 * Shows its children in a panel at the bottom of an overlay, which rises as it opens and follows a
 * finger on its handle. The pan gesture writes the distance to a shared value, and the animated
 * style moves the panel by it. On release the panel either asks the owner to close it or slides
 * back.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { scheduleOnRN } from "react-native-worklets";
import { colors, radii, spacing } from "../../theme/tokens";
import { Animated } from "../animated";
import { Overlay } from "./Overlay";

interface BottomSheetProps {
  isOpen: boolean;
  onClose: () => void;
  /** What the sheet is, for screen readers. */
  label?: string;
  children: ReactNode;
  backgroundColor?: string;
  hideHandle?: boolean;
}

/** The sheet of actions and short choices: as high as its content; a drag on its handle closes it. */
export function BottomSheet({ isOpen, ...sheet }: BottomSheetProps) {
  // The overlay mounts the sheet only while it is present, so each time it is mounted the drag
  // starts at 0 and the rise plays.
  return (
    <Overlay isOpen={isOpen} onClose={sheet.onClose} align="bottom">
      <Sheet {...sheet} />
    </Overlay>
  );
}

function Sheet({
  onClose,
  label,
  children,
  backgroundColor = colors.sheet,
  hideHandle = false,
}: Omit<BottomSheetProps, "isOpen">) {
  const insets = useSafeAreaInsets();
  const drag = useSharedValue(0);
  const dragged = useAnimatedStyle(() => ({ transform: [{ translateY: drag.get() }] }));
  const pan = usePanGesture({
    onUpdate: (event) => {
      "worklet";
      // An upward drag counts as 0, or the sheet would lift off the bottom edge.
      drag.set(Math.max(0, event.translationY));
    },
    onDeactivate: (event) => {
      "worklet";
      // Far or fast is enough: a flick of 30 points at 900 a second closes, a slow drag of 60
      // slides back. `onClose` belongs to the React Native thread, and this worklet does not run
      // there.
      if (event.translationY > 80 || event.velocityY > 800) scheduleOnRN(onClose);
      else drag.set(withTiming(0));
    },
  });
  // Two views, because the rise and the drag both set `transform` and would clash on one. The
  // margin keeps a tall sheet below the status bar.
  return (
    <Animated.View style={[rising, { marginTop: insets.top + spacing.xl }]}>
      <Animated.View
        role="dialog"
        aria-label={label}
        style={[styles.sheet, { backgroundColor, paddingBottom: insets.bottom }, dragged]}
      >
        {!hideHandle && (
          <GestureDetector gesture={pan}>
            <View style={styles.handleArea}>
              <View style={styles.handle} />
            </View>
          </GestureDetector>
        )}
        {children}
      </Animated.View>
    </Animated.View>
  );
}

const rising = {
  flexShrink: 1,
  animationName: {
    from: { transform: [{ translateY: 240 }] },
    to: { transform: [{ translateY: 0 }] },
  },
  animationDuration: 220,
  animationTimingFunction: "ease-out",
} as const;

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: radii.lg,
    borderTopRightRadius: radii.lg,
    overflow: "hidden",
  },
  handleArea: { height: 24, alignItems: "center", justifyContent: "center" },
  handle: { width: 40, height: 4, borderRadius: 2, backgroundColor: colors.border },
});
