/*
 * Draws the buttons of a swiped row, one for each choice that `rowChoices` gives for the
 * conversation on that side. A press gives haptic feedback, runs the choice and closes the row
 * once the outcome is known. The two sides differ only in the list they take; the buttons and the
 * closing are shared.
 */
import { StyleSheet, View } from "react-native";
import { triggerHapticFeedback } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import type { RowActions } from "../actions/rowActions";
import { type RowChoice, rowChoices } from "../actions/rowChoices";
import type { InboxConversation } from "../conversationMap";

interface SwipeActionsProps {
  item: InboxConversation;
  actions: RowActions;
  /** Closes the row. */
  close: () => void;
}

export const LeftSwipeActions = (props: SwipeActionsProps) => (
  <SwipeButtons {...props} choices={rowChoices(props.item, props.actions).left} />
);

export const RightSwipeActions = (props: SwipeActionsProps) => (
  <SwipeButtons {...props} choices={rowChoices(props.item, props.actions).right} />
);

/** The row stays open while a choice is carried out. */
function SwipeButtons({ choices, close }: SwipeActionsProps & { choices: RowChoice[] }) {
  // `run` may return a plain value or a promise: `Promise.resolve` makes a promise of either, and
  // `finally` closes the row after a rejection as well. The name is the key, so it has to be
  // unique on its side.
  return choices.map(({ name, run, ...look }) => (
    <SwipeButton key={name} {...look} onPress={() => Promise.resolve(run()).finally(close)} />
  ));
}

interface SwipeButtonProps extends Pick<RowChoice, "label" | "icon" | "color" | "isBusy"> {
  onPress: () => void;
}

function SwipeButton({ label, icon, color, isBusy = false, onPress }: SwipeButtonProps) {
  return (
    <Tappable
      accessibilityState={{ busy: isBusy }}
      onPress={() => {
        // Comes before the choice runs, so the finger feels the press even when the work takes
        // long.
        triggerHapticFeedback();
        onPress();
      }}
      style={[styles.button, { backgroundColor: color }]}
    >
      <View style={styles.icon}>
        {isBusy ? (
          <Spinner color={colors.textOnDark} />
        ) : (
          <AppIcon name={icon} size={26} color={colors.textOnDark} />
        )}
      </View>
      <Text size="xs" weight={500} color={colors.textOnDark} align="center">
        {label}
      </Text>
    </Tappable>
  );
}

/**
 * The fixed icon height keeps the label in place when a spinner replaces the icon.
 */
const styles = StyleSheet.create({
  button: {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.xs,
  },
  icon: { height: 28, justifyContent: "center" },
});
