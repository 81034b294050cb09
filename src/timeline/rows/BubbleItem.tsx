/*
 * Draws one message of the timeline with its quote, its reactions and the gestures around it. The
 * message travels down two ways: as a context value, which Content reads to draw, and as a ref,
 * which the gesture handlers read when they fire. Gestures itself gets just the ref and the side,
 * and both stay equal while a reused row passes between messages of one side. What the user does
 * goes out through useRowActions, so a row has to stand inside the provider of those actions.
 */
import { createContext, type RefObject, use, useLayoutEffect, useRef } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import type { ChatItem, RepliedMessage } from "@/foundation/records/message";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { yieldsToDrag } from "@/foundation/ui/buttons/yieldsToDrag";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { Text } from "@/foundation/ui/Text";
import { LONG_PRESS_MS } from "../bubbleProps";
import { isAgentSide } from "../bubbles/tones";
import { shortQuote } from "../quotes";
import { Reactions } from "../reactions/Reactions";
import { reactionsOf } from "../reactions/reactionChanges";
import { useRowActions } from "./rowActions";
import { SwipeToReply } from "./SwipeToReply";
import { WhichBubbleToRender } from "./WhichBubbleToRender";

/**
 * The list reuses its rows. What shows the message takes it from here, so that another one draws that
 * alone, and not the gestures around it.
 */
const Item = createContext<ChatItem>({ _id: "", type: "", user: { _id: 0 } });

/** What every kind of bubble has around it: its side, the gestures, the quote, the reactions. */
export function BubbleItem({ currentMessage }: { currentMessage: ChatItem }) {
  const itemRef = useRef(currentMessage);
  // Runs once the new message is committed and before it is painted, so a handler answers for the
  // message that is on screen. Written during render, the ref could name a message whose render
  // was thrown away.
  useLayoutEffect(() => {
    itemRef.current = currentMessage;
  }, [currentMessage]);
  return (
    <Item value={currentMessage}>
      <Gestures itemRef={itemRef} isAgents={isAgentSide(currentMessage)} />
    </Item>
  );
}

/**
 * Both handlers that need the message read itemRef.current inside the callback. Taken out
 * beforehand, it could be the message that the row showed earlier. The side is applied twice: the
 * outer style places the bubble in the row, the inner one lines up what the bubble holds.
 */
function Gestures({ itemRef, isAgents }: { itemRef: RefObject<ChatItem>; isAgents: boolean }) {
  const actions = useRowActions();
  return (
    <SwipeToReply
      onReply={() => actions.executeInlineReply(itemRef.current)}
      style={isAgents ? styles.agent : styles.customer}
    >
      <Pressable
        {...yieldsToDrag}
        accessible={false}
        tabIndex={-1}
        delayLongPress={LONG_PRESS_MS}
        onPress={actions.blurEditor}
        onLongPress={() => actions.onLongPressMessage(itemRef.current)}
        style={[styles.message, isAgents ? styles.right : styles.left]}
      >
        <Content />
      </Pressable>
    </SwipeToReply>
  );
}

function Content() {
  const actions = useRowActions();
  const currentMessage = use(Item);
  // The callbacks below keep this id and not the row, so a change that comes late still goes to
  // the message it was meant for, even if the row shows another by then.
  const { _id, otherDetails } = currentMessage;
  const replyingTo = otherDetails?.replyingTo;
  // A quote without text is left out altogether. One with text but no id is shown, and a press on
  // it does nothing.
  return (
    <ErrorBoundary resetKey={_id}>
      {replyingTo?.msg ? (
        <RepliedTo
          {...replyingTo}
          onPress={() => replyingTo.id && actions.scrollToMessageId(replyingTo.id)}
        />
      ) : null}
      <WhichBubbleToRender
        currentMessage={currentMessage}
        setCurrentMessage={(change) => actions.changeItem(_id, change)}
        removeCurrentMessage={() => actions.removeItem(_id)}
        onLongPressMessage={() => actions.onLongPressMessage(currentMessage)}
        deleteMessage={() => actions.deleteMessage(currentMessage)}
      />
      {otherDetails?.reactions ? (
        // Reactions that cannot be read do not take their message with them.
        <ErrorBoundary resetKey={_id}>
          <GivenReactions currentMessage={currentMessage} />
        </ErrorBoundary>
      ) : null}
    </ErrorBoundary>
  );
}

/**
 * A component of its own because an error boundary catches just what its descendants throw. If
 * Content called reactionsOf itself, a failure there would reach the outer boundary and take the
 * message along.
 */
function GivenReactions({ currentMessage }: { currentMessage: ChatItem }) {
  const actions = useRowActions();
  const reactions = reactionsOf(currentMessage);
  if (!reactions.length) return null;
  return (
    <Reactions
      reactions={reactions}
      updateReaction={(name, isAdding) => actions.setReaction(currentMessage, name, isAdding)}
      onLongPress={() => actions.showReactions(currentMessage)}
    />
  );
}

function RepliedTo({ sender, msg = "", onPress }: RepliedMessage & { onPress: () => void }) {
  return (
    <Tappable onPress={onPress} style={styles.repliedTo}>
      <Text size="xs" color={colors.textMuted} numberOfLines={1}>
        Replied to {sender}
      </Text>
      <View style={styles.quote}>
        <Text size={13} color={colors.icon}>
          {shortQuote(msg)}
        </Text>
      </View>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  agent: { alignSelf: "flex-end", maxWidth: "100%" },
  customer: { alignSelf: "flex-start", maxWidth: "100%" },
  message: { cursor: "auto", outlineStyle: "solid", outlineWidth: 0 },
  left: { alignItems: "flex-start" },
  right: { alignItems: "flex-end" },
  repliedTo: { alignSelf: "flex-start", maxWidth: 300, gap: spacing.xxs, padding: spacing.xs },
  quote: { paddingLeft: spacing.sm, borderLeftWidth: 3, borderLeftColor: colors.border },
});
