import type { ReactNode } from "react";
import { Platform, type StyleProp, View, type ViewStyle } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import { scheduleOnRN } from "react-native-worklets";

interface SwipeAreaProps {
  onDown: () => void;
  onUp: () => void;
  /** Points a second. Where the area scrolls, a slower finger means that. */
  minVelocity?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A part of the composer by which it is pulled up and down, on iOS only. */
export function SwipeArea({ style, children, ...swipes }: SwipeAreaProps) {
  const area = (
    <View collapsable={false} style={style}>
      {children}
    </View>
  );
  return Platform.OS === "ios" ? <Swipes {...swipes}>{area}</Swipes> : area;
}

function Swipes({ onDown, onUp, minVelocity, children }: Omit<SwipeAreaProps, "style">) {
  const pan = usePanGesture({
    minVelocity,
    activeOffsetY: minVelocity ? undefined : [-10, 10],
    failOffsetX: [-20, 20],
    onActivate: ({ velocityY }) => {
      "worklet";
      scheduleOnRN(velocityY > 0 ? onDown : onUp);
    },
  });
  return <GestureDetector gesture={pan}>{children}</GestureDetector>;
}
