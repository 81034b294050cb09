/*
 * Draws a row of three dots that repeat one hop without end, each starting a little after the one
 * before. Sizes and heights are scaled from the given width, and times are counted in frames.
 */
import { View } from "react-native";
import { colors } from "../../theme/tokens";
import { Animated } from "../animated";

const FRAME_MS = 1000 / 60;
const FRAMES = 80;

/** Three dots that hop one after the other, on a canvas of 800 units. */
export function LoaderDots({ width, color = colors.brand }: { width: number; color?: string }) {
  // A width of 200 gives 0.25: dots 18 wide that rise by 15 and dip by 10.
  const unit = width / 800;
  const at = (y: number) => ({ transform: [{ translateY: y * unit }] });
  // One round lasts 80 frames, about 1333 ms; delays of 4 and 8 frames are about 67 and 133 ms.
  const hop = {
    animationName: {
      "0%": at(0),
      "15%": at(-60),
      "32%": at(40),
      "47%": at(0),
      "100%": at(0),
    },
    animationDuration: FRAMES * FRAME_MS,
    animationIterationCount: "infinite",
    animationTimingFunction: "ease-in-out",
  } as const;
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel="Loading"
      style={{
        width,
        height: 200 * unit,
        flexDirection: "row",
        alignItems: "center",
        justifyContent: "center",
        gap: 28 * unit,
      }}
    >
      {[0, 4, 8].map((startFrame) => (
        <Animated.View
          key={startFrame}
          style={[
            {
              width: 72 * unit,
              height: 72 * unit,
              borderRadius: 36 * unit,
              backgroundColor: color,
            },
            { ...hop, animationDelay: startFrame * FRAME_MS },
          ]}
        />
      ))}
    </View>
  );
}
