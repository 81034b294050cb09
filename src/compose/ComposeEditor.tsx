/*
 * Joins the general editor to a conversation that does not exist yet. The draft holds the shared
 * state: the editor writes the chosen recipient into it, the macro tray opens and closes by it,
 * and sending reads from it. On unmounting, the draft is handed to `leaveMessage` together with
 * whether the agent cancelled.
 */
import { useNavigation } from "@react-navigation/native";
import { useEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "react-redux";
import { Editor } from "@/composer/Editor";
import type { OpenConversation } from "@/conversation/openConversation";
import { ActionContainer } from "@/conversation/pickers/ActionContainer";
import { PickerModal } from "@/conversation/pickers/PickerModal";
import { NOTE_BACKGROUND } from "@/conversation/reply/ConversationComposer";
import { leaveEmptyNote } from "@/conversation/reply/leaveEmptyNote";
import { useComposerHost } from "@/conversation/reply/useComposerHost";
import { useLastOrder } from "@/conversation/useLastOrder";
import { CANCELLING } from "@/foundation/navigation/navigationRef";
import type { ComposeParams } from "@/foundation/navigation/routes";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import type { RootState } from "@/store/store";
import { leaveMessage } from "./leftMessage";
import { sendFirstMessage } from "./sendFirstMessage";

interface ComposeEditorProps {
  draft: OpenConversation;
  params: ComposeParams;
  /** The conversation has begun, and its quick actions are done. */
  onDone: () => void;
}

/** The composer of a new conversation, with its recipient, and its macros over it. */
export function ComposeEditor({ draft, params, onDone }: ComposeEditorProps) {
  const { subscribe } = useStore<RootState>();
  // `room` becomes the padding at the bottom, and `host` carries most of the editor's props. The
  // props after the spread override those of the host, so their order matters; the popover, for
  // one, is held back until there is a recipient.
  const { host, room } = useComposerHost(draft, { isFull: true, isNewConversation: true });
  useLeaving(draft);
  return (
    <View style={[styles.composer, host.isPrivate && styles.note, { paddingBottom: room }]}>
      <Editor
        {...host}
        sendConversationMessage={(message, options) =>
          sendFirstMessage(draft, message, options, { subscribe, onDone })
        }
        popover={host.conversationDetails.creator && host.popover}
        emailTo={params.emailTo}
        selectedItem={host.conversationDetails.creator}
        setSelectedItem={(recipient) => draft.patch({ creator: recipient ?? undefined })}
        handlePresentModalPress={params.handlePresentModalPress}
        minHeight={0}
        expand={nothing}
        minimize={nothing}
        // There is no tray of files here.
        isPlusTrayOpen={false}
        setisPlusTrayOpen={nothing}
        blurredPlusTrayOpen={false}
        setblurredPlusTrayOpen={nothing}
        onClosePlusTrayModal={nothing}
        openTagsModal={nothing}
      />
      <MacroTray draft={draft} />
    </View>
  );
}

/** Without macros of several steps: there is nobody yet whom a conversation could enrol. */
function MacroTray({ draft }: { draft: OpenConversation }) {
  const { conversationDetails, activeActionType } = useObservable(draft);
  const lastOrder = useLastOrder(draft);
  const isOpen = activeActionType === "macro";
  // `isOpen` is derived from the action type, so clearing that is what closes the tray. The
  // container gets the same function as its setter, and whatever value it passes is ignored.
  const close = () => draft.set({ activeActionType: undefined });
  return (
    <PickerModal isOpen={isOpen} onClose={close} isAmidTyping>
      <ActionContainer
        activeActionType="macro"
        conversationDetails={conversationDetails}
        {...lastOrder}
        setPrivateNote={() => draft.set({ isPrivate: true })}
        resetPrivateNote={() => leaveEmptyNote(draft)}
        setisActionsTrayOpen={close}
      />
    </PickerModal>
  );
}

/**
 * Fills the handlers that the editor takes but that have no function on this screen, such as
 * expanding and the tray of files.
 */
const nothing = () => {};

/**
 * Tells `leaveMessage` how the screen was left. The navigation event arrives before the unmount
 * and notes whether its action is a cancelling one; the cleanup then acts on that note.
 */
function useLeaving(draft: OpenConversation): void {
  const navigation = useNavigation();
  // A ref, because the cleanup must see the value at the time of unmounting; a state value would
  // be the one captured when the effect ran. It stays false if no removal was announced, which
  // counts as an interruption.
  const isCancelled = useRef(false);
  useEffect(
    () =>
      navigation.addListener("beforeRemove", ({ data }) => {
        isCancelled.current = CANCELLING.includes(data.action.type);
      }),
    [navigation],
  );
  // The draft is the only dependency: the cleanup would also run for the old draft if another took
  // its place.
  useEffect(() => () => leaveMessage(draft, isCancelled.current), [draft]);
}

const styles = StyleSheet.create({
  composer: { flex: 1 },
  note: { backgroundColor: NOTE_BACKGROUND },
});
