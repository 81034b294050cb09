/*
 * Draws the row of moderation buttons under a comment. The commentButtons function decides from
 * the item and the author's blocked state which buttons appear and in what order; this component
 * gives each name its label, icon, task and action. The work itself is done by the blocking and
 * moderation modules. While it runs, its task name stands in runningTasks, and the button that
 * watches for that name shows a spinner and ignores presses.
 */
import { use } from "react";
import { StyleSheet, View } from "react-native";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { runningTasks } from "@/foundation/unlessRunning";
import { AbilityContext } from "@/services/abilities/AbilityContext";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { BubbleProps } from "../../bubbleProps";
import { BUBBLE_PADDING } from "../Bubble";
import { tones } from "../tones";
import { blockTask, isAuthorBlocked, promptBlockUnblock } from "./blocking";
import { type CommentButton, commentButtons } from "./commentButtons";
import {
  commentTask,
  goToComment,
  showDeleteConfirmation,
  showHideConfirmation,
  toggleLike,
} from "./moderation";

/** Room for all five buttons. */
export const ACTIONS_WIDTH = 5 * touchTarget;

interface Action {
  label: string;
  /** Without one the label is drawn. */
  icon?: GlyphName;
  /** The comment is liked, or hidden. */
  isOn?: boolean;
  /** It is busy while the task of this name runs. */
  task?: string;
  /**
   * Not called while the task runs.
   */
  onPress: () => void;
}

/** The moderation of a comment, along the lower edge of its bubble. */
export function CommentActions(props: BubbleProps) {
  // The props are also kept whole, because the like, hide and delete actions take all of them.
  const { currentMessage: item, onLongPressMessage } = props;
  const dispatch = useAppDispatch();
  const abilities = use(AbilityContext);
  const isBlocked = useAppSelector((state) => isAuthorBlocked(state, item));
  const buttons = commentButtons(item, isBlocked);
  // This return has to stay below the hooks. It also spares the bubble an empty bar with a border.
  if (buttons.length === 0) return null;

  const { isLiked, isHidden } = item.otherDetails?.facebookCommentData ?? {};
  // Blocking and unblocking share one task and one action, so whichever button is shown is busy
  // while either runs.
  const blocking = { task: blockTask(item), onPress: () => dispatch(promptBlockUnblock(item)) };
  // An entry is made for each possible name, and the Record type makes the compiler ask for one
  // when CommentButton grows. Only the names in buttons are drawn.
  const actions: Record<CommentButton, Action> = {
    like: {
      label: isLiked ? "Unlike comment" : "Like comment",
      icon: isLiked ? "thumbs-up" : "thumbs-up-outline",
      isOn: isLiked,
      task: commentTask("like", item),
      onPress: () => toggleLike(props),
    },
    hide: {
      label: isHidden ? "Unhide comment" : "Hide comment",
      icon: isHidden ? "eye-off" : "eye-off-outline",
      isOn: isHidden,
      task: commentTask("hide", item),
      onPress: () => showHideConfirmation(props),
    },
    delete: {
      label: "Delete comment",
      icon: "trash-outline",
      task: commentTask("delete", item),
      // The abilities are read during render and handed on, since a press handler cannot read a
      // context itself.
      onPress: () => showDeleteConfirmation(props, abilities),
    },
    block: { label: "Block User", icon: "ban-outline", ...blocking },
    unblock: { label: "Unblock User", ...blocking },
    open: { label: "Open comment", icon: "open-outline", onPress: () => goToComment(item) },
  };
  // The automatic margin pushes "open" to the far edge, away from the buttons that moderate.
  return (
    <View style={styles.actions}>
      {buttons.map((name) => (
        <View key={name} style={name === "open" && styles.apart}>
          <ActionButton {...actions[name]} onLongPress={onLongPressMessage} />
        </View>
      ))}
    </View>
  );
}

const ICON = { size: 22, color: "#4A4A4A", colorWhenOn: "#1471e4" };

function ActionButton(props: Action & { onLongPress: () => void }) {
  const { label, icon, isOn, task = "", onPress, onLongPress } = props;
  // Each button watches for its own task, so one that is running does not hold up the others.
  const isBusy = useObservable(runningTasks, (running) => running.has(task));
  const face = icon ? (
    <AppIcon name={icon} size={ICON.size} color={isOn ? ICON.colorWhenOn : ICON.color} />
  ) : (
    <Text weight={500} style={styles.words}>
      {label}
    </Text>
  );
  // The label is given to screen readers apart from the face, because the spinner or an icon
  // leaves no words to read. A press while busy is dropped here, but a long press still goes
  // through.
  return (
    <Tappable
      accessibilityLabel={label}
      aria-busy={isBusy}
      onPress={() => isBusy || onPress()}
      onLongPress={onLongPress}
      style={styles.button}
    >
      {isBusy ? <Spinner size={ICON.size} /> : face}
    </Tappable>
  );
}

/**
 * The negative margins undo the padding of the surrounding bubble, so that the dividing line runs
 * from edge to edge. They use the bubble's own constants and must keep following them.
 */
const styles = StyleSheet.create({
  actions: {
    flexDirection: "row",
    marginTop: spacing.sm,
    marginHorizontal: -BUBBLE_PADDING.across,
    marginBottom: -BUBBLE_PADDING.down,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: tones.customer.line,
  },
  apart: { marginLeft: "auto" },
  button: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    alignItems: "center",
    justifyContent: "center",
  },
  words: { paddingHorizontal: BUBBLE_PADDING.across, textDecorationLine: "underline" },
});
