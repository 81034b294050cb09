/*
 * Draws one row of the list: the chip of the day, a passing light if the row was sought, and then
 * a line of activity or a bubble. The neighbours are used for comparison alone, the previous one
 * for the day and the next one for the gap.
 */
import { Platform, Pressable, StyleSheet, View, type ViewProps } from "react-native";
import { formatTime } from "@/foundation/dates";
import { colors, radii, spacing, translucent } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { Text } from "@/foundation/ui/Text";
import { isRunOn, isSameDay, isSameUser } from "../items";
import type { Row } from "../list/entries";
import { SOUGHT_MS } from "../list/useScrolling";
import { BubbleItem } from "./BubbleItem";
import { useBlurEditor } from "./rowActions";
import { SystemMessage } from "./SystemMessage";

interface MessageRowProps extends Row {
  /** The list has just come here from a quote. */
  isSought: boolean;
}

/** One item of the timeline, under the chip of its day if it is that day's first. */
export function MessageRow({
  currentMessage,
  previousMessage,
  nextMessage,
  isSought,
}: MessageRowProps) {
  const { _id, createdAt, system } = currentMessage;
  // The gap lies below the row, so it depends on the next message: 2 points when the same user
  // runs on, otherwise 10.
  const isClose = isSameUser(currentMessage, nextMessage) && isRunOn(currentMessage, nextMessage);
  // The key gives each system message fresh state, so a reused row does not open with the last
  // one's lines unfolded. The bubble has no key and keeps its gestures from one message to the
  // next.
  return (
    <Ground
      testID={`timeline-row ${_id}`}
      style={[styles.row, isClose ? styles.close : styles.apart]}
    >
      {isSought && <Animated.View style={[styles.light, flash]} />}
      {createdAt && !isSameDay(currentMessage, previousMessage) && <RenderDate day={createdAt} />}
      {system ? (
        <SystemMessage key={_id} currentMessage={currentMessage} />
      ) : (
        <BubbleItem currentMessage={currentMessage} />
      )}
    </Ground>
  );
}

/**
 * The hook is called here and not in MessageRow, so it runs just where this ground is used. Ground
 * is chosen once as the module loads, which keeps the component type the same between renders.
 */
function PressableGround(props: ViewProps) {
  return <Pressable accessible={false} onPress={useBlurEditor()} {...props} />;
}

/** Only on iOS does a tap beside the bubble do something. */
const Ground = Platform.OS === "ios" ? PressableGround : View;

function RenderDate({ day }: { day: Date }) {
  return (
    <View style={styles.day}>
      <Text size="xs" weight={500} color={colors.textMuted} accessibilityRole="header">
        {formatTime(day, "MMM DD, YYYY")}
      </Text>
    </View>
  );
}

/**
 * Full strength lasts from 20% to 70%, half of SOUGHT_MS. It ends at opacity 0, which is also the
 * resting style, so nothing flickers if the view stays a little longer.
 */
const flash = {
  animationName: {
    "0%": { opacity: 0 },
    "20%": { opacity: 1 },
    "70%": { opacity: 1 },
    "100%": { opacity: 0 },
  },
  animationDuration: SOUGHT_MS,
} as const;

const styles = StyleSheet.create({
  row: { paddingHorizontal: spacing.md },
  close: { paddingBottom: 2 },
  apart: { paddingBottom: 10 },
  light: {
    ...StyleSheet.absoluteFill,
    top: -6,
    bottom: 2,
    opacity: 0,
    backgroundColor: translucent(colors.accent, 0.14),
  },
  day: {
    alignSelf: "center",
    marginTop: spacing.sm,
    marginBottom: spacing.md,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.pill,
  },
});
