/*
 * Shows the sheet of a long press, with quick reactions, Copy, Reply and Delete, and next to it
 * the picker for other emoji. Reactions, Reply and Delete close the sheet and then act, while Copy
 * closes it once the clipboard has taken the text. The picker stands beside the sheet and has its
 * own open state, since it opens just as the sheet closes.
 */
import { useRef, useState } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { EmojiPicker } from "@/foundation/emoji/EmojiPicker";
import type { ChatItem } from "@/foundation/records/message";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { ActionButtonSecondary } from "@/foundation/ui/buttons/ActionButtonSecondary";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { Text } from "@/foundation/ui/Text";
import { workInSteps } from "@/foundation/workFor";
import { copyText } from "@/platform/clipboard";
import { copiedText } from "../copying";
import { emojiOf } from "../reactions/reactionChanges";

/**
 * Each name serves as the key, as the source of the emoji shown and as what addReaction gets, so
 * no name may stand here twice.
 */
const QUICK_REACTIONS = ["+1", "raised_hands", "smiley", "ok_hand"];

interface MessageActionsProps {
  isOpen: boolean;
  /**
   * The owner must keep this component mounted after the call: the picker opens after it, and its
   * state and message live here.
   */
  onClose: () => void;
  currentMessage: ChatItem;
  addReaction: (name: string) => void;
  executeInlineReply: () => void;
  deleteMessage: () => void;
}

/** What a long press on a bubble offers. */
export function MessageActions({
  isOpen,
  onClose,
  currentMessage,
  addReaction,
  executeInlineReply,
  deleteMessage,
}: MessageActionsProps) {
  const [isPicking, setIsPicking] = useState(false);
  // Makes a press handler and runs nothing yet. For "More reactions" a press first calls onClose
  // and then sets isPicking, so the sheet goes as the picker comes.
  const closeAnd = (action: () => void) => () => {
    onClose();
    action();
  };
  // Stops the copy that is under way. It begins as a function that does nothing, so the first
  // press can call it without a check, and it is a ref because a change of it has nothing to draw.
  const stopCopying = useRef(() => {});
  const onPressCopy = () => {
    // The clipboard has room for the last one alone.
    stopCopying.current();
    // The text arrives in the callback when the steps are done, perhaps after a second press. That
    // press has stopped the earlier work by then, so two runs do not compete for the clipboard.
    stopCopying.current = workInSteps(copiedText(currentMessage), (text) => {
      // Where it fails the sheet stays, for another try.
      copyText(text).then(onClose, () => {});
    });
  };
  return (
    <>
      <BottomSheet isOpen={isOpen} onClose={onClose} label="Message actions">
        <View style={styles.sheet}>
          <View style={styles.reactions}>
            {QUICK_REACTIONS.map((name) => (
              <Tappable key={name} onPress={closeAnd(() => addReaction(name))} style={styles.emoji}>
                <Text size={24} allowFontScaling={false}>
                  {emojiOf(name)}
                </Text>
              </Tappable>
            ))}
            <Tappable
              accessibilityLabel="More reactions"
              onPress={closeAnd(() => setIsPicking(true))}
              style={styles.emoji}
            >
              <AppIcon name="happy-outline" size={27} />
              <View style={styles.plus}>
                <AppIcon name="add-circle" size={15} />
              </View>
            </Tappable>
          </View>
          <ActionButtonsContainer>
            <ActionButtonSecondary
              buttonText="Copy"
              icon={() => <AppIcon name="copy-outline" size={22} color={colors.iconDark} />}
              onPress={onPressCopy}
            />
            <ActionButtonSecondary
              buttonText="Reply"
              icon={() => <AppIcon name="arrow-undo-outline" size={22} color={colors.iconDark} />}
              onPress={closeAnd(executeInlineReply)}
            />
            <ActionButtonSecondary
              buttonText="Delete"
              icon={() => <AppIcon name="trash-outline" size={22} color={colors.iconDark} />}
              onPress={closeAnd(deleteMessage)}
              showBorder={false}
            />
          </ActionButtonsContainer>
        </View>
      </BottomSheet>
      <EmojiPicker
        isOpen={isPicking}
        onClose={() => setIsPicking(false)}
        onPick={({ name }) => addReaction(name)}
        hasSearch={Platform.OS === "ios"}
      />
    </>
  );
}

/**
 * The badge overlaps the icon's lower right corner: in a button of 52 the icon of 27 reaches from
 * 12.5 to 39.5, and the badge of 15 from 28 to 43.
 */
const styles = StyleSheet.create({
  sheet: { gap: spacing.lg, paddingBottom: spacing.lg },
  reactions: { flexDirection: "row", justifyContent: "space-evenly" },
  emoji: {
    width: 52,
    height: 52,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: radii.pill,
    backgroundColor: colors.background,
  },
  plus: {
    position: "absolute",
    right: 9,
    bottom: 9,
    borderRadius: radii.pill,
    backgroundColor: colors.background,
  },
});
