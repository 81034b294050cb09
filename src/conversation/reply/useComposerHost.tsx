/*
 * Turns keyboard events and conversation state into two results: the room to leave below, and the
 * props to spread onto an editor. Keyboard height gives both the room and the focus flag, and
 * losing focus starts the countdown that closes an open popover. Channel, mode and popover
 * visibility live on the conversation, where other components can read and change them, while
 * focus and keyboard height stay local to the hook. Once neither the popover nor the macro picker
 * is up, the stored special key is cleared.
 */
import { useEffect, useState } from "react";
import { Platform } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { PopOverContent } from "@/composer/inserts/PopOverContent";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { watchKeyboard } from "@/platform/keyboard";
import { setSpecialKeyData } from "@/store/conversations/conversationsSlice";
import { focusEditorAction } from "@/store/screens/editorStatesSlice";
import type { OpenConversation } from "../openConversation";
import { useLastOrder } from "../useLastOrder";
import { roomBelow } from "./composerLayout";

/** On iOS the keyboard may go for a moment while a choice changes the text. */
const KEYBOARD_BLINK_MS = 400;

interface ComposerHostOptions {
  isFull: boolean;
  isNewConversation?: boolean;
}

/**
 * What every screen with a composer owns: its focus, the room that the keyboard takes, its channel and
 * mode, and the popover and the macros of the special keys.
 */
export function useComposerHost(
  conversation: OpenConversation,
  { isFull, isNewConversation = false }: ComposerHostOptions,
) {
  const { set, dispatch } = conversation;
  const state = useObservable(conversation);
  const { conversationDetails, isPrivate, isPopoverVisible, activeActionType } = state;
  const lastOrder = useLastOrder(conversation);
  const { bottom } = useSafeAreaInsets();

  const [isFocused, setisFocused] = useState(false);
  const [holdKeyboardHeight, setholdKeyboardHeight] = useState(false);
  const [keyboardHeight, setKeyboardHeight] = useState(0);

  useEffect(
    () =>
      watchKeyboard((height) => {
        setKeyboardHeight(height);
        // Focus follows the height, so 336 sets it and 0 clears it. The editor can also set it
        // directly through the setter in host.
        setisFocused(height > 0);
        // There the back button takes the keyboard away, and is the way out of the full screen too.
        if (height === 0 && Platform.OS === "android") set({ isFull: false });
      }),
    [set],
  );

  useEffect(() => {
    // If the keyboard is back after 150 ms, isFocused changes and the cleanup cancels the timer,
    // so the popover stays. After 400 ms without it the popover closes.
    if (isFocused || !isPopoverVisible) return;
    const timer = setTimeout(() => set({ isPopoverVisible: false }), KEYBOARD_BLINK_MS);
    return () => clearTimeout(timer);
  }, [isFocused, isPopoverVisible, set]);
  // Both count as one offer, so the key survives while either is up. leaveEmptyNote still needs it
  // then, to tell a typed macro search from a note's real text.
  const offersChoices = isPopoverVisible || activeActionType === "macro";
  useOnChange(offersChoices, () => {
    if (offersChoices) return;
    dispatch(setSpecialKeyData(""));
    if (holdKeyboardHeight) dispatch(focusEditorAction());
  });

  const closePopover = () => set({ isPopoverVisible: false });
  return {
    room: roomBelow(keyboardHeight, bottom, Platform.OS),
    host: {
      conversationDetails,
      isNewConversation,
      lastOrder,
      currentChannel: state.currentChannel,
      setCurrentChannel: (currentChannel: string) => set({ currentChannel }),
      isPrivate,
      setPrivateNote: () => set({ isPrivate: true }),
      // Ends private mode whatever is written. The prop of the same name in ActionsTray goes
      // through leaveEmptyNote, which may keep it.
      resetPrivateNote: () => set({ isPrivate: false }),
      isFull,
      isFocused,
      setisFocused,
      holdKeyboardHeight,
      setholdKeyboardHeight,
      isActionsTrayOpen: activeActionType !== undefined,
      setactiveActionType: (picker: "macro") => set({ activeActionType: picker }),
      openPopover: () => set({ isPopoverVisible: true }),
      closePopover,
      popover: isPopoverVisible && (
        <PopOverContent
          conversationDetails={conversationDetails}
          {...lastOrder}
          isNewConversation={isNewConversation}
          isFull={isFull}
          closePopover={closePopover}
        />
      ),
    },
  };
}
