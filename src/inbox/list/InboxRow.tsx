import { createContext, useContext, useEffect, useRef, useState } from "react";
import { Platform, StyleSheet, View } from "react-native";
import ReanimatedSwipeable, {
  type SwipeableMethods,
} from "react-native-gesture-handler/ReanimatedSwipeable";
import type { SharedValue } from "react-native-reanimated";
import { colors } from "@/foundation/theme/tokens";
import type { RowActions } from "../actions/rowActions";
import type { ConversationMap, InboxConversation } from "../conversationMap";
import { ConversationCard } from "../row/ConversationCard";
import type { OpenRow } from "./openRow";
import { LeftSwipeActions, RightSwipeActions } from "./SwipeActions";

/** What all rows of a list share; it stays the same. */
export interface RowSurroundings {
  map: ConversationMap;
  actions: RowActions;
  openRow: OpenRow;
  /** False while the agent drags the list. */
  canSwipe: SharedValue<boolean>;
}

/**
 * The list reuses its rows. Whatever shows the conversation takes it from here, so that another one
 * draws that alone: the machinery of swiping would cost as much again.
 */
const Item = createContext<InboxConversation>({ id: "" });

interface InboxRowProps extends RowSurroundings {
  item: InboxConversation;
}

/** A conversation of the inbox with its actions behind it. */
export function InboxRow({ item, map, actions, openRow, canSwipe }: InboxRowProps) {
  return (
    <Item value={item}>
      <SwipeableRow map={map} actions={actions} openRow={openRow} canSwipe={canSwipe} />
    </Item>
  );
}

/** Swipes that begin here belong to the system. */
const EDGE = { left: -30, right: -30 };

function SwipeableRow({ map, actions, openRow, canSwipe }: RowSurroundings) {
  const row = useRef<SwipeableMethods>(null);
  // Most rows are never swiped: the actions come with the first touch. Until then there is nothing
  // coloured behind the row, which would show as a line where its edge falls between two pixels.
  const [isSwiped, setIsSwiped] = useState(false);
  const close = () => row.current?.close();
  return (
    <ReanimatedSwipeable
      ref={row}
      enabled={canSwipe}
      friction={Platform.OS === "android" ? 2 : 1}
      leftThreshold={30}
      rightThreshold={40}
      hitSlop={EDGE}
      overshootLeft={false}
      overshootRight={false}
      onSwipeableOpenStartDrag={() => setIsSwiped(true)}
      onSwipeableWillOpen={() => openRow.open(row.current)}
      onSwipeableClose={() => setIsSwiped(false)}
      renderLeftActions={() => (
        <View style={[styles.actions, styles.left]}>
          {isSwiped && <Actions side={LeftSwipeActions} actions={actions} close={close} />}
        </View>
      )}
      renderRightActions={() => (
        <View style={[styles.actions, styles.right]}>
          {isSwiped && <Actions side={RightSwipeActions} actions={actions} close={close} />}
        </View>
      )}
    >
      <Card
        map={map}
        actions={actions}
        onReuse={() => {
          openRow.reuse(row.current);
          setIsSwiped(false);
        }}
      />
      <View style={styles.divider} />
    </ReanimatedSwipeable>
  );
}

interface ActionsProps {
  side: typeof LeftSwipeActions;
  actions: RowActions;
  close: () => void;
}

function Actions({ side: Side, ...rest }: ActionsProps) {
  return <Side item={useContext(Item)} {...rest} />;
}

interface CardProps {
  map: ConversationMap;
  actions: RowActions;
  /** The row goes to another conversation, whose actions nobody has asked for. */
  onReuse: () => void;
}

function Card({ map, actions, onReuse }: CardProps) {
  const item = useContext(Item);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each other conversation is a new use
  useEffect(() => onReuse, [item.id, onReuse]);
  return (
    <ConversationCard
      item={item}
      setconversationData={map.update}
      setConversationAsRead={actions.setConversationAsRead}
    />
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: "row" },
  left: { width: 96 },
  right: { width: 228 },
  divider: {
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 0,
    height: 1,
    backgroundColor: colors.divider,
  },
});
