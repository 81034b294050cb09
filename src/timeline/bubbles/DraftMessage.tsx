import { StyleSheet, View } from "react-native";
import { insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { BubbleProps } from "../bubbleProps";
import { removeStoredDraft } from "../deletion";
import { BUBBLE_PADDING, Bubble, BubbleHeader, ChannelLine } from "./Bubble";
import { getChannelName } from "./draftChannel";
import { MessageBody } from "./MessageBody";
import { tones } from "./tones";

/** A reply or note that an agent left unsent, and the way back into the composer. */
export function DraftMessage({
  currentMessage: item,
  removeCurrentMessage,
  onLongPressMessage,
  setPrivateNote,
  resetPrivateNote,
}: BubbleProps) {
  const dispatch = useAppDispatch();
  const draft = item.otherDetails;
  const chosenSenders = useAppSelector(({ editor }) => editor.draftSenders[draft?.id ?? ""]);
  if (!draft) return null;
  const conversationId = item.conversationDetails?.id ?? draft.conversationId;

  const remove = () => {
    removeCurrentMessage();
    removeStoredDraft(item);
  };
  const edit = () => {
    if (draft.activeInputTab === "note") setPrivateNote();
    else resetPrivateNote();
    insertHtmlInEditor({ ...draft, conversationId, chosenSenders }, dispatch);
    remove();
  };

  const tone = tones.draft;
  const actions = draft.instaActions?.length;
  return (
    <>
      <ChannelLine channel={draft.activeChildTab} label={getChannelName(draft)} />
      <Bubble item={item} tone={tone}>
        <BubbleHeader item={item} tone={tone} name={item.user.name} tag="Draft Message" />
        <MessageBody item={item} tone={tone} form="plain" onLongPress={onLongPressMessage} />
        {!!actions && (
          <Text size={12} style={styles.chip}>
            {actions} Insta Actions
          </Text>
        )}
        <View style={styles.buttons}>
          <Tappable onPress={edit} style={styles.button}>
            <Text weight={600} color={tone.tag}>
              Edit
            </Text>
          </Tappable>
          <Tappable onPress={remove} style={styles.button}>
            <Text weight={500} color={colors.danger}>
              Delete
            </Text>
          </Tappable>
        </View>
      </Bubble>
    </>
  );
}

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
