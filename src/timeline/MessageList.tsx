import { FlashList } from "@shopify/flash-list";
import { type ReactNode, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { QuotedMessage } from "@/foundation/records/message";
import { ListCell } from "@/foundation/ui/lists/ListCell";
import { useUprightWheel } from "@/platform/uprightWheel";
import { stopRecordings } from "./bubbles/calls/playback";
import { AgentActivity } from "./list/AgentActivity";
import {
  type Entry,
  entriesOf,
  keyOf,
  NEWEST_END,
  NEWEST_END_HEIGHT,
  TYPING,
  typeOf,
} from "./list/entries";
import { MessagesLoader, NoMessages, OlderMessagesFailure } from "./list/loaders";
import { ReplyingTo } from "./list/ReplyingTo";
import { ScrollToBottomButtons } from "./list/ScrollToBottomButtons";
import { TypingMessage } from "./list/TypingMessage";
import { type Scrolled, useScrolling } from "./list/useScrolling";
import type { GetSenderName } from "./messageFormatter";
import { MessageRow } from "./rows/MessageRow";
import { RowActionsProvider, type TimelineChanges, useBlurEditor } from "./rows/rowActions";

export { WidgetsLoader } from "./list/loaders";

interface MessageListProps extends Scrolled, TimelineChanges {
  /** The composer fills the screen. */
  isFull: boolean;
  /** The message that the agent is answering. */
  replyObj?: QuotedMessage;
  getSenderName: GetSenderName;
  /** The customer's. */
  userName: string;
  conversationDetails: ConversationRecord;
  /** Stands between the messages and the one that is answered. */
  assistant?: ReactNode;
}

const LIST_SETTINGS = {
  // The first screen is laid out in about two rounds, not five.
  initialDrawBatchSize: 6,
  // Android turns the list round, and would have its scroll bar on the left.
  isInvertedVirtualizedList: true,
};

/** A list that is lower has no room for a button. */
const ROOM_FOR_BUTTON = 100;

/** The timeline of a conversation and what floats around it. It owns no messages. */
export function MessageList(props: MessageListProps) {
  const { messages, loadingMessages, hasFailed, fetchMessages, replyObj, setreplyObj } = props;
  const { id } = props.conversationDetails;
  const { list, atBottom, onScroll, loadIfNear, scrollToBottomOfList, scrollToMessageId, sought } =
    useScrolling(props);
  const frame = useUprightWheel(list);
  const [isLow, setIsLow] = useState(false);
  const blurEditor = useBlurEditor();
  useEffect(() => stopRecordings, []);

  // The list is upside down: older pages are added at its end, where they move nothing.
  const renderItem = ({ item }: { item: Entry }) => {
    if (item === NEWEST_END) return <View style={styles.newestEnd} />;
    if (item === TYPING) return <TypingMessage nameValue={props.userName} conversationId={id} />;
    return <MessageRow {...item} isSought={item.currentMessage._id === sought} />;
  };
  return (
    <View style={props.isFull ? styles.aboveComposer : styles.fill}>
      <View
        ref={frame}
        role="log"
        aria-label="Messages"
        aria-live="off"
        onLayout={({ nativeEvent }) => setIsLow(nativeEvent.layout.height < ROOM_FOR_BUTTON)}
        style={props.isFull ? styles.folded : styles.timeline}
      >
        <RowActionsProvider
          messages={messages}
          changeItem={props.changeItem}
          identifyItem={props.identifyItem}
          removeItem={props.removeItem}
          resend={props.resend}
          setreplyObj={setreplyObj}
          scrollToMessageId={scrollToMessageId}
        >
          {messages.length === 0 ? (
            <NoMessages
              loadingMessages={loadingMessages}
              hasFailed={hasFailed}
              onTryAgain={fetchMessages}
            />
          ) : (
            <FlashList<Entry>
              ref={list}
              inverted
              data={entriesOf(messages)}
              keyExtractor={keyOf}
              getItemType={typeOf}
              CellRendererComponent={ListCell}
              renderItem={renderItem}
              onScroll={onScroll}
              // For a moment after a new row the list passes no scroll events on.
              onMomentumScrollEnd={onScroll}
              onCommitLayoutEffect={loadIfNear}
              onScrollBeginDrag={blurEditor}
              keyboardShouldPersistTaps="always"
              overrideProps={LIST_SETTINGS}
              persistentScrollbar
              scrollsToTop={false}
              ListFooterComponent={
                <View style={styles.oldestEnd}>
                  {hasFailed && !loadingMessages ? (
                    <OlderMessagesFailure onTryAgain={fetchMessages} />
                  ) : (
                    <MessagesLoader loadingMessages={loadingMessages} />
                  )}
                </View>
              }
            />
          )}
        </RowActionsProvider>
        <AgentActivity conversationId={id} />
        <ScrollToBottomButtons
          isFull={props.isFull}
          isLow={isLow}
          newMessageIndicator={props.newMessageIndicator}
          atBottom={atBottom}
          scrollToBottomOfList={scrollToBottomOfList}
        />
      </View>
      {props.assistant}
      {replyObj && (
        <ReplyingTo
          replyObj={replyObj}
          getSenderName={props.getSenderName}
          onClose={() => setreplyObj(undefined)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, width: "100%" },
  // An open assistant leaves the composer room for its text.
  aboveComposer: { maxHeight: "50%" },
  timeline: { flex: 1, overflow: "hidden" },
  folded: { height: 0, overflow: "hidden" },
  newestEnd: { height: NEWEST_END_HEIGHT },
  oldestEnd: { minHeight: 44, justifyContent: "center" },
});
