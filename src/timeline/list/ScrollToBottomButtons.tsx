/*
 * Chooses at most one of two floating buttons that lead back to the newest messages: a labelled
 * pill when something new has come, or else a round arrow. Both call the same
 * scrollToBottomOfList. The choice rests on the props alone, so a button goes away only when the
 * parent passes new flags.
 */
import { StyleSheet } from "react-native";
import { colors, radii, shadows, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Animated } from "@/foundation/ui/animated";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { appear } from "./appear";

interface ScrollToBottomButtonsProps {
  /**
   * Hides both buttons, whatever the other flags say.
   */
  isFull: boolean;
  /** The button would cover what little is seen of the messages. */
  isLow: boolean;
  newMessageIndicator: boolean;
  atBottom: boolean;
  scrollToBottomOfList: () => void;
}

/** The way back to the newest end. */
export function ScrollToBottomButtons({
  isFull,
  isLow,
  newMessageIndicator,
  atBottom,
  scrollToBottomOfList,
}: ScrollToBottomButtonsProps) {
  if (isFull || atBottom) return null;
  // This test comes before isLow, so news is announced even where space is short. With
  // newMessageIndicator and isLow both true the pill shows; with isLow alone there is nothing.
  if (newMessageIndicator) return <NewMessageIndicator onPress={scrollToBottomOfList} />;
  return isLow ? null : <ScrollToBottomButton onPress={scrollToBottomOfList} />;
}

function NewMessageIndicator({ onPress }: { onPress: () => void }) {
  return (
    <Animated.View style={[styles.middle, appear]}>
      <Tappable hitSlop={spacing.xs} onPress={onPress} style={styles.pill}>
        <AppIcon name="arrow-down" size={16} color={colors.textOnBrand} />
        <Text weight={600} color={colors.textOnBrand}>
          New messages
        </Text>
      </Tappable>
    </Animated.View>
  );
}

function ScrollToBottomButton({ onPress }: { onPress: () => void }) {
  return (
    <Animated.View style={[styles.right, appear]}>
      <IconButton
        icon="arrow-down"
        label="Go to the newest message"
        size={20}
        color={colors.iconDark}
        onPress={onPress}
        style={styles.round}
      />
    </Animated.View>
  );
}

/**
 * The pill's least height is a touch target less 2 * spacing.xs. The hitSlop of spacing.xs on its
 * Tappable gives that back, half above and half below, so change the two together.
 */
const styles = StyleSheet.create({
  middle: { position: "absolute", bottom: spacing.xxl, alignSelf: "center" },
  right: { position: "absolute", bottom: spacing.md, right: spacing.md },
  pill: {
    minHeight: touchTarget - 2 * spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingLeft: spacing.md,
    paddingRight: spacing.lg,
    borderRadius: radii.pill,
    backgroundColor: colors.accent,
    boxShadow: shadows.button,
  },
  round: {
    borderRadius: radii.pill,
    backgroundColor: colors.background,
    boxShadow: shadows.button,
  },
});
