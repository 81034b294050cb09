/*
 * Shows a status row: a turning picture and a caption that says what is being waited for. The
 * motion is described by a plain style object, so the component needs neither state nor an effect
 * and the picture turns for as long as the row is mounted.
 */
import { Image, StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { Text } from "@/foundation/ui/Text";
import picture from "../../../../assets/images/ai-loader.png";
import { REMARK } from "../colors";

/** A picture that turns to and fro beside what the assistant is busy with. */
export function Loader({ loadingText }: { loadingText: string }) {
  return (
    <View role="status" style={styles.row}>
      <Animated.View aria-hidden style={turning}>
        <Image source={picture} style={styles.picture} />
      </Animated.View>
      <Text size="xs" color={REMARK}>
        {loadingText}
      </Text>
    </View>
  );
}

/**
 * "alternate" plays every second round backwards: 0 to 360 degrees in the first second, back to 0
 * in the next. Without `as const` words such as "infinite" would widen to string.
 */
const turning = {
  animationName: {
    from: { transform: [{ rotate: "0deg" }] },
    to: { transform: [{ rotate: "360deg" }] },
  },
  animationDuration: 1000,
  animationIterationCount: "infinite",
  animationDirection: "alternate",
  animationTimingFunction: "ease-in-out",
} as const;

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  picture: { width: 24, height: 24 },
});
