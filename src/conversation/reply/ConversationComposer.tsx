/*
 * Binds the text editor to one open conversation. It reads the conversation's observable state,
 * gives the editor the props that useComposerHost gathers, and turns the editor's callbacks into
 * state changes, sends and drafts. The space below comes from the same hook as bottom padding, so
 * this component measures no keyboard itself. Here the full size is entered and left through
 * resize, which pairs the state change with its animation. ComposerPlace stands in with the
 * collapsed height until the composer can be mounted.
 */
import { useIsFocused } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { BackHandler, LayoutAnimation, Platform, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { Editor } from "@/composer/Editor";
import { CONVERSATION_MESSAGE_TYPE_TEXT } from "@/foundation/constants";
import { getRequiredEmailsFromLastMessage } from "@/foundation/messages";
import type { ChatItem } from "@/foundation/records/message";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { HISTORY_START } from "@/services/models/messageHistory";
import { useAppSelector } from "@/store/hooks";
import { showChange } from "../changes/outcome";
import { type OpenConversation, screensOf } from "../openConversation";
import { sendConversationMessage } from "../sending/sendConversationMessage";
import { COLLAPSED_HEIGHT, editorViewHeight } from "./composerLayout";
import { useComposerHost } from "./useComposerHost";
import { putAside } from "./useCreateDrafts";

export const NOTE_BACKGROUND = "#FFFCF2";

const isText = ({ type }: ChatItem) => type === CONVERSATION_MESSAGE_TYPE_TEXT;

interface ConversationComposerProps {
  conversation: OpenConversation;
  /**
   * Handed on to the editor untouched. ChatTab sets it while another tab lies over this one.
   */
  isCovered: boolean;
}

/** The composer under a conversation's timeline, clear of the keyboard. */
export function ConversationComposer({ conversation, isCovered }: ConversationComposerProps) {
  const { set } = conversation;
  const { isFull, isPrivate, replyObj, messages, history } = useObservable(conversation);
  // The height of the text, which counts only while the editor is in use: 92 then gives a minimum
  // of 92, and 50 otherwise. A held keyboard height counts as use too, so the composer does not
  // collapse when the keyboard goes for a moment.
  const editorHeight = useAppSelector(({ editorStates }) => editorStates.editorHeight);
  const { host, room } = useComposerHost(conversation, { isFull });
  const [isPlusTrayOpen, setisPlusTrayOpen] = useState(false);
  const [blurredPlusTrayOpen, setblurredPlusTrayOpen] = useState(false);

  // A screen below another one in the stack stays mounted. Without this check its handler would
  // take a back press meant for the screen on top.
  const isOnTop = useIsFocused();
  useEffect(() => {
    if (!isFull || !isOnTop || Platform.OS !== "android") return;
    // Heard only where no keyboard is up to take the press.
    const back = BackHandler.addEventListener("hardwareBackPress", () => {
      // Returning true marks the press as used, so the composer shrinks and the conversation stays
      // open.
      resize(conversation, false);
      return true;
    });
    return () => back.remove();
  }, [isFull, isOnTop, conversation]);

  const onClosePlusTrayModal = () => {
    setisPlusTrayOpen(false);
    setblurredPlusTrayOpen(false);
  };
  return (
    <View
      style={[
        isFull ? styles.full : styles.underTimeline,
        isPrivate && styles.note,
        { paddingBottom: room },
      ]}
    >
      <Editor
        {...host}
        ref={conversation.composer}
        isCovered={isCovered}
        setconversationDetails={(fields) =>
          // The agent may have left meanwhile, and have opened it again from the list.
          showChange(screensOf(conversation.id).at(-1) ?? conversation, fields)
        }
        sendConversationMessage={async (message, options) => {
          // Not waited for: the next message may leave while quick actions run. They tell of failures.
          const sending = sendConversationMessage(conversation, message, options, {
            isPrivate,
            replyObj,
          });
          // A failed send would otherwise end as an unhandled rejection. The editor is told true
          // whatever becomes of the message, and the mode and the quoted reply are those of the
          // render in which it was sent.
          sending.catch(() => {});
          return true;
        }}
        putAside={(content) => void putAside(conversation, content)}
        lastMessageEmails={
          // Those of a late timeline are not known yet, which is not the same as nobody. Live notes and
          // changes may stand in it before its first page has come.
          history !== HISTORY_START || messages.some(isText)
            ? getRequiredEmailsFromLastMessage(messages)
            : undefined
        }
        expand={() => resize(conversation, true)}
        minimize={() => resize(conversation, false)}
        minHeight={editorViewHeight(editorHeight, host.isFocused || host.holdKeyboardHeight)}
        setHasCaret={(isEditorFocused) => set({ isEditorFocused })}
        isPlusTrayOpen={isPlusTrayOpen}
        setisPlusTrayOpen={setisPlusTrayOpen}
        blurredPlusTrayOpen={blurredPlusTrayOpen}
        setblurredPlusTrayOpen={setblurredPlusTrayOpen}
        onClosePlusTrayModal={onClosePlusTrayModal}
        openTagsModal={() => {
          // The tray goes first, then the field that ActionsTray watches is set, which brings up
          // the tag picker.
          onClosePlusTrayModal();
          set({ activeActionType: "tag" });
        }}
      />
    </View>
  );
}

/** Keeps the composer's room free until it comes. */
export function ComposerPlace() {
  // With a bar of 34 points this takes 50 + 34 = 84 besides the border. It shares the small
  // composer's style, so the swap moves the timeline little.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.underTimeline, { paddingBottom: bottom }]}>
      <View style={{ height: COLLAPSED_HEIGHT }} />
    </View>
  );
}

function resize(conversation: OpenConversation, isFull: boolean): void {
  // Without a change there is no layout to animate, and the prepared animation would fall on
  // whichever one came next.
  if (conversation.get().isFull === isFull) return;
  // Must come before the state is set, since it applies to the layout which that change brings
  // about.
  LayoutAnimation.configureNext({ duration: 500, update: { type: "spring", springDamping: 0.8 } });
  conversation.set({ isFull });
}

/**
 * The note style names only a background and comes after the size style in the array, so its
 * colour wins in both sizes.
 */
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
