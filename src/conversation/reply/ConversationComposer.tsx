import { useIsFocused } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { BackHandler, LayoutAnimation, Platform, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { Editor } from "@/composer/Editor";
import { PopOverContent } from "@/composer/inserts/PopOverContent";
import { getRequiredEmailsFromLastMessage } from "@/foundation/messages";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { watchKeyboard } from "@/platform/keyboard";
import { setSpecialKeyData } from "@/store/conversations/conversationsSlice";
import { useAppSelector } from "@/store/hooks";
import { focusEditorAction } from "@/store/screens/editorStatesSlice";
import type { OpenConversation } from "../openConversation";
import { sendConversationMessage } from "../sending/sendConversationMessage";
import { useLastOrder } from "../useLastOrder";
import { COLLAPSED_HEIGHT, editorViewHeight, roomBelow } from "./composerLayout";

const NOTE_BACKGROUND = "#FFFCF2";
/** On iOS the keyboard may go for a moment while a choice changes the text. */
const KEYBOARD_BLINK_MS = 400;

/** The composer under a conversation's timeline, clear of the keyboard. */
export function ConversationComposer({ conversation }: { conversation: OpenConversation }) {
  const { set, dispatch } = conversation;
  const state = useObservable(conversation);
  const { isFull, isPrivate, isPopoverVisible, activeActionType } = state;
  const editorHeight = useAppSelector(({ editorStates }) => editorStates.editorHeight);
  const lastOrder = useLastOrder(conversation);
  const { bottom } = useSafeAreaInsets();

  const [isFocused, setisFocused] = useState(false);
  const [holdKeyboardHeight, setholdKeyboardHeight] = useState(false);
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  const [isPlusTrayOpen, setisPlusTrayOpen] = useState(false);
  const [blurredPlusTrayOpen, setblurredPlusTrayOpen] = useState(false);

  useEffect(
    () =>
      watchKeyboard((height) => {
        setKeyboardHeight(height);
        setisFocused(height > 0);
        // There the back button takes the keyboard away, and is the way out of the full screen too.
        if (height === 0 && Platform.OS === "android") set({ isFull: false });
      }),
    [set],
  );
  const isOnTop = useIsFocused();
  useEffect(() => {
    if (!isFull || !isOnTop || Platform.OS !== "android") return;
    // Heard only where no keyboard is up to take the press.
    const back = BackHandler.addEventListener("hardwareBackPress", () => {
      resize(conversation, false);
      return true;
    });
    return () => back.remove();
  }, [isFull, isOnTop, conversation]);

  useEffect(() => {
    if (isFocused || !isPopoverVisible) return;
    const timer = setTimeout(() => set({ isPopoverVisible: false }), KEYBOARD_BLINK_MS);
    return () => clearTimeout(timer);
  }, [isFocused, isPopoverVisible, set]);
  const offersChoices = isPopoverVisible || activeActionType === "macro";
  useOnChange(offersChoices, () => {
    if (offersChoices) return;
    dispatch(setSpecialKeyData(""));
    if (holdKeyboardHeight) dispatch(focusEditorAction());
  });

  const closePopover = () => set({ isPopoverVisible: false });
  const onClosePlusTrayModal = () => {
    setisPlusTrayOpen(false);
    setblurredPlusTrayOpen(false);
  };
  return (
    <View
      style={[
        isFull ? styles.full : styles.underTimeline,
        isPrivate && styles.note,
        { paddingBottom: roomBelow(keyboardHeight, bottom, Platform.OS) },
      ]}
    >
      <Editor
        conversationDetails={state.conversationDetails}
        setconversationDetails={conversation.setconversationDetails}
        sendConversationMessage={async (message, options) => {
          // Not waited for: the next message may leave while quick actions run. They tell of failures.
          sendConversationMessage(conversation, message, options).catch(() => {});
          return true;
        }}
        lastMessageEmails={
          // Those of a late timeline are not known yet, which is not the same as nobody.
          state.messages.length ? getRequiredEmailsFromLastMessage(state.messages) : undefined
        }
        currentChannel={state.currentChannel}
        setCurrentChannel={(currentChannel) => set({ currentChannel })}
        isPrivate={isPrivate}
        setPrivateNote={() => set({ isPrivate: true })}
        resetPrivateNote={() => set({ isPrivate: false })}
        isFull={isFull}
        expand={() => resize(conversation, true)}
        minimize={() => resize(conversation, false)}
        minHeight={editorViewHeight(editorHeight, isFocused || holdKeyboardHeight)}
        isFocused={isFocused}
        setisFocused={setisFocused}
        setHasCaret={(isEditorFocused) => set({ isEditorFocused })}
        holdKeyboardHeight={holdKeyboardHeight}
        setholdKeyboardHeight={setholdKeyboardHeight}
        isPlusTrayOpen={isPlusTrayOpen}
        setisPlusTrayOpen={setisPlusTrayOpen}
        blurredPlusTrayOpen={blurredPlusTrayOpen}
        setblurredPlusTrayOpen={setblurredPlusTrayOpen}
        onClosePlusTrayModal={onClosePlusTrayModal}
        isActionsTrayOpen={activeActionType !== undefined}
        setactiveActionType={(picker) => set({ activeActionType: picker })}
        openTagsModal={() => {
          onClosePlusTrayModal();
          set({ activeActionType: "tag" });
        }}
        openPopover={() => set({ isPopoverVisible: true })}
        closePopover={closePopover}
        popover={
          isPopoverVisible && (
            <PopOverContent
              conversationDetails={state.conversationDetails}
              {...lastOrder}
              isFull={isFull}
              closePopover={closePopover}
            />
          )
        }
      />
    </View>
  );
}

/** Keeps the composer's room free until it comes. */
export function ComposerPlace() {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.underTimeline, { paddingBottom: bottom }]}>
      <View style={{ height: COLLAPSED_HEIGHT }} />
    </View>
  );
}

function resize(conversation: OpenConversation, isFull: boolean): void {
  if (conversation.get().isFull === isFull) return;
  LayoutAnimation.configureNext({ duration: 500, update: { type: "spring", springDamping: 0.8 } });
  conversation.set({ isFull });
}

const styles = StyleSheet.create({
  underTimeline: {
    flexShrink: 1,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    backgroundColor: colors.background,
  },
  full: { flex: 1, backgroundColor: colors.background },
  note: { backgroundColor: NOTE_BACKGROUND },
});
