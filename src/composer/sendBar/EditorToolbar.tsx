/*
 * Lays out the row of buttons under the editor, with the channel choice and the send button pushed
 * to the far end. It keeps no state of its own: taps go to callbacks from the props, except for
 * the AI assistant, whose visibility and toggle come from a hook. The props that the channel
 * popover needs are gathered in `reply` and passed on as they came.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { AiAssistButton, FormatButton, MacroButton, PlusButton, SendButton } from "./barButtons";
import { ReplyOptionsPopover, type ReplyOptionsProps } from "./ReplyOptionsPopover";
import { useShowAiAssist } from "./useShowAiAssist";

export interface EditorToolbarProps extends ReplyOptionsProps {
  isPlusTrayOpen: boolean;
  setisPlusTrayOpen: (isOpen: boolean) => void;
  /** Puts the formatting toolbar in this bar's place. */
  setIsFormatting: (isFormatting: boolean) => void;
  blurEditor: () => void;
  openMacrosPopover: () => void;
  sendMessage: () => void;
  isSending: boolean;
  /**
   * Only adds padding below the row.
   */
  isFull: boolean;
}

/** The row of buttons under the editor. */
export function EditorToolbar({
  isPlusTrayOpen,
  setisPlusTrayOpen,
  setIsFormatting,
  blurEditor,
  openMacrosPopover,
  sendMessage,
  isSending,
  isFull,
  ...reply
}: EditorToolbarProps) {
  const { isAiAssistEnabled, aiAssistVisible, toggleAiAssistHandler } = useShowAiAssist();
  // The editor is blurred explicitly before the tray opens, because the bar itself carries
  // `keepsFocus`.
  const openPlusTray = () => {
    blurEditor();
    setisPlusTrayOpen(true);
  };
  // `isNewConversation` is read from `reply` and not taken out of it, since the popover needs it
  // too. Left undefined, it counts as an existing conversation, so the plus button shows, and the
  // assistant's as well if that is enabled.
  return (
    <View style={[styles.bar, isFull && styles.full]} {...keepsFocus}>
      {!reply.isNewConversation && <PlusButton isActive={isPlusTrayOpen} onPress={openPlusTray} />}
      <FormatButton onPress={() => setIsFormatting(true)} />
      <MacroButton onPress={() => openMacrosPopover()} />
      {isAiAssistEnabled && !reply.isNewConversation && (
        <AiAssistButton aiAssistVisible={aiAssistVisible} onPress={toggleAiAssistHandler} />
      )}
      <View style={styles.gap} />
      <ReplyOptionsPopover {...reply} popoverOffset={10} />
      <SendButton onPress={() => sendMessage()} isBusy={isSending} />
    </View>
  );
}

/**
 * `gap` has no width of its own. It grows into whatever room is left, which is what separates the
 * two groups of buttons.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: "row",
    alignItems: "center",
    paddingTop: spacing.xxs,
    paddingHorizontal: spacing.xs,
    backgroundColor: colors.background,
  },
  full: { paddingBottom: spacing.xs },
  gap: { flexGrow: 1 },
});
