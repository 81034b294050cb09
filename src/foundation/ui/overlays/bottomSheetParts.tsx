import type { BottomSheetBackdropProps } from "@gorhom/bottom-sheet";
import { Extrapolation, interpolate, useAnimatedStyle } from "react-native-reanimated";
import { Animated } from "../animated";

/** For a sheet without a drag handle. */
export function CustomHandleComponent() {
  return null;
}

/** Grey behind a sheet; it comes as the sheet rises from its first to its second stop. */
export function CustomBackdrop({
  animatedIndex,
  style,
}: Pick<BottomSheetBackdropProps, "animatedIndex" | "style">) {
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(animatedIndex.get(), [0, 1], [0, 1], Extrapolation.CLAMP),
  }));
  return <Animated.View style={[style, { backgroundColor: "grey" }, fade]} />;
}
