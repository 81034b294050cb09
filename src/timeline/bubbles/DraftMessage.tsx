/*
 * Shows an unsent draft under the name of its channel, with buttons to edit or delete it. Editing
 * dispatches the draft to the composer and takes it out of the timeline once that has succeeded;
 * deleting takes it out at once. Both buttons are disabled while the draft is being opened, which
 * is read from the shared set of running tasks.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Text } from "@/foundation/ui/Text";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { BubbleProps } from "../bubbleProps";
import { removeStoredDraft } from "../deletion";
import { editDraft } from "../editDraft";
import { BUBBLE_PADDING, Bubble, BubbleHeader, ChannelLine } from "./Bubble";
import { getChannelName } from "./draftChannel";
import { MessageBody } from "./MessageBody";
import { tones } from "./tones";

/** A reply or note that an agent left unsent, and the way back into the composer. */
export function DraftMessage({
  currentMessage: item,
  removeCurrentMessage,
  onLongPressMessage,
}: BubbleProps) {
  // The hooks stand above the return for a missing draft, since React needs the same hooks in the
  // same order at each render. That is why the id is read with care here.
  const dispatch = useAppDispatch();
  const draft = item.otherDetails;
  const extras = useAppSelector(({ editor }) => editor.draftExtras[draft?.id ?? ""]);
  // The id is part of the task's name, so opening one draft leaves the buttons of the others
  // usable. The same name must go to unlessRunning and to the lookup below.
  const task = `edit draft ${draft?.id}`;
  const isOpening = useObservable(runningTasks, (tasks) => tasks.has(task));
  if (!draft) return null;

  // The row goes first, without waiting for the stored draft to be removed.
  const remove = () => {
    removeCurrentMessage();
    removeStoredDraft(item);
  };
  const edit = async () => {
    // The draft leaves the timeline only on a truthy result; otherwise it stays and can be tapped
    // again.
    const hasGone = await unlessRunning(task, () => dispatch(editDraft(item)));
    if (hasGone) removeCurrentMessage();
  };

  const tone = tones.draft;
  // Two kinds of action are added up: 2 insta actions and 1 HTTP target show "3 Insta Actions".
  // Either list may be missing, and a sum of 0 shows no chip.
  const actions = (draft.instaActions?.length ?? 0) + (extras?.httpTargets?.length ?? 0);
  return (
    <>
      <ChannelLine channel={draft.activeChildTab} label={getChannelName(draft)} />
      <Bubble item={item} tone={tone}>
        <BubbleHeader item={item} tone={tone} name={item.user.name} tag="Draft Message" />
        <MessageBody item={item} tone={tone} form="plain" onLongPress={onLongPressMessage} />
        {actions > 0 && (
          <Text size={12} style={styles.chip}>
            {actions} Insta Actions
          </Text>
        )}
        <View style={styles.buttons}>
          <Tappable onPress={edit} disabled={isOpening} style={styles.button}>
            <Text weight={600} color={tone.tag}>
              Edit
            </Text>
          </Tappable>
          <Tappable onPress={remove} disabled={isOpening} style={styles.button}>
            <Text weight={500} color={colors.danger}>
              Delete
            </Text>
          </Tappable>
        </View>
      </Bubble>
    </>
  );
}

/**
 * The negative margins of the buttons undo the bubble's padding, so their top line runs from edge
 * to edge. They are taken from BUBBLE_PADDING to stay in step with the frame.
 */
const styles = StyleSheet.create({
  chip: {
    alignSelf: "flex-start",
    marginTop: spacing.sm,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderRadius: radii.sm,
    overflow: "hidden",
    backgroundColor: "#edf7ee",
  },
  buttons: {
    flexDirection: "row",
    justifyContent: "space-between",
    marginTop: spacing.sm,
    marginHorizontal: -BUBBLE_PADDING.across,
    marginBottom: -BUBBLE_PADDING.down,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: tones.draft.line,
  },
  button: {
    minHeight: touchTarget,
    justifyContent: "center",
    paddingHorizontal: BUBBLE_PADDING.across,
  },
});
