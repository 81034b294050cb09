import { createContext, type ReactNode, use, useState } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { CONVERSATION_MESSAGE_TYPE_DRAFT, triggerHapticFeedback } from "@/foundation/constants";
import type { ChatItem, QuotedMessage } from "@/foundation/records/message";
import { AbilityContext } from "@/services/abilities/AbilityContext";
import { discardFailedMessage } from "@/store/conversations/sendMessage";
import { useAppDispatch } from "@/store/hooks";
import { useLiveEvents } from "@/store/live/liveEvents";
import { blurEditorAction, focusEditorAction } from "@/store/screens/editorStatesSlice";
import { commentButtons } from "../bubbles/social/commentButtons";
import { showDeleteConfirmation } from "../bubbles/social/moderation";
import { deleteMessage, removeStoredDraft } from "../deletion";
import type { TimelineItems } from "../items";
import { quoteOf } from "../quotes";
import { ReactionsSheet } from "../reactions/ReactionsSheet";
import { setReaction, withReaction } from "../reactions/reactionChanges";
import { MessageActions } from "./MessageActions";
import { ReplySwipes } from "./SwipeToReply";

/** What the timeline asks of the screen. Each stays the same function, or every row is drawn again. */
export interface TimelineChanges extends TimelineItems {
  removeItem: (id: ChatItem["_id"]) => void;
  /** Tries a message again that could not be sent. */
  resend: (id: ChatItem["_id"]) => void;
  /** Without a message the agent answers none. */
  setreplyObj: (replyObj?: QuotedMessage) => void;
}

interface RowActions extends Omit<TimelineChanges, "setreplyObj" | "identifyItem"> {
  scrollToMessageId: (id: string) => void;
  blurEditor: () => void;
  executeInlineReply: (item: ChatItem) => void;
  onLongPressMessage: (item: ChatItem) => void;
  showReactions: (item: ChatItem) => void;
  deleteMessage: (item: ChatItem) => Promise<boolean>;
  setReaction: (item: ChatItem, name: string, isAdding: boolean) => void;
}

const Actions = createContext<RowActions | undefined>(undefined);

export function useRowActions(): RowActions {
  const actions = use(Actions);
  if (!actions) throw new Error("A message row stands outside its list");
  return actions;
}

/** For a touch of the list itself. Android has its back button to put the keyboard away. */
export function useBlurEditor(): () => void {
  const dispatch = useAppDispatch();
  return () => Platform.OS === "ios" && dispatch(blurEditorAction());
}

interface RowActionsProviderProps extends TimelineChanges {
  messages: ChatItem[];
  scrollToMessageId: (id: string) => void;
  children: ReactNode;
}

/** What can be done with a message, and the sheets for it: once for all rows, which come and go. */
export function RowActionsProvider({
  messages,
  changeItem,
  identifyItem,
  removeItem,
  resend,
  setreplyObj,
  scrollToMessageId,
  children,
}: RowActionsProviderProps) {
  const dispatch = useAppDispatch();
  const abilities = use(AbilityContext);
  // The message outlasts its sheet, which takes a moment to go.
  const [chosen, setChosen] = useState<{ id: ChatItem["_id"]; sheet?: "actions" | "reactions" }>();

  useLiveEvents({
    MESSAGE_REACTION_UPDATED: ({ reaction }) => {
      if (!reaction) return;
      // It names a colleague's new message by an id that the timeline may have yet to learn.
      identifyItem(reaction.id)
        .then(() => changeItem(reaction.id, (item) => withReaction(item, reaction)))
        .catch(console.error);
    },
  });

  const items = { changeItem, identifyItem };
  const actions: RowActions = {
    changeItem,
    removeItem,
    resend,
    scrollToMessageId: (id) => identifyItem(id).then(() => scrollToMessageId(id)),
    blurEditor: () => dispatch(blurEditorAction()),
    executeInlineReply: (item) => {
      const quote = quoteOf(item);
      if (!quote) return;
      triggerHapticFeedback();
      setreplyObj(quote);
      // By the time the reply is written, it can name the message as everybody knows it.
      identifyItem(item._id);
      dispatch(focusEditorAction());
    },
    onLongPressMessage: ({ _id }) => {
      triggerHapticFeedback();
      setChosen({ id: _id, sheet: "actions" });
      dispatch(blurEditorAction());
    },
    showReactions: ({ _id }) => {
      setChosen({ id: _id, sheet: "reactions" });
      dispatch(blurEditorAction());
    },
    deleteMessage: async (item) => {
      if (item.type === CONVERSATION_MESSAGE_TYPE_DRAFT) {
        removeStoredDraft(item);
      } else if (item.status === "error") {
        // It stands on this device alone, so it takes no right and no request.
        const conversationId = item.otherDetails?.conversationId ?? "";
        dispatch(discardFailedMessage({ conversationId, messageId: String(item._id) }));
      } else {
        return deleteMessage(item, abilities, items);
      }
      removeItem(item._id);
      return true;
    },
    setReaction: (item, name, isAdding) => setReaction(item, name, isAdding, items),
  };
  const item = chosen && messages.find(({ _id }) => _id === chosen.id);
  return (
    <Actions value={actions}>
      {/* A browser takes the end of a long press for a click on the sheet that it has opened. */}
      <View onTouchEnd={(event) => chosen?.sheet && event.preventDefault()} style={styles.fill}>
        <ReplySwipes>{children}</ReplySwipes>
      </View>
      {item && (
        <Sheets
          item={item}
          open={chosen.sheet}
          // A long mail is copied when another message's sheet may be open.
          onClose={() => setChosen((now) => (now?.id === item._id ? { id: item._id } : now))}
        />
      )}
    </Actions>
  );
}

interface SheetsProps {
  item: ChatItem;
  open?: "actions" | "reactions";
  onClose: () => void;
}

function Sheets({ item, open, onClose }: SheetsProps) {
  const actions = useRowActions();
  const abilities = use(AbilityContext);
  const remove = () => actions.deleteMessage(item);
  // Marked as deleted here alone, a comment would stay on the page without a way to delete it there.
  const removeFromPage = () =>
    showDeleteConfirmation(
      {
        currentMessage: item,
        setCurrentMessage: (change) => actions.changeItem(item._id, change),
        deleteMessage: remove,
      },
      abilities,
    );
  return (
    <>
      <MessageActions
        isOpen={open === "actions"}
        onClose={onClose}
        currentMessage={item}
        addReaction={(name) => actions.setReaction(item, name, true)}
        executeInlineReply={() => actions.executeInlineReply(item)}
        deleteMessage={commentButtons(item, false).includes("delete") ? removeFromPage : remove}
      />
      <ReactionsSheet isOpen={open === "reactions"} onClose={onClose} currentMessage={item} />
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
