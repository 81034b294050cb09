/*
 * Draws a picture that can be pinched, moved, tapped twice and pulled down to close. Two shared
 * values carry the movement: zoom holds scale and offset, pull the downward drag. The gestures
 * write them in worklets and the animated styles read them, so moving the picture needs no React
 * render. Only the loaded size is React state.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from "react-native-gesture-handler";
import { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { colors } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { LoaderDots } from "@/foundation/ui/loaders/LoaderDots";
import { keepInside, type Size, WHOLE, zoomAt } from "./zoom";

interface ZoomableImageProps {
  url: string;
  onSwipeDown: () => void;
  onError: (message: string) => void;
}

/**
 * Letting go after a pull of exactly 120 sends the picture back; anything more closes it.
 */
const CLOSING_PULL = 120;
const DOUBLE_TAP_SCALE = 2.5;

/** A picture over the whole screen: pinch or tap twice to zoom, pull it down to let it go. */
export function ZoomableImage({ url, onSwipeDown, onError }: ZoomableImageProps) {
  const { width, height } = useWindowDimensions();
  const frame = { width, height };
  const [loaded, setLoaded] = useState<Size>();
  // Until the size is known, or if a side is reported as 0, the frame's size is used in its place.
  const picture = loaded?.width && loaded.height ? loaded : frame;
  const zoom = useSharedValue(WHOLE);
  const pull = useSharedValue(0);

  const pinch = usePinchGesture({
    onUpdate: ({ scaleChange, focalX, focalY }) => {
      "worklet";
      // The focus is measured from the middle of the window: at a width of 400, a pinch at focalX
      // 300 passes 100.
      const next = zoomAt(zoom.get(), scaleChange, focalX - width / 2, focalY - height / 2);
      zoom.set(keepInside(next, picture, frame));
    },
  });
  const pan = usePanGesture({
    averageTouches: true,
    onUpdate: ({ changeX, changeY, numberOfPointers }) => {
      "worklet";
      const { scale, x, y } = zoom.get();
      // An enlarged picture is moved; otherwise a single finger builds up the pull, and a pinch
      // with two does not. An upward move only takes back what was pulled: 30 with a change of -50
      // gives 0.
      if (scale > 1)
        zoom.set(keepInside({ scale, x: x + changeX, y: y + changeY }, picture, frame));
      else if (numberOfPointers === 1) pull.set(Math.max(0, pull.get() + changeY));
    },
    onDeactivate: ({ canceled }) => {
      "worklet";
      // onSwipeDown belongs to the JS thread, so the worklet has to schedule it. The pull is left
      // as it is when closing, so the picture does not jump back up; a cancelled or short pull
      // returns to 0.
      if (!canceled && pull.get() > CLOSING_PULL) scheduleOnRN(onSwipeDown);
      else pull.set(withTiming(0));
    },
  });
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDistance: 24,
    onActivate: ({ x, y }) => {
      "worklet";
      const near = zoomAt(WHOLE, DOUBLE_TAP_SCALE, x - width / 2, y - height / 2);
      zoom.set(withTiming(zoom.get().scale > 1 ? WHOLE : keepInside(near, picture, frame)));
    },
  });
  const gestures = useSimultaneousGestures(pinch, pan, doubleTap);

  const placed = useAnimatedStyle(() => {
    // The scale stands last in the list so that the offsets stay in screen points and are not
    // multiplied by it.
    const { scale, x, y } = zoom.get();
    return { transform: [{ translateX: x }, { translateY: y + pull.get() }, { scale }] };
  });
  // The black ground thins out as the picture is pulled: at a height of 800, a pull of 200 leaves
  // 0.75.
  const dark = useAnimatedStyle(() => ({ opacity: Math.max(0, 1 - pull.get() / height) }));
  // The picture takes no touches itself, so the gestures are measured on the frame, which stays
  // still while the picture moves.
  return (
    <GestureDetector gesture={gestures}>
      <View collapsable={false} style={styles.frame}>
        <Animated.View style={[styles.dark, dark]} />
        {!loaded && <LoaderDots width={100} color={colors.textOnDark} />}
        <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, placed]}>
          <Image
            accessibilityLabel="Image"
            source={url}
            contentFit="contain"
            onLoad={({ source }) => setLoaded({ width: source.width, height: source.height })}
            onError={({ error }) => onError(error)}
            style={styles.picture}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

/**
 * The picture's numbers cancel out: in a frame 400 wide it is laid out 800 wide from -200, and the
 * scale of 0.5 about its middle brings it back to the frame. Change them only together.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, alignItems: "center", justifyContent: "center", overflow: "hidden" },
  // Decoded for twice the screen, to stay sharp when zoomed. A camera's full size would end the app.
  picture: {
    position: "absolute",
    left: "-50%",
    top: "-50%",
    width: "200%",
    height: "200%",
    transform: [{ scale: 0.5 }],
  },
  dark: { ...StyleSheet.absoluteFill, backgroundColor: "black" },
});
